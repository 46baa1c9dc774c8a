/*
 * Reads products from guide rows and prices them. priceValue finds the running sale, if there is
 * one, and leaves the arithmetic to priceLess, where 0 percent means the plain price.
 */
#include "game/player/shopdata.h"
#include "game/base/formatting.h"
#include "game/player/buffdata.h"

std::optional<ShopData> ShopData::read(GuideRow row)
{
    if (!row.has(2)) return {};
    auto lines = row.list(9, "|");
    // The cell may hold fewer than two parts; this makes sure that lines[1] exists, and drops a
    // third.
    lines.resize(2);
    return ShopData{
        .id = row.integer(1),
        .type = row.integer(2),
        .resourceId = row.text(3),
        .name = row.text(4),
        .listType = row.integer(5),
        .listValue = row.integer(6),
        .priceType = row.integer(7),
        .plainPrice = double(row.integer(8)),
        .topDesc = lines[0],
        .bottomDesc = lines[1],
        .buffId = row.integer(10),
    };
}

double ShopData::priceValue() const
{
    const auto sale = BuffData::isDiscount(buffId) ? BuffDataManager::getInstance().getBuffDataToCode(buffId) : nullptr;
    return priceLess(sale ? sale->value : 0);
}

double ShopData::priceLess(int percent) const
{
    // The discount is rounded before it is taken off: 10 percent of 99 is 9.9, which becomes 10
    // and leaves 89.
    return CNumberPlus::round(plainPrice - CNumberPlus::round(plainPrice * percent / 100, 0), 2);
}

std::vector<Ref<const ShopData>> ShopDataManager::getShopListType(int shopType) const
{
    auto products = records();
    std::erase_if(products, [&](auto& product) { return product->type != shopType; });
    return products;
}

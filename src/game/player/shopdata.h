#pragma once
#include "game/player/guidetable.h"

namespace PriceType {
constexpr int GOLD = 0, CUBIC = 1, TICKET = 3, PVP = 4;
}

// One product of the shop. Mail and the camera also fill one by hand, to show a reward in the shop's dialog.
struct ShopData {
    static constexpr auto SHEET = "Shop";
    static std::optional<ShopData> read(GuideRow);

    int id = 0;
    int type = 0; // the `ShopType` tab that lists it
    std::string resourceId, name;
    int listType = 0, listValue = 0; // what it gives, a `ShopType::LT_` code, and how much
    int priceType = PriceType::GOLD;
    double plainPrice = 0;
    std::string topDesc, bottomDesc;
    int buffId = 0;

    double priceValue() const;           // what it costs now: less while its buff is an active discount
    double priceLess(int percent) const; // what it costs with that discount
};

// What one more of the same draw costs, a half going up.
constexpr int RepeatDiscount = 10; // percent
inline double repeatPrice(double price) { return std::floor(price * (100 - RepeatDiscount) / 100 + 0.5); }

class ShopDataManager : public GuideTable<ShopDataManager, ShopData, &ShopData::id> {
public:
    Ref<const ShopData> getShopData(int id) const { return find(id); }
    std::vector<Ref<const ShopData>> getShopListType(int shopType) const;
};

/*
 * Builds the shop's cards. `ShopItemSlot` lays out a product and looks up two more sources by id:
 * the buff data for a badge, and `FixedProduct` for stars, draw captions and bonus. This happens
 * once, in the constructor, so a later change needs a new card. Stars start out still and wait for
 * `sparkle`. `ShopMonetizeItemSlot` shares the measures but has no product behind it; its buttons
 * open offerwalls directly.
 */
#include "game/shop/shopitemslot.h"
#include "game/base/constants.h"
#include "game/cards/starparticlelist.h"
#include "game/player/buffdata.h"
#include "game/resources/pictures.h"
#include "game/services/monetizemanager.h"
#include "game/shop/fixedproduct.h"
#include "game/ui/pricetag.h"

namespace {

constexpr auto FreeCharge = "무료충전소"; // in every language

constexpr auto BuyButton = ButtonTypeE.as(ButtonType::BUY_ITEM_BUTTON).sized(241, 68);
constexpr Point PriceIcon{22, 15};
constexpr Rect PriceAmount{66, 0, 150, 68};

constexpr double Width = ShopItemSlot::Width, Margin = 18;
constexpr Point PicturePlace{Width / 2, 252}, ButtonPlace{19.5, 400};
constexpr double PictureScale = 0.8, NameTop = 36, DrawNameTop = 16, DescriptionTop = 345;
constexpr Point UpperLeft{18, 92}, BadgePlace{116, 88};
constexpr Rect StarBox{40, 160, 149, 120};
constexpr double StarForce = 80;
constexpr uint32_t Orange = 0xFF9000;

const TextStyle NameStyle{.width = Width, .height = 24, .size = 22};
const TextStyle BadgeStyle{.width = 100, .height = 46, .size = 35, .align = Align::Left};

constexpr Company Offerwalls[] = {Company::TAPJOY, Company::ADPOPCORN, Company::NAS};
constexpr Point OfferPicturePlace{Width / 2, 160};
constexpr double FirstOfferTop = 244, OfferStep = 78;

Ref<Text> description(const std::string& words, uint32_t colour)
{
    return make<Text>(TextStyle{.width = Width - 2 * Margin, .size = 18, .colour = colour}, words);
}

} // namespace

ShopItemSlotButton::ShopItemSlotButton(const ShopData& product) : BaseButton(BuyButton)
{
    data.itemIndex = product.id;
    // The tag takes no touches, so a tap on the price counts for the button around it.
    const auto price = add(untouchable(make<PriceTag>(product.priceType, product.priceValue())));
    price->setImagePos(PriceIcon.x, PriceIcon.y);
    price->setTextPos(PriceAmount.x, PriceAmount.y);
    price->setTextFieldSize(PriceAmount.width, PriceAmount.height, Align::Centre, 28);
}

ShopItemSlot::ShopItemSlot(const ShopData& product) : buyButton(make<ShopItemSlotButton>(product))
{
    add(image("shop_list_bg"));
    add(at(PicturePlace, centred(image(product.resourceId))))->scale(PictureScale);
    addName(product);
    addBuffBadge(product.buffId);
    const auto top = add(at(Margin, DescriptionTop, description(product.topDesc, Palette::Brass)));
    // Hangs below the upper text, so it moves down as that grows taller.
    add(at(Margin, top->y + top->height(), description(product.bottomDesc, Orange)));
    add(at(ButtonPlace, buyButton));
    addStars(FixedProduct::of(product.id).stars);

    // The second test relies on the order of the `ShopType` values: a type up to `COIN_SHOP` that
    // is not a draw counts as a pack, and an empty lower text means no stamp.
    if (product.type == ShopType::GACHA_SHOP)
        addDrawCaptions(product.id);
    else if (product.type <= ShopType::COIN_SHOP && !product.bottomDesc.empty())
        addBonusStamp(product);
}

void ShopItemSlot::addName(const ShopData& product)
{
    const auto name = add(at(0, NameTop, make<Text>(NameStyle, product.name)));
    if (product.type != ShopType::GACHA_SHOP) return;
    // Splits a draw's name at its first bar. Two lines need more room, so the text starts at 16
    // instead of 36 and is 60 high instead of 24.
    name->text(engine::replaceFirst(product.name, "|", "\n"));
    name->y = DrawNameTop;
    name->height(60);
}

void ShopItemSlot::addBuffBadge(int buffId)
{
    const auto buff = BuffDataManager::getInstance().getBuffDataToCode(buffId);
    // A product without a buff gets no badge. For a value of 30 the badge reads 30% as a discount
    // and +30 otherwise.
    if (!buff) return;
    const bool discount = BuffData::isDiscount(buffId);
    const auto icon = add(at(BadgePlace, discount ? image("icon_discount") : image("icon_plus")));
    add(at(icon->x + icon->width() + 2, icon->y, make<Text>(BadgeStyle, discount ? concat(buff->value, "%") : concat("+", buff->value))));
}

void ShopItemSlot::addStars(int count)
{
    if (!count) return;
    stars_ = add(make<StarParticleList>());
    stars_->setData(StarBox, StarForce, StarParticleList::Fading, count);
    sparkle(false);
}

void ShopItemSlot::sparkle(bool moving)
{
    // `stars_` stays null for a product without stars, and the list calls this for such cards too.
    if (stars_) stars_->still = !moving;
}

void ShopItemSlot::addDrawCaptions(int id)
{
    const FixedProduct& draw = FixedProduct::of(id);
    const auto grades = add(at(UpperLeft, draw.special ? image("txt_asss") : image("txt_css")));
    if (draw.cards > 1) add(at(grades->x, grades->y + grades->height() + 4, image("txt_101")));
}

void ShopItemSlot::addBonusStamp(const ShopData& pack)
{
    const auto stamp = add(at(UpperLeft.x, BadgePlace.y, pack.type == ShopType::CUBIC_SHOP ? image("icon_plus") : image("icon_plus2")));
    // `bonus` may be null; the stamp then stands alone.
    if (const char* caption = FixedProduct::of(pack.id).bonus) add(at(stamp->x + stamp->width(), stamp->y, image(caption)));
}

ShopMonetizeItemSlot::ShopMonetizeItemSlot()
{
    add(image("shop_list_bg"));
    add(at(0, NameTop, make<Text>(NameStyle, FreeCharge)));
    add(at(OfferPicturePlace, centred(image("shop_cubic_1"))))->scale(PictureScale);
    for (int row = 0; const Company company : Offerwalls) {
        // The place uses `row` before the label raises it: the buttons stand at 244, 322 and 400
        // and are numbered 1 to 3.
        const auto button = add(at(ButtonPlace.x, FirstOfferTop + row * OfferStep, make<BaseButton>(BuyButton.as("").labelled({}, 24))));
        button->setText(concat(FreeCharge, " ", ++row));
        // Captured by value, for the loop variable is gone when the button is pressed.
        button->button_click.on(this, [company] { MonetizeManager::getInstance().showAd(company, MonetizeType::OFFERWALL); });
    }
}

/*
 * Builds the question before a purchase and the notice after it. In both, `init` lays out frame
 * and buttons once, and a later call adds what depends on the product; the notice's `text_` exists
 * only after `init`, so that order is required. Bought goods and other gifts take separate ways
 * in, and both end in either `showAmount` or `showPicture`.
 */
#include "game/shop/purchasepopups.h"
#include "game/base/constants.h"
#include "game/player/charinfodata.h"
#include "game/player/itemdata.h"
#include "game/resources/pictures.h"
#include "game/shop/fixedproduct.h"
#include "game/ui/pricetag.h"

using namespace ShopType;

namespace {

constexpr ButtonText NoLabel{30}, BuyLabel{31}, NoticeTitle{61};
constexpr PopupText BuyThis{2}, Received{68}, ReceivedForBattlePoints{82};

constexpr double Middle = 383;
constexpr Point ProductPlace{Middle, 161}, PricePlace{Middle, 247};
constexpr double QuestionTop = 279, DrawScale = 0.5, PackScale = 0.6;

constexpr double TextTop = 112, PictureRoom = 140, GiftScale = 0.7;
constexpr Point AmountPlace{Middle, 236}, PicturePlace{Middle, 240};

} // namespace

void BuyShopItemPopup::init()
{
    setBg();
    addText({.size = 18}, QuestionTop, BuyThis());
    addButton(CancleButton.labelled(NoLabel), Place::Left, {this, &BuyShopItemPopup::close});
    addButton(OKButton.labelled(BuyLabel), Place::Right, {this, &BuyShopItemPopup::ok});
}

void BuyShopItemPopup::setData(const ShopData& product)
{
    // The bar in a catalogue name becomes a space, so "A|B" is titled "A B".
    setPopupTitle(engine::replaceAll(product.name, "|", " "));
    attachContainer(centred(image(product.resourceId)), ProductPlace.x, ProductPlace.y)->scale(product.id == 0 ? DrawScale : PackScale);
    attachContainer(centred(make<PriceTag>(product.priceType, product.priceValue())), PricePlace.x, PricePlace.y);
}

// In this order, so that what the opener shows next is the dialog that the back key reaches.
void BuyShopItemPopup::ok(const ButtonClickData& click)
{
    close();
    button_click.emit(click);
}

void AcquireShopItemPopup::init()
{
    setBg();
    setPopupTitle(NoticeTitle());
    text_ = addText({.size = 30}, TextTop);
    addButton(OKButton, Place::Middle, {this, &AcquireShopItemPopup::close});
}

void AcquireShopItemPopup::setData(const ShopData& goods)
{
    text_->text(transDesc(goods.type == BattleShop ? ReceivedForBattlePoints(goods.name) : Received(goods.name)));
    // Relies on the pack types lying side by side between `CUBIC_SHOP` and `COIN_SHOP`; a new type
    // placed among them would be shown as an amount.
    const bool isPack = goods.type >= CUBIC_SHOP && goods.type <= COIN_SHOP;
    // A ticket slot is sold among the packs but is no sum of money, so it gets a picture like the
    // goods that are not packs.
    if (!isPack || goods.listType == LT_TICKET_SLOT) return showPicture(goods.resourceId, goods.id == 0 ? GiftScale : 1);
    // Whatever is neither cubic nor tickets counts as gold.
    const int currency = goods.listType == LT_CUBIC ? PriceType::CUBIC : goods.listType == LT_TICKET ? PriceType::TICKET : PriceType::GOLD;
    showAmount(currency, goods.listValue);
}

void AcquireShopItemPopup::acquired(int kind, int amount, const std::string& name, int tableId)
{
    text_->text(transDesc(Received(name)));
    // A kind without a case leaves the words standing alone, with no picture.
    switch (kind) {
    case PT_GOLD: return showAmount(PriceType::GOLD, amount);
    case PT_CUBIC: return showAmount(PriceType::CUBIC, amount);
    case PT_TICKET: return showAmount(PriceType::TICKET, amount);
    case PT_TICKET_SLOT: return showPicture("Image_13", GiftScale);
    case PT_SCRAMBLE: return showPicture("menu_icon_scramble", GiftScale);
    // For `PT_ITEM` and `PT_CHAR` the default `tableId` of -1 will not do, as it is the index into
    // the table.
    case PT_ITEM: return showPicture(ItemDataManager::getInstance()[tableId].resourceid + "_2", GiftScale);
    case PT_CHAR: return showPicture(CharInfoDataManager::getInstance()[tableId].resourceCharId, GiftScale);
    }
}

void AcquireShopItemPopup::showAmount(int priceType, int amount)
{
    attachContainer(centred(make<PriceTag>(priceType, amount)), AmountPlace.x, AmountPlace.y);
}

// Portraits and the shop's own pictures are taller than the room between the words and the button.
void AcquireShopItemPopup::showPicture(const std::string& name, double scale)
{
    const auto picture = attachContainer(centred(image(name)), PicturePlace.x, PicturePlace.y);
    // The wanted scale holds while the result fits into 140. A picture 180 high at 0.7 comes to
    // 126 and stays; one 280 high at 1 is reduced to 140 / 280 = 0.5.
    picture->scale(picture->height() * scale > PictureRoom ? PictureRoom / picture->height() : scale);
}

/*
 * Carries one purchase from click to reveal. `run` asks the player, `buy` checks purse and card
 * slots and sends the order, and `answered` shows the goods or reports a lack of room. Each of
 * these steps fetches the product anew through `product`, so it works with the price of that
 * moment and ends quietly if the catalogue no longer lists it. `shopKey_` links one purchase to
 * the next.
 */
#include "game/shop/buyitemhandler.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/menu/menuquestions.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/player/playerdatamanager.h"
#include "game/shop/fixedproduct.h"
#include "game/shop/purchasepopups.h"
#include "game/shop/reveal/revealpopup.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText NotEnoughCubic{76}, NoMoreTicketSlots{82};
constexpr int NoRoom = -6;

bool isDraw(const ShopData& product) { return product.type == ShopType::GACHA_SHOP; }

int cardsIn(const ShopData& product) { return isDraw(product) ? FixedProduct::of(product.id).cards : 0; }

} // namespace

void BuyItemHandler::setData(HandlerRequest request)
{
    IMainHandler::setData(std::move(request));
    // A key left over from the previous request would lower the price of a different draw.
    shopKey_.clear();
}

std::optional<ShopData> BuyItemHandler::product() const
{
    const auto listed = ShopDataManager::getInstance().getShopData(request_.click.itemIndex);
    if (!listed) return {};
    ShopData copy = *listed;
    // Works on a copy, so the catalogue keeps its full price. Only draws get cheaper with a key;
    // packs cost the same each time.
    if (!shopKey_.empty() && isDraw(copy)) {
        copy.plainPrice = repeatPrice(listed->priceValue());
        copy.buffId = -1; // a discount is in that price already
    }
    return copy;
}

void BuyItemHandler::run()
{
    if (request_.click.itemIndex == FixedProduct::TicketSlot && player().ticketData.maxTicket() >= gameInfo().TICKET_MAX_SLOT_COUNT)
        return notiPopup(NoMoreTicketSlots());
    const auto wanted = product();
    if (!wanted) return;
    forcedTutorial().advance();

    const auto question = popups().getPopup<BuyShopItemPopup>();
    question->setData(*wanted);
    question->button_click.on(this, &BuyItemHandler::buy);
}

// A price in tickets is left to the server.
void BuyItemHandler::buy()
{
    const auto wanted = product();
    if (!wanted) return;
    const UserData& purse = player().userData;
    const Shortages& shortOf = request_.shortOf;
    // True only if the product is sold in the given currency, so at most one of the three checks
    // below can apply.
    const auto lacks = [&](int currency, double held) { return wanted->priceType == currency && held < wanted->priceValue(); };

    if (lacks(PriceType::CUBIC, purse.cash())) return shortOf.cubic(NotEnoughCubic());
    if (lacks(PriceType::GOLD, purse.gold())) return shortOf.gold();
    if (lacks(PriceType::PVP, purse.pvp())) return shortOf.pvp();
    // Product 0 needs 11 free slots and product 2 needs one. A pack counts 0 cards and skips the
    // check.
    if (const int cards = cardsIn(*wanted); cards && !isCharSlot(cards)) return shortOf.charInventory();
    api().buyShopItem(wanted->id, shopKey_, {this, &BuyItemHandler::answered});
}

void BuyItemHandler::answered(bool ok, const Reply& reply)
{
    const auto bought = product();
    if (!bought) return;
    // Tested before `ok`, so that a refusal for lack of room is explained rather than dropped with
    // the other failures.
    if (reply.code() == NoRoom) return cardsIn(*bought) ? request_.shortOf.charInventory() : request_.shortOf.itemInventory();
    if (!ok) return;

    AdbrixManager::getInstance().buy(concat(bought->id));
    if (cardsIn(*bought))
        reveal(*bought, reply.response);
    else if (!isDraw(*bought))
        popups().getPopup<AcquireShopItemPopup>()->setData(*bought);

    // Only now: the reveal tells by the key whether the price that it was given is lowered already.
    if (shopKey_.empty()) shopKey_ = json::text(reply.response, "shopKey");
}

void BuyItemHandler::reveal(const ShopData& draw, const Json& response) const
{
    const FixedProduct& kind = FixedProduct::of(draw.id);
    std::vector<Card> cards;
    for (const Json& entry : json::list(response, "UserCharInfo"))
        cards.push_back(player().charInventory.getCharDataSearchCharNo(json::text(entry, "charNo")));
    // A single draw whose card is not found in the inventory opens no dialog. A draw of eleven
    // opens it whatever the list holds.
    if (kind.cards == 1 && (cards.empty() || !cards.front())) return;

    const auto popup = std::static_pointer_cast<RevealPopup>(popups().getPopup(kind.reveal));
    popup->setChar(cards, kind.secondArt);
    popup->offerOneMore(draw, shopKey_);
}

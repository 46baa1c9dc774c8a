// Cards, items, the shop and the camera.
#include "game/api/userdataserver.h"
#include "game/player/request.h"
#include "game/progress/chapterobjectivemanager.h"

namespace {

constexpr int ShopFatal = -5, ShopOverflow = -6;

// The member pointer says which field holds the number, so cards and items share one body: two
// items "12" and "15" are sent as `itemNo` with both strings in an array. The sold things are not
// taken out of an inventory here; only the profile is applied.
template <class Thing>
void sell(const char* service, const char* url, const char* key, const std::vector<Ref<Thing>>& things, std::string Thing::*number,
          Callback<bool> done)
{
    Json numbers = Json::array();
    for (const auto& thing : things) numbers.push_back(*thing.*number);
    const auto sold = [done](const Reply& reply) {
        // A success whose response is no object counts as not sold, so the caller gets false.
        if (delivered(reply)) takeProfile(reply.response);
        done(delivered(reply));
    };
    request(service, url, {{key, numbers}}, sold);
}

// The reply tells under `infoKey` what has become of the target, and under `resultKey` whether the upgrade has worked.
template <class Thing> auto upgradeOf(Ref<Thing> target, const char* infoKey, const char* resultKey, UserDataServer::Upgraded done)
{
    // Captures by copy, so the reference to the target is held until the reply. The keys are bare
    // pointers and must be literals. `done` gets two flags: false, false if nothing was delivered;
    // false, true if the upgrade was tried and failed; true, true if it worked.
    return [=](const Reply& reply) {
        if (!delivered(reply)) return done(false, false);
        takeProfile(reply.response);
        // The values are read before the result is looked at, so a failed try updates the target
        // as well. A missing target or record skips only this step, and the caller still hears the
        // result.
        if (const Json& info = json::field(reply.response, infoKey); target && isRecord(info)) readUpgrade(*target, info);
        done(json::text(reply.response, resultKey) == "ok", true);
    };
}

} // namespace

void UserDataServer::charLevelUp(const std::string& charNo, Answer done)
{
    request("charLevelUp", path("shop/char/{}/levelup/post", charNo), {}, done);
}

// charInventoryUpdate is used because it refreshes cards that are already held, which
// createCharInvenData would leave with their old level and stats.
void UserDataServer::chageMainChar(const std::string& charNo, Outcome done)
{
    request("changeMainChar", path("user/chars/{}/join/post", charNo), {}, [done](const Reply& reply) {
        if (delivered(reply)) charInventoryUpdate(json::field(reply.response, "UserCharInfo"));
        done(delivered(reply), reply);
    });
}

// The answer goes to the listeners of `complete`, not to a callback. Any other inventory type
// returns at once, without a request and without a signal.
void UserDataServer::extendSlot(int invenType)
{
    if (invenType != CHAR_INVEN && invenType != ITEM_INVEN) return;
    const auto extended = [this](const Reply& reply) {
        if (reply.ok()) takeProfile(reply.response);
        complete.emit(reply.ok());
    };
    request(invenType == CHAR_INVEN ? "extendCharSlot" : "extendItemSlot", {}, {}, extended);
}

void UserDataServer::sellItem(const std::vector<Item>& items, Callback<bool> done)
{
    sell("sellItem", "user/items/sell/post", "itemNo", items, &ItemInvenData::itemNo, done);
}

void UserDataServer::sellChar(const std::vector<Card>& cards, Callback<bool> done)
{
    sell("sellChar", "user/chars/sell/post", "charNo", cards, &CharData::charNo, done);
}

// The item is looked up before the call, and heldItem also searches what the cards wear, so an
// equipped item can be upgraded in place.
void UserDataServer::itemEnchant(const std::string& itemNo, const std::string& materialItemNo, Upgraded done)
{
    request("itemEnchant", path("shop/item/{}/up/{}/post", itemNo, materialItemNo), {},
            upgradeOf(heldItem(itemNo), "UserItemInfo", "UserItemUp", done));
}

// If the card isn't held the target is null; the request still goes out, and upgradeOf then skips
// writing the card.
void UserDataServer::charEnchant(const std::string& charNo, const std::string& materialCharNo, Upgraded done)
{
    const Card target = player().charInventory.getCharDataSearchCharNo(charNo);
    request("charEnchant", path("shop/char/{}/up/{}/post", charNo, materialCharNo), {},
            upgradeOf(target, "UserCharInfo", "UserCharUp", done));
}

// Succeeds only if the reply is ok and `newCharInfo` is a record. The flag merely repeats whether
// the card is there, so `done` never gets true with a null card.
void UserDataServer::charEvolve(const std::string& charNo, const std::string& materialCharNo, Callback<const Card&, bool> done)
{
    const auto answered = [done](const Reply& reply) {
        const Json& entry = json::field(reply.response, "newCharInfo");
        const Card evolved = reply.ok() && isRecord(entry) ? createEvolvedCharData(entry) : nullptr;
        done(evolved, evolved != nullptr);
    };
    request("charEvolve", path("user/chars/{}/evo/{}/post", charNo, materialCharNo), {}, answered);
}

void UserDataServer::changeCharItem(const std::string& charNo, const std::string& itemNo, int slotFromOne, Callback<bool> done)
{
    request("changeCharItem", path("user/items/{}/use/{}/slot/{}/post", itemNo, charNo, slotFromOne), {},
            [done](const Reply& reply) { done(reply.ok()); });
}

// The path counts slots from one, as in changeCharItem, but this caller counts from zero: slot 0
// is sent as 1. Mixing up the two methods' conventions would address the neighbouring slot.
void UserDataServer::equipItemClear(const std::string& charNo, const std::string& itemNo, int slotFromZero, Answer done)
{
    request("unequipItem", path("user/items/{}/return/{}/slot/{}/post", itemNo, charNo, slotFromZero + 1), {}, done);
}

void UserDataServer::buyShopItem(int shopCode, const std::string& shopKey, Outcome done)
{
    request("buyShopItem", path("shop/{}/post", shopCode), shopKey.empty() ? Json() : Json{{"shopKey", shopKey}},
            [done](const Reply& reply) {
                // Hands over to networkError and returns, so `done` isn't called for this code.
                if (reply.code() == ShopFatal) return transport().networkError();
                // An overflow brings goods too, which must be taken, although the caller is told
                // false.
                if (reply.ok() || reply.code() == ShopOverflow) takeGoods(reply.response);
                done(reply.ok(), reply);
            });
}

// PayType::Gold is sent as "gold", any other type as "crystal".
void UserDataServer::useCamera(PayType payType, Answer done)
{
    request("useCamera", path("camera/ghost/{}/post", payType == PayType::Gold ? "gold" : "crystal"), {}, [done](const Reply& reply) {
        // Only these two refusals skip the records; any other reply is read, ok or not. The
        // profile goes first, since it sets how many cards fit.
        if (reply.code() != CameraTooPoor && reply.code() != CameraNoRoom) {
            takeProfile(reply.response);
            createCharInvenData(json::field(reply.response, "UserCharInfo"));
            if (json::has(reply.response, "openSubChapter")) chapterProgress().bLoad = false; // its record comes with the next load
        }
        done(reply);
    });
}

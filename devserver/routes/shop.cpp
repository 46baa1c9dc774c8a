// The shop and the ghost camera.
#include "devserver/rules.h"
#include "devserver/secrets.h"
#include "game/player/buffdata.h"

namespace devserver {
namespace {

constexpr int ForgedKey = -5;
constexpr int CameraCash = 3, CameraGold = 1000;
// These are the sides of the dice, of which one is a ghost: 5 makes it one photo in five, 10 one
// in ten.
constexpr int PhotosToAGhostForCash = 5, PhotosToAGhostForGold = 10; // the camera's help tells the odds

// What listValue means hangs on the list type: how many cards or items to draw, how many slots to
// add, or the sum that goes into a purse. The draws pass a function, so each thing gets throws of
// its own.
void deliver(Call& call, const ShopData& product)
{
    using namespace ShopType;
    World& world = call.world;
    Account& player = call.player();
    switch (product.listType) {
    case LT_GOLD_CHAR_GACHA:
    case LT_CUBIC_CHAR_GACHA:
        sendNewThings(call, true, product.listValue, [&] { return drawCard(world, product.listType == LT_CUBIC_CHAR_GACHA); });
        break;
    case LT_GOLD_ITEM_GACHA:
    case LT_CUBIC_ITEM_GACHA:
        sendNewThings(call, false, product.listValue, [&] { return drawItem(world, product.listType == LT_CUBIC_ITEM_GACHA); });
        break;
    case LT_TICKET_SLOT:
        player.ticketSlots += product.listValue;
        require(player.maxTickets() <= MostTickets, NotAllowed);
        break;
    case LT_CUBIC: player.cash += product.listValue; break;
    case LT_TICKET: player.tickets += product.listValue; break;
    case LT_GOLD: player.gold += product.listValue; break;
    }
}

// A first purchase carries no shopKey and gets a new one in the reply. A request that sends the
// key back is a repeat, and for a draw that means the price from repeatPrice(). The key stays the
// same through repeats, so one purchase can be followed by several.
void buy(Call& call)
{
    Account& player = call.player();
    const auto product = lookUp<ShopData>(call.world, [&](auto& product) { return product.id == call.number(0); });
    require(product.has_value(), Unknown);
    const bool repeat = call.has("shopKey"), draw = product->type == ShopType::GACHA_SHOP;
    require(!repeat || call.text("shopKey") == player.shopKey, ForgedKey);
    if (!repeat) player.shopKey = newSecret();

    // Only a buff that is a discount and is running now lowers the price; otherwise the reduction
    // is 0.
    const double price =
        product->priceLess(BuffData::isDiscount(product->buffId) ? runningBuff(call.world, product->buffId).value_or(0) : 0);
    pay(player, product->priceType, repeat && draw ? repeatPrice(price) : price);
    deliver(call, *product);
    countDeed(call.world, player, Deed::Purchase);
    call.response["shopKey"] = player.shopKey;
    call.sendUserInfo();
}

// Only a roll for gold can win a prize; one for cubic brings a ghost or nothing.
void photograph(Call& call, int priceType, int price, CameraRoll::Kind luck)
{
    struct Prize {
        const char* key;
        // Names the field of the account that the prize goes into, so that one line can pay all
        // three.
        int Account::*purse;
        int amount;
    };
    // Found by CameraRoll::Kind, so the order must stay that of Gold, Cubic and Tickets, 0 to 2.
    constexpr Prize Prizes[] = {
        {"Gold", &Account::gold, 1500}, {"Crystal", &Account::cash, 2}, {"ticket", &Account::tickets, 2}}; // by kind

    Account& player = call.player();
    // Asked before the roll is looked at, so a full player is refused even when no ghost would
    // have come.
    require(player.hasRoomForCard(), CardsFull);
    pay(player, priceType, price);
    // What the operator has set replaces the luck as a whole, its ghost and sub-chapter included.
    const CameraRoll roll = call.world.cameraRoll.value_or(CameraRoll{luck});
    if (roll.kind == CameraRoll::Ghost)
        sendNewCard(call, roll.ghost ? *roll.ghost : drawDemon(call.world));
    else if (priceType == PriceType::GOLD && roll.kind == CameraRoll::Nothing)
        call.response["Fail"] = "Fail";
    else if (priceType == PriceType::GOLD) {
        // Ghost and Nothing have been dealt with above, so the kind is within the table here.
        const Prize& prize = Prizes[roll.kind];
        player.*prize.purse += prize.amount;
        call.response[prize.key] = prize.amount;
    }
    // The insertion succeeds only for a sub-chapter the player does not have yet, so it is
    // announced once.
    if (roll.subChapter && player.subChapters.try_emplace(*roll.subChapter).second) call.response["openSubChapter"] = *roll.subChapter;
    call.sendUserInfo();
}

void photographForCash(Call& call)
{
    const bool caught = call.world.roll(PhotosToAGhostForCash) == 0;
    photograph(call, PriceType::CUBIC, CameraCash, caught ? CameraRoll::Ghost : CameraRoll::Nothing);
}

// Each prize is as likely as a ghost.
void photographForGold(Call& call)
{
    // Throws 0, 1 and 2 are the prizes, 3 is the ghost, and 4 to 9 are all cut down to Nothing:
    // ten percent for each of the first four, sixty for nothing.
    const int roll = call.world.roll(PhotosToAGhostForGold);
    photograph(call, PriceType::GOLD, CameraGold, CameraRoll::Kind(std::min<int>(roll, CameraRoll::Nothing)));
}

} // namespace

const std::vector<Route> ShopRoutes{
    {"shop/#/post", buy},
    {"camera/ghost/crystal/post", photographForCash},
    {"camera/ghost/gold/post", photographForGold},
};

} // namespace devserver

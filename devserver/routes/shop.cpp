// The shop and the ghost camera.
#include "devserver/rules.h"
#include "devserver/secrets.h"
#include "game/player/buffdata.h"

namespace devserver {
namespace {

constexpr int ForgedKey = -5;
constexpr int CameraCash = 3, CameraGold = 1000;

void deliver(Call& call, const ShopData& product)
{
    using namespace ShopType;
    World& world = call.world;
    Account& player = call.player();
    switch (product.listType) {
    case LT_GOLD_CHAR_GACHA:
    case LT_CUBIC_CHAR_GACHA:
        for (int i = 0; i < product.listValue; ++i) {
            require(player.hasRoomForCard(), NoRoom);
            sendNewCard(call, drawCard(world, product.listType == LT_CUBIC_CHAR_GACHA));
        }
        break;
    case LT_GOLD_ITEM_GACHA:
    case LT_CUBIC_ITEM_GACHA:
        for (int i = 0; i < product.listValue; ++i) {
            require(player.hasRoomForItem(), NoRoom);
            sendNewItem(call, drawItem(world, product.listType == LT_CUBIC_ITEM_GACHA));
        }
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

void buy(Call& call)
{
    Account& player = call.player();
    const auto product = lookUp<ShopData>(call.world, [&](auto& product) { return product.id == call.number(0); });
    require(product.has_value(), Unknown);
    const bool repeat = call.has("shopKey"), draw = product->type == ShopType::GACHA_SHOP;
    require(!repeat || call.text("shopKey") == player.shopKey, ForgedKey);
    if (!repeat) player.shopKey = newSecret();

    const double price =
        product->priceLess(BuffData::isDiscount(product->buffId) ? runningBuff(call.world, product->buffId).value_or(0) : 0);
    pay(player, product->priceType, repeat && draw ? repeatPrice(price) : price);
    deliver(call, *product);
    countDeed(call.world, player, Deed::Purchase);
    call.response["shopKey"] = player.shopKey;
    call.sendUserInfo();
}

void photographForCash(Call& call)
{
    require(call.player().hasRoomForCard(), CardsFull);
    pay(call.player(), PriceType::CUBIC, CameraCash);
    if (call.world.roll(4) == 0) sendNewCard(call, drawDemon(call.world));
    call.sendUserInfo();
}

// A demon is rare in these pictures, but there are small prizes.
void photographForGold(Call& call)
{
    struct Prize {
        const char* key;
        int Account::*purse;
        int amount;
    };
    constexpr Prize Prizes[] = {{"Gold", &Account::gold, 1500}, {"Crystal", &Account::cash, 2}, {"ticket", &Account::tickets, 2}};

    Account& player = call.player();
    require(player.hasRoomForCard(), CardsFull);
    pay(player, PriceType::GOLD, CameraGold);
    if (const int luck = call.world.roll(10); luck < std::ssize(Prizes)) {
        player.*Prizes[luck].purse += Prizes[luck].amount;
        call.response[Prizes[luck].key] = Prizes[luck].amount;
    } else if (luck == std::ssize(Prizes))
        sendNewCard(call, drawDemon(call.world));
    else
        call.response["Fail"] = "Fail";
    call.sendUserInfo();
}

} // namespace

const std::vector<Route> ShopRoutes{
    {"shop/#/post", buy},
    {"camera/ghost/crystal/post", photographForCash},
    {"camera/ghost/gold/post", photographForGold},
};

} // namespace devserver

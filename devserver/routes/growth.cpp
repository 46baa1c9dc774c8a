// Cards and items: raising, wearing, selling, and the album.
#include "devserver/rules.h"
#include "game/player/chardata.h"

namespace devserver {
namespace {

// Changes the player's cards and items and answers with their new state. Most handlers find their
// things by the numbers in the path, check the rules, take the payment through pay and then alter
// the card or item. Selling, upgrading and evolving share useUpCard and useUpItem, which remove a
// thing and return a copy of it. Removing things can move the rest in their container, so the
// order in which references are taken matters throughout.
constexpr int NotWorn = -5;
constexpr int SlotStep = 5, SlotPrice = 10;

// What it wears goes with it.
void discardCard(Account& player, Serial no)
{
    std::erase_if(player.cards, [=](auto& card) { return card.no == no; });
    std::erase_if(player.items, [=](auto& item) { return item.wearer == no; });
}

// These two take away what is sold or serves as a material, unless it has a duty.
Card useUpCard(Account& player, Serial no)
{
    // A copy, because the original is gone once discardCard has run, while callers still need its
    // price or its code.
    const Card card = ownCard(player, no);
    // The main card, the recall card and those with a place in a team cannot be used up. An order
    // of 0 means no place.
    require(no != player.mainCard && no != player.recall.card && !card.attackOrder && !card.defenceOrder && !card.pvpOrder, NotAllowed);
    discardCard(player, no);
    return card;
}

Item useUpItem(Account& player, Serial no)
{
    const Item item = ownItem(player, no);
    // A wearer of 0 means that nobody wears it; a worn item must be taken off first.
    require(!item.wearer, NotAllowed);
    std::erase_if(player.items, [=](auto& other) { return other.no == no; });
    return item;
}

void levelUp(Call& call)
{
    Account& player = call.player();
    Card& card = ownCard(player, call.number(0));
    require(card.level < CharData::MAX_LEVEL, NotAllowed);
    // The row is one below the level: a card of level 5 pays the price in row 4.
    pay(player, PriceType::CUBIC, levelRow(call.world, card.level - 1).levelCash);
    card.exp = 0;
    const bool rewarded = raiseCard(call.world, player, card, card.level + 1);
    call.response["UserCharInfo"] = charInfo(player, card);
    call.response["UserCharInfo"]["fullLevelReward"] = rewarded ? "y" : "n";
    call.response["CharLevelUp"] = {{"addCharLevel", 1}};
    call.sendUserInfo();
}

void chooseMainCard(Call& call)
{
    // The number is taken from the card that ownCard found, not straight from the path.
    call.player().mainCard = ownCard(call.player(), call.number(0)).no;
    call.response["UserCharInfo"] = charList(call.player());
}

// The argument picks the counter that grows, so cards and items share step and price: 5 slots for
// 10.
template <int Account::*slots> void extendSlots(Call& call)
{
    require((call.player().*slots += SlotStep) <= MostSlots, NotAllowed);
    pay(call.player(), PriceType::CUBIC, SlotPrice);
    call.sendUserInfo();
}

void sell(Call& call, std::string_view field, auto useUp)
{
    // useUp is one of the two functions above, so its rules hold for each number in turn. It
    // returns the removed thing, whose sell value is added: two cards worth 30 and 50 bring 80.
    for (const Json& no : call.list(field)) call.player().gold += useUp(call.player(), json::integer64(no)).sell;
    call.sendUserInfo();
}

// Takes the price and throws the dice. The table has no rule for what is fully upgraded.
template <class Target> const char* tryUpgrade(Call& call, Target& target, EnchantData::Kind kind, int grade, int materialGrade)
{
    const auto rule = lookUp<EnchantData>(call.world, [&](auto& rule) { return rule.isFor(kind, grade, target.up, materialGrade); });
    require(rule.has_value(), NotAllowed);
    pay(call.player(), PriceType::GOLD, rule->price);
    // upgradesWork, when set, decides the outcome instead of the dice. The dice are thrown even
    // then, since the argument of value_or is worked out first.
    const bool worked = call.world.upgradesWork.value_or(call.world.roll(100) < rule->totalChance(target.point));
    target.up += worked;
    // A failure leaves points behind, up to MAX_POINT, which totalChance takes into account at the
    // next try; a success spends them all.
    target.point = worked ? 0 : std::min(target.point + rule->point, CharData::MAX_POINT);
    // The attempt counts for the missions, whether it worked or not.
    countDeed(call.world, call.player(), Deed::Upgrade);
    call.sendUserInfo();
    return worked ? "ok" : "fail";
}

void upgradeCard(Call& call)
{
    const World& world = call.world;
    Account& player = call.player();
    // The material goes first, and is lost even if the upgrade fails. The target is looked up only
    // afterwards, because the removal may move the cards and leave an earlier reference pointing
    // at the wrong one.
    const Card material = useUpCard(player, call.number(1));
    Card& card = ownCard(player, call.number(0));
    const char* result = tryUpgrade(call, card, EnchantData::CHAR, world.grade(card.code), world.grade(material.code));
    // The upgrade level may have changed, so the stats are worked out again before the answer
    // shows the card.
    workOutStats(world, card);
    call.response.update({{"UserCharUp", result}, {"UserCharInfo", charInfo(player, card)}});
}

void upgradeItem(Call& call)
{
    Account& player = call.player();
    // The same order as for cards: use up the material, then look up the target.
    const Item material = useUpItem(player, call.number(1));
    Item& item = ownItem(player, call.number(0));
    const char* result = tryUpgrade(call, item, EnchantData::ITEM, kindOf(call.world, item).grade, kindOf(call.world, material).grade);
    workOutStats(call.world, item);
    call.response.update({{"UserItemUp", result}, {"UserItemInfo", itemInfo(item)}});
}

// Two fully raised cards of one grade become one of the next, which takes over the first one's items and its every role.
void evolve(Call& call)
{
    World& world = call.world;
    Account& player = call.player();
    Card& offered = ownCard(player, call.number(1));
    // This must come before useUpCard, which refuses a card with either order. A pvpOrder is left
    // as it is and still bars the material.
    offered.attackOrder = offered.defenceOrder = 0; // for an evolution it may leave its teams on the ladder
    const Card material = useUpCard(player, offered.no);
    // A copy, since giveCard below adds a card and may move the others. The values are needed
    // until the end.
    const Card old = ownCard(player, call.number(0));
    const CharInfoData was = characterOf(world, old);
    // The same character one grade higher; next stays empty if the table has none, and the
    // evolution is then refused.
    const auto next = lookUp<CharInfoData>(world, [&](auto& info) { return info.charId == was.charId && info.grade == was.grade + 1; });
    const auto ripe = [](const Card& card) { return card.level >= CharData::MAX_LEVEL && card.up >= CharData::MAX_ENCHANT; };
    require(ripe(old) && ripe(material) && world.grade(material.code) == was.grade && was.grade < was.upgradeAbleLevel && next, NotAllowed);

    Card& evolved = world.giveCard(player, next->charInfoId);
    evolved.attackOrder = old.attackOrder;
    evolved.defenceOrder = old.defenceOrder;
    evolved.pvpOrder = old.pvpOrder;
    // The items must change hands before discardCard, which deletes whatever the old card still
    // wears. The material's items have already gone with it.
    for (Item& item : player.items)
        if (item.wearer == old.no) item.wearer = evolved.no;
    for (Serial* role : {&player.mainCard, &player.run.card, &player.recall.card})
        if (*role == old.no) *role = evolved.no;
    // Written before the old card is discarded, because that removal may invalidate the reference
    // to the evolved one.
    call.response["newCharInfo"] = charInfo(player, evolved);
    discardCard(player, old.no);
}

// Every card has two slots; grades SS and SSS bring one more each. What was worn in the slot is lost.
void putOn(Call& call)
{
    Account& player = call.player();
    const Serial no = call.number(0), slot = call.number(2);
    // An item that is already worn has to be taken off before it can move to another card or slot.
    require(!ownItem(player, no).wearer, NotAllowed);
    const Card& card = ownCard(player, call.number(1));
    // Grades up to S give 2 + 0 slots, since max stops the difference from going below zero. One
    // grade above S gives 3 and two give 4, so slot 4 is open to SSS alone.
    require(slot >= 1 && slot <= 2 + std::max(call.world.grade(card.code) - CharInfo::S_GRADE, 0), NotAllowed);
    std::erase_if(player.items, [&](auto& worn) { return worn.wearer == card.no && worn.slot == slot; });
    // Looked up again, because the removal just above may have moved the items. The item itself
    // survived it, as it had no wearer.
    Item& item = ownItem(player, no);
    item.wearer = card.no;
    item.slot = int(slot);
}

void takeOff(Call& call)
{
    Account& player = call.player();
    Item& item = ownItem(player, call.number(0));
    // An unworn item has wearer 0 and slot 0, so without the first test a path with two zeros
    // would match it.
    require(item.wearer && item.wearer == call.number(1) && item.slot == call.number(2), NotWorn);
    require(player.hasRoomForItem(), NoRoom);
    const ItemData kind = kindOf(call.world, item);
    pay(player, kind.unequipType, kind.unequipPrice);
    item.wearer = item.slot = 0;
    call.sendUserInfo();
}

void album(Call& call)
{
    // The collection is separate from the cards held: discardCard does not touch it, so what was
    // sold or used up stays in the album.
    Json& list = call.response["UserCharAllInfo"] = Json::array();
    for (const auto& [code, level] : call.player().collection) list.push_back({{"charCode", code}, {"charLevel", level}});
}

void itemAlbum(Call& call)
{
    Json& list = call.response["UserItemAllInfo"] = Json::array();
    for (const int code : call.player().itemCollection) list.push_back({{"itemCode", code}});
}

} // namespace

// The numbers are read by their place in the path. In the up and evo routes the first is the card
// or item that is raised and the second the material.
const std::vector<Route> GrowthRoutes{
    {"shop/char/#/levelup/post", levelUp},
    {"user/chars/#/join/post", chooseMainCard},
    {"shop/char/slot/post", extendSlots<&Account::cardSlots>},
    {"shop/item/slot/post", extendSlots<&Account::itemSlots>},
    {"user/chars/sell/post", [](Call& call) { sell(call, "charNo", useUpCard); }},
    {"user/items/sell/post", [](Call& call) { sell(call, "itemNo", useUpItem); }},
    {"shop/char/#/up/#/post", upgradeCard},
    {"shop/item/#/up/#/post", upgradeItem},
    {"user/chars/#/evo/#/post", evolve},
    {"user/items/#/use/#/slot/#/post", putOn},
    {"user/items/#/return/#/slot/#/post", takeOff},
    {"user/chars/all/get", album},
    {"user/items/all/get", itemAlbum},
};

} // namespace devserver

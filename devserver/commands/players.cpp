// What the players own and have seen. The game learns of it at its next login.
#include "devserver/commands.h"
#include "devserver/rules.h"
#include "devserver/story.h"
#include "game/guide/chapterinfo.h"

namespace devserver {
namespace {

// One body serves all plain counters: the member is a template argument, so set<&Account::gold> is
// an ordinary function that fits Command::carryOut. The number is read in the capture, before
// forPlayersToCome checks that the line has ended.
template <int Account::*counter> void set(Order& order)
{
    order.forPlayersToCome([value = order.integer()](Account& account) { account.*counter = value; });
}

void tutorial(Order& order)
{
    order.forPlayersToCome([code = order.word()](Account& account) { account.tutorials.insert(code); });
}

void untaught(Order& order)
{
    order.forPlayersToCome([code = order.word()](Account& account) { account.tutorials.erase(code); });
}

void message(Order& order)
{
    // The title is a single word, the body all that follows. rest() refuses a line that is used
    // up, so done() is asked first and a title alone gets an empty body.
    const std::string title = order.word(), body = order.done() ? "" : order.rest();
    order.forPlayers([&](Account& account) { account.messages.emplace_back(title, body); });
}

// The first of a team's three places that is free; none if it is full.
int freePlace(const Account& account, int Card::*team)
{
    for (int place = 1; place <= 3; ++place)
        if (!std::ranges::count(account.cards, place, team)) return place;
    // Places count from 1, which leaves 0 to mean none. With 1 and 3 taken, the loop has already
    // returned 2.
    return 0;
}

// Each option is tried once, so they must come in the order of the usage. In "card 5 exp 3 level
// 2" the level is not next and stays 1, exp becomes 3, and the words left over make forPlayers
// refuse the line before a card is given.
void card(Order& order)
{
    const int code = order.integer(), level = order.option("level", 1), exp = order.option("exp", 0);
    const int step = order.option("step", 0), points = order.option("points", 0);
    const bool main = order.take("main"), attack = order.take("attack"), defence = order.take("defence"), lineUp = order.take("lineup");
    const bool recall = order.take("recall");
    const int times = order.option("times", 1);
    order.check(order.world.character(code) && level >= 1 && level <= CharLevelDataManager::MAX_LEVEL);
    order.forPlayers([&](Account& account) {
        for (int given = 0; given < times; ++given) {
            Card& card = order.world.giveCard(account, code);
            std::tie(card.level, card.exp, card.up, card.point) = std::tie(level, exp, step, points);
            workOutStats(order.world, card);
            // Keeps the highest level: a gift at level 1 does not lower an entry of 30.
            account.collection[code] = std::max(account.collection[code], level);
            // With several gifts the last becomes the main card and the recalled one, as an
            // account holds one of each. The team places are handed out gift by gift until
            // freePlace finds none and returns 0.
            if (main) account.mainCard = card.no;
            if (attack) card.attackOrder = freePlace(account, &Card::attackOrder);
            if (defence) card.defenceOrder = freePlace(account, &Card::defenceOrder);
            if (lineUp) card.pvpOrder = freePlace(account, &Card::pvpOrder);
            if (recall) account.recall = {.token = concat("recall", card.no), .card = card.no, .started = order.world.now, .paid = true};
        }
    });
}

void item(Order& order)
{
    const int code = order.integer(), step = order.option("step", 0), points = order.option("points", 0);
    const int slot = order.option("worn", 0), times = order.option("times", 1);
    // Refuses a code that the Item sheet does not have before anybody is given anything.
    order.check(bool(order.world.sheet("Item").row(code)));
    order.forPlayers([&](Account& account) {
        for (int given = 0; given < times; ++given) {
            Item& item = order.world.giveItem(account, code);
            std::tie(item.up, item.point, item.slot) = std::tie(step, points, slot);
            // Slot 0 means not worn, so there is no wearer either. Otherwise the wearer is the
            // number of the main card, so a main card has to be chosen before this command, not
            // after it.
            item.wearer = slot ? account.mainCard : 0;
            workOutStats(order.world, item);
        }
    });
}

void upgrades(Order& order)
{
    const std::string luck = order.rest();
    order.check(luck == "work" || luck == "fail" || luck == "fair");
    // Unset stands for fair; a set value forces the outcome, true for work and false for fail.
    order.world.upgradesWork = luck == "fair" ? std::nullopt : std::optional(luck == "work");
}

void slots(Order& order)
{
    const int cards = order.integer(), items = order.integer();
    order.forPlayersToCome([=](Account& account) { std::tie(account.cardSlots, account.itemSlots) = std::tie(cards, items); });
}

void cleared(Order& order)
{
    const GuideRow row = order.world.sheet("Chapter").row(order.integer());
    // Tested before ChapterInfoWorker::read gets the row, so a chapter whose row lacks this column
    // is refused and no account is touched.
    order.check(row.has(1));
    order.forPlayers([&](Account& account) { noteClear(order.world, account, ChapterInfoWorker::read(row)); });
}

void expire(Order& order)
{
    // Only the token goes; the kind of login and the rest of the account stay.
    order.forPlayers([](Account& account) { account.login.token.clear(); });
}

} // namespace

const std::vector<Command> PlayerCommands{
    {"gold N", "of present and future players, like the next seven", set<&Account::gold>},
    {"cash N", "cubic", set<&Account::cash>},
    {"tickets N", "", set<&Account::tickets>},
    {"level N", "", set<&Account::level>},
    {"exp N", "within that level", set<&Account::exp>},
    {"keys N", "chapter keys", set<&Account::chapterKeys>},
    {"pvp N", "battle points", set<&Account::pvpPoints>},
    {"tutorial CODE", "counts as seen", tutorial},
    {"untaught CODE", "and as not seen", untaught},
    {"message TITLE [BODY]", "for the present players' next login", message},
    {"slots CARDS ITEMS", "the room in their inventories", slots},
    {"card CODE [level N] [exp N] [step N] [points N] [main] [attack] [defence] [lineup] [recall] [times N]",
     "a gift to the present players", card},
    {"item CODE [step N] [points N] [worn SLOT] [times N]", "likewise; it is their main character who wears it", item},
    {"upgrades work|fail|fair", "how their upgrades end from now on", upgrades},
    {"cleared CHAPTER", "they have cleared it once more, without pay", cleared},
    {"expire", "every login runs out", expire},
};

} // namespace devserver

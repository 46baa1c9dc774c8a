// Teams and battles.
#include "devserver/battles.h"
#include "game/api/userdataserver.h"
#include "game/base/scenes.h"
#include "game/player/playerdatamanager.h"
#include "game/player/scramblemanager.h"
#include "game/pvp/battle/fight/scramblecharslot.h"
#include "game/pvp/lobby/scramblecharslotlist.h"
#include "game/pvp/teams/pvpinvencharslot.h"
#include "game/server/tsmanager.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"

namespace {

using devserver::Account, devserver::World;

// Sets up teams, starts battles and checks how they stand. An order is a pointer to one of three
// numbers in a card, where 0 means no place and 1 is the first place; team writes through it and
// saved reads through it. Both fight and miniGame go around the lobby's buttons: they wait until
// the transport is idle and then change to the bonus game's scene. The tapping commands find their
// target on the screen, standing counts the slots shown there, and saved and rank ask the server.
int devserver::Card::*orderOf(Words& words)
{
    const std::map<std::string, int devserver::Card::*> orders{
        {"attack", &devserver::Card::attackOrder}, {"defence", &devserver::Card::defenceOrder}, {"duel", &devserver::Card::pvpOrder}};
    const auto order = orders.find(words.word());
    if (order == orders.end()) throw Failure("say attack, defence or duel");
    return order->second;
}

void team(Scenario& scenario, Words& words)
{
    const auto order = orderOf(words);
    // A "-" uses up a place without filling it, so "7 - 9" puts card 7 in place 1 and card 9 in
    // place 3.
    std::map<int, int> codes; // by place
    for (int place = 1; !words.empty(); ++place)
        if (!words.take("-")) codes[place] = words.integer();

    scenario.playLines("member", "team");
    scenario.game.server().edit([&](World& world) {
        // Needs an account whose nickname is the device's name to exist by now.
        Account& member = *world.find([&](const Account& account) { return account.nickname == scenario.game.device(); });
        // Empties the old team first, so that cards not named lose their place. The other two
        // orders stay as they are.
        for (devserver::Card& card : member.cards) card.*order = 0;
        for (const auto& [place, code] : codes) world.giveCard(member, code).*order = place;
    });
}

// Once the calls before it have been answered.
void waitForServer(Game& game)
{
    if (!game.until([] { return !transport().busy(); }, Scenario::DefaultLimit)) throw Failure("the server has not answered");
}

void startGame(Game& game, int bonusType)
{
    player().bonusType = bonusType;
    changeScreen({.id = SceneInfo::SCENE_BONUSGAME});
    game.step();
}

void fight(Scenario& scenario, Words& words)
{
    api().loadScrambleMatchingData({});
    waitForServer(scenario.game);
    // Chooses the opponent that chosenOpponent gives below, so it has to be set first, and after
    // the matching data has arrived.
    scramble().rankListIdx = words.integer();
    if (!scramble().chosenOpponent()) throw Failure("the lobby's opponents are 1, 2 and 3");
    scramble().targetId = json::integer64(scramble().chosenOpponent()->id);
    startGame(scenario.game, BonusGameInfo::BG_SCRAMBLE);
}

void miniGame(Scenario& scenario, Words& words)
{
    const int type = words.integer();
    // Only this type asks for matching data; for the others the wait merely lets earlier calls
    // finish.
    if (type == BonusGameInfo::BG_FIGHT_KING) api().reloadMatchingData(type, false, {});
    waitForServer(scenario.game);
    startGame(scenario.game, type);
}

// A card takes no touches itself, so the finger must land on the strip that holds it.
void tapMember(Scenario& scenario, Words& words)
{
    scenario.tapOnce([code = words.integer()]() -> std::optional<Point> {
        for (const PvpInvenCharSlot* slot : screen::all<PvpInvenCharSlot>()) {
            const Point place = slot->toStage({PvpCardFace::Width / 2, PvpCardFace::Height / 2});
            // What the finger would hit must lie in the strip two levels above the card. A card
            // that is covered or scrolled away is passed over, and the search goes on.
            if (slot->charData->charInfoDataId == code && slot->parent()->parent()->contains(engine::stage().root->hitTest(place)))
                return place;
        }
        return {};
    });
}

// Counted from 1, in the order in which they are drawn.
template <class T> void tapNth(Scenario& scenario, Words& words, DisplayObject& (*target)(T&))
{
    scenario.tapOnce([=, nth = size_t(words.integer())]() -> std::optional<Point> {
        auto found = screen::all<T>();
        // Turns the list round so that 1 is the one drawn first.
        std::ranges::reverse(found);
        return nth <= found.size() ? screen::reach(target(*found[nth - 1])) : std::nullopt;
    });
}

void tapPlace(Scenario& scenario, Words& words)
{
    tapNth<TeamPlace>(scenario, words, [](TeamPlace& place) -> DisplayObject& { return place; });
}

void challenge(Scenario& scenario, Words& words)
{
    // Aims at the row's fight button, not at the row itself.
    tapNth<ScrambleCharSlotList>(scenario, words, [](ScrambleCharSlotList& row) -> DisplayObject& { return *row.fightButton; });
}

std::array<int, PvpTeam::SIZE> codesOf(const Account& account, int devserver::Card::*order)
{
    // A place without a card keeps -1, the same mark that saved uses for "-", so the two arrays
    // can be compared directly.
    std::array<int, PvpTeam::SIZE> codes{-1, -1, -1};
    // Orders count from 1 and the array from 0: a card with order 2 fills codes[1]. An order
    // beyond the team's size makes at() throw.
    for (const devserver::Card& card : account.cards)
        if (card.*order) codes.at(card.*order - 1) = card.code;
    return codes;
}

Condition saved(Game& game, Words& words)
{
    const auto order = orderOf(words);
    std::array<int, PvpTeam::SIZE> wanted;
    // Takes one word for every place of the team, so empty places have to be written out: "7 - 9"
    // becomes 7, -1, 9.
    for (int& code : wanted) code = words.take("-") ? -1 : words.integer();
    return [=, &game] { return codesOf(game.account(), order) == wanted; };
}

Condition standing(Game&, Words& words)
{
    return [our = words.integer(), opt = words.integer()] {
        std::array<int, 2> count{};
        const auto slots = screen::all<ScrambleCharSlot>();
        // The comparison gives index 0 for the left half of the stage and 1 for the right, and a
        // living slot adds 1.
        for (const ScrambleCharSlot* slot : slots) count[slot->x > engine::Stage::Width / 2] += slot->isAlive();
        // A negative number leaves that side open. With no slots shown the answer is false, so
        // "standing 0 0" does not hold before the fighters appear.
        return !slots.empty() && (our < 0 || count[0] == our) && (opt < 0 || count[1] == opt);
    };
}

Condition rank(Game& game, Words& words)
{
    return [&game, wanted = words.integer()] {
        const Account own = game.account();
        int held = 0;
        // The rank is worked out from the whole world, which edit hands to the closure; nothing is
        // changed here.
        game.server().edit([&](World& world) { held = devserver::rankOf(world, own); });
        game.remark = concat("the rank is ", held);
        return held == wanted;
    };
}

const Topic Pvp{
    {
        {"team", team, Topic::Command::Nothing},
        {"fight", fight},
        {"minigame", miniGame},
        {"tap member", tapMember},
        {"tap place", tapPlace},
        {"challenge", challenge},
    },
    {
        {"standing", standing},
        {"rank", rank},
        {"saved", saved},
    },
};

} // namespace

/*
 * Turns the accounts into JSON and back. The KEPT lines generate the conversions, each type
 * building on those of the types inside it, down to the kinds, which are checked by hand. Loading
 * looks the whole text over for fractions before it converts anything, and every failure on the
 * way ends in the same message and a false.
 */
#include "devserver/world.h"
#include "engine/core/log.h"
#include "engine/system/files.h"

namespace devserver {

// The JSON library would turn any whole number into an enum value. This lets through only the
// listed ones and throws otherwise, which loadState reports as damage.
template <class Kind> static Kind oneOf(std::initializer_list<Kind> kinds, const Json& number)
{
    const auto found = std::ranges::find(kinds, number.get<int>());
    if (found == kinds.end()) throw std::out_of_range("kind");
    return *found;
}
static void from_json(const Json& number, Login::Kind& kind)
{
    // A new kind must be added to this list too, or a file that contains it no longer loads.
    kind = oneOf({Login::Guest, Login::Member, Login::Social, Login::Resident}, number);
}
static void from_json(const Json& number, Mail::Type& type) { type = oneOf({Mail::Ticket, Mail::Gacha, Mail::Gift}, number); }

// A field that an older file lacks keeps its first value.
#define KEPT NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT
// The names of the fields are also the keys in the file. One that is renamed is not found in older
// files and silently starts from its default, and one left out here is lost at each restart.
KEPT(Card, no, code, level, exp, up, point, sell, stats, attackOrder, defenceOrder, pvpOrder)
KEPT(Item, no, code, up, point, sell, stats, wearer, slot)
KEPT(Chapter, cleared, keyUsed, rewardTaken)
KEPT(Run, token, chapter, card, started, paid, continues)
KEPT(Prize, kind, code, price)
KEPT(Mail, no, type, code, value, note, sender, sent, keptMinutes)
KEPT(Mission, value, reached, taken, counted)
KEPT(Tally, wins, losses, streak, lostStreak)
KEPT(Battle, token, game, points, streakPoints, gold, streakGold)
KEPT(LoggedBattle, defender, otherName, attackerWon, rankBefore, rankAfter, attackLead, defenceLead)
KEPT(Battles, tallies, running, log, playsLeft, playsCounted, cooldownEnd, rankRewardTaken, duelTurn)
KEPT(Login, kind, userid, salt, password, token, wrongPasswords, lockedUntil, withdrawn)
KEPT(Account, idx, login, nickname, level, exp, gold, cash, pvpPoints, chapterKeys, tickets, ticketSlots, cardSlots, itemSlots,
     ticketUpdate, keyUpdate, firstLogin, lastLogin, daysAttended, push, reviewed, keycutRewardTaken, tutorials, keycuts, coupons, messages,
     shopKey, cards, items, mainCard, collection, itemCollection, nextChapter, chapters, subChapters, objectives, run, recall, secondPick,
     friends, invited, ticketSent, mails, missions, scores, battles)
#undef KEPT

// No field has one. A number that is too large for any comes as one, too.
static bool hasFraction(const Json& value)
{
    // Goes down through lists and objects. Without this test the library would cut 2.5 down to 2
    // and say nothing.
    return value.is_number_float() || (value.is_structured() && std::any_of(value.begin(), value.end(), hasFraction));
}

bool loadState(World& world, const std::filesystem::path& file)
{
    if (!engine::fileExists(file)) return true;
    try {
        // A file that cannot be read becomes an empty text and ends in the catch below.
        const Json state = json::parse(engine::readFile(file).value_or(""));
        if (hasFraction(state)) throw std::out_of_range("fraction");
        // The accounts are filled in before the serial is read, so after a false the world may be
        // half loaded.
        state.at("accounts").get_to(world.accounts);
        // Goes with the accounts: new numbers continue from it, and from a lower one they would
        // repeat some already in use.
        state.at("lastSerial").get_to(world.lastSerial);
        return true;
    } catch (const std::exception&) {
        engine::logError("DevServer", file.string(), " is damaged; mend it or delete it");
        return false;
    }
}

bool saveState(const World& world, const std::filesystem::path& file)
{
    // Only these two outlast a restart; what the operator has set does not.
    const Json state{{"accounts", world.accounts}, {"lastSerial", world.lastSerial}};
    return engine::writeFile(file, json::write(state), engine::Readers::OwnerOnly);
}

} // namespace devserver

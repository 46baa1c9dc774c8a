#pragma once
#include "engine/core/json.h"
#include <array>
#include <map>
#include <set>

namespace devserver {

using engine::concat, engine::Json;
namespace json = engine::json;

using Serial = int64_t;           // of an account, a card, an item or a mail; never 0
using Time = int64_t;             // seconds since 1970; 0 is never
using Stats = std::array<int, 4>; // action, pointer, sense, conversation

constexpr Time Minute = 60, Day = 24 * 60 * Minute, Week = 7 * Day;
constexpr int TicketMinutes = 10, BaseTickets = 5, MostSlots = 100, MostTickets = 20;
constexpr int ChapterPrice = 1000; // in gold, for the first main chapter that is bought

// A new field of these records must also be named in state.cpp, or it is forgotten at a restart.

struct Card {
    Serial no = 0;
    int code = 0, level = 1, exp = 0, up = 0, point = 0, sell = 0;
    Stats stats{};
    int attackOrder = 0, defenceOrder = 0, pvpOrder = 0; // its place in each team, 1 to 3
};

struct Item {
    Serial no = 0;
    int code = 0, up = 0, point = 0, sell = 0;
    Stats stats{};
    Serial wearer = 0;
    int slot = 0; // 1 to 4 while worn
};

// A chapter that is open to the player.
struct Chapter {
    Time cleared = 0, keyUsed = 0;
    std::array<Time, 3> rewardTaken{};
};

// A chapter being played, or one that a card is recalling. None while it has no token.
struct Run {
    std::string token;
    int chapter = 0;
    Serial card = 0;
    Time started = 0;
    bool paid = false; // its tickets
    int continues = 0;
};

// What a box of a cleared chapter holds.
struct Prize {
    std::string kind; // "char", "item" or "gold"; none without one
    int code = 0;     // or the amount
    int price = 0;    // in cubic, of one that is still to be bought
};

struct Mail {
    enum Type { Ticket = 1, Gacha, Gift };

    Serial no = 0;
    Type type = Gift;
    int code = 0;      // its text, in the sheet "Mail_List"
    std::string value; // "gold:500"; a plain number is tickets
    std::string note;  // "charCode:7"
    Serial sender = 0;
    Time sent = 0;
    int keptMinutes = 7 * 24 * 60;
};

struct Mission {
    int value = 0;
    Time reached = 0, taken = 0;
    Time counted = 0; // last; tells to which day or week all this belongs
};

// How somebody has fared in one kind of battle.
struct Tally {
    int wins = 0, losses = 0, streak = 0;
    int lostStreak = 0; // what the last battle has ended, and may be bought back
};

// One that is settled and still being watched. None while it has no token.
struct Battle {
    std::string token;
    int game = 0;
    int points = 0, streakPoints = 0, gold = 0, streakGold = 0; // of a duel
};

struct LoggedBattle {
    Serial defender = 0;
    std::string otherName;
    bool attackerWon = false;
    int rankBefore = 0, rankAfter = 0; // of whoever keeps the log
    Card attackLead, defenceLead;
};

struct Battles {
    std::map<int, Tally> tallies; // by bonus game
    Battle running;
    std::vector<LoggedBattle> log; // of the ladder, the latest first
    int playsLeft = 0;
    Time playsCounted = 0, cooldownEnd = 0, rankRewardTaken = 0;
    size_t duelTurn = 0; // tells whom they meet next

    Tally tally(int game) const { return tallies.contains(game) ? tallies.at(game) : Tally{}; }
};

// Who somebody is to the account server. Secrets are kept as digests only.
struct Login {
    enum Kind { Guest, Member, Social, Resident }; // residents are the made-up other players

    Kind kind = Guest;
    std::string userid, salt, password, token;
    int wrongPasswords = 0;
    Time lockedUntil = 0;
    bool withdrawn = false;
};

// All that the servers know of one player.
struct Account {
    Serial idx = 0;
    Login login;

    std::string nickname;
    int level = 1, exp = 0, gold = 5000, cash = 50, pvpPoints = 0, chapterKeys = 0;
    int tickets = BaseTickets, ticketSlots = 0, cardSlots = 20, itemSlots = 20;
    Time ticketUpdate = 0, keyUpdate = 0, firstLogin = 0, lastLogin = 0;
    int daysAttended = 0;
    bool push = true, reviewed = false, keycutRewardTaken = false;
    std::set<std::string> tutorials, keycuts, coupons;
    std::vector<std::pair<std::string, std::string>> messages; // titles and bodies, for the next login
    std::string shopKey;                                       // makes the last draw cheaper to repeat

    std::vector<Card> cards;
    std::vector<Item> items;
    Serial mainCard = 0;
    std::map<int, int> collection; // the highest level reached with each character ever owned
    std::set<int> itemCollection;  // each kind ever owned

    int nextChapter = 0;
    std::map<int, Chapter> chapters{{0, {}}}, subChapters; // by chapter number
    std::map<int, int> objectives;
    Run run, recall;
    Prize secondPick; // on offer since the last clear

    std::set<Serial> friends, invited; // those invited by this player
    std::map<Serial, Time> ticketSent; // to whom, and when last
    std::vector<Mail> mails;
    std::map<int, Mission> missions; // by row of the sheet "Storybook"
    std::map<int, int> scores;       // the best, by bonus game
    Battles battles;

    Card* card(Serial);
    Item* item(Serial);
    int mainCharacter() const;  // its code
    int chaptersBought() const; // the main ones, with a key or with gold
    bool hasRoomForCard() const { return std::ssize(cards) < cardSlots; }
    bool hasRoomForItem() const { return std::ranges::count(items, 0, &Item::wearer) < itemSlots; }

    int maxTickets() const { return BaseTickets + ticketSlots; }
    // Adds those that have come with time.
    void refillTickets(Time now);
    void refillKeys(Time now); // each noon
};

// The records as replies carry them.
Json userInfo(const Account&);
Json charInfo(const Account&, const Card&);
Json itemInfo(const Item&);
Json charList(const Account&);
Json itemList(const Account&);

} // namespace devserver

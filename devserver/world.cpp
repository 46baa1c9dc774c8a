/*
 * Builds the world from the content folder and creates what lives in it. Accounts, cards, items
 * and mails all draw their numbers from the one lastSerial, so no two of them share a number,
 * whatever their kind. A new account starts as a copy of newcomer and gets its first card through
 * giveCard, which also works out stats and notes the collection.
 */
#include "devserver/world.h"
#include "devserver/rules.h"
#include "devserver/secrets.h"
#include "engine/core/log.h"
#include "engine/system/files.h"
#include "game/guide/chapterinfo.h"
#include "game/guide/guidetablefile.h"

namespace devserver {
namespace {

constexpr int FirstCharacter = 0, LastChapter = 4;
constexpr int CardPrice = 100; // of grade C; each grade doubles it

// A battle shows the lead card's level, so their fighters share the level of their owner.
struct Resident {
    const char* nickname;
    int level, skill, characterCode;
};
constexpr Resident Residents[] = {
    {"Odile", 5, 21, 13}, {"Barnaby", 2, 8, 4}, {"안개꽃", 8, 30, 19}, {"夜鷹", 3, 14, 9}, {"Corvin", 1, 3, 2}};

} // namespace

World::World(const std::filesystem::path& content)
{
    files = json::list(json::parse(engine::readFile(content / "files.json").value_or("")));
    // Without tables the server still starts, with empty ones and a warning.
    if (auto read = readGuideTables(content / "data", "en").sheets)
        tables_ = std::move(*read);
    else
        engine::logWarning("DevServer", "there are no guide tables in ", content.string());
}

// The limits also cover codes without a record and keep the shift in giveCard small: card prices
// run from 100 << 0 = 100 to 100 << 5 = 3200.
int World::grade(int characterCode) const { return std::clamp(characterOf(*this, {.code = characterCode}).grade, 0, 5); }

bool World::recallIsOver(const Account& account) const
{
    const Run& recall = account.recall;
    // The token is tested first, so no chapter is looked up when no recall was begun.
    return !recall.token.empty()
        && now >= recall.started + ChapterInfoWorker::read(sheet("Chapter").row(recall.chapter)).recallTime * Minute;
}

Account& World::addAccount(Login::Kind kind)
{
    const Serial idx = ++lastSerial;
    // The copy overwrites every field, so the number, kind and times must be set after it.
    Account& account = accounts[idx] = newcomer;
    account.idx = idx;
    account.login.kind = kind;
    account.firstLogin = account.ticketUpdate = now;
    account.mainCard = giveCard(account, FirstCharacter).no;
    if (kind != Login::Resident) welcome(*this, account);
    return account;
}

void World::addResidents()
{
    for (auto& [nickname, level, skill, characterCode] : Residents) {
        Account& account = addAccount(Login::Resident);
        account.nickname = nickname;
        account.level = level;
        account.lastLogin = now;
        // One skill figure decides progress and scores: 3 gives chapter 1, while 21 would give 10
        // and is held at the last chapter.
        account.nextChapter = std::min(skill / 2, LastChapter);
        // Skill 8 gives 5840, 32 and 1125. The third score falls as skill grows, and a skill of 0
        // would divide by zero.
        account.scores = {{0, skill * 730}, {1, skill * 4}, {2, 9000 / skill}};
        // A character that the tables lack leaves the first card as the main one.
        if (character(characterCode)) account.mainCard = giveCard(account, characterCode).no;
    }
}

Account* World::holderOf(const std::string& token)
{
    // Accounts keep only the digest of a token, so the one presented is digested too, once for the
    // whole search.
    return find([kept = digest(token)](auto& account) { return account.login.token == kept; });
}

Card& World::giveCard(Account& account, int code)
{
    Card& card = account.cards.emplace_back(Card{.no = ++lastSerial, .code = code, .sell = CardPrice << grade(code)});
    workOutStats(*this, card);
    // Does nothing if the character is already listed, so a new card at a low level cannot wipe
    // out a better one reached before.
    account.collection.try_emplace(code, card.level);
    return card;
}

Item& World::giveItem(Account& account, int code)
{
    Item& item = account.items.emplace_back(Item{.no = ++lastSerial, .code = code});
    item.sell = kindOf(*this, item).gold;
    workOutStats(*this, item);
    account.itemCollection.insert(code);
    return item;
}

void World::sendMail(Account& account, Mail mail)
{
    // Number and time are set here, whatever the caller has put in them.
    mail.no = ++lastSerial;
    mail.sent = now;
    account.mails.push_back(std::move(mail));
}

} // namespace devserver

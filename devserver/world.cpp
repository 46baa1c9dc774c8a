#include "devserver/world.h"
#include "devserver/rewards.h"
#include "devserver/secrets.h"
#include "engine/core/log.h"
#include "engine/system/files.h"
#include "game/guide/guidetablefile.h"

namespace devserver {
namespace {

namespace CharColumn {
constexpr int Code = 1, Grade = 7, Action = 13, Pointer = 16, Sense = 19, Conversation = 22;
}
namespace ItemColumn {
constexpr int Action = 5, Pointer = 6, Sense = 7, Conversation = 8, Gold = 9;
}
constexpr int RecallMinutesColumn = 57;

constexpr int CardPrice = 100; // of grade C; each grade doubles it

struct Resident {
    const char* nickname;
    int level, characterRow;
};
constexpr Resident Residents[] = {{"Odile", 21, 13}, {"Barnaby", 8, 4}, {"안개꽃", 30, 19}, {"夜鷹", 14, 9}, {"Corvin", 3, 2}};

} // namespace

World::World(const std::filesystem::path& content)
{
    files = json::list(json::parse(engine::readFile(content / "files.json").value_or("")));
    if (auto read = readGuideTables(content / "data", "en").sheets)
        tables_ = std::move(*read);
    else
        engine::logWarning("DevServer", "there are no guide tables in ", content.string());
}

int World::grade(int characterCode) const { return std::clamp(character(characterCode).integer(CharColumn::Grade), 0, 5); }

bool World::recallIsOver(const Account& account) const
{
    const Run& recall = account.recall;
    return !recall.token.empty() && now >= recall.started + sheet("Chapter").row(recall.chapter).integer(RecallMinutesColumn) * Minute;
}

Account& World::addAccount(Login::Kind kind)
{
    const Serial idx = ++lastSerial;
    Account& account = accounts[idx] = newcomer;
    account.idx = idx;
    account.login.kind = kind;
    account.firstLogin = account.ticketUpdate = now;
    account.mainCard = giveCard(account, sheet("Char").row(0).integer(CharColumn::Code)).no;
    if (kind != Login::Resident) welcome(*this, account);
    return account;
}

void World::addResidents()
{
    const auto characters = sheet("Char").rows();
    for (auto& [nickname, level, characterRow] : Residents) {
        Account& account = addAccount(Login::Resident);
        account.nickname = nickname;
        account.level = level;
        account.lastLogin = now;
        account.nextChapter = level / 2;
        account.scores = {{0, level * 730}, {1, level * 4}, {2, 9000 / level}};
        if (characterRow < std::ssize(characters))
            account.mainCard = giveCard(account, characters[characterRow].integer(CharColumn::Code)).no;
    }
}

Account* World::holderOf(const std::string& token)
{
    return find([kept = digest(token)](auto& account) { return account.login.token == kept; });
}

Card& World::giveCard(Account& account, int code)
{
    using namespace CharColumn;
    const GuideRow row = character(code);
    account.collection.try_emplace(code, 1);
    return account.cards.emplace_back(Card{
        .no = ++lastSerial,
        .code = code,
        .sell = CardPrice << grade(code),
        .stats = {row.integer(Action), row.integer(Pointer), row.integer(Sense), row.integer(Conversation)},
    });
}

Item& World::giveItem(Account& account, int code)
{
    using namespace ItemColumn;
    const GuideRow row = sheet("Item").row(code);
    return account.items.emplace_back(Item{
        .no = ++lastSerial,
        .code = code,
        .sell = row.integer(Gold),
        .stats = {row.integer(Action), row.integer(Pointer), row.integer(Sense), row.integer(Conversation)},
    });
}

void World::sendMail(Account& account, Mail mail)
{
    mail.no = ++lastSerial;
    mail.sent = now;
    account.mails.push_back(std::move(mail));
}

} // namespace devserver

#include "devserver/commands.h"
#include <cmath>

namespace devserver {

const char* const CommandHelp =
    R"(Misbehaviours, for the next call or download. Add "next N" for the next N, "on WORD" for paths with that word only.
  fail                status 500              drop      done, but the line is cut before the reply
  code N [MESSAGE]    refused with that code  half      done, but only half of the reply arrives
  delay SECONDS       late                    empty     done, with an empty reply
  garbage, html       done, but no JSON       wrong     done, with every value of the wrong type
  text                numbers come as text    heal      forgets the misbehaviours that still wait
Players, present and future
  gold N, cash N, tickets N, level N, keys N, pvp N
  tutorial CODE                               counts as seen
  card CODE, item CODE                        a gift to the present ones
  expire                                      every login runs out
The service
  maintenance MINUTES|off                     announced; 0 has begun
  build N                                     the newest build
  alert TEXT|off                              the emergency notice
  notices on|off, banner on|off
  bump WORD                                   a new version of every file with that word in its name
  file NAME                                   one more entry in the list of downloads, whatever its name
)";

namespace {

const std::map<std::string, Trouble::Kind> Misbehaviours{
    {"fail", Trouble::Fail},        {"code", Trouble::Code},          {"delay", Trouble::Delay},     {"drop", Trouble::Drop},
    {"half", Trouble::Half},        {"empty", Trouble::Empty},        {"garbage", Trouble::Garbage}, {"html", Trouble::Html},
    {"wrong", Trouble::WrongTypes}, {"text", Trouble::NumbersAsText},
};

const std::map<std::string, int Account::*> Counters{
    {"gold", &Account::gold},   {"cash", &Account::cash},        {"tickets", &Account::tickets},
    {"level", &Account::level}, {"keys", &Account::chapterKeys}, {"pvp", &Account::pvpPoints},
};

const std::map<std::string, bool World::*> Switches{{"notices", &World::notices}, {"banner", &World::banner}};

// The words of a command, taken from the front.
class Words {
public:
    explicit Words(std::string_view line) : rest_(engine::trim(line)) { }

    bool done() const { return rest_.empty(); }
    std::string rest() { return std::string(std::exchange(rest_, {})); }
    std::string take()
    {
        const std::string word(peek());
        rest_ = engine::trim(rest_.substr(word.size()));
        return word;
    }
    bool take(std::string_view word) { return peek() == word && !take().empty(); }
    std::optional<double> number()
    {
        if (done() || !std::isfinite(engine::toNumber(peek()))) return {};
        return engine::toNumber(take());
    }

private:
    std::string_view peek() const { return rest_.substr(0, rest_.find(' ')); }

    std::string_view rest_;
};

bool arrange(Trouble::Kind kind, Words& words, Troubles& troubles)
{
    Trouble trouble{kind};
    if (kind == Trouble::Code || kind == Trouble::Delay) {
        const auto number = words.number();
        if (!number) return false;
        trouble.number = *number;
    }
    while (!words.done()) {
        if (words.take("next"))
            trouble.times = engine::toInt(words.number().value_or(1));
        else if (words.take("on"))
            trouble.word = words.take();
        else if (kind == Trouble::Code && trouble.message.empty())
            trouble.message = words.take();
        else
            return false;
    }
    if (trouble.times < 1) return false;
    troubles.add(trouble);
    return true;
}

void forPlayers(World& world, const std::function<void(Account&)>& change)
{
    for (auto& [idx, account] : world.accounts)
        if (account.login.kind != Login::Resident) change(account);
}

bool setNumber(const std::string& verb, double number, World& world)
{
    const int whole = engine::toInt(number);
    if (Counters.contains(verb)) {
        const auto counter = Counters.at(verb);
        world.newcomer.*counter = whole;
        forPlayers(world, [&](Account& account) { account.*counter = whole; });
    } else if (verb == "card" && world.character(whole))
        forPlayers(world, [&](Account& account) { world.giveCard(account, whole); });
    else if (verb == "item" && world.sheet("Item").row(whole))
        forPlayers(world, [&](Account& account) { world.giveItem(account, whole); });
    else if (verb == "maintenance")
        world.maintenance = world.now + engine::toInt(number * Minute);
    else if (verb == "build")
        world.build = whole;
    else
        return false;
    return true;
}

bool bump(const std::string& word, World& world)
{
    bool any = false;
    for (auto& file : world.files) {
        if (json::text(file, "fileName").find(word) == std::string::npos) continue;
        file["fileVer"] = json::integer64(file, "fileVer") + 1;
        any = true;
    }
    return any;
}

bool setText(const std::string& verb, const std::string& text, World& world)
{
    if (Switches.contains(verb) && (text == "on" || text == "off"))
        world.*Switches.at(verb) = text == "on";
    else if (verb == "maintenance" && text == "off")
        world.maintenance = 0;
    else if (verb == "alert")
        world.alert = text == "off" ? std::nullopt : std::optional(text);
    else if (verb == "tutorial") {
        world.newcomer.tutorials.insert(text);
        forPlayers(world, [&](Account& account) { account.tutorials.insert(text); });
    } else if (verb == "file")
        world.files.push_back({{"fileName", text}, {"fileVer", 1}, {"checkSum", ""}});
    else
        return verb == "bump" && bump(text, world);
    return true;
}

} // namespace

bool obey(std::string_view command, World& world, Troubles& troubles)
{
    Words words(command);
    const std::string verb = words.take();
    if (Misbehaviours.contains(verb)) return arrange(Misbehaviours.at(verb), words, troubles);

    if (const std::string value = words.rest(); !value.empty()) {
        const double number = engine::toNumber(value);
        return (std::isfinite(number) && setNumber(verb, number, world)) || setText(verb, value, world);
    }
    if (verb == "heal")
        troubles.clear();
    else if (verb == "expire")
        forPlayers(world, [](Account& account) { account.login.token.clear(); });
    else
        return false;
    return true;
}

} // namespace devserver

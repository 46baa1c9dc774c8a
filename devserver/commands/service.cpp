// What the service announces and offers for download.
#include "devserver/commands.h"

namespace devserver {
namespace {

void maintenance(Order& order)
{
    // 0 stands for no maintenance, while "maintenance 0" gives the present time and so has begun.
    // The number is multiplied before it becomes an integer, so 0.5 is half a minute and not none.
    const Time begins = order.take("off") ? 0 : order.world.now + engine::toInt(order.number() * Minute);
    // This command and build change no accounts, so no forPlayers checks the end for them; they do
    // it before they touch the world.
    order.end();
    order.world.maintenance = begins;
}

void build(Order& order)
{
    const int newest = order.integer();
    order.end();
    order.world.build = newest;
}

void alert(Order& order)
{
    const std::string text = order.rest();
    // The text is the rest of the line, blanks included; it is taken as the switch only if "off"
    // is all of it.
    order.world.alert = text == "off" ? std::nullopt : std::optional(text);
}

void bump(Order& order)
{
    const std::string word = order.rest();
    bool any = false;
    for (auto& file : order.world.files) {
        if (json::text(file, "fileName").find(word) == std::string::npos) continue;
        file["fileVer"] = json::integer64(file, "fileVer") + 1;
        any = true;
    }
    // Can wait until after the loop: it fails only if no name matched, and then no version was
    // raised.
    order.check(any);
}

void file(Order& order)
{
    const std::string name = order.rest();
    // A name that is already listed gets a second entry, and bump then raises both.
    order.world.files.push_back({{"fileName", name}, {"fileVer", 1}, {"checkSum", ""}});
}

} // namespace

const std::vector<Command> ServiceCommands{
    {"maintenance MINUTES|off", "announced; 0 has begun", maintenance},
    {"build N", "the newest build", build},
    {"alert TEXT|off", "the emergency notice", alert},
    {"notices on|off", "the pictures shown after the login", [](Order& order) { order.world.notices = order.onOrOff(); }},
    {"calendar on|off", "whether it opens at the day's first login", [](Order& order) { order.world.calendar = order.onOrOff(); }},
    {"banner on|off", "the picture of the loading banner", [](Order& order) { order.world.banner = order.onOrOff(); }},
    {"bump WORD", "a new version of every file with that word in its name", bump},
    {"file NAME", "one more entry in the list of downloads, whatever its name", file},
};

} // namespace devserver

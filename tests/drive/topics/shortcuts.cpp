// Ways to where a scenario begins, and to what no player reaches.
#include "devserver/secrets.h"
#include "devserver/world.h"
#include "game/api/userdataserver.h"
#include "game/base/gameinfo.h"
#include "game/base/localmemory.h"
#include "game/downloads/assetlist.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/playerdatamanager.h"
#include "game/services/advertisementmanager.h"
#include "game/ui/buttonmanager.h"
#include "tests/drive/movies.h"
#include "tests/drive/scenario.h"

namespace {

using devserver::Account, devserver::World;

constexpr int LastTutorial = 40;
constexpr auto Password = "lantern42";

// The member who is called like the device; made if there is none yet.
Account& memberOf(const Game& game, World& world)
{
    // The login is derived from the device's name, so a second call for the same device finds the
    // first account instead of adding another.
    const std::string address = engine::lowerCase(game.device()) + "@example.com";
    if (Account* known = world.find([&](const Account& account) { return account.login.userid == address; })) return *known;

    Account& account = world.addAccount(devserver::Login::Member);
    account.login.userid = address;
    account.login.password = devserver::digest(Password);
    account.nickname = game.device();
    account.daysAttended = 1;
    // Both ends count: st0 to st40, which makes 41 entries.
    for (int type = 0; type <= LastTutorial; ++type) account.tutorials.insert(concat("st", type));
    return account;
}

void member(Scenario& scenario, Words&)
{
    scenario.game.server().edit([&](World& world) { memberOf(scenario.game, world); });
}

// The game is stopped before the world and its own records are changed. The account is prepared on
// the server first, and the matching records are written in the callback given to start.
void title(Scenario& scenario, Words&)
{
    Game& game = scenario.game;
    // Filled inside the edit of the world and read again in the callback below, these carry the
    // server's side over to the game's records.
    Json login, files;
    game.quit();
    game.server().edit([&](World& world) {
        Account& account = memberOf(game, world);
        // The server's account keeps only the digest while the game's record gets the token
        // itself. Both must come from the same secret, or the login would not match.
        const std::string token = devserver::newSecret();
        account.login.token = devserver::digest(token);
        account.lastLogin = world.now;
        world.notices = false;
        login = {{"guestId", account.login.userid}, {"guestIdx", concat(account.idx)}, {"userToken", token}};
        files = world.files;
    });
    game.install();
    game.start([&] {
        Json versions = Json::object();
        // Each file the server lists is entered under its saveFileName, so the saved record agrees
        // with the world that was just edited.
        for (const AssetListEntry& file : readAssetList(files, "")) versions[file.saveFileName] = file.record();
        LocalRecord(LocalMemory::KEY_FILE_OBJECT).save(versions);
        LocalRecord(LocalMemory::KEY_TERMS).save({{"isAgree", true}});
        LocalRecord(LocalMemory::KEY_USER_INFO).save(login);
    });
}

void home(Scenario& scenario, Words&)
{
    // Builds on title: these lines are played like those of any scenario, and each until holds
    // back what follows it.
    scenario.playLines("title\npress login_start_button\nuntil scene 1\nwait 0.5\nuntil button story_button", "home");
}

void option(Scenario& scenario, Words& words)
{
    const std::string name = words.word(), state = words.word();
    // Both words are checked here because the assignment below takes any name but skills for keys,
    // and any state but on for off.
    if ((name != "skills" && name != "keys") || (state != "on" && state != "off")) throw Failure("say skills or keys, and on or off");
    // Name and state are captured by value, so the function does not depend on this call's
    // variables.
    scenario.game.fromNowOn(
        [name, state] { (name == "skills" ? gameInfo().BUILD_OPTION_USESKILL : gameInfo().BUILD_OPTION_USECHAPTERKEY) = state == "on"; });
}

void openPage(Scenario& scenario, Words& words)
{
    // A refused page fails the scenario at once, so later lines do not act on the wrong page.
    if (!menu().changeMenuPage(words.integer())) throw Failure("that page cannot be opened here");
    scenario.game.step();
}

void openAPopup(Scenario& scenario, Words& words)
{
    if (!openPopup({words.word()})) throw Failure("no room has added that popup");
    scenario.game.step();
}

void click(Scenario& scenario, Words& words)
{
    // Sent by its type alone; nothing here looks for such a button on the screen.
    sendClick({.buttonType = words.word()});
    scenario.game.step();
}

void banner(Scenario& scenario, Words& words)
{
    // The banner is shown and given one step before its value and text are set. The text may be
    // quoted or name an entry of the game's tables, as Words::text reads both.
    loadingBanner().show();
    scenario.game.step();
    loadingBanner().value(words.integer());
    loadingBanner().text(Words::text(words.word()));
}

// The conditions for moving and sound keep a reference to the game, so it must outlive them.
const Topic Shortcuts{
    {
        {"member", member, Topic::Command::Nothing},
        {"title", title, Topic::Command::Nothing},
        {"home", home, Topic::Command::Nothing},
        {"option", option, Topic::Command::Nothing},
        {"open page", openPage},
        {"open popup", openAPopup},
        {"click", click},
        {"bonus", [](Scenario&, Words& words) { player().bonusType = words.integer(); }},
        {"invite", [](Scenario&, Words&) { api().induceJoin(); }},
        {"banner", banner},
        {"movie", [](Scenario& s, Words& words) { movies::play(s.game, words.word()); }},
        {"listen", [](Scenario& s, Words&) { movies::listen(s.game); }},
    },
    {
        {"movie", [](Game&, Words&) -> Condition { return movies::playing; }},
        {"moving", [](Game& game, Words&) -> Condition { return [&game] { return movies::moving(game); }; }},
        {"sound", [](Game& game, Words&) -> Condition { return [&game] { return movies::sounding(game); }; }},
    },
};

} // namespace

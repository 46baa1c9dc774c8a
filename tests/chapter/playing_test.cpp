// The rules together with the real scene, dialogue, HUD and server.
#include "game/base/events.h"
#include "game/base/layers.h"
#include "game/chapter/hud/investigationui.h"
#include "game/chapter/hud/skills/bufficon_skill.h"
#include "game/chapter/investgamescene.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/player/skilldata.h"
#include "game/resources/gamesound.h"
#include "game/resources/resourceloader.h"
#include "game/ui/loadingprograssbar.h"
#include "game/ui/popupmanager.h"
#include "tests/chapter/testchapter.h"

class Playing : public TestChapter {
protected:
    // Does it, and tells which page of the menu was asked for because of it.
    int pageAfter(const std::string& lines)
    {
        // Stays NONE if nothing asked for another screen, and holds the last page if several did.
        // Scene 1 is waited for afterwards, so the lines given must lead out of the chapter.
        int page = MenuPageInfo::NONE;
        Owner listener;
        Navigation::getInstance().changeScreen.on(&listener, [&](const SceneChangeParams& next) { page = next.menuPage; });
        play(lines + "\nuntil scene 1");
        return page;
    }

    int lastGameLog(const char* field)
    {
        return json::integer(json::field(game.server().received("ingame/end").back().body, "gameLog"), field);
    }

    static InvestigationUi& ui() { return *screen::all<InvestigationUi>().at(0); }
    static int points() { return state().investigator.action(); }
    static int fullPoints() { return state().investigator.maxActionTotal(); }
    static bool musicIsSilent() { return GameSound::getInstance().bgmVolume() == 0; }
    static bool showsBanner() { return !screen::all<LoadingPrograssBar>().empty(); }
};

TEST_F(Playing, EveryConditionAndEveryCue)
{
    play("member\nserver untaught st3\nhome");
    // A condition of type 2 with ;0 asks for this character, so the rule for pip is tied to the
    // card that is equipped.
    const std::string card = concat(player().equipCharData->getInvestigationId());
    // The later scripts depend on this list. In the yard's rule chilled has to be 0 and is then
    // rolled between 1 and 1, so the rule plays on the first arrival and not again. Flint and
    // tinder come from pip and are mixed into fire, which the chest wants in the bag and the door
    // wants in use.
    install(
        {
            "3!pip > 101!1 11!1 8!0;1",
            "9!late > 101!2 9!0 112!7;0;cold 0!lead",
            "4!yard 1!chilled;2;0 > 6!chilled;3;1 14!Sound_41;2 4!1;0 12!1;cold 12!3;dusk 10! 11!0;hurry",
            "0!pip 2!" + card + ";0 7!2;0 7!3;1 > 13!flint;0 13!tinder;0 7!map 7!note;0.5",
            "0!chest;1 8!fire;2 8!fire;1 > 101!3 4!1;1",
            "0!door 8!fire;0 > 13!fire;1 3!off 0!quick",
        },
        "3!menu;1 1!prologue 3!menu 1!prologue 5!thought 2!hall;1 12!0;dusk 0!hello 11!0;find");
    play("chapter A01A000\nwait 1\nback\nexpect no popup");
    // An assertion, because gauge.front() below would be read from an empty vector if no bar had
    // been shown.
    ASSERT_TRUE(showsBanner());
    std::vector<double> gauge;
    while (showsBanner()) {
        gauge.push_back(screen::all<LoadingPrograssBar>().at(0)->getValue());
        game.step();
    }
    EXPECT_TRUE(std::ranges::is_sorted(gauge) && gauge.front() == 75 && gauge.back() == 100) << testing::PrintToString(gauge);
    play("expect movie\nback\ntap 640 150\nwait 0.5\nexpect account tickets 4");
    // The first film follows 3!menu;1 and leaves the music audible; the second follows 3!menu
    // without a number and has to silence it. Both are over before the music is looked at a third
    // time.
    EXPECT_FALSE(musicIsSilent());
    play("press skip_btn\nwait 0.5\nexpect movie\ntap 640 150\nwait 0.5");
    EXPECT_TRUE(musicIsSilent());
    play(R"(
        press skip_btn
        until text "I wonder"
        until text "At dusk"
        expect no popup
        until text "Hello"
        expect no text "Hall")");
    EXPECT_FALSE(musicIsSilent() || showsBanner());
    play(R"(
        tap 640 150
        expect case waits mission
        until text "Find the key"
        expect text "Hall"
        tap object pip
        expect case waits popup
        tap 640 150
        press ok_button
        expect case waits popup
        go yard
        until text "Hurry up"
        expect text "Yard"
        expect in step)");
    EXPECT_TRUE(ui().charInfo->lamps->getLamp("1"));
    EXPECT_EQ(screen::all<Btn_ment>().size(), 2);

    play("mix flint tinder\nclose bag\ntap object chest\nexpect case waits flash\nread");
    EXPECT_FALSE(ui().charInfo->lamps->getLamp("1"));
    EXPECT_EQ(screen::all<Btn_ment>().size(), 1); // the lamp has taken its hint along
    // The tap on the door plays nothing until fire is in use; then 13!fire;1 takes it from the bag
    // and 0!quick opens a timed choice. Left unanswered, it leads to the rule for 9!late, whose
    // penalty, hint and dialogue are awaited in that order.
    play(R"(
        press ivt_ment_btn
        expect text "At dusk"
        read
        expect no button ivt_ment_btn
        tap object door
        use fire
        expect no case holding fire
        until text "The tide!"
        expect no tutorial
        answer nothing
        until case waits penalty
        until text "A cold draught"
        tap 640 150
        until text "Tell me"
        tap 640 150
        until tutorial)");
    EXPECT_EQ(ui().charInfo->atProgress->value(), fullPoints() - 3 - 3 - 7);
    play(R"(
        answer pip
        read
        expect case waits clear
        back
        expect no popup
        expect no call ingame/end
        press ok_button
        until calls 1 ingame/end
        until no scene 4)");
    EXPECT_EQ(lastGameLog("clearCode"), 1);
    EXPECT_TRUE(game.account().chapters.at(0).cleared);
    EXPECT_FALSE(ResourceLoader::getInstance().getResource(YardFile));
    play("expect calls 1 ingame/ticket");
}

TEST_F(Playing, WhenThePointsAreTappedAwayThereIsOnlyTheExit)
{
    // No rule answers the well, so a tap there just costs points, and the loop ends when the
    // failure makes the case wait.
    begin({});
    while (state().wait == Wait::Nothing) play("tap object well");
    EXPECT_EQ(ui().charInfo->atProgress->value(), 0);
    EXPECT_TRUE(musicIsSilent());
    play("until button cancle_button\nexpect no button chapter_replay_button\npress cancle_button\nuntil text Popup:74");
    EXPECT_EQ(pageAfter("press ok_button"), MenuPageInfo::SELECT_CHAPTER);
    EXPECT_FALSE(musicIsSilent());
    play("expect account tickets 4\nexpect no call ingame/end\nexpect no call ingame/fail");
}

TEST_F(Playing, ALostCaseGoesOnAtItsChoiceThreeTimesAndEachCostsMore)
{
    begin({"3!nobody > 13!flint;1 11!0;hurry 2!yard 8!1", "0!pip > 13!flint;0 11!0;find 0!who 13!tinder;0"});
    play("tap object pip");
    // The cash starts at 100 and the three prices add up to 5 + 10 + 15 = 30, which gives the 70
    // expected at the end. The fourth panel still names 20, but has no button to pay it.
    for (const int price : {5, 10, 15}) {
        play(concat("answer nobody\nread\nuntil text \"", price, '"'));
        if (price == 5)
            play("server code -7 next\npress chapter_replay_button\nuntil text Error:10\npress ok_button\nexpect account cash 100");
        // What came after the choice is undone: the answer took flint away, set the mission to
        // hurry and moved to the yard, yet flint, find and the hall are back. Tinder stands behind
        // 0!who in the list, so at this moment it has not been given yet.
        play(R"(
            continue
            expect text "Who was it?"
            wait 1
            expect case in hall
            expect case mission find
            expect text "Move"
            expect case holding flint
            expect no case holding tinder)");
        EXPECT_EQ(ui().charInfo->atProgress->value(), fullPoints());
        EXPECT_FALSE(musicIsSilent());
    }
    play(R"(
        answer nobody
        until button cancle_button
        expect text "20"
        expect no button chapter_replay_button
        press cancle_button
        until text Popup:75
        press ok_button
        until scene 1
        expect account cash 70
        expect account tickets 4
        expect in step)");
}

TEST_F(Playing, WithoutCubicsTheFailPanelWaits)
{
    play("server cash 4");
    begin({"0!pip > 8!1"});
    play("tap object pip\npress chapter_replay_button\nwait 1\nexpect no call ingame/continue\nexpect case waits fail");
    // A build may leave the shop out. The pause menu opens above it, and again after the settings.
    play(menu().factory.knows(MenuPageInfo::SHOP_SCENE)
             ? "expect popup game_shop_popup\nback\npress game_option_button\npress close_button\n"
               "press game_menu_resume_button\npress close_button"
             : "expect log \"game_shop_popup\"");
    play("until button chapter_replay_button\nexpect text \"5\"");
}

TEST_F(Playing, ATimedChoiceStandsStillBehindThePauseMenuAndTheOptions)
{
    begin({"9!late > 0!one", "0!pip > 0!quick"});
    // The twenty seconds in the options would use up the choice if its clock ran on. The question
    // must also stay hidden between the two menus, and come back before the rule for 9!late
    // answers with "First words".
    play(R"(
        tap object pip
        until text "The tide!"
        wait 2
        back
        expect no text "The tide!"
        press game_option_button
        wait 20
        back
        press close_button
        until button game_menu_resume_button
        expect no text "Jump"
        press game_menu_resume_button
        wait 0.7
        expect text "The tide!"
        until text "First words" 1)");
}

TEST_F(Playing, InThePenaltySecondOnlyAHintOpensAndItWaitsItsTurn)
{
    begin({"0!pip > 12!1;cold 9!1 0!one 0!two", "0!door > 0!hello"});
    // The other taps are ignored during the penalty, but the hint's button ends it at once. Its
    // own text is queued behind the cues that are left, so the order is "First words", "Second
    // words" and then "A cold draught". The door at the end shows that taps count again.
    play(R"(
        tap object pip
        tap 180 100
        tap Button:77
        expect no text Button:126
        expect no text "Yard"
        press ivt_ment_btn
        expect case waits dialogue
        until text "First words"
        wait 1
        tap 640 150
        until text "Second words"
        tap 640 150
        until text "A cold draught"
        tap object door
        until text "Hello")");
}

TEST_F(Playing, AKeycutIsFoundOnce)
{
    begin({});
    play("tap object K01\nexpect no object K01\nuntil calls 1 gameCollec/K01\nread\nback");
    EXPECT_EQ(pageAfter("press game_exit_button"), MenuPageInfo::SELECT_CHAPTER);
    play("chapter A01A000\nread\nexpect object pip\nexpect no object K01\ntap 1232 48");
    EXPECT_EQ(pageAfter("press game_main_exit_button"), MenuPageInfo::USER_INFO);
    play("expect calls 1 gameCollec\nexpect account tickets 3\nexpect no popup");
}

TEST_F(Playing, ARefusedEndLeavesTheCasePlaying)
{
    begin({"0!door > 3!lampPier 3! 8!0", "0!pip > 0!one"});
    // Code -9 refuses the call that reports the win. After its notice the case has to be at rest
    // again, so that pip still starts a dialogue and the pause menu still leads out.
    play(R"(
        tap object door
        server code -9 next
        press ok_button
        until popup noti_popup
        press ok_button
        wait 0.5
        tap object pip
        until text "First words"
        back
        press game_exit_button
        until scene 1)");
    EXPECT_EQ(game.log.count("GameSound: lampPier"), 1) << "the ending has stopped it";
    EXPECT_FALSE(game.account().chapters.at(0).cleared);
}

TEST_F(Playing, FilesThatAreMissingOrDamagedGiveANoticeAndTheWayBack)
{
    enum Damage { Missing, Cut, OneBit, Noise };
    play("server tickets 9");
    for (const std::string file : {RuleFile, DialogueFile, YardFile})
        for (const Damage damage : {Missing, Cut, OneBit, Noise}) {
            if (damage == OneBit && file != YardFile) continue;  // only a scene has checksums
            if (damage == Missing && file != YardFile) continue; // the server has the others, and they are fetched
            SCOPED_TRACE(concat(file, ' ', int(damage)));
            install({}, "2!yard 0!hello");
            Bytes bytes = stored(file);
            // OneBit keeps the length and changes the lowest bit of one byte, so that just a
            // checksum can tell. The other kinds lose three bytes at the end, and Noise then
            // overwrites what is left.
            damage == OneBit ? void(bytes[bytes.find("atlas.png") + 40] ^= 1) : bytes.resize(bytes.size() - 3);
            if (damage == Noise) std::ranges::generate(bytes, [] { return char(engine::randomBelow(256)); });
            damage == Missing ? void(AssetCache::remove(file)) : store(file, bytes);

            const size_t tickets = game.server().received("ingame/ticket").size();
            play(concat("chapter A01A000\nuntil text ", damage == Missing ? "Error:11" : "Embed:22", "\nwait 3\nexpect popups 1"));
            EXPECT_FALSE(showsBanner());
            EXPECT_EQ(pageAfter("press ok_button"), MenuPageInfo::SELECT_CHAPTER);
            EXPECT_NE(engine::readFile(AssetCache::pathOf(file)), bytes); // gone, or fetched again already
            // The files are examined before the ticket is asked for, so a chapter that cannot open
            // costs nothing.
            EXPECT_EQ(game.server().received("ingame/ticket").size(), tickets);
        }

    // One that is whole but holds no scene is only found out when the case comes to it.
    install({}, "2!yard 0!hello");
    store(YardFile, stored("effect/effects.skel"));
    play("chapter A01A000\nuntil text Embed:22");
    EXPECT_FALSE(AssetCache::exists(YardFile));
}

TEST_F(Playing, ItGoesOnWithoutWhatItCanSpareAndOpensNothingOutsideItsFolders)
{
    install({});
    for (const auto file : {DialogueFile, "effect/effects.skel", "scene/bg_move.png"}) AssetCache::remove(file);
    // The names with ../ climb out of their folder and come back to where real files may lie, so
    // joining the path blindly could open one. The film has to be passed over like the absent one,
    // and the move to the yard must stay waiting for a scene.
    store(RuleFile, ruleFile({"5! > 1!../video/prologue 1!absent 7!absent 2!hall", "0!pip > 8!1", "0!door > 2!../scene/yard"}));
    play("chapter A01A000\nuntil case waits film\nuntil case in hall 1\ntap object pip\ncontinue\ngo yard\ntap object door\nwait 2");
    play("expect case waits scene\nback\npress game_exit_button\nuntil scene 1");
}

// Each wait is met by the pause menu and by the background, and then goes on.
TEST_F(Playing, EveryWaitBearsAPauseAndTheBackground)
{
    begin({"0!pip > 0!one 0!who 5!thought 7!map 9!1 11!0;find 12!dusk 101!1 112!0;0;cold 1!prologue 8!1"});
    play("tap object pip");
    // In the order of the cues above, each wait with what ends it; an empty string stands where
    // time alone is enough.
    const std::pair<std::string, std::string> waits[]{
        {"dialogue", "until text \"First words\"\ntap 640 150"},
        {"choice", "answer pip"},
        {"monologue", ""},
        {"popup", "tap 640 150"},
        {"penalty", ""},
        {"mission", ""},
        {"banner", ""},
        {"flash", ""},
        {"hint", "tap 640 150"},
    };
    for (const auto& [wait, goOn] : waits)
        play(concat("until case waits ", wait, "\nback\nexpect popup game_pause_popup\npause\nwait 3\nexpect case waits ", wait,
                    "\nresume\npress game_menu_resume_button\n", goOn));
    play(R"(
        until movie
        back
        pause
        wait 1
        resume
        wait 1.5
        expect movie
        read
        expect no popup
        back
        press game_menu_resume_button
        continue)");

    // The penalty would end within the three seconds, and the film must not start under the menu
    // that was opened before it.
    begin({"0!pip > 9!1 1!prologue"});
    play("tap object pip\nback\nwait 3\nexpect popup game_pause_popup\nexpect no movie\npress game_menu_resume_button\nuntil movie");
}

TEST_F(Playing, ALostLoginLeadsToTheTitleFromEveryWait)
{
    int runs = 0;
    for (const std::string cue : {"0!one", "0!quick", "5!thought", "7!note", "9!1", "11!0;find", "12!dusk", "101!1", "112!0;0;cold",
                                  "2!yard;2", "1!prologue", "8!0", "8!1"}) {
        SCOPED_TRACE(cue);
        install({}, cue + " 5!thought 0!hello");
        // The ticket is the call that finds out.
        play(concat("chapter A01A000\nwait 1\nserver code -3 next\nuntil calls ", ++runs, " ingame/ticket"));
        if (cue == "1!prologue") play("tap 640 150\nwait 0.5\npress skip_btn");
        play(R"(
            until popup
            press ok_button
            until scene 0
            wait 2
            expect no popup
            expect no movie
            press login_start_button
            until scene 1)");
    }
}

// A monkey on its own soon finds the pause menu's exit. This one is kept in the case, and all that it touches plays long lists.
TEST_F(Playing, WhateverAMonkeyDoesThePlayersTurnComesAgain)
{
    play("server tickets 99\nserver cash 9999\noption skills on");
    // No list contains 8!0, so the case is never won. The variable seen lets the yard's rule play
    // once, and the second door rule sets it back to 0 so that it can play again.
    install({
        "3!pip > 101!1 11!1 13!fire;1 2!hall;0.5 0!lead 0!two",
        "3!nobody > 12!2;cold 9!1 0!one 8!1 0!two",
        "3!jump > 9!1 9!1 7!note;0.3",
        "9!late > 12!3;cold 9!1 5!thought",
        "4!yard 1!seen;2;0 > 6!seen;2;1 12!dusk 4!1;0 12!1;cold 0!quick",
        "0!pip > 13!flint;0 12!1;cold 9!1 0!lead 13!tinder;0",
        "0!door 8!fire;0 > 13!fire;1 7!map 0!who 2!yard",
        "0!door > 6!seen;2;0 11!0;find 101!3 0!quick",
        "0!chest > 4!1;1 13!flint;1 112!1;0;cold 11!0;hurry",
    });
    std::set<Wait> met;
    for (int round = 1; round <= 2000; ++round) {
        if (Navigation::getInstance().currentSceneId == SceneInfo::SCENE_TITLE) play("press login_start_button"); // it has logged out
        if (Navigation::getInstance().currentSceneId != SceneInfo::SCENE_STORYMODE) play("until scene 1\nchapter A01A000\nread");
        play(concat("monkey 1 seed ", round));
        game.until([] { return layers().sceneSprite->onStage(); }, 2); // it may have gone to the background
        if (screen::reachButton("game_menu_resume_button")) play("press game_menu_resume_button");
        // Texts 74 and 75 belong to the question asked on leaving a lost case; it is confirmed,
        // and a later round enters the chapter anew.
        if (screen::showsText(popupText(74)) || screen::showsText(popupText(75))) play("press ok_button\nuntil scene 1");
        if (screen::all<InvestigationController>().empty()) continue;
        met.insert(state().wait);
        // Refilled when it is the player's turn, or the taps alone would soon use the points up.
        if (state().wait == Wait::Nothing) state().investigator.action(fullPoints());
        // Every fortieth round what is open is read to its end. A pause or a notice would keep the
        // taps from the case, so such rounds are left out.
        if (round % 40 == 0 && !controller().isPause() && !popups().isActivePopup()) play("read");
    }
    EXPECT_GE(met.size(), 8); // or it has not been playing
}

TEST_F(Playing, LoggingOutFromTheOptionsLeavesNoPauseMenu)
{
    begin({});
    play("back\npress game_option_button\ntap Popup:28\npress cscenter_button\nuntil scene 0\nwait 1\nexpect no popup");
}

TEST_F(Playing, TheForcedTutorialIsLeftForTheHomePageAtItsFirstStep)
{
    for (const std::string exit : {"tap 1232 48\npress game_exit_button", "tap object pip\npress cancle_button\npress ok_button"}) {
        begin({"0!pip > 8!1"});
        play("teach forced charEquip");
        layers().tutorialSprite->removeChildren(); // its step is about the menu, and would take the taps
        forcedTutorial().currentStep = 3;
        int step = -1;
        Owner listener;
        // Read while the chapter's scene leaves the stage, before the menu can move the tutorial
        // on. A step of -1 would mean that the scene was never removed.
        screen::all<StoryModeScene>().at(0)->removedFromStage.on(&listener, [&] { step = forcedTutorial().currentStep; });
        EXPECT_EQ(pageAfter(exit), MenuPageInfo::USER_INFO);
        EXPECT_EQ(step, 0);
        play("quit");
    }
}

TEST_F(Playing, TheSecondEyeSeesOtherThings)
{
    // The number after the object is the eye it is for: ;1 holds with the first and ;2 with the
    // second. The ghost needs none, because it is not on the stage until the second eye is used.
    begin({"0!pip;1 > 0!one", "0!pip;2 > 0!two", "0!ghost > 0!hello"});
    play("expect no object ghost\ntap object pip\nuntil text \"First words\"\nread");
    ui().btn_secondEye->button_click.emit({});
    play("tap object pip\nuntil text \"Second words\"\ntap object ghost\nuntil text \"Hello\"");
}

TEST_F(Playing, SkillsAreHeldClickedAndCooled)
{
    play("option skills on\nhome");
    // The first card's one skill is number 0: here one that is held, with a chance of a half, and rests for three turns.
    std::vector<std::string> skills(93);
    skills[0] = "0,,Lantern,0,0,0,3,50,1,1,1,1";
    skills[9] = "9,,Stamina,1,1,2,0,0,100";
    skills[85] = "85,,Luck,1,1";
    skills[89] = "89,,Second Wind,3,1,0,0,0,100";
    installSheet("Skill", skills);
    begin({"0!pip 6!0 > 0!one", "0!pip > 0!two", "0!well > 9!999 0!hello"});
    play("tap 1196 640\nwait 0.6\npress ivt_skill_btn");
    const Btn_skill& lantern = *screen::all<Btn_skill>().at(0);
    // The chance is 50, so a roll of 51 misses and 50 hits. The miss plays no rule but costs a
    // point, and the skill stays held for the next tap.
    play("dice 51 50\ntap object pip\nread\nexpect case points " + concat(fullPoints() - 1));
    EXPECT_TRUE(lantern.isPressed());
    play("tap object pip\nuntil text \"First words\"\nread");
    // The rest of three turns has begun, and the turn just read has used one.
    EXPECT_EQ(lantern.coolTime(), 2);
    play("tap object pip\nuntil text \"Second words\"\nread");

    auto& clickSkillBtn = InvestigationEvent::getInstance().clickSkillBtn;
    const auto click = [&](int skill) { clickSkillBtn.emit(SkillDataManager::getInstance().getSkillInfoData(skill), false); };
    const int plain = fullPoints();
    click(9);
    EXPECT_EQ(fullPoints(), plain); // nobody listens

    // Until here nothing carried a click on this signal to the rules, as the first click(9) shows;
    // the controller is connected by hand.
    clickSkillBtn.on(&controller(), &InvestigationController::onClickSkillBtn);
    // With a 1 on the dice Luck draws Stamina, whose 100 percent doubles the maximum. Stamina and
    // Second Wind are the two icons that follow.
    play("dice 1");
    click(85);
    click(89);
    EXPECT_EQ(ui().charInfo->atProgress->maxValueTotal(), 2 * plain);
    EXPECT_EQ(screen::all<BuffIcon_skill>().size(), 2);
    // 999 is more than the points, so Second Wind has to step in. It fills them to the doubled
    // maximum and is used up, which leaves one icon.
    play("tap 660 340\nexpect case waits nothing\nwait 1\ntap object well\nexpect case waits revival\nuntil text \"Hello\"\nread");
    EXPECT_EQ(points(), 2 * plain);
    EXPECT_EQ(screen::all<BuffIcon_skill>().size(), 1);
}

TEST_F(Playing, OnlyTheRecalledChapterOpensAsARecall)
{
    play("member\nserver level 3\nserver cleared 0\nhome");
    // The recall noted here is of chapter 1, so the case that begins next has to open as an
    // ordinary one.
    run().nowRecallChapterInfo = make<const ChapterInfoModel>(ChapterInfoModel{.idx = 1});
    begin({});
    play("expect case in hall\nhome\nrecall 0\nwait 3\nexpect no case in hall");
    EXPECT_FALSE(showsBanner());
    EXPECT_EQ(pageAfter("back"), MenuPageInfo::STORYMAP_PAGE);
}

namespace {

// It is won by staying in it for a second. Its help stands until the first pause is over.
struct Vigil : BaseInvestGame {
    void createObject() override { help_ = add(make<Text>(TextStyle{}, "Stay awake")); }
    void initResumeReady() override { removeChapterGameHelp(); }
    void initGame() override { started_(); }
    void update(double seconds) override
    {
        // After the win the score stays at 1 or more, so ended_ is called once. With frames of 0.4
        // the sum goes 0.4, 0.8, 1.2, and the third frame ends the game.
        if (isStopped_ || score_ >= 1) return;
        if ((score_ += seconds) >= 1) ended_({.score = 7});
    }
};

} // namespace

TEST_F(Playing, TheSceneForSmallGamesPlaysOneThatIsAddedToIt)
{
    const auto enter = [this]() -> InvestGameScene& {
        play("chapter A01A000");
        changeScreen({.id = SceneInfo::SCENE_CHAPTER_GAME});
        game.wait(0.5);
        return *screen::all<InvestGameScene>().at(0);
    };
    install({});
    InvestGameScene& empty = enter();
    EXPECT_FALSE(showsBanner());
    // Its factory knows no game yet, so nothing may be added to the scene and the loading banner
    // stays.
    empty.startGame(BonusGameInfo::IG_BUS);
    play("wait 3\nback");
    EXPECT_TRUE(showsBanner() && empty.children().empty());

    for (const bool isRefused : {true, false}) {
        InvestGameScene& scene = enter();
        scene.factory.add<Vigil>(BonusGameInfo::IG_BUS);
        scene.startGame(BonusGameInfo::IG_BUS);
        // By now no end may have been reported for this game: the count is 0 in the first round,
        // and in the second it is the 1 that was refused in the first.
        play(concat("wait 1.5\nback\nwait 3\nexpect text \"Stay awake\"\nexpect calls ", int(!isRefused), " ingame/end"));
        EXPECT_FALSE(showsBanner());
        play(isRefused ? "server code -9 next\nclick game_menu_resume_button\nexpect no text \"Stay awake\"\npress ok_button\nuntil scene 1"
                       : "click game_menu_resume_button\nuntil scene 6");
    }
    EXPECT_EQ(lastGameLog("score"), 7);
}

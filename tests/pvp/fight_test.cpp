/*
 * Puts the slots, effects, gauge, log, introductions and bonus game of a battle on a test scene
 * and judges them by what they show and report: positions, words, textures, sounds and the frames
 * until a callback comes. The fixture loads the battle's textures first and fails a test that has
 * logged a warning. Cues, sounds and callbacks are noted as short strings, and reading them with
 * events() also empties the list, so that a check sees only what came since the one before. Many
 * frame counts are exact, so a change to an animation's timing has to be followed here.
 */
#include "engine/display/flipbook.h"
#include "game/base/adbrixmanager.h"
#include "game/base/scenes.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chaptergamehelpmanager.h"
#include "game/pvp/battle/basebonusgame.h"
#include "game/pvp/battle/fight/pvpactioncharslot.h"
#include "game/pvp/battle/fight/pvpeffects.h"
#include "game/pvp/battle/fight/scramblecharslot.h"
#include "game/pvp/battle/fight/scramblegauge.h"
#include "game/pvp/battle/intro/pvp_fightpanel.h"
#include "game/pvp/battle/intro/pvp_playerlevel.h"
#include "game/pvp/battle/intro/pvp_vs.h"
#include "game/pvp/battle/intro/scramble_vs.h"
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/gpupopuptypea.h"
#include "game/ui/popupmanager.h"
#include "game/ui/popuptype.h"
#include "tests/ui/uitest.h"

namespace {

using testing::Contains;

class Fight : public UiTest {
protected:
    Fight()
    {
        // The constructor waits for the load, so a test body can make slots and compare textures
        // at once.
        await([](Callback<> done) { resources().loadPvPTexture(done); });
    }
    // A warning fails the test even when its own expectations held; the log's lines are printed to
    // show which one it was.
    void TearDown() override { EXPECT_EQ(log.count("warning"), 0) << testing::PrintToString(log.lines()); }

    // With 120 hit points. Its cues join the events: "4:Name", "" for an empty line, "---" for a rule.
    Ref<ScrambleCharSlot> fighter(bool myTeam, int charCode)
    {
        // The two 120s are the hit points left and in full, and the last two numbers the gauge,
        // which reads "0 / 50".
        const auto slot = scene.add(make<ScrambleCharSlot>(remoteCard(charCode, 1, 0), Fighter{myTeam, 0, true, 120, 120, 0, 50}, false));
        // Names are cut to five letters to keep the expected strings short. A cue that has no code
        // and is not a rule is noted as an empty string, which shows up as a doubled space once
        // the events are joined.
        slot->cue.on(this, [this](const ScrambleCue& cue) {
            note(cue.cmd == ScrambleCue::makeLine ? "---" : cue.code ? concat(*cue.code, ":", cue.name.substr(0, 5)) : "");
        });
        return slot;
    }

    // How many frames it takes until what is started there says that it is done.
    int framesOf(const std::function<void(Callback<>)>& start)
    {
        // Gives 0 if done is called within start itself, and 500 if it has not come by then, so a
        // callback that is lost fails the comparison instead of hanging the test. A second call
        // while frames are still being counted fails too.
        int frames = 0;
        bool done = false;
        start({this, [&done] { EXPECT_FALSE(std::exchange(done, true)); }});
        for (; !done && frames < 500; ++frames) step();
        return frames;
    }
};

TEST_F(Fight, ABlowIsHeardAndWrittenDownFromTheTargetsSide)
{
    const auto corin = fighter(true, 0), maren = fighter(false, 4);
    // Plays a whole attack before it reads the events, so sounds and cues are compared in one
    // string, in the order in which they came.
    const auto blow = [&](auto& attacker, auto& target, ScrambleStep::Cmd outcome, int damage) {
        framesOf([&](Callback<> done) { attacker->attack(*target, {.cmd = outcome, .value = damage}, done); });
        return engine::joined(events(), " ");
    };
    // A miss names the target before the attacker, under codes 9 and 10 if the target is on the
    // other side and 6 and 7 if it is on ours. The damage of 9 that is passed in appears nowhere.
    EXPECT_EQ(blow(corin, maren, ScrambleStep::Miss, 9), "Sound_135 9:Maren 10:Corin 0: ");
    EXPECT_EQ(blow(maren, corin, ScrambleStep::Miss, 9), "Sound_135 6:Corin 7:Maren 0: ");
    // A hit for 0 still counts as a hit and writes its number. The next blow takes all 120 points,
    // so the log adds codes 14 and 15 with a rule of their own, and one more sound follows.
    EXPECT_EQ(blow(maren, corin, ScrambleStep::Hit, 0), "Sound_134 0:Maren 4:Corin 5:0  ---");
    EXPECT_EQ(blow(corin, maren, ScrambleStep::Hit, 120), "Sound_133 3:Corin 1:Maren 2:120  --- 14:Maren 15:  --- Sound_136");
    EXPECT_FALSE(maren->isAlive());

    // The gauge is given 30 first, so that reading 0 afterwards shows it was emptied by the fall.
    // Maren has already fallen but still strikes: a slot does not refuse to attack, so whoever
    // calls it must choose the living. The points are not held at zero either: 120 - 132 reads
    // -12.
    corin->speed(30);
    blow(maren, corin, ScrambleStep::Hit, 132);
    EXPECT_THAT(wordsIn(corin), testing::IsSupersetOf({"-12 / 120", "0 / 50"}));
    // By now the number has risen away, while the mark of the fallen stays on the slot, and there
    // is just one.
    wait(2);
    EXPECT_EQ(allOf<PVP_ImpossibilityFightEffect>(corin).size(), 1u);
    EXPECT_THAT(allOf<PVP_DamageEffect>(corin), IsEmpty());
}

TEST_F(Fight, ACardLungesAtTheOtherSideAndComesBack)
{
    for (const bool myTeam : {true, false}) {
        const auto card = scene.add(at(400, 300, make<PvpActionCharSlot>(*remoteCard(0, 1, 0), myTeam)));
        // A set keeps its values sorted, so its ends are the furthest points the card reached to
        // either side.
        std::set<double> places;
        card->onFrame({this, [&, shown = card.get()] { places.insert(shown->x); }});
        EXPECT_NEAR(framesOf([&](Callback<> done) { card->attack(done); }), 12, 1);
        // From 400 our card draws back 30 and lunges 70, hence 370 to 470. The other side does the
        // same in mirror image, 430 to 330.
        EXPECT_EQ(std::pair(*places.begin(), *places.rbegin()), myTeam ? std::pair(370., 470.) : std::pair(330., 430.));
        // 24 and 23 are the lengths of the damage and the evade effect, measured alone in the next
        // test; the 5 and 6 are the frames that the card adds to them.
        EXPECT_NEAR(framesOf([&](Callback<> done) { card->hit(123, true, done); }), 5 + 24, 1);
        EXPECT_NEAR(framesOf([&](Callback<> done) { card->miss(done); }), 6 + 23, 1);
        // Place and size must be exactly as before, or small errors would add up over a long
        // battle. At rest the scale is 100 / 89.
        EXPECT_EQ(card->x, 400);
        EXPECT_DOUBLE_EQ(card->scaleX * 89, 100);
        card->remove();
    }
}

TEST_F(Fight, AnEffectLastsItsRowsAndSaysNothingOnceRemoved)
{
    const auto layer = scene.add(make<PVP_EffectController>());
    // No damage means no effect, but done must still be called, and at once, since the attack
    // waits for it.
    EXPECT_EQ(framesOf([&](Callback<> done) { layer->getDamageEffect({}, 0, done); }), 0);
    EXPECT_EQ(framesOf([&](Callback<> done) { layer->getDamageEffect({}, 7, done); }), 24);
    EXPECT_EQ(framesOf([&](Callback<> done) { layer->getEvadeEffect({}, done); }), 23);

    // 123 is drawn as four pictures: the minus and three digits. The last stands at 75, three
    // steps of 25 from the first. Finding only four also shows that the effects before it have
    // cleared themselves away.
    layer->getDamageEffect({}, 123, noting("done"));
    const auto signs = allOf<Image>(layer);
    ASSERT_EQ(signs.size(), 4u);
    EXPECT_TRUE(signs[0]->texture == texture("num_red-") && signs[3]->texture == texture("num_red3") && signs[3]->x == 75);
    EXPECT_EQ(signs[0]->parent()->alpha, 0) << "not before its first frame";
    // Three frames of 24 have passed, so done is still owed when the layer goes, and it must not
    // come later.
    step(3);
    layer->remove();
    wait(1);
    EXPECT_THAT(events(), IsEmpty());
}

TEST_F(Fight, TheOtherSidesGaugeFillsFromTheRight)
{
    const auto gauge = scene.add(make<ScrambleGauge>(ScrambleHpProgress, false, 30, 100));
    // 30 of 100 on a gauge 250 wide is 75. On the other side the right edge stays at 250 and the
    // left one moves, here to 175.
    const Rect fill = allOf<Scale9Image>(gauge).at(0)->boundsIn(nullptr);
    EXPECT_EQ(std::pair(fill.x, fill.right()), std::pair(175., 250.));
    // The value is held at the maximum, but the words show the number that was given.
    gauge->value(150);
    EXPECT_EQ(gauge->value(), 100);
    EXPECT_THAT(wordsIn(gauge), Contains("150 / 100"));
}

TEST_F(Fight, TheLogShowsOneCueAfterTheOtherAndForgetsWhatHasRisenAway)
{
    const auto battleLog = scene.add(make<BattleLog>(Rect{440, 100, 400, 500}));
    battleLog->enqueue({.code = 0, .name = "Pip"});
    battleLog->enqueue({.code = 5, .name = std::string(200, '9')});
    // The first cue is written at once, its name and its text as separate pieces; the second waits
    // its turn.
    EXPECT_THAT(wordsIn(battleLog), ElementsAre("Pip", " attacks!"));
    wait(0.7);
    const auto lines = allOf<ScrambleTextSlot>(battleLog);
    ASSERT_EQ(lines.size(), 2u);
    // The log's box ends at 100 + 500 = 600. The newest line stands 30 above that and the older
    // one 30 higher.
    EXPECT_EQ(std::pair(lines[0]->toStage({}).y, lines[1]->toStage({}).y), std::pair(540., 570.));
    // A name of 200 digits must still fit the box's width of 400.
    EXPECT_LE(lines[1]->width(), 400);

    // Enough moves to carry the older line out while the one below it is still kept, so lines are
    // dropped one by one as they leave.
    for (int line = 0; line < 22; ++line) battleLog->enqueue({ScrambleCue::scrollUp});
    wait(8);
    EXPECT_THAT(allOf<ScrambleTextSlot>(battleLog), ElementsAre(lines[1]));
}

TEST_F(Fight, AnIntroductionTakes131FramesWhoeverIsMissing)
{
    // One side has a gap before its card, one has no name, and the last has neither name nor
    // cards.
    const BattleSide wren{"Wren", 7, {{nullptr, remoteCard(4, 2, 0)}}}, unknown{"", 1, {{remoteCard(404, 1, 0)}}};
    for (const BattleSide& other : {wren, unknown, BattleSide{}}) {
        const auto intro = scene.add(make<Scramble_VS>(BattleSides{wren, other}, noting("done")));
        ASSERT_TRUE(until([&] { return !intro->children().empty(); }));
        // The frame on which the children appear, these 129 and the single step below make up the
        // 131. The plates have to be in place one frame before the end.
        step(129);
        const auto plates = allOf<PVP_PlayerLevel>(intro);
        ASSERT_EQ(plates.size(), 2u);
        EXPECT_NEAR(plates[0]->x, 95, 0.1);
        EXPECT_NEAR(plates[1]->x, 736, 0.1);
        EXPECT_THAT(wordsIn(plates[1]), Contains(other.name.empty() ? "Test Test 2" : "Wren"));
        EXPECT_THAT(events(), IsEmpty());
        step();
        EXPECT_THAT(events(), ElementsAre("done"));
        EXPECT_TRUE(intro->ended());
    }

    // Removed straight after being added, it must not call back, even if its pictures arrive
    // later.
    scene.add(make<Scramble_VS>(BattleSides{wren, wren}, noting("done")))->remove();
    wait(5);
    EXPECT_THAT(events(), IsEmpty());
}

TEST_F(Fight, TheDuelsIntroductionChangesItsBackgroundAndItsBannerMayStartOver)
{
    // This introduction takes its two sides from the player's matching data, so that has to be
    // filled before it is made.
    for (PvpData* side : {&player().pvpMatchingData.getPvpData01(), &player().pvpMatchingData.getPvpData02()}) {
        const bool own = side == &player().pvpMatchingData.getPvpData01();
        side->name = own ? "Wren" : "안개꽃";
        side->level = own ? 7 : 30;
        side->setCharData(1, remoteCard(own ? 13 : 57, 1, 0));
    }
    const auto intro = scene.add(make<PVP_VS>(noting("done")));
    ASSERT_TRUE(until([&] { return !intro->children().empty(); }));
    // Looks the pictures up afresh on each call, because the background is exchanged while the
    // introduction runs.
    const auto backgrounds = [&] { return allOf<Image>(intro->children().at(0)); };
    EXPECT_EQ(backgrounds().at(1)->texture, resources().getPvpBackground(0));
    step(12);
    offerPicture("duel-intro-1.png");
    step(100);
    offerPicture("duel-intro-2.png");
    EXPECT_EQ(backgrounds().at(1)->texture, resources().getPvpBackground(1));
    EXPECT_THAT(wordsIn(intro), testing::IsSupersetOf({"Wren", "30", "Odile the Medium"}));
    wait(2);
    EXPECT_THAT(events(), ElementsAre("done"));

    const auto banner = scene.add(make<PVP_FightPanel>(PVP_FightPanel::ZovuvErad, noting("done")));
    step(35);
    // A run takes 39 frames. The reset comes at frame 35, and 38 frames later there is still no
    // callback, so the count has started again from nothing.
    banner->reset();
    offerPicture("duel-banner.png");
    step(38);
    EXPECT_THAT(events(), IsEmpty());
    step();
    EXPECT_THAT(events(), ElementsAre("done"));
    EXPECT_TRUE(banner->ended());
}

// It explains itself the first time, and then plays until it is stopped.
struct SmallGame : BaseBonusGame {
    SmallGame() : BaseBonusGame(ChapterGameHelpManager::HELP_DUCK) { }
    // A game starts out stopped, and play begins only with removeStop. Both paths must reach it:
    // at once if the help has been seen, otherwise when the help is closed.
    void initGame() override
    {
        if (wasHelpViewed()) return removeStop();
        createChapterGameHelp({this, [this] { removeChapterGameHelp(), removeStop(); }});
    }
    // Counts returns from the pause menu. Closing the help lifts a stop as well but is not
    // counted, which is why the test expects 1.
    void resumed() override { ++resumes; }

    using BaseBonusGame::isStopped, BaseBonusGame::score;
    int resumes = 0;
};

// An empty popup that gives the pause menu's settings entry something to open.
struct BareSettings : GpuPopupTypeA {
    static constexpr auto type = PopupType::OPTION_POPUP;
};

TEST_F(Fight, ABonusGameExplainsItselfOnceAndStopsBehindThePauseMenu)
{
    popups().add<BareSettings>();
    const auto game = scene.add(make<SmallGame>());
    game->startGame({}, {});
    // While the help is showing, the game is stopped already, so a further stop must not bring up
    // the pause menu.
    game->gameStop();
    EXPECT_FALSE(popups().isActivePopup()) << "its play has not begun";
    ASSERT_TRUE(until([&] { return !allOf<engine::Flipbook>(game).empty(); }));
    EXPECT_THAT(allOf<BaseButton>(game), IsEmpty());
    wait(2);
    offerPicture("help.png");
    tap(*buttonOf(game, ButtonType::CLOSE_BUTTON));
    EXPECT_THAT(game->children(), IsEmpty());

    const auto choose = [this](const char* entry) { tap(*buttonOf(popups().currentPopup(), entry)); };
    // A second stop while the menu is open must not queue another menu behind it.
    game->gameStop();
    game->gameStop();
    EXPECT_FALSE(popups().isQueuePopup());
    choose(ButtonType::GAME_OPTION_BUTTON);
    EXPECT_EQ(popups().currentPopup()->popupType, PopupType::OPTION_POPUP);
    // Once the settings are gone the pause menu is back and can be used again.
    popups().removeCurrentPopup();
    step();
    choose(ButtonType::GAME_MENU_RESUME_BUTTON);
    // The same click once more, with the menu closed, must not resume a second time.
    sendClick({ButtonType::GAME_MENU_RESUME_BUTTON});
    EXPECT_EQ(std::pair(game->isStopped(), game->resumes), std::pair(false, 1));

    std::vector<std::string> left;
    // Both listeners write to one list, so it also shows that the report goes out before the
    // screen changes.
    AdbrixManager::getInstance().reported.on(this, [&](const AdbrixManager::Report& report) { left.push_back(report.name); });
    Navigation::getInstance().changeScreen.on(this, [&](const SceneChangeParams& to) { left.push_back(concat(to.id, "/", to.menuPage)); });
    for (const char* exit : {ButtonType::GAME_EXIT_BUTTON, ButtonType::GAME_MAIN_EXIT_BUTTON}) {
        sendClick({exit});
        step();
    }
    EXPECT_THAT(left, ElementsAre("pause_exti", "1/18", "pause_main", "1/0"));

    // A negative score is kept without its sign: -7 becomes 7.
    for (const auto& [given, kept] : {std::pair(305, 305), {0, 0}, {-7, 7}}) {
        game->score(given);
        EXPECT_EQ(game->getScore(), kept);
    }
    // The help was seen in the first game, so this one is running as soon as it has started.
    const auto again = scene.add(make<SmallGame>());
    again->startGame({}, {});
    EXPECT_FALSE(again->isStopped());
}

} // namespace

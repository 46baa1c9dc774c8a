/*
 * Checks the rule engine without a real view or server. The fixture loads written rules, gives the
 * engine a Record as its screen and drives it by taps, answers and reported ends. Record writes
 * requests down as text, and the helpers return and clear that text, so a test compares just what
 * its last step caused. A cue that waits blocks the queue until ended() names the same Wait, so
 * tests close a dialogue or scene before they go on. The last tests call the tool bag, the choice
 * text and the rule file reader directly.
 */
#include "game/chapter/rules/selectscripttext.h"
#include "game/player/skilldata.h"
#include "tests/chapter/rulestest.h"
#include "tests/support/fuzz.h"

using Cue = IvtResultCue;

namespace {

// Writes down what it is asked to show: "0:hello" is a cue of type 0.
struct Record : RuleScreen {
    void note(const std::string& what) { shown += concat(shown.empty() ? "" : " ", what); }
    void play(const Cue& cue) override
    {
        note(concat(int(cue.type), ':', cue.name.empty() ? concat(cue.op) : cue.name));
        onPlay(cue);
    }
    void stalled() override { note("stalled"); }
    void caseBegun() override { ++tickets; }
    void dropHint(Cue::Ment kind) override { note(concat("drop:", int(kind))); }
    void showFail(const Failure& f) override
    {
        // A dash marks a failure with no choice to go back to, a tilde one that leaves the music
        // on: fail:1- or fail:1~.
        note(concat("fail:", int(f.failType), f.selectPoint ? "" : "-", f.silencesMusic ? "" : "~"));
    }
    void showCheckpoint(bool isOtherScene) override { note(isOtherScene ? "back:elsewhere" : "back"); }
    void showSkillEffect(int skill) override { note(concat("skill:", skill)); }
    void announceSkill(int skill) override { note(concat("click:", skill)); }
    void coolHeldSkill() override { note("cool"); }
    void updateCoolTime() override { ++turns; }

    std::string shown;
    int tickets = 0, turns = 0;
    std::function<void(const Cue&)> onPlay = [](const Cue&) {};
};

} // namespace

class Rules : public RulesTest {
protected:
    // A case that begins in the hall, with twenty points.
    void begin(std::vector<std::string> written, const std::string& opening = "2!hall")
    {
        written.push_back("5! > " + opening);
        load(written);
        // The record is cleared before the engine starts to use it, which also takes away an
        // onPlay set earlier; one has to be set after begin.
        engine.emplace(chapter, rules, RuleEngine::Character{4, {20, 10, 15, 14}, {30, 10, 10, 10}}, screen = {});
        engine->dice = [this](int) { return die; };
        engine->start();
        end(Wait::Scene);
    }

    // Each gives what was shown because of it.
    std::string shown() { return std::exchange(screen.shown, ""); }
    std::string tap(const std::string& object) { return engine->tap(object), shown(); }
    std::string end(Wait what) { return engine->ended(what), shown(); }
    std::string answer(const std::string& code) { return engine->answer(code), shown(); }
    std::string use(const std::string& tool) { return engine->closeTools(tool), shown(); }
    std::string goOn() { return engine->continueRun(), shown(); }
    std::string click(SkillData skill) { return engine->clickSkill(skill, false), shown(); }

    RuleState& state() { return engine->state; }
    int points() { return state().investigator.action(); }

    Record screen;
    std::optional<RuleEngine> engine;
    int die = 0;
};

TEST_F(Rules, EachConditionHoldsWhenItShould)
{
    const engine::LogCapture log;
    // The variable n is 2, and oil is in the bag but not in use. Values are read as whole numbers:
    // 2.9 counts as 2, so 1!n;2;2.9 holds, and the x in 1!new;2;x counts as the 0 of a variable
    // that was never set.
    const std::pair<std::string, bool> conditions[]{
        {"0!pip", true},    {"0!door", false},   {"0!pip;0", true}, {"0!pip;1", true},  {"0!pip;2", false},  {"0!pip;3", false},
        {"1!n;0;1", true},  {"1!n;0;2", false},  {"1!n;1;3", true}, {"1!n;1;2", false}, {"1!n;2;2.9", true}, {"1!n;3;2", false},
        {"1!n;4;2", false}, {"1!new;2;x", true}, {"2!4", true},     {"2!4;1", false},   {"2!5;1", true},     {"2!5;2", false},
        {"4!hall", true},   {"4!yard", false},   {"5!", false},     {"6!1", false},     {"7!2;0", true},     {"7!2;", true},
        {"7!2;1", false},   {"7!3;0", false},    {"7!3;7", true},   {"7!2", false},     {"7!2;0;", false},   {"7!1;1", false},
        {"7!9;1", false},   {"8!oil;0", false},  {"8!oil;1", true}, {"8!oil;2", true},  {"8!wick;2", false}, {"9!", false},
        {"3!pip", false},   {"10!pip", false},   {"x!pip", false},
    };
    for (const auto& [condition, holds] : conditions) {
        begin({condition + " 0!pip > 0!a"}, "6!n;2;2 13!oil;0 2!hall");
        EXPECT_EQ(tap("pip"), holds ? "0:a" : "") << condition;
    }
    EXPECT_EQ(log.count("makes no sense"), 9);
}

TEST_F(Rules, EachCueWaitsForItsOwnEndOnly)
{
    using enum Wait;
    const engine::LogCapture log;
    const std::pair<std::string, Wait> cues[]{
        {"0!a", Dialogue},        {"0!who", Selection},   {"0!blank", Nothing},   {"0!absent", Nothing},       {"1!film", Movie},
        {"2!yard;1", Scene},      {"3!tune;1", Nothing},  {"4!0;0", Nothing},     {"5!thought", Monologue},    {"6!n;0;1", Nothing},
        {"7!map", Popup},         {"9!1", Penalty},       {"10!", Nothing},       {"11!0;find", MissionTitle}, {"11!0;hurry", Nothing},
        {"11!1", MissionTitle},   {"11!2;find", Nothing}, {"12!dusk", MentTitle}, {"12!0;dusk", MentTitle},    {"12!2;cold", Nothing},
        {"12!4;cold", Nothing},   {"13!oil;0", Nothing},  {"14!ping", Nothing},   {"101!2", Effect},           {"101!4", Nothing},
        {"112!0;0;cold", Bubble}, {"8!2", Nothing},       {"77!", Nothing},
    };
    for (const auto& [cue, wait] : cues) {
        SCOPED_TRACE(cue);
        begin({"0!pip > " + cue + " 5!last", "0!door > 0!b"});
        std::string shownSoFar = tap("pip");
        if (wait != Nothing) {
            ASSERT_EQ(state().wait, wait);
            // While the cue waits, the tap, the move, the tools, the continue and the ends of
            // other waits must leave the state as it was. The hint is left out for a penalty,
            // since it ends one.
            const RuleState waiting = state();
            engine->tap("door");
            engine->changeScene({"yard"});
            engine->closeTools("");
            engine->continueRun();
            for (const Wait other : {Movie, Popup, MentTitle, Effect})
                if (other != wait) engine->ended(other);
            if (wait != Penalty) engine->pressHint(0, "cold");
            EXPECT_EQ(state(), waiting);
            shownSoFar = end(wait);
        }
        EXPECT_THAT(shownSoFar, testing::EndsWith("5:last"));
    }
}

TEST_F(Rules, AnEndMayBeReportedBeforeTheCueHasReturned)
{
    begin({"0!pip > 7!map 7!map 0!a"});
    screen.onPlay = [this](const Cue&) { engine->ended(Wait::Popup); };
    EXPECT_EQ(tap("pip"), "7:map 7:map 0:a");
    EXPECT_EQ(state().wait, Wait::Dialogue);
}

TEST_F(Rules, TheFirstRuleThatHoldsIsPlayedAndTheRestAreAskedWhenItHasRunDry)
{
    // After the first list n is 5 - 2 + 1 = 4, and the die of 2 gives m the value 3, counted from
    // 1. The second rule for pip is not played although it matches; the third holds now, and by
    // setting n to 0 it keeps itself from playing again.
    begin({"0!pip > 6!n;2;5 6!n;1;2 6!n;0;1 6!m;3;6", "0!pip > 0!a", "1!n;2;4 1!m;2;3 > 6!n;2;0 0!b"});
    die = 2;
    EXPECT_EQ(tap("pip"), "0:b");
    EXPECT_EQ(screen.tickets, 1);

    for (const int cues : {1, 5000}) {
        // Once pip has set n to 1 it can only grow, so this rule goes on holding without a cue
        // that waits. The engine has to give up with stalled and an empty queue, and quickly, even
        // with 5000 cues in one list.
        std::string endless = "1!n;0;0 >";
        for (int i = 0; i < cues; ++i) endless += " 6!n;0;1";
        begin({"0!pip > 6!n;2;1", endless});
        expectPrompt([&] { EXPECT_EQ(tap("pip"), "stalled"); });
        EXPECT_TRUE(engine->isIdle() && state().cues.empty());
    }
}

TEST_F(Rules, AnAnswerIsUsedUpByTheFirstConditionThatMatchesIt)
{
    // The first condition of the first rule matches pip and uses the answer up, although 1!n;2;1
    // then fails. So the second rule, which asks for pip alone, finds no answer left and 0!b is
    // not played.
    begin({"3!pip 1!n;2;1 > 0!a", "3!pip > 0!b", "3!nobody > 0!c", "0!door > 0!who 14!ping"});
    tap("door");
    EXPECT_EQ(answer("pip"), "14:ping");
    tap("door");
    EXPECT_EQ(answer("nobody"), "14:ping 0:c");
    EXPECT_EQ(answer("pip"), "");
}

TEST_F(Rules, ATapThatPlayedNothingMeetsTheToolUsedAfterIt)
{
    begin({"0!door 8!key;0 > 13!key;1 0!a", "0!sceneImg > 0!b"}, "13!key;0 2!hall");
    EXPECT_EQ(tap("door"), "");
    EXPECT_EQ(use("key"), "13:key 0:a");
    end(Wait::Dialogue);
    EXPECT_EQ(use(""), "");
    EXPECT_EQ(tap("door"), "13:key 0:a"); // the tool that was used last outlasts its removal
    end(Wait::Dialogue);
    EXPECT_EQ(tap("sceneImg") + tap("bg"), "");
    EXPECT_EQ(points(), 18);
}

TEST_F(Rules, ALinkedChoiceTakesItsTurnAndATimeOutIsAskedAtOnce)
{
    begin({"9!late > 0!c", "0!pip > 0!lead 0!a", "0!door > 0!quick 0!b"});
    tap("pip");
    EXPECT_EQ(end(Wait::Dialogue), "0:a");
    engine->linkSelection("who");
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(end(Wait::Dialogue), "0:who");
    answer("pip");

    for (const auto& [code, after] : {std::pair{"late", "0:c"}, {"unknown", ""}}) {
        tap("door");
        engine->timeOver(code);
        EXPECT_EQ(shown(), "0:b");
        EXPECT_EQ(end(Wait::Dialogue), after);
        end(Wait::Dialogue);
    }
}

TEST_F(Rules, AHintCutsThePenaltyShortAndTakesItsTurn)
{
    // The hint ends the penalty, so the late report of its end must do nothing. The text comes
    // after the cues that were left, but before the rule that their n = 1 has made true.
    begin({"0!pip > 9!1 0!a 0!b 6!n;2;1", "1!n;2;1 > 6!n;2;2 0!c", "0!door > 0!a"});
    tap("pip");
    engine->pressHint(0, "cold");
    EXPECT_EQ(shown(), "0:a");
    EXPECT_EQ(end(Wait::Penalty), "");
    EXPECT_EQ(end(Wait::Dialogue), "0:b");
    EXPECT_EQ(end(Wait::Dialogue), "112:cold");
    EXPECT_EQ(end(Wait::Bubble), "0:c");
    end(Wait::Dialogue);

    state().variables[0] = 1;
    engine->pressHint(0, "cold");
    EXPECT_EQ(end(Wait::IdleBubble), "112:cold"); // and nothing after it
    EXPECT_EQ(tap("door"), "0:c");
}

TEST_F(Rules, LampsAreSwitchedOnceAndTheEndOfATurnOnlySwitchesLamps)
{
    begin({"0!pip > 4!1;0 4!1;0", "0!door > 4!1;1"});
    EXPECT_EQ(tap("pip"), "4:1");
    EXPECT_EQ(tap("pip"), "");
    EXPECT_EQ(tap("door"), "4:1 drop:1");

    // The turn ends while the second rule's dialogue is open, and looks at the first.
    begin({"1!n;2;2 > 4!2;0 6!n;2;3 0!c", "1!n;2;1 > 6!n;2;2 0!b", "0!pip > 6!n;2;1 0!a", "3!pip > 0!a"});
    tap("pip");
    screen.turns = 0;
    // Only 4!2;0 is taken from the first rule here. When the dialogue closes, that rule plays in
    // its turn, without another 4:2 because the lamp is already lit.
    EXPECT_EQ(end(Wait::Dialogue), "0:b 4:2");
    EXPECT_EQ(screen.turns, 1);
    EXPECT_TRUE(state().cues.empty());
    EXPECT_EQ(end(Wait::Dialogue), "0:c");

    state().selectScript = "pip";
    click({.id = 13, .duration = 3});
    EXPECT_EQ(state().selectScript, "pip");
}

TEST_F(Rules, TapsMovesAndPenaltiesCostPoints)
{
    // The formula is applied to what the object costs by itself: 5 for the well, so *2 gives 10; 0
    // for one that is not listed, so +2 gives 2; 1 for pip, so -3 gives -2 and the tap adds
    // points.
    const std::tuple<std::string, std::string, int> taps[]{
        {"", "well", 5}, {"*2", "well", 10}, {"/0", "well", 0}, {"+2", "unlisted", 2}, {"-3", "pip", -2}};
    for (const auto& [formula, object, cost] : taps) {
        chapter.minusActionFunc = formula;
        begin({}, "2!hall 2!yard");
        end(Wait::Scene);
        EXPECT_EQ(points(), 17);
        tap(object);
        EXPECT_EQ(points(), 17 - cost) << formula;
    }
    begin({"0!free > 9!0"});
    engine->changeScene({"yard", 1});
    EXPECT_EQ(end(Wait::Scene), "14:Sound_42_2 2:yard");
    tap("free");
    // The formula -3 is still set from the last round: the move takes 3, the tap on free gives 3
    // back and 9!0 takes 7.
    EXPECT_EQ(points(), 20 - 3 + 3 - 7);
}

TEST_F(Rules, EachWayToFailHasItsPanel)
{
    begin({});
    // Four taps at 5 use up the 20, and a tap that leaves 0 is no failure yet; the next one that
    // costs something is.
    for (int i = 0; i < 4; ++i) EXPECT_EQ(tap("well"), ""); // the last one leaves exactly nothing
    EXPECT_EQ(tap("free"), "");
    EXPECT_EQ(tap("pip"), "fail:1");

    begin({"0!pip > 9!19"});
    // The tap takes 1 and the penalty 19. Unlike a tap, a penalty that leaves 0 is a failure at
    // once.
    EXPECT_EQ(tap("pip"), "9:19 fail:1-");
    EXPECT_EQ(end(Wait::Penalty), "");
    EXPECT_EQ(state().continueCount, 1);

    begin({"3!so > 9!30", "0!pip > 0!why"});
    tap("pip");
    EXPECT_EQ(answer("so"), "9:30 fail:2");

    begin({});
    state().investigator.action(2);
    engine->changeScene({"yard"});
    shown();
    EXPECT_EQ(end(Wait::Scene), "fail:1~");

    begin({"0!pip > 8!1;3", "0!door > 8!0 0!a"});
    EXPECT_EQ(tap("pip"), "8:1 fail:2");
    goOn();
    end(Wait::Scene);
    EXPECT_EQ(tap("door"), "8:0");
    engine->endRefused();
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(tap("pip"), "8:1 fail:2");
}

TEST_F(Rules, AContinueComesBackToTheFirstChoiceOfAChainWithAllThatStoodBehindIt)
{
    // The answers lead from who by way of the yard to why and on to 8!1. A continue goes back to
    // who, the first of the two, with n at 1 instead of 9, oil in the bag again and 13!key;0 still
    // in the queue. That cue gives the key which the winning rule asks for.
    begin({"3!nobody > 6!n;2;9 13!oil;1 11!0;hurry 2!yard 0!why", "3!so > 8!1", "3!pip 1!n;2;1 8!key;2 > 8!0",
           "0!pip > 6!n;2;1 13!oil;0 0!who 13!key;0"});
    tap("pip");
    const Findings atTheChoice = state();
    for (int fails = 1; fails <= 2; ++fails) {
        answer("nobody");
        EXPECT_EQ(end(Wait::Scene), "0:why");
        answer("so");
        EXPECT_EQ(goOn(), "back:elsewhere");
        EXPECT_EQ(end(Wait::Scene), ""); // no rule fires beneath the choice
        EXPECT_EQ(static_cast<Findings&>(state()), atTheChoice);
        EXPECT_EQ(points(), 20);
        EXPECT_EQ(state().continueCount, fails);
    }
    EXPECT_EQ(answer("pip"), "13:key 8:0");
    EXPECT_EQ(screen.tickets, 1);
}

TEST_F(Rules, WithoutAChoiceAContinueBeginsAnewAndPaysForItsFirstScene)
{
    begin({"0!pip > 6!n;2;1 13!oil;0 8!1"});
    tap("pip");
    EXPECT_EQ(goOn(), "back:elsewhere 2:hall");
    // The points are filled up first and the hall then takes 2, though it cost nothing at the
    // start of the case.
    EXPECT_EQ(points(), 18);
    EXPECT_EQ(state().variables[0], 0);
    EXPECT_TRUE(state().bag.tools.empty());
    EXPECT_EQ(screen.tickets, 1);
}

TEST_F(Rules, AHeldSkillIsRolledForOnTheThingThatAsksForIt)
{
    const auto tryOn = [this](const std::string& object, int roll) {
        begin({"0!door > 0!a", "0!door 6!2 > 0!b", "0!pip > 0!c"});
        engine->holdSkill({.id = 2, .probability = 40, .action = 2, .sense = 3}); // 30 / 2 + 10 / 3
        die = roll - 1;
        return tap(object);
    };
    // The chance is 15 + 3 = 18 in whole numbers, so 19 misses and 18 hits. A miss plays neither
    // of the door's rules.
    EXPECT_EQ(tryOn("door", 19), "101:2");
    EXPECT_EQ(tryOn("pip", 1), "101:3");
    EXPECT_TRUE(engine->isIdle());
    EXPECT_EQ(tryOn("door", 18), "14:Sound_50 101:1");
    EXPECT_EQ(end(Wait::Effect), "0:b");
    EXPECT_THAT(end(Wait::Dialogue), testing::EndsWith("cool"));
    EXPECT_EQ(tap("door"), "0:a");
}

TEST_F(Rules, SkillsRefillShieldAndStrengthen)
{
    begin({"0!pip 7!3;0 > 0!a", "0!free > 9!4"});
    state().investigator.action(4);
    EXPECT_EQ(click({.id = 25, .action = 30}), "14:Sound_57 skill:25");
    EXPECT_EQ(points(), 10);
    click({.id = 9, .duration = 2, .action = 50});
    EXPECT_EQ(click({.id = 105}), "14:Sound_48 skill:105");
    EXPECT_EQ(points(), 30);

    click({.id = 29, .duration = 9, .action = 50});
    click({.id = 33, .duration = 9, .action = 20});
    tap("well"); // a trap
    // The two shields together take 70 percent off the trap's 5, and of the 1.5 left the fraction
    // is dropped. The penalty below is only halved, from 4 to 2.
    EXPECT_EQ(points(), 29);
    tap("free");
    end(Wait::Penalty);
    EXPECT_EQ(points(), 27);

    EXPECT_EQ(tap("pip"), "");
    engine->clickSkill({.id = 61, .type = Investigator::PASSIVE, .conversation = 10}, true);
    EXPECT_EQ(tap("pip"), "0:a");
    end(Wait::Dialogue);
    EXPECT_EQ(state().investigator.maxActionTotal(), 20); // its two turns are over
    EXPECT_EQ(state().investigator.buffs().size(), 3);
    state().investigator.resetBuffs();
    EXPECT_EQ(tap("pip"), "");

    die = 6;
    EXPECT_EQ(click({.id = 86}), "click:34");
    EXPECT_EQ(click({.id = 37}), "");
}

TEST_F(Rules, ARevivalSavesTheCaseOnceIfTheDiceAllow)
{
    // The dice count from 0, so 40 stands for a roll of 41, one above the chance, and 39 for one
    // that just hits. The hit comes last, and the lines after the loop go on from it.
    for (const auto& [roll, outcome] : {std::pair{40, "9:30 fail:1-"}, {39, "9:30 skill:90"}}) {
        begin({"0!pip > 9!30 0!a"});
        click({.id = 90, .type = Investigator::PASSIVE, .action = 40});
        die = roll;
        EXPECT_EQ(tap("pip"), outcome);
    }
    EXPECT_EQ(points(), 20);
    EXPECT_EQ(end(Wait::Revival), "0:a");
    end(Wait::Dialogue);
    EXPECT_EQ(tap("pip"), "9:30 fail:1-");
}

TEST_F(Rules, TheBagKeepsItsOrderAndAFullOneStillMixes)
{
    const auto recipes = ToolsMixWorker::getToolsMixList();
    ToolBag bag;
    for (const auto tool : {"key", "oil", "", "key", "wick"}) bag.addTool(tool);
    EXPECT_EQ(bag.removeTool("key"), 0);
    EXPECT_EQ(bag.removeTool("rope"), -1);
    EXPECT_THAT(bag.tools, testing::ElementsAre("oil", "key", "wick"));
    // The bag stops at 15 tools: the 3 it had and 12 stones. Index 15 is thus just outside, and a
    // mix takes two out and appends one, which makes 14.
    for (int i = 0; i < 20; ++i) bag.addTool("stone");
    EXPECT_FALSE(bag.mix(0, 1, recipes) || bag.mix(0, 0, recipes) || bag.mix(0, 15, recipes));
    EXPECT_TRUE(bag.mix(0, 2, recipes));
    EXPECT_EQ(bag.tools.size(), 14);
    EXPECT_EQ(bag.tools.front() + bag.tools.back(), "keylight");
}

TEST_F(Rules, AChoiceIsSplitOutsideItsFontTags)
{
    EXPECT_FALSE(SelectScriptText::read({.Script = "<font color='#FF0000'>Red</font>"}));
    // A # inside a tag does not split. With the link T the last two fields are the number and the
    // code for the time-out; Me is left without a code and gets an empty one.
    const auto choice = SelectScriptText::read({.Link = "T", .Script = "<FONT color='#FF0000'>Who?</font>#Pip#pip#Me#4.9#late"}).value();
    EXPECT_EQ(choice.question, "<FONT color='#FF0000'>Who?</font>");
    ASSERT_EQ(choice.answers.size(), 2);
    EXPECT_EQ(choice.answers[0].code + '/' + choice.answers[1].code + '/' + choice.timeOverCode, "pip//late");
    // The results fit the 4.9 read as 4 and used as a divisor: 47 / 4 gives 11, 8 / 4 is raised
    // from 2 to 3, and 500 / 4 is cut from 125 to 15.
    for (const auto [conversation, seconds] : {std::pair{47, 11}, {8, 3}, {500, 15}}) EXPECT_EQ(choice.seconds(conversation), seconds);
    EXPECT_EQ(SelectScriptText::read({.Link = "t", .Script = "Now#x"})->seconds(100), 3);
}

TEST_F(Rules, AFileIsReadLineByLineAndNoFileDoesHarm)
{
    const engine::LogCapture log;
    const Bytes file =
        ruleFileOf({"1#0!0!a", "0#first#more", "7#note", "#", "1#x!3!OFF;0!more", "2#!4!a;b#more", "1#0!2!hall;0.5", "1#0!8!0;"});
    const IvtRuleFile read = IvtRuleFile::read(file + "not counted", "T").value();
    ASSERT_EQ(read.functions.size(), 1);
    const IvtFunction& rule = read.functions[0];
    EXPECT_EQ(rule.name, "first");
    EXPECT_EQ(rule.conditionList.at(0).name, "a;b");
    EXPECT_THAT(rule.resultList,
                testing::ElementsAre(Cue{IvtResultType::PLAY_SOUND, "", Cue::AsBefore},
                                     Cue{IvtResultType::CHANGE_SCENE, "hall", 0, 2, 0, 0.5},
                                     Cue{IvtResultType::CLOSE_IVT, "0", Cue::Win, -1}));
    EXPECT_EQ(log.count("before the first rule"), 1);
    EXPECT_TRUE(IvtRuleFile::read(ruleFileOf({}), "T"));
    // Cutting off as little as the last byte has to be noticed, while the extra bytes behind the
    // end did no harm above.
    for (size_t size = 0; size < file.size(); ++size) EXPECT_FALSE(IvtRuleFile::read(file.substr(0, size), "T"));

    // The extreme numbers reach for the limits of the arithmetic. A damaged file may be refused,
    // but one that is read must also bear ten rounds of continuing, ending the current wait and
    // tapping.
    fuzz(ruleFile({"5! > 2!hall 4!1;0 6!n;3;2147483647 12!1;a", "0!pip 7!2;0 1!n;0;0 > 9!-2147483648 9!2147483647 9!2147483647 0!who 8!1"}),
         [this](const Bytes& bytes) {
             const auto damaged = IvtRuleFile::read(bytes, "T");
             if (!damaged) return;
             RuleScreen nobody;
             RuleEngine played(chapter, *damaged, {0, {20, 20, 20, 20}}, nobody);
             played.start();
             for (int i = 0; i < 10; ++i) {
                 played.continueRun();
                 played.ended(played.state.wait);
                 played.tap("pip");
             }
         });
}

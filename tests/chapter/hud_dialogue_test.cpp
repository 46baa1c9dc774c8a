/*
 * Steps the story's text views frame by frame and compares the words, portraits and events they
 * give: lines typed letter by letter, choices with or without a time limit, and monologues that
 * fade away. The fixture installs a small script whose rows link to one another, and loads two
 * portraits beforehand. Taps, pauses and steps drive the views. Two tests ask for a second text
 * while the first is running, which must change nothing.
 */
#include "game/chapter/hud/dialogue/monologue.h"
#include "game/chapter/hud/dialogue/scriptcontroller.h"
#include "game/chapter/hud/dialogue/speakerportrait.h"
#include "game/chapter/rules/selectscripttext.h"
#include "tests/chapter/hudtest.h"

namespace {

class HudDialogue : public HudTest {
protected:
    HudDialogue()
    {
        installSheet("Script_Character", {"char_01,4:Corin", "char_05,4:Pip"});
        // The number before a colon gives the column of the value that follows, so the text of
        // last lands in 8, where two has its own by counting on from 5. The link none ends a
        // script, while nowhere names a row that is not there.
        installSheet("script_t_en",
                     {"one,5:two,char_01,L,안개|<FONT color='#FF0000'>ab</font>", "two,5:ask,char_05,R,Well?", "ask,8:Who?#Pip#pip",
                      "hush,5:two,8:a||b", "astray,5:nowhere,nobody,L,Hm", "last,5:none,8:Bye"});
        // Loading answers through a callback; waiting here lets the tests look at portraits right
        // after show().
        for (const char* speaker : {"char_01", "char_05"}) await([&](Callback<> done) { SpeakerPortrait::load(speaker, done); });
    }

    bool showsMore() const { return pictureIn(dialogue, "icon_script_more") != nullptr; }
    Ref<SpeakerPortrait> speaker() const { return allOf<SpeakerPortrait>(stage.root).at(0); }

    void ask(const std::string& script, const std::string& link = "", const std::string& align = "M")
    {
        choice->show(SelectScriptText::read({.Link = link, .Char = "char_05", .Align = align, .Script = script}).value());
    }

    Ref<Monologue> think(const std::string& script)
    {
        installSheet("monologue", {"thought,5:" + script});
        const auto monologue = scene.add(make<Monologue>());
        monologue->show("thought");
        return monologue;
    }
    int framesUntilItFades(const Ref<Monologue>& monologue)
    {
        return framesUntil([&] { return allOf<Text>(monologue).at(0)->alpha < 1; });
    }

    const Ref<ScriptController> dialogue = scene.add(make<ScriptController>("T"));
    const Ref<SelectScript> choice = scene.add(make<SelectScript>());
};

TEST_F(HudDialogue, TypesALetterAFrameAndPassesOverAnOpeningTag)
{
    dialogue->show("one");
    step();
    EXPECT_THAT(wordsIn(dialogue), ElementsAre("Corin", "안"));
    step(4); // the second letter, the tag in two steps, and a letter in it
    EXPECT_THAT(wordsIn(dialogue), ElementsAre("Corin", "안개", "a"));
    // One frame for the b and seven for the characters of the closing tag.
    EXPECT_EQ(framesUntil([this] { return showsMore(); }), 8); // the closing tag takes its time, unseen
    EXPECT_THAT(wordsIn(dialogue), ElementsAre("Corin", "안개", "ab"));
}

TEST_F(HudDialogue, TapsCompleteALineFollowItsLinkAndHandAChoiceOver)
{
    dialogue->show("one");
    // Ignored, since one is still running: Corin stays and showScript is heard once.
    dialogue->show("last");
    EXPECT_EQ(speaker()->boundsIn(nullptr).x, 0);
    touch();
    step(30);
    EXPECT_THAT(wordsIn(dialogue), ElementsAre("Corin", "안개", "ab"));
    EXPECT_FALSE(showsMore());

    touch(Point{640, 620}); // the box passes it on
    touch();
    EXPECT_THAT(wordsIn(dialogue), ElementsAre("Pip", "Well?"));
    EXPECT_EQ(speaker()->scaleX, -1);
    EXPECT_EQ(speaker()->boundsIn(nullptr).right(), 1280);
    EXPECT_EQ(speaker()->boundsIn(nullptr).bottom(), 720);

    touch();
    EXPECT_THAT(events(), ElementsAre("showScript", "closeScript", "showSelectScript ask"));
    EXPECT_THAT(dialogue->children(), IsEmpty());
}

TEST_F(HudDialogue, EndsWithoutALinkOrWithOneThatLeadsNowhere)
{
    for (const std::string code : {"last", "astray"}) {
        dialogue->show(code);
        step(10);
        // The sign for more goes by the link in the row, so astray shows it although its next row
        // cannot be found.
        EXPECT_EQ(showsMore(), code == "astray");
        EXPECT_EQ(speaker()->texture, nullptr);
        touch();
        EXPECT_THAT(events(), ElementsAre("showScript", "closeScript")) << code;
    }
}

TEST_F(HudDialogue, AnEmptyLineAndAPauseHoldTheTyping)
{
    dialogue->show("hush");
    bus.pauseGame.emit();
    step(5);
    touch();
    EXPECT_THAT(wordsIn(dialogue), IsEmpty());
    bus.resumeGame.emit();
    // Time alone does not get past the empty line; the tap below does, and writes out b with it.
    step(30);
    EXPECT_THAT(wordsIn(dialogue), ElementsAre("a"));
    touch();
    EXPECT_THAT(wordsIn(dialogue), ElementsAre("a", "b"));
}

TEST_F(HudDialogue, LongLinesStayInTheBox)
{
    const std::string line(150, 'm');
    installSheet("script_t_en", {concat("long,8:", line, "|b|c|d|", line)});
    dialogue->show("long");
    touch();
    const Rect box = pictureIn(dialogue, "bg_script")->boundsIn(nullptr);
    // A union equal to the box means that the text adds nothing outside it.
    for (const auto& text : allOf<Text>(dialogue)) EXPECT_EQ(box.united(text->boundsIn(nullptr)), box);
}

TEST_F(HudDialogue, AChoiceStandsOppositeItsSpeakerAndWaitsForItsAnswer)
{
    // A speaker on the left puts the answers around two thirds of the width, 1280 * 2 / 3 = 853,
    // one on the right around a third, 427; M and an unknown mark give the middle and no portrait.
    for (const auto& [align, centre] : {std::pair("L", 853), {"R", 427}, {"M", 640}, {"?", 640}}) {
        ask("Who?#<font color='#FF0000'>Pip</font>#pip#Nobody#nobody", "", align);
        ask("Why?#So#so");
        bus.pauseGame.emit();
        // Untimed, so a pause leaves the words in view.
        EXPECT_THAT(wordsIn(choice), ElementsAre("Who?", "Pip", "Nobody"));
        bus.resumeGame.emit();
        EXPECT_EQ(allOf<SpeakerPortrait>(choice).size(), centre == 640 ? 0 : 1);
        EXPECT_EQ(allOf<BaseButton>(choice).at(1)->boundsIn(nullptr).rounded(), (Rect{centre - 404., 373, 808, 107}));
        touch(Point{5, 5});
        touch("Nobody");
        EXPECT_THAT(events(), ElementsAre("Sound_37", "selectScript nobody")) << align;
    }
}

TEST_F(HudDialogue, EveryAnswerOfALongListCanBeReached)
{
    ask("Which?#a#1#b#2#c#3#d#4#e#5#f#6");
    touch("f");
    EXPECT_THAT(events(), ElementsAre("Sound_37", "selectScript 6"));
}

TEST_F(HudDialogue, ATimedChoiceRunsOutButNotInAPauseWhichHidesIt)
{
    bus.pauseGame.emit();
    ask("Quick!#Jump#jump#4#late", "T"); // a conversation of 47 gives 11 seconds
    EXPECT_THAT(wordsIn(choice), IsEmpty());
    bus.resumeGame.emit();
    step(110);
    EXPECT_THAT(wordsIn(choice), ElementsAre("Quick!", "Jump"));

    bus.pauseGame.emit();
    step(500);
    EXPECT_THAT(wordsIn(choice), IsEmpty());
    EXPECT_FALSE(allOf<ScriptTimeProgress>(choice).at(0)->shown());
    bus.resumeGame.emit();
    // 11 seconds at 30 frames, and one more, make 331; 110 were used up before the pause, whose
    // 500 do not count.
    EXPECT_EQ(framesUntil([this] { return !choice->isRunning(); }), 331 - 110);
    EXPECT_THAT(events(), ElementsAre("SelectTimeOver late"));

    ask("Again?#Yes#yes");
    step(500);
    EXPECT_TRUE(choice->isRunning());
}

// Each of these counts the frame in which the fading first shows, which is the one after it has begun.
TEST_F(HudDialogue, AMonologueWritesItselfOutAndBlursAway)
{
    const auto monologue = think("안개가 온다|Listen");
    // A character takes four frames, so after 47 there are eleven, counting the space; the 48th
    // brings the twelfth.
    step(47);
    EXPECT_THAT(wordsIn(monologue), ElementsAre("안개가 온다", "Liste"));
    step();
    EXPECT_THAT(events(), testing::AllOf(testing::SizeIs(6), testing::Each(testing::MatchesRegex("Sound_10[5-8]"))));
    EXPECT_NEAR(framesUntilItFades(monologue), 31, 1);
    touch();
    EXPECT_NEAR(framesUntil([&] { return monologue->ended(); }), 30, 1);
    step(30);
    EXPECT_THAT(events(), ElementsAre("closeMonologue"));

    EXPECT_NEAR(framesUntilItFades(think("")), 35, 1);
}

TEST_F(HudDialogue, TapsHurryAMonologueAndEndItsSilence)
{
    auto monologue = think("a||b");
    step(100);
    EXPECT_THAT(wordsIn(monologue), ElementsAre("a"));
    touch();
    EXPECT_THAT(wordsIn(monologue), ElementsAre("a", "b"));
    EXPECT_NEAR(framesUntilItFades(monologue), 31, 1);
    wait(2);

    monologue = think("a");
    step(10);
    touch();
    step(10);
    // The early tap has not started the fade; the one ten frames later does, and the end comes in
    // 7 frames instead of about 30.
    EXPECT_EQ(allOf<Text>(monologue).at(0)->alpha, 1);
    touch();
    EXPECT_EQ(framesUntil([&] { return monologue->ended(); }), 7);
}

} // namespace

/*
 * Drives the whole game to a chapter and takes pictures of parts of its HUD in three languages,
 * calling the views directly where play does not bring them up. The steps build on one another,
 * hiding or removing what was shown before where it would be in the way. A second, plain test
 * checks how a damaged portrait file and an absent one are answered.
 */
#include "game/chapter/hud/bag/tools.h"
#include "game/chapter/hud/dialogue/speakerportrait.h"
#include "game/chapter/hud/investigationui.h"
#include "game/chapter/hud/popups/popupcontroller.h"
#include "game/chapter/rules/investigator.h"
#include "game/chapter/rules/selectscripttext.h"
#include "game/guide/phrases.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/assetcache.h"
#include "tests/support/guide.h"
#include "tests/support/playtest.h"

namespace {

// Pictures, over a real scene, of what the way through the first case does not show.
class HudLook : public PlayTest, public testing::WithParamInterface<const char*> {
protected:
    HudLook() { game.language = GetParam(); }

    template <class View> View& the() { return *screen::all<View>().at(0); }
};

TEST_P(HudLook, OfWhatTheFirstCaseLacks)
{
    play("option skills on\nhome");
    // Set before the chapter is entered, since the HUD takes its skills from this record as it is
    // set up.
    const_cast<CharInfoData&>(player().equipCharData->charInfo()).skillDataList = {0, 5, 6, 23};
    play("chapter A01A000\nread");

    InvestigationUi& ui = the<InvestigationUi>();
    ui.btn_secondEye->visible = true;
    for (const int kind : {1, 2, 3}) ui.mentInfo->addMent(kind, "");
    ui.charInfo->showBuffs({{1, 0, 10}, {0, 5, 3}, {3, 7, 0}, {1, 16, 120}, {1, 2, 1}, {1, 3, 7}});
    play("tap 1196 644\nwait 4\ntap 1075 632\ntap 961 632\nshot skills.png");
    ui.btn_secondEye->click();
    ui.charInfo->tool("spyglass");
    ui.charInfo->action(4);
    // The figures of a loss are gone after some thirty frames, so the picture is taken a tenth of
    // a second in.
    play("wait 0.1\nshot loss.png now\nstrip loss-strip.png 12 every 3");
    ui.charInfo->addSkillEffect(16);
    play("strip skill-effect.png 12 every 2\nwait 1");

    ui.selectSkill->visible = false;
    constexpr Phrase Question{"발밑의 판자가 갈라진다!|어느 쪽으로 뛸까?#왼쪽#a#오른쪽#b#등불 쪽#c#가만히 있는다#d#2#late",
                              "The plank splits beneath you!|Which way do you jump?#Left#a#Right#b#Toward the lamp#c#Stand still#d#2#late",
                              "足元の板が裂ける！|どちらへ跳ぶ？#左へ#a#右へ#b#灯のほうへ#c#動かない#d#2#late"};
    const std::string speaker = ScriptWorker::getChapterChars("A01A000").at(0);
    ui.selectScript->show(*SelectScriptText::read({.Link = "t", .Char = speaker, .Align = "L", .Script = phrase(Question)}));
    play("wait 2\nshot choice-timed.png now");
    ui.selectScript->close();

    ToolBag bag;
    // Four codes in turn, so fifteen tools hold four of each but litLamp, which comes three times.
    for (int i = 0; i < 15; ++i) bag.addTool(std::array{"oil", "stormLamp", "spyglass", "litLamp"}[i % 4]);
    const auto tools = ui.add(make<Tools>(bag));
    tools->open();
    play("tap Button:74\ntap 317 203\ntap 639 357\nshot bag-full.png");
    // Removed while bag still exists, as the panel reads the bag it was given.
    tools->remove();

    installSheet("Popup", {"framed,5:2,560,460,A01A0002"});
    PopupController& popup = the<PopupController>();
    popup.show("framed");
    play("shot dialog.png");
    // The third failure can still be continued, the fourth cannot; HudPopups checks the same
    // limit.
    for (const auto& [name, failType, count] : {std::tuple("fail", 1, 1), {"fail-continue", 2, 3}, {"fail-fourth", 2, 4}}) {
        popup.showFail(failType, true, count);
        play(concat("wait 2.5\nshot ", name, ".png now"));
    }
    popup.showClear();
    play("strip clear.png 12 every 4");
}

// Names the cases by language instead of by index.
INSTANTIATE_TEST_SUITE_P(, HudLook, testing::Values("ko", "en", "ja"), [](auto& info) { return info.param; });

using HudSpeaker = PlayTest;

TEST_F(HudSpeaker, ADamagedPictureIsToldToTheServerAndAMissingOneIsNot)
{
    play("home");
    const engine::Path file = AssetCache::pathOf(SpeakerPortrait::fileOf("smudge"));
    engine::writeFile(file, "no picture");
    Owner loading;
    int answers = 0;
    for (const char* speaker : {"smudge", "voice"}) SpeakerPortrait::load(speaker, {&loading, [&] { ++answers; }});
    play("wait 3\nexpect calls 1 log/client/post");
    // A load that fails still calls back, so whoever waits for a portrait is not held up.
    EXPECT_EQ(answers, 2);
    EXPECT_EQ(make<SpeakerPortrait>("smudge", SpeakerPortrait::Left)->texture, nullptr);
}

} // namespace

#pragma once
#include "game/chapter/rules/ruleengine.h"
#include "game/chapter/uicontroller.h"

class Btn_skill;
class PopupController;
class SceneController;
class ScriptController;

// One run of a chapter on the screen: its scene, dialogue, HUD and popups, from the bottom up. It tells the `RuleEngine` what the player
// does, and has these show what the rules say. The textures of the group "investigation" must be loaded.
class InvestigationController : public Container, private RuleScreen {
public:
    explicit InvestigationController(Ref<const ChapterInfoModel>); // hidden until it is shown

    Signal<> broken;  // a scene is damaged, and the case cannot go on
    Signal<> givenUp; // the case is lost, and the player has been told

    void show(IvtRuleFile); // the case begins; a `ChapterLoader` has brought its files
    void pause();           // not once it is solved: who left then would lose it
    void remove() override;

    RuleEngine& engine() { return engine_; }
    bool isPause() const { return uiController_.isPause(); }

    // What the skill bar's "clickSkillBtn" would do. Skills are not part of the game, so nothing connects the two.
    void onClickSkillBtn(Ref<const SkillData>, bool isInit);

private:
    void listen();
    Callback<> endOf(Wait);
    void onClickObject(const std::string& code, Point);
    void onCompleteMovie();
    void onClearChapter();
    void onFailChapter(int failType);

    void showScript(const IvtResultCue&);
    void showSelection(const std::string& line);
    void showScene(const std::string& code, double fadeIn = 0);
    void playMovie(const std::string& name);
    void playMusic(const IvtResultCue&);
    void playEffect(int kind);
    void showMission(const IvtResultCue&);
    void showPenalty();
    void changeTool(const IvtResultCue&);
    void closeCase(const IvtResultCue&);

    void fired(const IvtFunction&) override;
    void stalled() override;
    void caseBegun() override;
    void play(const IvtResultCue&) override;
    void dropHint(IvtResultCue::Ment) override;
    void showAction() override;
    void showFail(const Failure&) override;
    void showCheckpoint(bool isOtherScene) override;
    void showBuffs() override;
    void showRefill() override { uiController_.showEffect(); }
    void showSkillEffect(int skillCode) override;
    void announceSkill(int skillCode) override;
    void coolHeldSkill() override;
    void updateCoolTime() override;
    void resetCoolTime() override;

    const Ref<const ChapterInfoModel> chapter_;
    IvtRuleFile rules_;
    RuleEngine engine_;
    const RuleState& state_ = engine_.state;

    const Ref<SceneController> scene_;
    const Ref<ScriptController> script_;
    const Ref<InvestigationUi> ui_;
    const Ref<PopupController> popup_;
    UiController uiController_;

    Point tapPlace_;
    Owner penalty_;
    std::string lateMovie_; // whose turn came while the pause menu was open
    Ref<Btn_skill> heldButton_;
};

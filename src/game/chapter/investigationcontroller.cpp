/*
 * Joins the rule engine to what is on the screen. Taps, answers and "closed" or "completed" events
 * go into `engine_`, which answers by calling the `RuleScreen` overrides; `play()` then hands each
 * cue to the scene, the dialogue, the HUD, a popup or the sound. What takes time on the screen is
 * reported back with `engine_.ended()` and the `Wait` that is over, mostly through `endOf()`. The
 * screen reads the engine's state through the const `state_` and does not change it. The
 * constructor connects the events, but the case begins only when `show()` has put the rules in
 * place.
 */
#include "game/chapter/investigationcontroller.h"

#include "game/api/userdataserver.h"
#include "game/base/dialogs.h"
#include "game/base/events.h"
#include "game/base/scenes.h"
#include "game/chapter/hud/bag/tools.h"
#include "game/chapter/hud/dialogue/monologue.h"
#include "game/chapter/hud/dialogue/scriptcontroller.h"
#include "game/chapter/hud/investigationui.h"
#include "game/chapter/hud/popups/popupcontroller.h"
#include "game/chapter/rules/selectscripttext.h"
#include "game/chapter/scene/scenecontroller.h"
#include "game/chapter/scene/skillmotionmanager.h"
#include "game/guide/texts.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/player/skilldata.h"
#include "game/resources/gamesound.h"
#include "game/services/moviemanager.h"
#include "game/ui/vibrationmanager.h"

using Cue = IvtResultCue;

namespace {

constexpr PopupText TooTiredToGoOn{74}, TheTrailIsLost{75};
constexpr auto Solved = "Sound_33", Lost = "Sound_34", Stung = "Sound_58", WrongTry = "Sound_109", NothingThere = "Sound_110";
constexpr auto NewMission = "Sound_113", MissionDone = "Sound_114", MissionNoted = "Sound_115";

constexpr double AfterATap = 0.2, PenaltyTime = 1; // seconds; the first lets the tapped thing be seen to move
constexpr int MissionOpenTime = 3;
constexpr int ChoiceTutorial = 3;
constexpr int FullScore = 100;

// Without an equipped card the engine gets a default character. Otherwise the totals are read one
// by one at this moment, as the controller is built.
RuleEngine::Character mainCharacter()
{
    const Card card = player().equipCharData;
    if (!card) return {};
    RuleEngine::Character character{.investigationId = card->getInvestigationId(), .tableStats = card->charInfo().statData};
    for (int stat = 0; stat < StatData::COUNT; ++stat) character.chapterStats[stat] = card->getTotalChapterStat(stat);
    return character;
}

} // namespace

// The members are built in the order of their declaration in the header, so `chapter_` and
// `rules_` exist before `engine_`, and `ui_` before `uiController_`. `rules_` is still empty here;
// `show()` fills it before the engine starts.
InvestigationController::InvestigationController(Ref<const ChapterInfoModel> chapter)
    : chapter_(std::move(chapter)),
      engine_(*chapter_, rules_, mainCharacter(), *this),
      scene_(add(make<SceneController>([this] { return state_.isSecondEye; }))),
      script_(add(make<ScriptController>(chapter_->code))),
      ui_(add(make<InvestigationUi>())),
      popup_(add(make<PopupController>())),
      uiController_(ui_, engine_, chapter_->code)
{
    visible = false;
    // Stays -1 until `closeCase()` stores an ending. The parser also gives -1 to a closing cue
    // that names no ending.
    run().clearCode = -1;
    // Movies silence the music until a music cue says otherwise.
    run().bgmStopOption = true;
    listen();
    ui_->init();
}

// The HUD's mediator has begun to listen before, so the HUD is back by the time that the list goes on after a dialogue.
void InvestigationController::listen()
{
    auto& events = InvestigationEvent::getInstance();
    events.clickObject.on(this, &InvestigationController::onClickObject);
    events.closeTools.on(this, [this] { engine_.closeTools(uiController_.selectCode()); });
    ui_->selectScene->picked.on(this, [this](const Entrance& place) { engine_.changeScene(place); });
    events.selectScript.on(this, [this](const std::string& code) { engine_.answer(code); });
    events.SelectTimeOver.on(this, [this](const std::string& code) { engine_.timeOver(code); });
    events.showSelectScript.on(this, [this](const std::string& line) { engine_.linkSelection(line); });
    events.ShowMentScript.on(this, [this](int idx, const std::string& code, double) { engine_.pressHint(idx, code); });

    // Connected ahead of the engine's own handler for the same event, which may go straight on to
    // the next cue.
    events.completeSceneShow.on(&uiController_, &UiController::checkSceneBtnVisible);
    events.completeSceneShow.on(endOf(Wait::Scene));
    events.closeScript.on(endOf(Wait::Dialogue));
    events.closeMent.on(endOf(Wait::MentTitle));
    events.closePopup.on(endOf(Wait::Popup));
    events.closeMonologue.on(endOf(Wait::Monologue));
    // One event ends two kinds of wait. The engine is told `IdleBubble` only if that is what it
    // waits for now, and `Bubble` in every other case.
    events.closeMentScript.on(this, [this](int idx) {
        ui_->mentInfo->removeMent(idx);
        engine_.ended(state_.wait == Wait::IdleBubble ? Wait::IdleBubble : Wait::Bubble);
    });
    // The name is taken out of `lateMovie_` before the movie is played, so a second resume does
    // not play it again, and `playMovie()` can store it anew if the game still counts as paused.
    events.resumeGame.on(this, [this] {
        if (!lateMovie_.empty()) playMovie(std::exchange(lateMovie_, ""));
    });
    MovieManager::getInstance().completeMovie.on(this, &InvestigationController::onCompleteMovie);
    scene_->damaged.on(this, [this] { broken.emit(); });

    events.clearChapter.on(this, &InvestigationController::onClearChapter);
    events.failChapter.on(this, &InvestigationController::onFailChapter);
    events.continueChapter.on(this, [this] { engine_.continueRun(); });

    // The button is kept before the engine hears of the skill, so that `coolHeldSkill()` finds it
    // even if it is called at once. The cast gives null for a button of another class, which
    // `coolHeldSkill()` allows for.
    events.pressSkillBtn.on(this, [this](DisplayObject& button, Ref<const SkillData> skill) {
        heldButton_ = std::dynamic_pointer_cast<Btn_skill>(button.shared_from_this());
        engine_.holdSkill(*skill);
    });
    events.releaseSkillBtn.on(this, [this] { engine_.releaseSkill(); });
}

// Which wait is over is fixed when the callback is made, not looked up when it runs.
Callback<> InvestigationController::endOf(Wait what)
{
    return {this, [this, what] { engine_.ended(what); }};
}

// The engine starts last, since it may ask for cues at once, and these need the rules and the HUD.
void InvestigationController::show(IvtRuleFile rules)
{
    rules_ = std::move(rules);
    visible = true;
    uiController_.init();
    engine_.start();
}

void InvestigationController::pause()
{
    if (state_.wait != Wait::ClearPanel) uiController_.gameStop();
}

// A second call does nothing. Ending `penalty_` keeps a penalty still being timed from reporting
// to the engine after the screen has gone.
void InvestigationController::remove()
{
    if (ended()) return;
    penalty_.end();
    uiController_.end();
    MovieManager::getInstance().reset();
    stopGameBgm();
    Container::remove();
}

// What the player does

void InvestigationController::onClickObject(const std::string& code, Point place)
{
    // A tap is dropped, not kept for later, while the engine is busy or a buff icon is still being
    // animated.
    if (!engine_.isIdle() || ui_->charInfo->isBuffIconEffectPlay()) return;
    // Stored before the engine hears of the tap, because an effect cue that follows from it is
    // drawn at this place by `playEffect()`.
    tapPlace_ = place;
    engine_.tap(code);
}

void InvestigationController::onClickSkillBtn(Ref<const SkillData> skill, bool isInit) { engine_.clickSkill(*skill, isInit); }

// The counterpart of `playMovie()`: the music comes back under the same option that muted it. That
// happens before the engine goes on, so a music cue that comes next has the last word.
void InvestigationController::onCompleteMovie()
{
    if (run().bgmStopOption) gameBgmSoundResume();
    engine_.ended(Wait::Movie);
}

// The score is always `FullScore`; what tells one ending from another is the clear code that
// `closeCase()` stored. The result screen opens with the server's response, and a refusal goes
// back to the engine.
void InvestigationController::onClearChapter()
{
    const auto answered = [this](bool ok, const Reply& reply) {
        ok ? changeScreen({.id = SceneInfo::SCENE_CHAPTER_RESULT, .param = reply.response}) : engine_.endRefused();
    };
    api().clearChapter({.score = FullScore, .clearCode = run().clearCode}, {this, answered});
}

// Failures other than these two get a notice without text. `givenUp` is emitted from the notice's
// callback, not at once.
void InvestigationController::onFailChapter(int failType)
{
    const std::string why = failType == Failure::Exhausted ? TooTiredToGoOn() : failType == Failure::Mistaken ? TheTrailIsLost() : "";
    dialogs().notice(why, {this, [this] { givenUp.emit(); }});
}

// What the rules say

void InvestigationController::fired(const IvtFunction& rule) { logDebug("InvestigationController", rule.name); }

void InvestigationController::stalled() { logWarning("InvestigationController", "a rule of ", chapter_->code, " never stops holding"); }

void InvestigationController::caseBegun() { api().useTicket(false); }

// Starts what a cue asks for and returns without waiting for it. A cue that takes time reports its
// end later, through an event or a callback.
void InvestigationController::play(const Cue& cue)
{
    using enum IvtResultType;
    switch (cue.type) {
    case SHOW_SCRIPT: return showScript(cue);
    case PLAY_MOVIE: return playMovie(cue.name);
    case CHANGE_SCENE: return showScene(cue.name, cue.fadeIn);
    case PLAY_SOUND: return playMusic(cue);
    // A cue from the rule file has an index from 0 to 2 here, as the parser turns others away.
    case SKILL_LAMP: return cue.op == Cue::On ? ui_->charInfo->lampOn(concat(cue.index)) : ui_->charInfo->lampOff(concat(cue.index));
    case PLAY_MONOLOGUE: return ui_->add(make<Monologue>())->show(cue.name);
    case OPEN_POPUP: return popup_->show(cue.name, cue.fadeIn, state_.continueCount);
    case CLOSE_IVT: return closeCase(cue);
    case MINUS_ACTION: return showPenalty();
    case MISSION: return showMission(cue);
    // `Banner` is 0 and goes to the title; 1 to 3 pass on as the kind of hint button.
    case MENT: return cue.op == Cue::Banner ? ui_->mentTitle->start(cue.name) : ui_->mentInfo->addMent(cue.op, cue.name);
    case TOOL: return changeTool(cue);
    case EFFECT_SOUND: return effectSound(cue.name, cue.value);
    case EFFECT_IVT: return playEffect(cue.op);
    case MENT_SCRIPT: return ui_->mentScript->show(ui_->mentInfo->idxNow(cue.index, cue.name), cue.name);
    // Neither of these has anything to show.
    case SET_VARIABLE:
    case TUTORIAL: return;
    }
}

// `open` holds a copy of the cue, since it may run after the caller's cue has gone. After a tap it
// waits `AfterATap`, 0.2 seconds. Without one, dialogue opens at once, and a selection opens
// through the choice tutorial.
void InvestigationController::showScript(const Cue& cue)
{
    const Callback<> open{this, [this, cue] { cue.op == Cue::Selection ? showSelection(cue.name) : script_->show(cue.name); }};
    if (!state_.clickObject.empty()) return engine::after(AfterATap, open);
    cue.op == Cue::Selection ? tutorials().systemShow(ChoiceTutorial, open) : open();
}

// Shows nothing if the line does not read as a selection.
void InvestigationController::showSelection(const std::string& line)
{
    if (const auto choice = SelectScriptText::read(ScriptWorker::getScript(line, chapter_->code))) ui_->selectScript->show(*choice);
}

// The hint buttons go even when the code is empty and the scene stays. A code without a row in the
// table leaves the old scene name standing.
void InvestigationController::showScene(const std::string& code, double fadeIn)
{
    if (const auto row = SceneWorker::getScene(code, chapter_->code)) ui_->charInfo->sceneText(row->Name);
    ui_->mentInfo->removeBtns();
    if (!code.empty()) scene_->show(code, fadeIn);
}

void InvestigationController::playMovie(const std::string& name)
{
    if (isPause()) { // it would cover the pause menu
        lateMovie_ = name;
        return;
    }
    // Only the volume is changed, so that `onCompleteMovie()` can bring the same music back.
    if (run().bgmStopOption) gameBgmSoundVolume(0);
    MovieManager::getInstance().init("video/" + name + ".mp4");
}

void InvestigationController::playMusic(const Cue& cue)
{
    // The option outlives this cue and rules the movies that follow. `SilentInMovies` sets it and
    // `HeardInMovies` clears it. A stop written "OFF;1" is read as `AsBefore` with an empty name:
    // the music ends, and the option stays as it was.
    if (cue.op != Cue::AsBefore) run().bgmStopOption = cue.op == Cue::SilentInMovies;
    cue.name.empty() ? stopGameBgm() : playGameBgm(cue.name);
}

// A success has no sound here. The motion kinds count from 0 and the cue's from 1, so `Failure`,
// 2, becomes motion 1. The engine is told of the end only if it waits for the effect; otherwise
// the motion runs beside the play.
void InvestigationController::playEffect(int kind)
{
    if (kind != Cue::Success) effectSound(kind == Cue::Failure ? WrongTry : NothingThere);
    SkillMotionManager::getInstance().start(SkillMotionManager::Kind(kind - Cue::Success), tapPlace_,
                                            state_.wait == Wait::Effect ? endOf(Wait::Effect) : nullptr);
}

void InvestigationController::showMission(const Cue& cue)
{
    if (cue.op == Cue::Done) {
        effectSound(MissionDone);
        ui_->missionTitle->start(MissionTitle::MissionComplete, endOf(Wait::MissionTitle));
        return ui_->missionList->delMission();
    }
    // Adds the mission and ends the wait in one step. An announced mission runs this when its
    // title has finished; an unannounced one runs it at once, so the wait is over before
    // `showMission()` returns.
    const Callback<> add{this, [this, code = cue.name] {
                             ui_->missionList->addMission(code, MissionOpenTime);
                             engine_.ended(Wait::MissionTitle);
                         }};
    effectSound(cue.op == Cue::Announced ? NewMission : MissionNoted);
    cue.op == Cue::Announced ? ui_->missionTitle->start(MissionTitle::NewMission, add) : add();
}

void InvestigationController::showPenalty()
{
    InvestigationEvent::getInstance().PnaltyBloodMode.emit();
    effectSound(Stung);
    VibrationManager::getInstance().on();
    // The timer belongs to `penalty_` and not to the controller, so it can be renewed with each
    // penalty and ended by `remove()`. Only a penalty that blocks the scene needs it, as no other
    // is waited for here.
    penalty_.renew();
    if (state_.sceneBlockMode) engine::after(PenaltyTime, {&penalty_, [this] { engine_.ended(Wait::Penalty); }});
}

void InvestigationController::changeTool(const Cue& cue)
{
    if (cue.op == Cue::Give) return uiController_.tools()->toolAdded();
    // The index is the slot from which the tool was taken, or -1. The character panel has to let
    // go of the tool as well.
    uiController_.tools()->toolRemoved(cue.index);
    ui_->charInfo->removeTool();
}

// The fail panel of a lost case is asked for next.
void InvestigationController::closeCase(const Cue& cue)
{
    // Stored for a win and a loss alike, before the early return. `onClearChapter()` sends it to
    // the server.
    run().clearCode = cue.value;
    if (cue.op == Cue::Lose) return;
    gameBgmSoundVolume(0);
    effectSound(Solved);
    popup_->showClear();
}

void InvestigationController::showFail(const Failure& failure)
{
    if (failure.silencesMusic) gameBgmSoundVolume(0);
    effectSound(Lost);
    popup_->showFail(failure.failType, failure.selectPoint, state_.continueCount);
}

// The engine's state is already that of the checkpoint, and this draws it again. The music resumes
// first because `showFail()` may have muted it, and the old mission goes before the saved one is
// loaded. The scene is shown anew only if it differs. A checkpoint taken at a selection opens that
// selection again.
void InvestigationController::showCheckpoint(bool isOtherScene)
{
    gameBgmSoundResume();
    ui_->missionList->delMission();
    ui_->missionList->loadMisstion(state_.missionCode);
    ui_->charInfo->removeTool();
    uiController_.tools()->toolsLoaded();
    if (isOtherScene) showScene(state_.sceneCode);
    if (state_.wait == Wait::Selection) showSelection(state_.checkpoint->selection);
}

void InvestigationController::dropHint(Cue::Ment kind) { ui_->mentInfo->removeBtn(kind); }

void InvestigationController::showAction() { ui_->charInfo->action(state_.investigator.action()); }

// Skills

void InvestigationController::showBuffs()
{
    // The extra maximum is worked out from the buffs, so both are refreshed together.
    ui_->charInfo->showBuffs(state_.investigator.buffs());
    ui_->charInfo->maxActionPlus(state_.investigator.maxActionPlus());
}

void InvestigationController::showSkillEffect(int skillCode)
{
    // As in `playEffect()`, the end is reported only if the engine waits for it, here for a
    // revival.
    ui_->charInfo->addSkillEffect(skillCode, state_.wait == Wait::Revival ? endOf(Wait::Revival) : nullptr);
}

// An unknown skill code is passed over in silence.
void InvestigationController::announceSkill(int skillCode)
{
    if (const auto skill = SkillDataManager::getInstance().getSkillInfoData(skillCode))
        InvestigationEvent::getInstance().clickSkillBtn.emit(skill, false);
}

void InvestigationController::coolHeldSkill()
{
    // The button is forgotten as it begins to cool, so one hold cools it once.
    if (const auto button = std::exchange(heldButton_, nullptr)) button->cooling();
}

void InvestigationController::updateCoolTime()
{
    // The skill bar may be absent; then there is nothing to update.
    if (ui_->selectSkill) ui_->selectSkill->updateCoolTime();
}

void InvestigationController::resetCoolTime()
{
    if (ui_->selectSkill) ui_->selectSkill->resetCoolTime();
}

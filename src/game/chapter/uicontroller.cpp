/*
 * Connects the HUD's buttons and the script events to the state of a running chapter. The
 * constructor hooks up everything but the bag, which init() adds later, so tools_ is null until
 * then. The bag and the picker open only while the engine is idle. Pausing goes through gameStop()
 * and resume(), where isPause_ makes sure that pauseGame and resumeGame are sent once per change;
 * leave() quits to the main screen.
 */
#include "game/chapter/uicontroller.h"

#include "engine/motion/armature.h"
#include "game/base/adbrixmanager.h"
#include "game/base/events.h"
#include "game/base/scenes.h"
#include "game/chapter/chapterloader.h"
#include "game/chapter/hud/bag/tools.h"
#include "game/chapter/hud/investigationui.h"
#include "game/chapter/rules/ruleengine.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/resources/resourceloader.h"
#include "game/ui/buttontype.h"
#include "game/ui/gamepausepopup.h"
#include "game/ui/popupmanager.h"

constexpr Point RefillPlace{70, 210}; // from the character panel's corner
constexpr auto RefillArmature = "effect_hp";

UiController::UiController(Ref<InvestigationUi> ui, RuleEngine& engine, std::string chapterCode)
    : ui_(std::move(ui)), engine_(engine), chapterCode_(std::move(chapterCode))
{
    // The character panel first shows when the opening dialogue has closed. The second eye's button never does.
    showParts(false);
    ui_->missionList->visible = true;
    ui_->mentInfo->showBtns();

    auto& events = InvestigationEvent::getInstance();
    events.showScript.on(this, [this] { showParts(false); });
    events.closeScript.on(this, [this] { showParts(true); });
    ButtonBus::getInstance().button_click.on(this, &UiController::pauseMenuClicked);
    ui_->pPauseButton->button_click.on(this, &UiController::togglePause);
    ui_->btn_changeScene->button_click.on(this, &UiController::openPicker);
    ui_->btn_secondEye->button_click.on(this, &UiController::toggleSecondEye);
    ui_->charInfo->tapped.on(this, &UiController::openBag);
}

void UiController::init()
{
    // The effect is optional: without the file effects_ stays null and showEffect() does nothing.
    if (const auto file = ResourceLoader::getInstance().getResource(ChapterLoader::EFFECT_FILE); file && file->isSuccess)
        engine::loadSkeleton(ChapterLoader::EFFECT_FILE, file->bytes,
                             {this, [this](Ref<const engine::Skeleton> read) { effects_ = read; }});

    tools_ = ui_->add(make<Tools>(engine_.state.bag));
    tools_->equipTool.on(ui_->charInfo.get(), &CharacterInfo::tool);
    tools_->closeTools.on(this, &UiController::closeTools);
}

void UiController::showParts(bool shown)
{
    ui_->charInfo->visible = ui_->missionList->visible = ui_->selectScene->visible = shown;
    ui_->btn_changeScene->visible = shown && !waysOut().empty();
    ui_->btn_secondEye->visible = false;
    if (ui_->selectSkill) ui_->selectSkill->visible = shown;
    shown ? ui_->mentInfo->showBtns() : ui_->mentInfo->hideBtns();
}

// A first entry with an empty code stands for a scene without exits. Available must have at least
// one entry, since front() is read straight away; a scene that is not found also gives an empty
// list.
std::vector<Entrance> UiController::waysOut() const
{
    const auto scene = SceneWorker::getScene(engine_.state.sceneCode, chapterCode_);
    return scene && !scene->Available.front().code.empty() ? scene->Available : std::vector<Entrance>();
}

void UiController::checkSceneBtnVisible() { ui_->btn_changeScene->visible = !waysOut().empty(); }

void UiController::openPicker()
{
    if (!engine_.isIdle() || waysOut().empty()) return;
    ui_->selectScene->visible = true;
    ui_->selectScene->show(waysOut(), chapterCode_);
}

void UiController::openBag()
{
    if (tools_ && engine_.isIdle()) tools_->open();
}

// An empty code leaves the last tool selected, but the event goes out in either case.
void UiController::closeTools(const std::string& code)
{
    if (!code.empty()) selectCode_ = code;
    InvestigationEvent::getInstance().closeTools.emit();
}

void UiController::toggleSecondEye()
{
    // Set before the event, so that a listener that asks for the state gets the new one.
    engine_.state.isSecondEye = ui_->btn_secondEye->click();
    InvestigationEvent::getInstance().clickSecondEye.emit();
}

void UiController::showEffect()
{
    // Each call builds its own armature from the shared skeleton, and it removes itself on
    // completion. With the panel at 20, 30 it lands at 90, 240.
    const auto effect = effects_ ? engine::Armature::build(effects_, RefillArmature) : nullptr;
    if (!effect || !effect->play("idle")) return;
    ui_->add(untouchable(at(Point{ui_->charInfo->x, ui_->charInfo->y} + RefillPlace, effect)));
    effect->completed.on(effect.get(), &DisplayObject::remove);
    // The clock is advanced by SceneController::step(), so the effect stands still while no scene
    // is live.
    engine::ArmatureClock::getInstance().add(effect);
}

// The pause

void UiController::togglePause()
{
    if (!isPause_) return gameStop();
    discard(pauseMenu_);
    resume();
}

void UiController::gameStop()
{
    if (std::exchange(isPause_, true)) return;
    openPauseMenu();
    InvestigationEvent::getInstance().pauseGame.emit();
}

// Kept apart from gameStop() because the options come back to it with isPause_ still true, and no
// second pauseGame is due then.
void UiController::openPauseMenu() { pauseMenu_ = popups().getPopup<GamePausePopup>(); }

void UiController::pauseMenuClicked(const ButtonClickData& click)
{
    if (click.buttonType == ButtonType::GAME_MENU_RESUME_BUTTON) resume();
    if (click.buttonType == ButtonType::GAME_OPTION_BUTTON) openOptions();
    if (click.buttonType == ButtonType::GAME_MAIN_EXIT_BUTTON) leave("pause_main", MenuPageInfo::USER_INFO);
    // A tutorial goes to the user page and passes no event name, so leave() skips retention().
    if (click.buttonType == ButtonType::GAME_EXIT_BUTTON)
        forcedTutorial().isTutorial() ? leave(nullptr, MenuPageInfo::USER_INFO) : leave("pause_exit", MenuPageInfo::SELECT_CHAPTER);
}

void UiController::resume()
{
    if (std::exchange(isPause_, false)) InvestigationEvent::getInstance().resumeGame.emit();
}

void UiController::openOptions() { popups().getPopup(PopupType::OPTION_POPUP, {this, &UiController::openPauseMenu}); }

void UiController::leave(const char* event, int menuPage)
{
    if (forcedTutorial().isTutorial()) forcedTutorial().currentStep = 0;
    if (event) retention(event);
    changeScreen({.id = SceneInfo::SCENE_MAIN, .menuPage = menuPage});
}

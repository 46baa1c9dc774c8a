/*
 * Manages the single tutorial overlay and the record of what has been completed. `systemShow`
 * fills the overlay with a book, while `show` looks up one step and either displays it or passes
 * over it. Both ways end in `remove`, which discards the overlay and then goes on to a linked step
 * or schedules the callback. `step_`, `removeCallBackUI` and `holdsScreen_` describe what is shown
 * at present. Completed codes are kept in the login news, and saving adds them there before the
 * server is told.
 */
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/api/loginnews.h"
#include "game/api/userdataserver.h"
#include "game/base/constants.h"
#include "game/base/gameinfo.h"
#include "game/base/layers.h"
#include "game/base/scenes.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/menu/tutorial/tutorialbook.h"
#include "game/menu/tutorial/tutorialviews.h"
#include "game/player/chapterrun.h"
#include "game/resources/resourcemanager.h"
#include "game/server/spinner.h"

using namespace TutorialType;

namespace {

constexpr std::string_view MainTutorials[] = {CHAPTER_A01A00, VIEW_MAIL_POPUP, GACHA,        CHAR_EQUIP,   CHAPTER_2,
                                              CHAPTER_A02A00, ITEM_MANAGER,    RECALL_START, CHAR_UPGRADE, TUTORIAL_CLEAR,
                                              CHAR_EVOLVE,    CHAPTER_KEY,     PLAY_BOOK,    FIGHT_KING,   CHAPTER_TYPE};
constexpr int LastForcedStep = 4;

bool isForced(const char* code)
{
    const auto& forced = forcedTutorial();
    return forced.isTutorial() && forced.currentTutorial == code;
}

} // namespace

void TutorialManager::newView()
{
    discard(view_);
    view_ = layers().tutorialSprite->add(make<Container>());
}

void TutorialManager::systemShow(int type, Callback<> removeCallback, bool force)
{
    const std::string code = concat("st", type);
    force |= ingameTutorial && Navigation::getInstance().currentSceneId == SceneInfo::SCENE_BONUSGAME;
    const auto pages = force || !isClearTutorial(code) ? TutorialWorker::getSystemTutorialByType(type) : std::vector<SystemTutorialModel>();
    // With nothing to show, the callback still comes, and an overlay that is already up stays.
    if (pages.empty()) return engine::later(std::move(removeCallback));

    removeCallBackUI = std::move(removeCallback);
    // Without this, `remove` would follow the link of an earlier step when the book closes.
    step_.reset();
    holdsScreen_ = true;
    newView();
    const auto read = [this, code, force] {
        // Saved before `remove`, so the callback already finds the book recorded.
        if (!force) saveTutorial(code);
        remove();
    };
    view_->add(make<TutorialBook>(pages, Callback<>(this, read)));
}

void TutorialManager::show(const std::string& code, Callback<> removeCallback)
{
    // Read before `newView` discards the old overlay: a step that replaces one holding the screen
    // holds it too. The repeated call after loading keeps the hold in the same way.
    holdsScreen_ = isTutorial();
    newView();
    if (!texturesLoaded_) {
        view_->add(make<Spinner>());
        // Code and callback are copied, as the caller's may be gone by then. The second call finds
        // the flag set and goes on to the step.
        const auto loaded = [=, this] {
            texturesLoaded_ = true;
            show(code, removeCallback);
        };
        return resources().loadTutorialResource({view_.get(), loaded});
    }
    step_ = TutorialWorker::getTutorial(code);
    removeCallBackUI = removeCallback;
    if (step_->block != TutorialStep::Skipped && !stepsAreDone()) {
        skipped_.clear();
        return showViews();
    }
    // A code met twice without a step shown in between loses its link. If A links to B and B to A,
    // and both are skipped, the second A ends the chain.
    if (!skipped_.insert(code).second) step_->link.clear();
    remove(std::move(removeCallback));
}

// Those of a chapter that the player has been led through before.
bool TutorialManager::stepsAreDone()
{
    const auto& chapter = run().nowChapterInfo;
    // Without a chapter, or in a forced tutorial other than `CHAPTER_RESTART_2`, nothing counts as
    // done. In that one, steps can be passed over only while `currentStep` is 4.
    if (!chapter || (forcedTutorial().isTutorial() && !isForced(CHAPTER_RESTART_2))) return false;
    // The chapter's code is looked up without its last character, so `X12` is sought as `X1`.
    return isClearTutorial(chapter->code.substr(0, chapter->code.size() - 1)) && !checkChapterRestart();
}

void TutorialManager::showViews()
{
    const int block = step_->block;
    const Point place(step_->textX, step_->textY);
    // Only ever raises the flag: a caption does not hold the screen itself, but leaves a hold
    // carried over in place.
    holdsScreen_ |= block != TutorialStep::Caption;
    if (block == TutorialStep::Speaker) {
        view_->add(at(place, make<CharBox>(*step_, Callback<>(view_.get(), [this] { endOnTap(*view_); }))));
        return;
    }
    const auto words = view_->add(at(place, make<TextBox>(*step_)));
    if (block == TutorialStep::Caption) return;

    const auto settled = [this, block, words] {
        words->visible = true;
        // Relies on the spotlight being child 0, where `addAt` below puts it. With `TapThrough`
        // the hole takes no touches itself.
        static_cast<SpotLight&>(*view_->children().front()).centerTouchable(block != TutorialStep::TapThrough);
        // Connected only now, so a tap during the shrinking does not end the step. Other kinds
        // wait for a call of `remove`.
        if (block == TutorialStep::TapAnywhere) endOnTap(*view_);
    };
    words->visible = false;
    view_->addAt(0, make<SpotLight>(*step_, Callback<>(view_.get(), settled)));
}

void TutorialManager::endOnTap(DisplayObject& view)
{
    view.touched.on(this, [this](const Touch& touch) {
        if (touch.lifted()) remove();
    });
}

void TutorialManager::remove(Callback<> removeCallback)
{
    discard(view_);
    // Callback and link are moved out first, because `show` replaces both `removeCallBackUI` and
    // `step_`.
    const Callback<> stored = std::exchange(removeCallBackUI, {});
    const std::string link = step_ ? std::exchange(step_->link, {}) : "";
    const bool linksOn = !link.empty() && link != "none";
    linksOn ? show(link) : skipped_.clear();
    // A callback passed in comes even if a linked step follows; the stored one comes only where no
    // link does.
    if (removeCallback || !linksOn) engine::later(removeCallback ? removeCallback : stored);
}

bool TutorialManager::isClearTutorial(const std::string& code) { return std::ranges::count(loginNews().completedTutorials, code); }

bool TutorialManager::checkTutorialList(const std::string& code) { return std::ranges::count(MainTutorials, code); }

void TutorialManager::saveTutorial(const std::string& code, Callback<> done)
{
    // Main tutorials are not recorded here, yet `done` still comes, as it does for a code already
    // completed.
    if (checkTutorialList(code) || isClearTutorial(code)) return engine::later(std::move(done));
    loginNews().completedTutorials.push_back(code);
    saveServerTutorial(code, std::move(done));
}

void TutorialManager::saveServerTutorial(const std::string& code, Callback<> done) { api().updateTutorialClear(code, std::move(done)); }

void TutorialManager::resetTutorial() { loginNews().completedTutorials.clear(); }

void TutorialManager::allClear()
{
    auto& completed = loginNews().completedTutorials;
    // Makes room for the copy: 3 entries grow to 15, while a longer list keeps its length and has
    // its first 15 replaced.
    completed.resize(std::max(completed.size(), std::size(MainTutorials)));
    std::ranges::copy(MainTutorials, completed.begin());
}

bool TutorialManager::checkChapterRestart() { return isForced(CHAPTER_RESTART_2) && forcedTutorial().currentStep != LastForcedStep; }

bool TutorialManager::checkChapterRecall() { return isForced(RECALL_START) && forcedTutorial().currentStep != LastForcedStep; }

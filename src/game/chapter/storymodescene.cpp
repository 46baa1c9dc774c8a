/*
 * Leads from the loading banner into the case or its recall, and back out to the main screen. A
 * case goes through download(), loadTextures() and loadChapter() to ivtLoadComplete(), each
 * started by the callback of the one before; a recall needs only loadRecall() and showRecall().
 * isBackkeyAble_ turns true when the loaded content is about to show. Until then the back key does
 * nothing, and damage that the player has been told of leads straight out.
 */
#include "game/chapter/storymodescene.h"

#include "engine/system/memory.h"
#include "game/base/constants.h"
#include "game/base/dialogs.h"
#include "game/chapter/chapterloader.h"
#include "game/chapter/investigationcontroller.h"
#include "game/chapter/scene/skillmotionmanager.h"
#include "game/downloads/filedownloader.h"
#include "game/guide/texts.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/player/chapterrun.h"
#include "game/resources/gamesound.h"
#include "game/resources/resourceloader.h"
#include "game/resources/resourcemanager.h"
#include "game/result/recall/recallcontroller.h"
#include "game/services/advertisementmanager.h"

using engine::after;

constexpr ErrorText CaseUnavailable{11};
constexpr int Downloaded = 25, TexturesLoaded = 75, Full = 100; // on the banner's gauge
constexpr double Breath = 1;                                    // seconds for which the gauge rests at the last two

void StoryModeScene::init()
{
    const auto& chapter = run().nowChapterInfo;
    if (!chapter) return cannotPlay();
    isRecall_ = run().isRecalled(*chapter);
    if (isRecall_) return loadRecall();
    // Nothing is paid for a case that is not complete. Its next start fetches what was damaged.
    resources().damageTold.on(this, [this] {
        if (!isBackkeyAble_) releaseInvestigation();
    });
    loadingBanner().show(0, true, {this, &StoryModeScene::download});
}

void StoryModeScene::download() { downloader().startChapterFileDownload({this, &StoryModeScene::loadTextures}, 0, Downloaded); }

void StoryModeScene::loadTextures()
{
    // Maps the share onto the part of the gauge between the two marks: 0.5 gives 25 + int(0.5 *
    // 50) = 50.
    const auto progress = [](double share) { loadingBanner().value(Downloaded + int(share * (TexturesLoaded - Downloaded))); };
    const auto loaded = [this] {
        loadingBanner().value(TexturesLoaded);
        after(Breath, {this, &StoryModeScene::loadChapter});
    };
    resources().loadInvestigation({this, loaded}, {this, progress});
}

void StoryModeScene::loadChapter()
{
    loader_ = make<ChapterLoader>(run().nowChapterInfo, ChapterLoader::Done(this, &StoryModeScene::ivtLoadComplete));
}

void StoryModeScene::ivtLoadComplete(const std::optional<IvtRuleFile>& rules)
{
    if (!rules || resources().foundDamage()) return cannotPlay();
    controller_ = add(make<InvestigationController>(run().nowChapterInfo));
    controller_->broken.on(this, &StoryModeScene::cannotPlay);
    controller_->givenUp.on(this, &StoryModeScene::releaseInvestigation);
    SkillMotionManager::getInstance().init(controller_);
    // The rules are captured by value, because the reference may be gone when this runs a second
    // later. controller_ is set by now, so backKeyPress() can rely on it once the flag is true.
    after(Breath, {this, [this, rules] {
                       isBackkeyAble_ = true;
                       loadingBanner().remove();
                       controller_->show(*rules);
                   }});
}

void StoryModeScene::loadRecall()
{
    const auto loaded = [this] {
        loadingBanner().value(Full);
        after(Breath, {this, &StoryModeScene::showRecall});
    };
    resources().loadRecall({this, loaded}, {this, [](double share) { loadingBanner().value(int(share * Full)); }});
    loadingBanner().show();
}

void StoryModeScene::showRecall()
{
    isBackkeyAble_ = true;
    loadingBanner().remove();
    add(make<RecallController>());
}

// Also reached from a running case through broken, which is why the flag is taken back: damageTold
// leaves the screen only while it is false. With damage found no notice is given here, and that
// signal is what leads out.
void StoryModeScene::cannotPlay()
{
    isBackkeyAble_ = false;
    loadingBanner().remove();
    if (!resources().foundDamage()) dialogs().notice(CaseUnavailable(), {this, &StoryModeScene::releaseInvestigation});
}

void StoryModeScene::releaseInvestigation()
{
    const bool isTutorial = forcedTutorial().isTutorial();
    if (isTutorial) forcedTutorial().currentStep = 0;
    const bool toHome = isTutorial || !run().nowChapterInfo;
    changeScreen({.id = SceneInfo::SCENE_MAIN, .menuPage = toHome ? MenuPageInfo::USER_INFO : MenuPageInfo::SELECT_CHAPTER});
}

void StoryModeScene::backKeyPress()
{
    if (!isBackkeyAble_) return;
    isRecall_ ? changeScreen({.id = SceneInfo::SCENE_MAIN, .menuPage = MenuPageInfo::STORYMAP_PAGE}) : controller_->pause();
}

void StoryModeScene::remove()
{
    if (ended()) return;
    // Ended first, so that a load still under way cannot call ivtLoadComplete() on a scene that is
    // going.
    if (loader_) loader_->end();
    loadingBanner().remove();
    resources().removeInvestigation();
    SkillMotionManager::getInstance().remove();
    IScene::remove();
    ResourceLoader::getInstance().removeAllResource();
    gameBgmSoundResume();
    // Tied to the Loop rather than to this scene, which has ended by now.
    engine::later({&engine::Loop::getInstance(), engine::giveBackFreeMemory}); // what has ended is freed after this step
}

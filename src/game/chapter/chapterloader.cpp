/*
 * Chains asynchronous steps, each begun by the callback of the one before: the dialogue, the
 * tools, then scenes, speakers and two more files side by side, and last the rules. The
 * side-by-side loads meet in `countDone`, which moves the gauge and goes on when all have
 * answered. A failure does not break the chain: it is noted in `isPlayable_`, and the verdict is
 * given once, at the end.
 */
#include "game/chapter/chapterloader.h"

#include "engine/motion/skeleton.h"
#include "game/chapter/hud/dialogue/speakerportrait.h"
#include "game/chapter/scene/scenecontroller.h"
#include "game/guide/chapterinfo.h"
#include "game/guide/chapterrecords.h"
#include "game/guide/guidemanager.h"
#include "game/resources/assetcache.h"
#include "game/resources/resourceloader.h"
#include "game/resources/resourcemanager.h"
#include "game/services/advertisementmanager.h"

constexpr auto MovePicture = "scene/bg_move.png";
constexpr int GaugeStart = 75, GaugeEnd = 100;

ChapterLoader::ChapterLoader(Ref<const ChapterInfoModel> chapter, Done done) : chapter_(std::move(chapter)), done_(std::move(done))
{
    GuideManager::getInstance().loadChapterData(GuideManager::ChapterData::Sctipts, chapter_->code, {this, &ChapterLoader::loadTools});
}

// All levels of a chapter share their tools.
void ChapterLoader::loadTools(bool hasDialogue)
{
    // Kept for later, since only the rules tell whether the case needs its dialogue.
    hasDialogue_ = hasDialogue;
    resources().loadToolsResource(chapter_->chapter + chapter_->subChapter, {this, &ChapterLoader::loadFiles});
}

void ChapterLoader::loadFiles()
{
    loadingBanner().value(GaugeStart);
    const std::vector<SceneModel> scenes = SceneWorker::getChapterScenes(chapter_->code);
    // The 2 stands for the effects and the moving picture. The total must be set before the loops,
    // because a scene without a name is counted right away and would otherwise be measured against
    // 0.
    total_ = scenes.size() + chapter_->scriptCharList.size() + 2;

    for (const SceneModel& scene : scenes) scene.Name.empty() ? countDone() : loadScene(SceneController::fileOf(scene.code));
    for (const std::string& speaker : chapter_->scriptCharList) SpeakerPortrait::load(speaker, {this, &ChapterLoader::countDone});
    // Their result is not looked at: a missing one counts as done and does not make the case
    // unplayable.
    for (const char* canBeSpared : {EFFECT_FILE, MovePicture})
        ResourceLoader::getInstance().loadResource(canBeSpared, {this, [this](const Resource&) { countDone(); }});
}

// A scene is only opened when the case comes to it, and by then the ticket is spent.
void ChapterLoader::loadScene(const std::string& file)
{
    // Failed loads and checked skeletons both end here, so that each scene counts once, whether it
    // is whole or not.
    const auto checked = [this, file](bool isWhole) {
        if (!isWhole) lacks(file);
        countDone();
    };
    const auto arrived = [this, file, checked](const Resource& loaded) {
        loaded.isSuccess ? engine::checkSkeleton(file, loaded.bytes, {this, checked}) : checked(false);
    };
    ResourceLoader::getInstance().loadResource(file, {this, arrived});
}

void ChapterLoader::countDone()
{
    // Multiplied before it is divided, as these are integers. With 7 files the first brings the
    // gauge to 75 + 25 / 7 = 78, and the seventh to 100.
    loadingBanner().value(GaugeStart + int(++loaded_ * (GaugeEnd - GaugeStart) / total_));
    if (loaded_ == total_) loadRules();
}

void ChapterLoader::loadRules()
{
    const std::string file = "data/" + chapter_->code + ".ied";
    const auto arrived = [this, file](const Resource& loaded) {
        const auto rules = loaded.isSuccess ? IvtRuleFile::read(loaded.bytes, chapter_->code) : std::nullopt;
        // Only the parsed rules are kept; the file leaves the loader whether or not it could be
        // read.
        ResourceLoader::getInstance().removeResource(file);
        if (!rules) lacks(file);
        // Without its lines and choices the case would take a ticket and could not be solved.
        if (rules && rules->needsDialogue && !hasDialogue_) lacks("its dialogue");
        // Readable rules are not enough: `isPlayable_` also remembers what the scenes lacked.
        done_(isPlayable_ ? rules : std::nullopt);
    };
    ResourceLoader::getInstance().loadResource(file, {this, arrived});
}

// The rest is looked at all the same, so that the next try fetches all that is damaged.
void ChapterLoader::lacks(const std::string& what)
{
    logWarning("ChapterLoader", chapter_->code, " cannot be played without ", what);
    resources().dropDamaged(AssetCache::pathOf(what));
    isPlayable_ = false;
}

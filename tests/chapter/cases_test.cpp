// Every chapter of the content that has rules.
#include "engine/motion/skeleton.h"
#include "game/chapter/scene/scenecontroller.h"
#include "game/guide/chapterinfo.h"
#include "game/guide/guidemanager.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/assetcache.h"
#include "game/resources/pictures.h"
#include "tests/chapter/casewalk.h"
#include "tests/support/places.h"
#include "tests/support/playtest.h"
#include <iostream>

namespace {

std::vector<std::string> chaptersWithRules()
{
    std::vector<std::string> codes;
    for (const engine::Path& file : engine::listFiles(packedContent() / "storage/assets/data"))
        if (file.extension() == ".ied") codes.push_back(file.stem());
    std::ranges::sort(codes);
    return codes;
}

class Case : public PlayTest, public testing::WithParamInterface<std::string>, public Owner {
protected:
    void SetUp() override
    {
        play("home");
        bool isLoaded = false;
        GuideManager::getInstance().loadChapterData(GuideManager::ChapterData::Sctipts, GetParam(), {this, [&] { isLoaded = true; }});
        ASSERT_TRUE(game.until([&] { return isLoaded; }, 1));
        chapter = ChapterInfoWorker::getChapter(GetParam());
        rules = IvtRuleFile::read(stored("data/" + chapter.code + ".ied"), chapter.code).value();
        ASSERT_EQ(game.log.count("IvtRuleFile"), 0);

        CaseWalk::Things things;
        for (const SceneModel& scene : SceneWorker::getChapterScenes(chapter.code))
            if (!scene.Name.empty()) things[scene.code] = thingsIn(scene.code);
        walk.emplace(chapter, rules, things);
    }

    ChapterInfoModel chapter;
    IvtRuleFile rules;
    std::optional<CaseWalk> walk;

private:
    static Bytes stored(const std::string& name) { return engine::readFile(AssetCache::pathOf(name)).value(); }

    std::vector<CaseWalk::Thing> thingsIn(const std::string& scene)
    {
        constexpr int OnlyWithSecondEye = 2;
        Ref<const engine::Skeleton> skeleton;
        engine::loadSkeleton(scene, stored(SceneController::fileOf(scene)), {this, [&](auto read) { skeleton = read; }});
        if (!game.until([&] { return bool(skeleton); }, 1)) throw Failure(scene, " is no scene");

        std::vector<CaseWalk::Thing> things;
        for (const auto& armature : skeleton->armatures) {
            if (armature.name != "scene" && armature.name != "sceneBg" && armature.name != "sceneUI") continue;
            for (const auto& bone : armature.bones) {
                const std::string code = engine::split(bone.name, "_")[0];
                const ObjectModel row = ObjectWorker::getObject(bone.name);
                const bool isTouchable = !bone.looks.empty() && code != "mask" && row.mode != OnlyWithSecondEye;
                if (isTouchable && !std::ranges::count(things, code, &CaseWalk::Thing::code))
                    things.push_back({code, row.Chapter.size() == 1 && row.Sub1.size() == 1});
            }
        }
        return things;
    }
};

TEST_P(Case, CanBeSolvedWhateverThePlayerDoes)
{
    const auto cards = walk->kindsOfCard();
    const auto reports = walk->walkAll();
    for (size_t i = 0; i < reports.size(); ++i) {
        for (const std::string& problem : reports[i].problems) ADD_FAILURE() << problem;
        std::cout << concat("# ", chapter.code, " for ", walk->describe(cards[i]), ": ", reports[i].states,
                            " states. The cheapest solution costs ", reports[i].cost, " points; touching everything twice costs ",
                            2 * walk->costOfTouchingAll(), ".\n");
        if (i == 0 || reports[i].solution != reports[i - 1].solution) std::cout << reports[i].solution;
    }
}

TEST_P(Case, ItsCheapestSolutionPlaysOnTheScreenWithTheFirstCard)
{
    const CharData& card = *player().equipCharData;
    const std::string solution = walk->walk({card.getInvestigationId(), card.totals()}).solution;
    ASSERT_NE(solution, "");
    play(solution + "read\nexpect case waits clear");

    // The game would show an empty place for these, and say nothing.
    for (const IvtFunction& rule : rules.functions)
        for (const IvtResultCue& cue : rule.resultList) {
            if (cue.type == IvtResultType::TOOL) EXPECT_TRUE(hasTexture(cue.name) && hasTexture(cue.name + "_B")) << cue.name;
            if (cue.type == IvtResultType::OPEN_POPUP) EXPECT_TRUE(hasTexture(IvtPopupWorker::getPopup(cue.name).Image)) << cue.name;
        }
    EXPECT_FALSE(RecallWorker::getRecallByChapterCode(chapter.code).empty());
}

INSTANTIATE_TEST_SUITE_P(Content, Case, testing::ValuesIn(chaptersWithRules()), [](auto& info) { return info.param; });

} // namespace

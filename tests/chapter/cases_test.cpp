// Every chapter of the content that has rules.
#include "engine/motion/armature.h"
#include "engine/motion/skeleton.h"
#include "game/chapter/scene/scenecontroller.h"
#include "game/guide/chapterinfo.h"
#include "game/guide/guidemanager.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterinfomanager.h"
#include "game/resources/assetcache.h"
#include "game/resources/pictures.h"
#include "game/storymap/chapterrules.h"
#include "tests/chapter/casewalk.h"
#include "tests/support/places.h"
#include "tests/support/playtest.h"
#include <iostream>

namespace {

// Called while the tests are being registered, before any fixture exists, so it may use the packed
// files but no running game.
std::vector<std::string> chaptersWithRules()
{
    std::vector<std::string> codes;
    for (const engine::Path& file : engine::listFiles(packedContent() / "storage/assets/data"))
        if (file.extension() == ".ied") codes.push_back(file.stem());
    // Keeps the order of the tests independent of the order in which the files are listed.
    std::ranges::sort(codes);
    return codes;
}

// Runs each test once for every chapter code. As an Owner it can be named as the receiver of the
// loading callbacks.
class Case : public PlayTest, public testing::WithParamInterface<std::string>, public Owner {
protected:
    void SetUp() override
    {
        play("home");
        bool isLoaded = false;
        GuideManager::getInstance().loadChapterData(GuideManager::ChapterData::Sctipts, GetParam(), {this, [&] { isLoaded = true; }});
        // Loading answers through a callback, so the game has to be kept running until it comes.
        // The chapter is looked up only after that.
        ASSERT_TRUE(game.until([&] { return isLoaded; }, 1));
        chapter = ChapterInfoWorker::getChapter(GetParam());
        rules = IvtRuleFile::read(stored("data/" + chapter.code + ".ied"), chapter.code).value();
        // A complaint from the reader fails the case here, before the walk works with rules that
        // were read badly.
        ASSERT_EQ(game.log.count("IvtRuleFile"), 0);

        CaseWalk::Things things;
        for (const SceneModel& scene : SceneWorker::getChapterScenes(chapter.code))
            if (!scene.Name.empty()) things[scene.code] = thingsIn(scene.code);
        // Built last, because it needs the chapter, its rules and the things in its scenes; that
        // is why the member is optional.
        walk.emplace(chapter, rules, things);
    }

    // What the first card has in this main case if it has the levels that the cases before have brought it, and has been bought so many
    // levels and upgrades besides.
    int pointsOfCard(int grown) const
    {
        const auto levelRow = [](int level) { return CharLevelDataManager::getInstance().getCharLevelData(level); };
        const Card card = player().equipCharData;
        double exp = 0;
        for (int before = 0; before < chapter.idx; ++before) exp += catalogue().getChapterInfoModelByIdx(before)->charExp;
        int level = 1;
        // Each level takes what it needs from the sum, until the rest is too small. If levels 1, 2
        // and 3 needed 100, 150 and 200, an experience of 300 would end at level 3 with 50 left.
        for (; exp >= levelRow(level).exp; ++level) exp -= levelRow(level).exp;
        // The stats of a level stand one row before the row with its experience, hence the -1.
        // Growing moves on by that many rows.
        const double action = card->charInfo().statsAt(levelRow(level - 1 + grown)).action();
        // Growing counts twice, as levels above and as upgrades here. The cast drops the fraction,
        // so the estimate does not favour the player.
        return int((action + grown * card->charInfo().enchantGains[StatInfo::ACTION]) * (1 + typeBonusOf(chapter, card) / 100));
    }

    ChapterInfoModel chapter;
    IvtRuleFile rules;
    std::optional<CaseWalk> walk;

private:
    static Bytes stored(const std::string& name) { return engine::readFile(AssetCache::pathOf(name)).value(); }

    // Lists what a player can touch in a scene, taken from the bones of its skeleton. A thing is
    // named once, however many bones it has.
    std::vector<CaseWalk::Thing> thingsIn(const std::string& scene)
    {
        constexpr int OnlyWithSecondEye = 2;
        Ref<const engine::Skeleton> skeleton;
        engine::loadSkeleton(scene, stored(SceneController::fileOf(scene)), {this, [&](auto read) { skeleton = read; }});
        // Throws, since the ASSERT macros cannot be used in a function that returns a value.
        if (!game.until([&] { return bool(skeleton); }, 1)) throw Failure(scene, " is no scene");

        std::vector<CaseWalk::Thing> things;
        for (const auto& armature : skeleton->armatures) {
            if (armature.name != "scene" && armature.name != "sceneBg" && armature.name != "sceneUI") continue;
            for (const auto& bone : armature.bones) {
                // The part before the first underscore names the thing, so door_open and door_shut
                // would both be "door". The object's row is looked up by the full name, and the
                // first suitable bone decides the flag.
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
    // The reports come in the order of these cards, so one index serves both.
    const auto cards = walk->kindsOfCard();
    const auto reports = walk->walkAll();
    for (size_t i = 0; i < reports.size(); ++i) {
        for (const std::string& problem : reports[i].problems) ADD_FAILURE() << problem;
        EXPECT_EQ(reports[i].waste, "") << "its last line costs points each time, and changes nothing";
        std::cout << concat("# ", chapter.code, " for ", walk->describe(cards[i]), ": ", reports[i].states,
                            " states. The cheapest solution costs ", reports[i].cost, " points, and guessing ", reports[i].costOfGuessing,
                            ".\n");
        // Printed only if it differs from the solution for the card before, to keep the log short.
        if (i == 0 || reports[i].solution != reports[i - 1].solution) std::cout << reports[i].solution;
    }
    if (!chapter.isMainChapter()) return;

    // The first case forgives a player who guesses. From the fourth on only thinking helps, and a card that was grown a little.
    constexpr int Forgiving = 0, FirstStrict = 3;
    // The limits below are measured with the first kind of card alone.
    const int penalty = ChapterStatWorker::getStat("H", chapter.code)->value, guessing = reports[0].costOfGuessing;
    std::cout << concat("# The first card has ", pointsOfCard(0), " points here; grown once ", pointsOfCard(1), ", twice ", pointsOfCard(2),
                        ".\n");
    // A solution of 60 points with a penalty of 5 would need a card with more than 65 points when
    // grown once, and more than 70 when grown twice. The comparison is strict, so a point has to
    // be left over.
    for (const int times : {1, 2})
        EXPECT_LT(reports[0].cost + times * penalty, pointsOfCard(times))
            << "too dear: a card that was grown " << times << "x runs out if its player is wrong " << times << "x";
    if (chapter.idx == Forgiving) EXPECT_LT(guessing, pointsOfCard(0)) << "too dear: most of those who guess lose the first case";
    if (chapter.idx >= FirstStrict) EXPECT_GT(guessing, pointsOfCard(2)) << "too cheap: most of those who guess win";
}

TEST_P(Case, ItsCheapestSolutionPlaysOnTheScreenWithTheFirstCard)
{
    const CharData& card = *player().equipCharData;
    const std::string solution = walk->walk({card.getInvestigationId(), card.totals()}).solution;
    // Without a solution the script below would consist of its closing lines alone, and its
    // failure would say little.
    ASSERT_NE(solution, "");
    // The solution is itself a script, and each of its lines has to end with a line break for the
    // next command to stand alone.
    play(solution + "read\nexpect case waits clear");

    // After a refused end any touch brings it back, so the last picture may nowhere leave a tap to its ground, which no rule hears of.
    play("server code -9 next on ingame/end\npress ok_button\npress ok_button");
    const auto bones = screen::all<SceneController>().at(0)->bones();
    const auto ground = std::ranges::find(bones, "sceneImg", [](auto& bone) { return bone->name; });
    ASSERT_NE(ground, bones.end());
    std::string deaf;
    // Probes the middle of every 40 by 40 square of the screen, 18 rows of 32 points, and collects
    // those where the touch would land on the ground picture.
    for (double y = 20; y < 720; y += 40)
        for (double x = 20; x < 1280; x += 40)
            if ((*ground)->display->contains(engine::stage().root->hitTest({x, y}))) deaf += concat(x, ' ', y, '\n');
    EXPECT_EQ(deaf, "");
    // Touches the screen once more after the refused end, and the case has to reach its end this
    // time.
    play("tap 640 700\nread\nexpect case waits clear");

    // The game would show an empty place for these, and say nothing.
    for (const IvtFunction& rule : rules.functions)
        for (const IvtResultCue& cue : rule.resultList) {
            // A tool needs two pictures, one under its own name and one with _B added.
            if (cue.type == IvtResultType::TOOL) EXPECT_TRUE(hasTexture(cue.name) && hasTexture(cue.name + "_B")) << cue.name;
            if (cue.type == IvtResultType::OPEN_POPUP) EXPECT_TRUE(hasTexture(IvtPopupWorker::getPopup(cue.name).Image)) << cue.name;
        }
    EXPECT_FALSE(RecallWorker::getRecallByChapterCode(chapter.code).empty());
}

// The code serves as the test's name, so it may hold only letters, digits and underscores, which
// is what GoogleTest accepts.
INSTANTIATE_TEST_SUITE_P(Content, Case, testing::ValuesIn(chaptersWithRules()), [](auto& info) { return info.param; });

} // namespace

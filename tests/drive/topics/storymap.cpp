// The nodes of the story map, by their chapters' numbers.
#include "game/menu/menupagecontroller.h"
#include "game/progress/chapterinfomanager.h"
#include "game/storymap/map/chapter_nodes.h"
#include "game/ui/popuptype.h"
#include "tests/drive/scenario.h"
#include "tests/drive/screen.h"

namespace {

// Its centre, (640, 365), is where drags start and about which the fingers of a pinch are placed.
constexpr Rect BetweenTheBars{0, 100, 1280, 530};

const Chapter_nodes* nodeOf(int chapter)
{
    for (const auto* node : screen::all<Chapter_nodes>())
        if (node->getChapterModel().idx == chapter) return node;
    return nullptr;
}

std::optional<Point> reachNode(Game& game, int chapter)
{
    const Chapter_nodes* node = nodeOf(chapter);
    // There is no point to tap while the node is missing, or while what lies at the centre is not
    // part of the current page, such as something covering the map.
    if (!node || !menu().currentMenuPage()->contains(engine::stage().root->hitTest(BetweenTheBars.centre()))) return {};
    // A function and not a value, since the drag moves the node and the place must be measured
    // again afterwards.
    const auto centre = [node] { return node->toStage({Chapter_nodes::BG_WIDTH / 2, Chapter_nodes::BG_HEIGHT / 2}); };
    // The drag goes as far as the node is off, the other way. A node at (1500, 365) gives an end
    // at (-220, 365), which is 860 to the left.
    if (!BetweenTheBars.contains(centre()))
        game.drag(BetweenTheBars.centre(), BetweenTheBars.centre() + BetweenTheBars.centre() - centre());
    return centre();
}

void tapChapter(Scenario& scenario, Words& words)
{
    scenario.tapOnce([&scenario, chapter = words.integer()] { return reachNode(scenario.game, chapter); });
}

// Two fingers about the middle of the screen, until they are so many times as far apart.
void pinch(Scenario& scenario, Words& words)
{
    constexpr int Moves = 10;
    constexpr double Reach = 200;
    const double factor = words.number();
    for (int move = 0; move <= Moves + 1; ++move) {
        // Equal ratios, not equal distances: for a factor of 2 the reach goes 200, 214 and so on
        // to 400. The last round repeats 400 to lift the fingers.
        const double reach = Reach * std::pow(factor, std::min(move, Moves) / double(Moves));
        const auto phase = move == 0 ? Touch::Began : move <= Moves ? Touch::Moved : Touch::Ended;
        // The two fingers are touches 1 and 3 throughout, so each keeps its own track.
        for (const int side : {-1, 1}) engine::stage().touch(2 + side, phase, BetweenTheBars.centre() + Point{side * reach, 0});
        scenario.game.step();
    }
}

void offer(Scenario& scenario, Words& words)
{
    const PopupData request{PopupType::MAINCHAPTER_OPEN_POPUP, catalogue().getChapterInfoModelByIdx(words.integer())};
    menu().openMenuPage(MenuPageInfo::STORYMAP_PAGE, {.popupData = request});
    scenario.game.step();
}

Condition isOpen(Game&, Words& words)
{
    // Both words are read while the line is parsed, so a wrong line fails at once and not during
    // the wait.
    const int chapter = words.integer();
    if (!words.take("open")) throw Failure("say chapter N open");
    return [chapter] { return nodeOf(chapter) && nodeOf(chapter)->isOpened(); };
}

const Topic Storymap{{{"tap chapter", tapChapter}, {"pinch", pinch}, {"offer", offer}}, {{"chapter", isOpen}}};

} // namespace

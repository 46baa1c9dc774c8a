// Uses: driver
#include "benchmarks/figure.h"
#include "benchmarks/window.h"
#include "engine/app/application.h"
#include "engine/display/stage.h"
#include "engine/graphics/renderer.h"
#include "engine/system/memory.h"
#include "game/menu/menupagecontroller.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/chapterobjectivemanager.h"
#include "game/progress/tables.h"
#include "tests/drive/scenario.h"
#include "tests/support/guide.h"

// Times how long the story map takes to open and to drag with 164 chapters on it. It writes the
// tables and the player's progress itself, then opens the map nine times from another page and
// moves one touch over it for 300 frames. The story has to go in before the first page change, and
// after the lines that lead home. A frame here is one loop step and one paint; finishing the
// drawing is not part of it.
constexpr int Chapters = 164, Columns = 12;

// The game's share of a frame: stepping and collecting quads.
static void frame()
{
    engine::Loop::getInstance().step();
    engine::stage().paint(*engine::Application::getInstance().renderer());
}

// All in one part and all open, with three objectives each, and closer together than any real map would have them.
static void installLongStory()
{
    std::vector<std::string> chapters, objectives;
    for (int idx = 0; idx < Chapters; ++idx) {
        // Twelve to a row, 185 by 95 apart: chapter 14 lands in column 2 of row 1, at 370,95. The
        // last chapter has -1 for its next one.
        chapters.push_back(concat("A", idx, "A000,1,A", idx, ",A00,0,", idx + 1 < Chapters ? idx + 1 : -1, ",1-", idx, ",The Case of Lamp ",
                                  idx, ",81:", idx % Columns * 185, ",", idx / Columns * 95));
        // Numbers run on from chapter to chapter: chapter 5 has 15, 16 and 17, of which only 15
        // goes into the progress below.
        for (int i = 0; i < 3; ++i) objectives.push_back(concat("2:A", idx, ",A00,0,8:2,11:", idx * 3 + i));
        chapterProgress().insertMainChapter(idx, ChapterClearData::JUST_CLEARED);
        chapterProgress().insertChapterObjective(idx * 3, 1);
    }
    installSheet("Chapter", chapters);
    installSheet("Chapter_Objective", objectives);
    loadProgressTables(); // as behind the loading screen
    player().userData.nextChapter = Chapters - 1;
    chapterProgress().bLoad = true; // the reply is at hand
}

int main()
{
    engine::shareOneHeap();
    Scenario scenario;
    drawEveryFrame(scenario.game);
    scenario.playLines("home");
    installLongStory();

    std::vector<double> openings;
    for (int i = 0; i < 9; ++i) {
        // Leaves the map, so that the next change opens it again. These five steps are not timed.
        menu().changeMenuPage(MenuPageInfo::USER_INFO);
        scenario.game.step(5);
        menu().changeMenuPage(MenuPageInfo::STORYMAP_PAGE);
        openings.push_back(timed(frame));
    }
    // Shown apart, because a median of nine would hide what only the first opening costs.
    figure("storymap_first_open_164", openings.front(), "ms");
    figure("storymap_open_164", median(openings), "ms");

    int moves = 0;
    engine::stage().touch(1, Touch::Began, {640, 360});
    figure("storymap_drag_164",
           timed(300,
                 [&] {
                     ++moves;
                     // An ellipse around the middle, one turn in about 126 frames, so that each
                     // timed frame has a new position to deal with.
                     engine::stage().touch(1, Touch::Moved, {640 + 500 * std::sin(moves / 20.), 360 + 250 * std::cos(moves / 20.)});
                     frame();
                 }),
           "ms");
}

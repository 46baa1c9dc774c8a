/*
 * Reads the settings of continues and small games, one row per call, and keeps nothing. The games
 * share their first columns, which `game` reads into the common base; what is peculiar to a kind
 * stands in column 4.
 */
#include "game/guide/minigamerecords.h"
#include "game/guide/chapterrecords.h"
#include "game/guide/guidemanager.h"

namespace {

// The text is in column 5 where column 4 holds a setting of the kind. The drag game has no such
// setting, so its text moves up to 4.
IvtGameModel game(GuideRow r, int mentColumn = 5) { return {r.integer(1), r.text(2), r.integer(3), r.text(mentColumn)}; }

} // namespace

ContinueModel ContinueWorker::getContinue(int code)
{
    const GuideRow r = guideSheet("Continue").row(code);
    return {r.integer(1), r.integer(2), r.integer(3)};
}

IvtSirenModel IvtSirenWorker::getScript(const std::string& code)
{
    const GuideRow r = guideSheet("Investigation_Siren").row(code);
    return {r.integer(1), r.text(2),    r.integer(3), r.integer(4),  r.integer(5),  r.integer(6),
            r.integer(7), r.integer(8), r.integer(9), r.integer(10), r.integer(11), r.integer(12)};
}

std::vector<std::string> IvtSirenWorker::getChars(const std::string& chapter) { return ScriptWorker::getChars(chapter); }

IvtGamePressModel IvtGamePressWorker::getGame(int type)
{
    const GuideRow r = guideSheet("IvtGame_press").row(type);
    // The first value fills the base `IvtGameModel`, the second the one member that this kind
    // adds.
    return {game(r), r.integer(4)};
}

IvtGameSlideModel IvtGameSlideWorker::getGame(int type)
{
    const GuideRow r = guideSheet("IvtGame_slide").row(type);
    return {game(r), r.text(4)};
}

IvtGameDragModel IvtGameDragWorker::getGame(int type) { return game(guideSheet("IvtGame_drag").row(type), 4); }

IvtGameTouchModel IvtGameTouchWorker::getGame(int type)
{
    const GuideRow r = guideSheet("IvtGame_touch").row(type);
    return {game(r), r.integer(4)};
}

IvtGameClearModel IvtGameClearWorker::getGame(int type)
{
    const GuideRow r = guideSheet("IvtGame_clear").row(type);
    // Read with `number`, as `clear` is a double and may have a fraction.
    return {game(r), r.number(4)};
}

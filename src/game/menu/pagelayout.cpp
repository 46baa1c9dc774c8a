/*
 * Tells what surrounds a menu page: background, music, top bar, panel mode and help button. A
 * constant table has one row per page, and `pageLayout` searches it by id; a page without a row
 * gets the plain layout, so that the caller need not check for a miss. The rows are never copied
 * or changed, and a reference to one stays good for as long as the program runs.
 */
#include "game/menu/pagelayout.h"
#include "game/base/constants.h"
#include "game/resources/gamesound.h"

namespace {

using namespace MenuPageInfo;
using enum TopBarLayout;

constexpr auto Menu = GameSound::MAIN_BGM, Ready = GameSound::READY_CHAPTER;
// A null pointer makes the controller skip its call for music. Going from `ITEM_INFO` to
// `ITEM_UPGRADE`, for example, the menu's music simply plays on.
constexpr const char* PlayOn = nullptr;
// Some rows put the page's own id into the same column, as `SELECT_CHAPTER` does. Such an id must
// differ from these three values, or it would be taken for one of them.
constexpr int Nothing = PageLayout::NO_BACKGROUND, Home = PageLayout::HOME_BACKGROUND, BonusMode = PageLayout::BONUSMODE_BACKGROUND;
// This takes the value 0, so the modes that a row can really ask for begin at 1.
constexpr int Keep = PageLayout::KEEP_MODE;
// Rows that end with this flag leave the tutorial number at its default, 0.
constexpr bool Help = true, NoHelp = false;

// clang-format off
constexpr PageLayout Layouts[] = {
    // page                       background      music   top bar       mode  help button, its tutorial
    {USER_INFO,                   Home,           Menu,   InfoPanel,    1,    Help, 13},
    {USER_MANAGER,                Home,           Menu,   StatusPanel,  1,    Help, 4},
    {CHARACTERINFO,               Home,           Menu,   StatusPanel,  Keep, NoHelp},
    {CHAR_UPGRADE,                Home,           Menu,   StatusPanel,  1,    NoHelp},
    {CHAR_EVOLVE,                 Home,           Menu,   StatusPanel,  1,    NoHelp},
    {ITEM_INFO,                   Home,           Menu,   StatusPanel,  1,    NoHelp},
    {STORYBOOK,                   Home,           Menu,   StatusPanel,  1,    Help, 9},
    {SHOP_SCENE,                  Home,           Menu,   StatusPanel,  Keep, NoHelp, 10},
    {FRIEND_SCENE,                Home,           Menu,   StatusPanel,  1,    Help, 5},
    {BONUSMODE_SCENE,             Home,           Ready,  StatusPanel,  1,    NoHelp},
    {COLLECTION_SCENE,            Home,           Menu,   StatusPanel,  Keep, NoHelp},
    {COLLECTIONINFO_SCENE,        Home,           Menu,   StatusPanel,  1,    NoHelp},
    {STORYMAP_PAGE,               Nothing,        Ready,  StoryMap,     1,    Help, 1},
    {SELECT_CHAPTER,              SELECT_CHAPTER, Ready,  StartChapter, 1,    Help, 2},
    {MINI_RANKING,                MINI_RANKING,   Ready,  StatusPanel,  1,    NoHelp},
    {START_MINIGAME,              START_MINIGAME, Ready,  StatusPanel,  1,    NoHelp},
    {SELECT_MINIGAME,             BonusMode,      Ready,  StatusPanel,  1,    NoHelp},
    {MAKING_PEOPLE,               MAKING_PEOPLE,  PlayOn, Making,       Keep, NoHelp},
    {INTRO_REPLAY,                Home,           PlayOn, Intro,        Keep, NoHelp},
    {COLLECTIONINFO_ITEM_SCENE,   Home,           Menu,   StatusPanel,  1,    NoHelp},
    {ITEM_UPGRADE,                Home,           PlayOn, StatusPanel,  1,    NoHelp},
    {SCRAMBLE_RANKING,            Home,           PlayOn, StatusPanel,  2,    Help, 11},
    {SCRANBLE_TEAMSETTING,        Home,           PlayOn, StatusPanel,  2,    NoHelp},
    {HIDDEN_COLLECTION_SCENE,     Home,           PlayOn, StatusPanel,  1,    NoHelp},
    {HIDDEN_COLLECTION_KEY_SCENE, Home,           PlayOn, StatusPanel,  1,    NoHelp},
    {CAMERA_VIEW,                 Home,           PlayOn, Camera,       Keep, Help, 14},
};
// clang-format on
constexpr PageLayout Plain{NONE, Home, PlayOn, StatusPanel, 1, NoHelp};

} // namespace

// For a page without a row, the `page` field of the result is `NONE` and not the id that was asked
// for, so the id should not be read back from it.
const PageLayout& pageLayout(int page)
{
    // The first match counts, so a second row for the same page would have no effect. `MAIL_SCENE`
    // has no row, and so gets `Plain`.
    const auto found = std::ranges::find(Layouts, page, &PageLayout::page);
    return found == std::end(Layouts) ? Plain : *found;
}

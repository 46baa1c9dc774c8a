/*
 * Chooses the picture that serves as the status panel's title. `setMenuStatus` decides whether the
 * page or the bonus game gives the name, `titleOf` looks up its texture in the matching table, and
 * `setMenuToImageName` shows it. An id without a row ends as a blank title, not as an error.
 */
#include "game/menu/scenestatuspanel.h"
#include "game/base/constants.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include <span>

namespace {

using namespace MenuPageInfo;
using namespace BonusGameInfo;

struct Title {
    int of;
    const char* texture;
};
constexpr Title PageTitles[] = {
    {USER_INFO, "kr_txt_manage"},
    {USER_MANAGER, "kr_txt_manage"},
    {CHARACTERINFO, "kr_txt_charinfo"},
    {CHAR_UPGRADE, "kr_txt_upgrade"},
    {CHAR_EVOLVE, "kr_txt_evolve"},
    {ITEM_INFO, "kr_txt_item"},
    {STORYBOOK, "kr_txt_storybook"},
    {SHOP_SCENE, "kr_txt_shop"},
    {FRIEND_SCENE, "kr_txt_friend"},
    {BONUSMODE_SCENE, "txt_scramble"},
    {GAMEMODE_SCENE, "txt_storymode"},
    {COLLECTION_SCENE, "kr_txt_collection"},
    {LEVELUP_SCENE, "kr_txt_levelup"},
    {MAIL_SCENE, "kr_txt_mail"},
    {COLLECTIONINFO_SCENE, "kr_txt_character"},
    {STORYMAP_PAGE, "txt_storymode"},
    {SELECT_CHAPTER, "kr_txt_chapter"},
    {SELECT_MINIGAME, "txt_scramble"},
    {COLLECTIONINFO_ITEM_SCENE, "kr_txt_item"},
    {ITEM_UPGRADE, "txt_itemupgrade"},
    {SCRAMBLE_RANKING, "txt_scramble"},
    {HIDDEN_COLLECTION_KEY_SCENE, "kr_txt_keycut"},
};
constexpr Title GameTitles[] = {
    {BG_RAMEN, "kr_txt_ramenbro"},
    {BG_FIGHT_KING, "txt_zovuvErad"},
    {BG_PASSWORD, "kr_txt_doorlock"},
    {BG_SCRAMBLE, "txt_scramble"},
};

const char* titleOf(int id, std::span<const Title> titles)
{
    const auto found = std::ranges::find(titles, id, &Title::of);
    // An empty string and not a null pointer, since the result becomes a `std::string`, which must
    // not be made from null.
    return found == titles.end() ? "" : found->texture;
}

} // namespace

void SceneStatusPanel::setMenuStatus(int page)
{
    const bool byTeam = player().bonusType == BG_FIGHT_KING || player().bonusType == BG_SCRAMBLE;
    // The ranking is titled by its game in each case, the start and team pages only for the two
    // games above. With `BG_RAMEN`, `START_MINIGAME` is looked up among the pages, has no row
    // there and stays blank.
    const bool namesGame = page == MINI_RANKING || (byTeam && (page == START_MINIGAME || page == SCRANBLE_TEAMSETTING));
    setMenuToImageName(namesGame ? titleOf(player().bonusType, GameTitles) : titleOf(page, PageTitles));
}

// The leading `::` reaches the global function, which the member of the same name would otherwise
// hide.
void SceneStatusPanel::setMenuToImageName(const std::string& name) { texture = name.empty() ? nullptr : ::texture(name); }

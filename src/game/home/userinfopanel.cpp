/*
 * Shows the player's level and nickname on a panel that can be selected. The constructor writes
 * both and then listens to the user data, so that `showLevel` writes the level again at each
 * change.
 */
#include "game/home/userinfopanel.h"
#include "game/base/formatting.h"
#include "game/guide/phrases.h"
#include "game/player/playerdatamanager.h"

namespace {

constexpr Rect CaptionBox{0, 14, 32, 26}, LevelBox{32, 1, 62, 44}, NickNameBox{102, 6, 234, 36};
constexpr double MaxLevelSize = 24; // three letters in the room of two digits
const TextStyle Caption{.size = 19, .colour = Palette::Amber, .align = Align::Left};
const TextStyle Level{.size = 36, .colour = Palette::Amber, .align = Align::Left};
const TextStyle NickName{.size = 26, .colour = Palette::Cream, .align = Align::Left};

} // namespace

UserInfoPanel::UserInfoPanel()
{
    UserData& user = player().userData;
    add(at(CaptionBox, make<Text>(Caption, phrase(Phrases::Level))));
    level_ = add(at(LevelBox, make<Text>(Level, insertZero(user.level()))));
    add(at(NickNameBox, make<Text>(NickName, user.nickName)));
    createSelectPanel();
    user.change.on(this, &UserInfoPanel::showLevel);
}

void UserInfoPanel::showLevel()
{
    const int level = player().userData.level();
    const bool atTop = level >= UserData::USER_MAX_LEVEL;
    // From `USER_MAX_LEVEL` upwards a word stands in place of the number.
    level_->text(atTop ? phrase(Phrases::Max) : insertZero(level));
    // Set on both paths, so the size fits the text just written: 24 for the word, 36 for digits.
    level_->style.size = atTop ? MaxLevelSize : Level.size;
}

/*
 * Shows the way to the next level as a gauge and a percentage. `show` runs at the start and at
 * each change of the user data, and also prepares the exact figures as text, which `describe`
 * sends out as a tooltip.
 */
#include "game/home/userlevelinfo.h"
#include "game/base/constants.h"
#include "game/base/events.h"
#include "game/player/percentoflevel.h"
#include "game/player/playerdatamanager.h"
#include "game/ui/look.h"

namespace {

constexpr double Height = 24;
constexpr Rect Bar{0, 0, 245, 8}, PercentBox{Bar.width + 5, -8, 50, Height};
// Wider and higher than the bar, which is only 8 high and hard to hit: it spans 250 + 50 + 40 =
// 340 across and -12 to 12 down.
constexpr Rect TouchBox{0, -Height / 2, PercentBox.x + PercentBox.width + 40, Height};
constexpr Point TooltipPlace{14, 3 * Height}; // on the stage
const TextStyle Percent{.size = 17, .colour = Palette::Text, .align = Align::Left};

} // namespace

UserLevelInfo::UserLevelInfo()
{
    bar_ = add(percentGauge(Bar));
    percent_ = add(at(PercentBox, make<Text>(Percent)));
    add(at(TouchBox, touchArea(1, 1)));
    touched.on(this, &UserLevelInfo::describe);
    player().userData.change.on(this, &UserLevelInfo::show);
    show();
}

void UserLevelInfo::show()
{
    const UserData& user = player().userData;
    // At the top level, or with a total of 0, there is nothing to measure: the bar stands full and
    // both texts are empty. The test also keeps a total of 0 out of `percentOfLevel`.
    const bool hasNext = user.level() < UserData::USER_MAX_LEVEL && user.totalExp() > 0;
    const int percent = hasNext ? percentOfLevel(user.exp(), user.totalExp()) : 100;
    bar_->value(percent);
    percent_->text(hasNext ? concat(percent, "%") : "");
    desc_ = hasNext ? concat(user.exp(), "/", user.totalExp()) : "";
}

void UserLevelInfo::describe(const Touch& touch) const
{
    if (!touch.lifted()) return;
    MenuUIEvent::getInstance().select_desc_panel.emit({MenuDescType::MD_LEVEL_PROGRASS, desc_, TooltipPlace.x, TooltipPlace.y, "bottom"});
}

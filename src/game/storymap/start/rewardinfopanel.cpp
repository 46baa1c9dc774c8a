/*
 * Fills and animates a bubble for one reward at a time. `initChar` and `initItem` differ in the
 * hint they pass to `open`, which rebuilds the contents, springs the bubble up and sets a timer.
 * `endMotion` shrinks it again, called by that timer or from outside.
 */
#include "game/storymap/start/rewardinfopanel.h"
#include "engine/core/scheduler.h"
#include "game/cards/chardisplays.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"

namespace {

constexpr auto Opens = "Sound_20";

constexpr Skin Bubble{"info_popup", {12, 12, 184, 62}};
constexpr double MinWidth = 208, Height = 86, NameMargin = 5, ArrowOverlap = 3;
constexpr double NameLine = 21, RowLine = 59; // from the bubble's top
const TextStyle Name{.size = 20, .colour = Palette::Cream}, ItemType{.size = 20, .colour = Palette::Text};
constexpr double OpenSeconds = 0.6, StaySeconds = 5, CloseSeconds = 0.1;

} // namespace

RewardInfoPanel::RewardInfoPanel()
{
    touchable = false;
    scale(0);
}

void RewardInfoPanel::initChar(const CharInfoData& info)
{
    open(info.charName, info.charType, make<CharGradeAble>(info.grade, info.upgradeAbleLevel));
}

void RewardInfoPanel::initItem(const ItemData& item) { open(item.itemName, item.type, make<Text>(ItemType, item.getType())); }

void RewardInfoPanel::open(const std::string& name, int type, Ref<DisplayObject> hint)
{
    removeChildren();
    const auto arrow = image("menu_info_popup_point");
    const auto title = make<Text>(Name, name);
    // The origin is the arrow's tip, so the bubble lies above zero. With an arrow 20 high the top
    // is 3 - 20 - 86 = -103 and the bubble ends at -17, 3 into the arrow.
    const double top = ArrowOverlap - arrow->height() - Height;
    fullWidth_ = std::max(MinWidth, title->width() + 2 * NameMargin);
    add(at(-fullWidth_ / 2, top, scale9(Bubble, fullWidth_, Height)));
    add(arrow)->alignPivot(0.5, 1);
    add(at(0, top + NameLine, centred(title)));

    const auto row = make<Container>();
    row->add(make<CharInfoNameType>(type, ""))->alignPivot(1, 0.5);
    row->add(hint)->alignPivot(0, 0.5);
    add(at(0, top + RowLine, centred(row)));

    open_ = true;
    scale(0);
    stopTweens(*this);
    tween(*this, OpenSeconds, {{scaleX, 1}, {scaleY, 1}}, {.ease = Ease::ElasticOut});
    // A timer left from an earlier reward belongs to the old showing and must not close this one
    // early.
    showing_.renew();
    engine::after(StaySeconds, {&showing_, [this] { endMotion(); }});
    effectSound(Opens);
}

void RewardInfoPanel::endMotion()
{
    // A second call finds it closed and leaves the shrinking alone.
    if (!std::exchange(open_, false)) return;
    showing_.renew();
    stopTweens(*this);
    tween(*this, CloseSeconds, {{scaleX, 0}, {scaleY, 0}});
}

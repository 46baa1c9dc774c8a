/*
 * Lays out one mission row and swaps its reward button for a tick once the reward is claimed. The
 * row reads a mission record that it holds by reference: icon and title come first, then a gauge
 * while the goal is unreached, then the button or the tick. A tap sends out the mission's number
 * together with makeComplete as the callback, and that call redraws the corner and writes the
 * claim back into the record.
 */
#include "game/storybook/storybookslot.h"
#include "engine/display/progressbar.h"
#include "game/base/constants.h"
#include "game/base/events.h"
#include "game/resources/pictures.h"
#include "game/ui/basebutton.h"
#include "game/ui/label.h"
#include "game/ui/rewardkind.h"

namespace {

constexpr MenuText Taken{139};
constexpr const char* Icons[] = {"menu_icon_storymode", "menu_icon_bonusmode", "menu_icon_characteradmin", "menu_icon_allquestclear",
                                 "menu_icon_storequest"};
constexpr Rect Bar{880, 16, 115, 16}, Reward{1015, 4, 172, 61};
constexpr double RewardIconHeight = 54;

constexpr ButtonLook GetRewardButton{ButtonType::GET_REWARD_BUTTON, {"login_bt2"}, "login_bt4"};

} // namespace

void StoryBookSlot::build()
{
    const StoryBookMissionData& mission = *mission_;
    const bool reached = mission.bClear || mission.bComplete;
    add(at({0, 71, 1195, 1}, image("main_login_bg_1_line")));
    // A negative number turns into a huge size_t and fails the same test, so a bad icon leaves the
    // row without a picture.
    if (size_t(mission.icon) < std::size(Icons)) add(at(12, 6, image(Icons[mission.icon])));
    add(label({90, 20, 762, 30}, 24, reached ? Palette::Amber : Palette::Text, mission.title, Align::Left));
    if (!reached && mission.maxMissionCount > 0) showProgress();
    mission.bComplete ? makeComplete() : showReward();
}

void StoryBookSlot::showProgress()
{
    // build has checked that the goal is above zero, so the division holds; 3 of 8 gives 37.5.
    const int done = mission_->currentMissionCount, goal = mission_->maxMissionCount;
    add(percentGauge(Bar))->value(done <= goal ? 100. * done / goal : 0);
    const auto whole = add(label({Bar.x, 38, Bar.width, 22}, 16, 0xA6937C, concat("/ ", goal), Align::Right));
    // The count ends 6 units left of the goal's measured text, so that two labels in two colours
    // read as one "3 / 8".
    add(label({Bar.x, 38, Bar.width - whole->textBounds().width - 6, 22}, 16, Palette::Amber, concat(done), Align::Right));
}

void StoryBookSlot::showReward()
{
    const bool claimable = mission_->isClaimable();
    button_ = add(at(Reward.x, Reward.y, make<BaseButton>(claimable ? GetRewardButton : GetRewardButton.skinned({"login_bt4"}))));
    // A price type outside this range still shows its amount, but no picture.
    if (mission_->priceType >= 0 && mission_->priceType <= RewardInfo::GOLD) {
        const auto icon = button_->add(at(14, 4, image(RewardKind::of(mission_->priceType).listPicture)));
        icon->scale(RewardIconHeight / icon->height());
    }
    button_->add(label({70, 0, 90, Reward.height}, 22, claimable ? Palette::White : 0x7D7D7D, concat(int(mission_->priceValue))));
    button_->button_click.on(this, [this] {
        StorybookEvent::getInstance().getStorybookReward.emit(mission_->myStoryNo, {this, &StoryBookSlot::makeComplete});
    });
    if (!claimable) button_->btnDisable();
}

void StoryBookSlot::makeComplete()
{
    // When build calls this for a mission claimed earlier, no button has been made and the
    // reference is empty.
    discard(button_);
    add(at({Reward.x + 6, 18, 39, 35}, image("img_check")));
    add(label({Reward.x + 50, Reward.y, 120, Reward.height}, 24, 0xFF934B, Taken(), Align::Left));
    mission_->bComplete = true;
}

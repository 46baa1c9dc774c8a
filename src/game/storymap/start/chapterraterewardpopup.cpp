/*
 * Lists the rate rewards of the chapter held by the current run, one row for each tier that has a
 * reward. init() does all the work: it reads the chapter, asks rateRewardState() how each such
 * tier stands, and lets the row draw itself to match. Nothing is updated afterwards, so the marks
 * show the state at the time of opening.
 */
#include "game/storymap/start/chapterraterewardpopup.h"
#include "game/player/chapterrun.h"
#include "game/resources/pictures.h"
#include "game/storymap/chapterrules.h"

namespace {

constexpr MenuText Reached{139}, RateRewards{292}, GivenAtTheResult{293}, PartlyFound{332}, AllFound{333};

constexpr Point Size{822, 479}, FirstRow{30, 146};
constexpr double LineTop = 92, RowStep = 104;
const TextStyle Line{.height = 40, .size = 22};

constexpr Point RowSize{762, 96}, IconCentre{58, 48}, LabelPlace{112, 14}, ContentPlace{112, 46}, CheckCentre{618, 48}, MarkPlace{640, 30};
constexpr double IconSide = 60;
const TextStyle Label{.width = 470, .height = 30, .size = 20, .colour = Palette::Amber, .align = Align::Left, .html = true};
const TextStyle Content{.width = 470, .height = 36, .size = 26, .colour = Palette::Cream, .align = Align::Left};
const TextStyle Mark{.width = 110, .height = 36, .size = 22, .colour = Palette::Lamp, .align = Align::Left};

constexpr int NoReward = -1;

Ref<Image> getRewardImage(int rewardType)
{
    // Types 1 and 2 are brought to the icon's side of 60, while 0 and 3 keep their picture's own
    // size. An unknown type gives an empty image, so the row still appears with its text.
    switch (rewardType) {
    case 0: return image("menu_icon_ticket");
    case 1: return sized(IconSide, IconSide, image("Image_22"));
    case 2: return sized(IconSide, IconSide, image("Image_8"));
    case 3: return image("menu_icon_subchapter");
    default: return make<Image>();
    }
}

struct ChapterRateRewardSlot : Container {
    ChapterRateRewardSlot(const ChapterInfoModel::RateReward& reward, RateRewardState state)
    {
        add(sized(RowSize.x, RowSize.y, image("main_login_bg_1")));
        add(at(IconCentre, centred(getRewardImage(reward.rewardType))));
        // Only a rate of exactly 100 takes the wording for everything found; 30 and 60 share the
        // other.
        add(at(LabelPlace, make<Text>(Label, concat(reward.rate, "% ", reward.rate == 100 ? AllFound() : PartlyFound()))));
        add(at(ContentPlace, make<Text>(Content, reward.rewardContent)));
        // Any state other than Unreached gets the check and the mark.
        if (state == RateRewardState::Unreached) return;
        add(at(CheckCentre, centred(image("common_icon_check2"))));
        add(at(MarkPlace, make<Text>(Mark, Reached())));
    }
};

} // namespace

void ChapterRateRewardPopup::init()
{
    setBg(Size.x, Size.y);
    setPopupTitle(RateRewards());
    usableCloseButton(true);
    addText(Line, LineTop, GivenAtTheResult());

    const Chapter chapter = run().nowChapterInfo;
    // A null chapter ends the loop at once and leaves just the heading and the line beneath it.
    // The row's place comes from the tier's index, not from a count of rows shown: tier 2 stands
    // at 146 + 2 * 104 = 354 even if tier 1 has no reward and its place stays blank.
    for (size_t tier = 0; chapter && tier < chapter->rateRewards.size(); ++tier)
        if (const auto& reward = chapter->rateRewards[tier]; reward.rewardType != NoReward)
            attachContainer(make<ChapterRateRewardSlot>(reward, rateRewardState(*chapter, tier)), FirstRow.x, FirstRow.y + tier * RowStep);
}

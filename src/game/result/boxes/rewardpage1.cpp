/*
 * Shows the boxes and settles which reward each one reveals. The rewards go by the order of the
 * picks: the first gets entry 0 and the second entry 1, whichever box is touched. `pick` opens the
 * boxes together, which stops their clicks, and brings the buttons in after a delay. One more pick
 * goes through `askForOneMore` to the server, and only its consent lets `oneMoreAnswered` close
 * the remaining boxes for another `pick`.
 */
#include "game/result/boxes/rewardpage1.h"
#include "engine/core/scheduler.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"
#include "game/result/boxes/btn_selectagain.h"
#include "game/result/boxes/rewardbox.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/popupmanager.h"
#include "game/ui/resultbuttons.h"

namespace {

constexpr MenuText BuyMoreCubic{76};
constexpr ErrorText NoMorePicks{9}, NotEnoughCubic{10};
constexpr auto BoxPicked = "Sound_76", OneMoreBought = "Sound_77", Fanfare = "Sound_78";
constexpr int NothingOnOffer = -2, TooPoor = -7;

constexpr double Width = GameInfo::GAME_WIDTH, Height = GameInfo::GAME_HEIGHT;
constexpr Rect Counter{0, 500, Width, 220};
constexpr Rect TopLine{21, 5, 1238, 40}, BottomLine{21, Height - 40 + 30, 1238, 40};
constexpr Point TitlePlace{525, 45}, OneMorePlace{295, 584}, OkPlace{650, 584};
constexpr double BoxY = 346, FirstBoxX[] = {250, 640, 1030}, SecondBoxX[] = {480, 800};
constexpr double ChoiceDelay = 3, LastOkDelay = 2;

void fadeIn(DisplayObject& object, double seconds)
{
    object.visible = true;
    object.alpha = 0;
    tween(object, seconds, {{object.alpha, 1}});
}

} // namespace

RewardPage1::RewardPage1(BoxRewards rewards) : rewards_(std::move(rewards))
{
    const Texture picture = run().nowChapterBg;
    add(sized(Width, Height, make<Image>(picture ? picture : resources().getBackground(ResourceManager::BG_MENU))));
    if (!picture) add(darkSheet(0.5));
    add(at(Counter, image("chapter_box_counter")));
    add(at(TopLine, image("common_line_deco4")));
    const auto bottomLine = add(at(BottomLine, image("common_line_deco4")));
    // Negated, not set to -1, so that the scale given by the placing is kept.
    bottomLine->scaleY = -bottomLine->scaleY;
    fadeIn(*add(at(TitlePlace, image("reward_storyclear"))), 1);

    for (size_t i = 0; i < boxes_.size(); ++i) {
        boxes_[i] = add(make<RewardBox>(Point{FirstBoxX[i], BoxY}));
        boxes_[i]->button_click.on(this, [this, i] { pick(*boxes_[i]); });
    }

    oneMore_ = add(at(OneMorePlace, buttons().getButton<Btn_selectAgain>()));
    oneMore_->button_click.on(this, &RewardPage1::askForOneMore);
    ok_ = add(at(OkPlace, make<Btn_rewardOk>()));
    ok_->button_click.on(this, [this] {
        // Set first, so that a second touch while the page fades out cannot emit `next` again.
        touchable = false;
        next.emit();
    });
    oneMore_->visible = ok_->visible = false;
    effectSound(Fanfare);
}

void RewardPage1::pick(const RewardBox& picked)
{
    effectSound(BoxPicked);
    for (int shown = tryCnt_; const auto& box : boxes_) {
        const bool isIt = box.get() == &picked;
        // On the first pick the other boxes get entries 1 and 2. On the second, `shown` starts at
        // 1 and the box picked earlier still counts, although its `boxOpen` does nothing: if it
        // comes first it takes 2, and the last box would get 3 without the `min`.
        box->boxOpen(rewards_[isIt ? tryCnt_ : std::min(++shown, 2)], isIt);
    }
    if (++tryCnt_ == 1) {
        engine::after(ChoiceDelay, {this, [this] { fadeIn(*oneMore_, 0.5), fadeIn(*ok_, 0.5); }});
    } else {
        // `oneMore_` stays hidden now, so the picks end at two and the OK button stands alone in
        // the middle.
        ok_->x = (Width - ok_->width()) / 2;
        engine::after(LastOkDelay, {this, [this] { fadeIn(*ok_, 0.5); }});
    }
}

void RewardPage1::askForOneMore()
{
    retention("reward_enter_oneMore");
    // Checked here to offer the shop without a request; the server can still refuse with TooPoor.
    if (oneMore_->price > player().userData.cash()) {
        askPopupNormal(BuyMoreCubic(), {this, [] { popups().getPopup(PopupType::GAME_SHOP_POPUP); }});
        return;
    }
    effectSound(OneMoreBought);
    api().secondGacha({this, &RewardPage1::oneMoreAnswered});
}

void RewardPage1::oneMoreAnswered(const Reply& reply)
{
    // A refusal leaves the page as it is, so the player can ask again or go on with OK.
    if (!reply.ok()) return messageRefusal(reply, {{TooPoor, NotEnoughCubic()}, {NothingOnOffer, NoMorePicks()}});

    oneMore_->visible = ok_->visible = false;
    for (int place = 0; const auto& box : boxes_) {
        // `place` counts only the boxes that stay, as there are just two places: with the middle
        // box picked, the left one goes to 480 and the right one to 800.
        if (box->picked())
            box->visible = false;
        else
            box->boxClose({SecondBoxX[place++], BoxY});
    }
}

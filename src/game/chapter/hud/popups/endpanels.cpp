/*
 * Builds the closing panels in two steps. The base constructor darkens the scene while words and
 * buttons stay hidden; once that is done, enter shows content_, lets buttons_ drop and then emits
 * arrived. The derived constructors fill both containers and start their own fades at once, so
 * those delays count from construction and not from enter. The buttons pass a tap on to the
 * callbacks and leave the panel standing.
 */
#include "game/chapter/hud/popups/endpanels.h"
#include "engine/core/scheduler.h"
#include "game/chapter/hud/overlay.h"
#include "game/menu/counters/counterpanel.h"
#include "game/player/shopdata.h"
#include "game/resources/pictures.h"
#include "game/ui/pricetag.h"

namespace {

constexpr ButtonText Continue{19}, Exit{34};
constexpr MenuText YourCubics{417};

constexpr double Dim = 0.5, DimSeconds = 0.1, Drop = 30, DropSeconds = 0.2, WipeSeconds = 0.5;
constexpr Rect Frame{0, 130, 1280, 340}, Foot{0, 470, 1280, 250};
constexpr double KickerY = 222, VerdictY = 308, OfferY = 412;
constexpr Rect OkBox{486, 508, 307, 80}, ReplayBox{338, 500, 290, 68}, ExitBox{652, 500, 290, 68}, LoneExitBox{495, 500, 290, 68};
constexpr Rect CashTitleBox{340, 596, 250, 62};
constexpr Point CashPlace{608, 596};
const TextStyle CashTitle{.size = 24, .colour = Palette::Cream, .align = Align::Right};

constexpr auto ExitButton = CancleButton.labelled(Exit);
constexpr auto ReplayLook =
    ButtonLook{ButtonType::CHAPTER_REPLAY_BUTTON, {"common_action_btn_normal", {5, 10, 191, 61}}}.labelled(Continue);

// The paid continue, with its price at the left.
class ChapterReplayButton : public BaseButton {
public:
    explicit ChapterReplayButton(int price) : BaseButton(ReplayLook)
    {
        add(at(PricePlace, make<PriceTag>(PriceType::CUBIC, price)));
        label_->style.align = Align::Left;
    }

private:
    static constexpr Point PricePlace{24, 17};
    static constexpr Rect LabelBox{134, 14, 142, 40};

    // Keeps the label to the right of the price, which takes the left part of the button.
    void layOut() override { at(LabelBox, label_); }
};

} // namespace

EndPanel::EndPanel()
{
    const auto backdrop = add(darkSheet(0));
    content_ = add(untouchable(make<Container>()));
    content_->visible = false;
    content_->add(at(Foot, image("img_chapter_end_foot")));
    buttons_ = add(at(0, -Drop, untouchable(make<Container>())));
    buttons_->alpha = 0;
    tween(*this, DimSeconds, {{backdrop->alpha, Dim}}, {.done = {this, &EndPanel::enter}});
}

void EndPanel::enter()
{
    content_->visible = true;
    const auto arrive = [this] {
        // Comes 0.1 + 0.2 seconds after construction. Touches are allowed before the signal, so
        // listeners find the buttons ready.
        buttons_->touchable = true;
        arrived.emit();
    };
    tween(*this, DropSeconds, {{buttons_->y, 0}, {buttons_->alpha, 1}}, {.done = {this, arrive}});
}

Ref<Image> EndPanel::addPicture(const std::string& name, double centreY)
{
    return content_->add(at(Frame.centre().x, centreY, centred(image(name))));
}

void EndPanel::fadeIn(DisplayObject& object, double delay, double seconds)
{
    // Hidden at once, or the object would stand at full strength until the delay has passed.
    object.alpha = 0;
    engine::after(delay, {&object, [&object, seconds] { tween(object, seconds, {{object.alpha, 1}}); }});
}

InvestigationChapterClear::InvestigationChapterClear(Callback<> ok)
{
    const auto wipe = content_->add(make<Container>());
    wipe->add(at(Frame, image("img_chapter_clear_bg")));
    // The clip opens from 1 to 1280 wide and so uncovers the frame from the left. It starts with
    // the constructor, so its first 0.1 seconds pass while content_ is still hidden.
    wipe->clip = Rect{Frame.x, Frame.y, 1, Frame.height};
    tween(*wipe, WipeSeconds, {{wipe->clip->width, Frame.width}});
    fadeIn(*addPicture("clear_ment2", KickerY), 0.5, 0.5);
    fadeIn(*addPicture("clear_ment", VerdictY), 1, 0.5);
    buttons_->add(at(OkBox, make<BaseButton>(OKButton)))->button_click.on(this, [ok] { ok(); });
}

InvestigationChapterFail::InvestigationChapterFail(int failType, int price, bool mayContinue, Callback<> replay, Callback<> exit)
{
    // Any other fail type leaves out the offer and its button, and the exit moves to the middle:
    // 495 + 290 / 2 = 640.
    const bool offersContinue = failType == WITH_CONTINUE;
    content_->add(at(Frame, image("img_chapter_fail_bg")));
    fadeIn(*addPicture("clear_ment2", KickerY), 0.5, 1.5);
    fadeIn(*addPicture("clear_ment1", VerdictY), 1, 1.5);

    if (offersContinue) {
        addPicture("chapter_fail_txt", OfferY);
        const auto button = buttons_->add(at(ReplayBox, make<ChapterReplayButton>(price)));
        button->button_click.on(this, [replay] { replay(); });
        // The button stays in view with its price even when it cannot be used.
        if (!mayContinue) button->btnDisable();
    }
    buttons_->add(at(offersContinue ? ExitBox : LoneExitBox, make<BaseButton>(ExitButton)))->button_click.on(this, [exit] { exit(); });

    // Subscribing this late is in time, since arrived is emitted by a tween that ends after the
    // constructor.
    arrived.on(this, [this] {
        content_->add(at(CashTitleBox, make<Text>(CashTitle, YourCubics())));
        content_->add(at(CashPlace, make<CounterPanel>(CashPanel)));
    });
}

/*
 * Builds the common dialogs. Each `init` makes the frame, the text and the buttons; the setters
 * then change those parts, so they must not be called before it. The dialogs differ in when they
 * answer: `NotiPopup` and `StringSimplePopup` go first and call back afterwards,
 * `AskNextStepPopup` calls back while it is still open, and the shutdown and alert dialogs end the
 * game.
 */
#include "game/ui/commonpopups.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"
#include "game/ui/rewardtag.h"

namespace {

constexpr ButtonText NoticeTitle{61};
constexpr PopupText TryAgainLater{25};
constexpr EmbedText BuiltInNoticeTitle{18};
constexpr ErrorText UnderMaintenance{24};
constexpr double TextTop = 92; // below the title band
const TextStyle Body{.height = 220, .size = 30, .leading = 6};
const TextStyle Message{.width = 646, .height = 96, .size = 30, .leading = 6}, GiftText{.width = 622, .height = 64, .size = 30};
constexpr double MessageTop = 154, GiftTextTop = 128;
constexpr Point GiftPlace{285, 241};

} // namespace

void NotiPopup::init()
{
    setBg();
    setPopupTitle(NoticeTitle());
    desc_ = addText(Body, TextTop, TryAgainLater());
    addButton(OKButton, Place::Middle, {this, &NotiPopup::ok});
}

void NotiPopup::ok()
{
    // The notice goes first, so that the return function can open another dialog without this one
    // in the way.
    remove();
    std::exchange(return_, {})();
}

void StringSimplePopup::init()
{
    setBg();
    setPopupTitle(NoticeTitle());
    desc_ = addText(Message, MessageTop);
    addButton(OKButton, Place::Middle, {this, &StringSimplePopup::close});
}

void StringSimplePopup::close()
{
    // OK and the back key both lead here. Once the message has ended, a further call must not
    // remove it again or run the completion.
    if (ended()) return;
    remove();
    std::exchange(completion_, {})();
}

void NotiSystemGiftPopup::init()
{
    setBg();
    desc_ = addText(GiftText, GiftTextTop);
    addButton(OKButton, Place::Middle, {this, &NotiSystemGiftPopup::close});
}

void NotiSystemGiftPopup::setData(const std::string& title, const std::string& text, int rewardKind, double amount)
{
    setPopupTitle(title);
    TextPopup::setData(text);
    // Takes away the tag of an earlier call, which would otherwise stay beneath the new one.
    discard(reward_);
    reward_ = attachContainer(make<RewardTag>(rewardKind, amount), GiftPlace.x, GiftPlace.y);
}

void AskNextStepPopup::init()
{
    setBg();
    setPopupTitle(BuiltInNoticeTitle());
    desc_ = addText({.width = frameSize().x, .height = 220, .size = 30, .leading = 6}, TextTop);
    cancelButton_ = addButton(CancleButton, Place::Left, {this, &AskNextStepPopup::no});
    okButton_ = addButton(OKButton, Place::Right, {this, &AskNextStepPopup::yes});
    // Kept because `setData` may move OK to the middle, and a later call that shows Cancel has to
    // put it back.
    okBesideCancel_ = okButton_->x;
}

void AskNextStepPopup::setData(const std::string& text, bool cancelButtonVisible, double textHeight)
{
    TextPopup::setData(text);
    // -1 means that no height was given and keeps the present one, which is 220 after `init`.
    if (textHeight != -1) desc_->height(textHeight);
    cancelButton_->visible = cancelButtonVisible;
    // Alone, OK is centred: in a frame 900 wide, a button of 302 goes to (900 - 302) / 2 = 299.
    okButton_->x = cancelButtonVisible ? okBesideCancel_ : (frameSize().x - okButton_->width()) / 2;
}

void AskNextStepPopup::setFunction(Callback<> confirm, Callback<> cancel)
{
    confirm_ = std::move(confirm);
    cancel_ = std::move(cancel);
}

void AskNextStepPopup::yes(const ButtonClickData& click)
{
    button_click.emit(click);
    confirm_(); // also when a listener has closed the question
    close();
}

void AskNextStepPopup::no()
{
    // Unlike `yes`, this emits no `button_click`, so a listener there never hears of a refusal.
    cancel_();
    close();
}

void AskNextStepTitlePopup::init()
{
    setBg(816, 474);
    at(0, 22, titleName_)->height(48);
    titleName_->style.size = 35;
    usableCloseButton(true);
    // Inserting at the index of `titleBG_` pushes that one up by a place, so the gradient lies
    // directly beneath it.
    popupContainer_->addAt(popupContainer_->indexOf(titleBG_.get()), at(2, 17, scale9({"common_bg_gradient"}, 812, 58)));
    desc_ = addText({.width = 660, .height = 228, .size = 28, .leading = 6}, TextTop + 8);
    attachContainer(untouchable(scale9(Skins::Divider)), 88, 338)->width(640);
    addButton(OKButton, Place::Middle, {this, [this](const ButtonClickData& click) { button_click.emit(click); }});
}

void AskNextStepTitlePopup::setData(const std::string& title, const std::string& text)
{
    setPopupTitle(title);
    TextPopup::setData(text);
}

void SystemShutDownPopup::init()
{
    setBg(920, 350);
    titleBG_->visible = false;
    desc_ = addText({.width = frameSize().x, .height = 160, .size = 30, .vAlign = VAlign::Top, .leading = 6}, 70, UnderMaintenance());
    addButton(OKButton, Place::Middle, {this, [] { engine::exitGame(0); }});
    // Stops the back key too, which leaves OK as the way out.
    insist();
}

void AlertNoticePopup::init()
{
    setBg(920, 473);
    setPopupTitle("Notice");
    desc_ = addText({.width = 520, .height = 255, .size = 30, .html = true, .leading = 6}, TextTop);
    okButton_ = addButton(OKButton, Place::Middle, {this, &AlertNoticePopup::ok});
}

void AlertNoticePopup::text(const std::string& notice)
{
    setData(notice);
    // Leaves the same 92 above and below the text. With the button at 360 the height is 360 - 184
    // = 176, so the text runs from 92 to 268.
    desc_->height(okButton_->y - 2 * TextTop);
}

void AlertNoticePopup::ok()
{
    engine::exitGame(0);
    close();
}

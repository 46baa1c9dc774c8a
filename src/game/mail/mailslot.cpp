/*
 * Draws one row of the mailbox. `build` puts the row together and leaves its left end to
 * `showSender`, which looks the sender up among the friends.
 */
#include "game/mail/mailslot.h"
#include "game/cards/friendcharslot.h"
#include "game/guide/timetexts.h"
#include "game/mail/mailreward.h"
#include "game/progress/friendmanager.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/label.h"
#include "game/ui/userpicture.h"

namespace {

constexpr double RowHeight = 89, Middle = RowHeight / 2, IconHeight = 39;
constexpr ButtonLook ReceiveButton{ButtonType::RECEIVE_BUTTON, {"login_bt1"}};

} // namespace

void MailSlot::build()
{
    add(at({0, 0, Width, RowHeight}, image("main_login_bg_1")));
    add(at(76, 39, image("common_dot2")));
    showSender();
    add(label({105, 14, 700, 66}, 24, Palette::Text, mail_->message, Align::Left));
    // The division turns milliseconds into seconds, 90000 into 90. The text is made once, when the
    // row is built.
    const std::string left = TimeStringUtil::getTimeStringBySecond_detailed(engine::toInt(mail_->remainTime / 1000));
    add(label({864, 38, 120, 22}, 16, Palette::Red, left));

    const auto button = add(at(996, 15, onBus(make<BaseButton>(ReceiveButton))));
    // The mail travels with the button, and `ReceiveMailHandler` takes it from there.
    button->data.mailData = mail_;
    const auto icon = button->add(at(26, 11, image(MailReward::of(mail_->priceType).icon)));
    // Brings icons to a height of 39: one 78 high is scaled by 0.5. The lower bound of 1 avoids
    // dividing by zero.
    icon->scale(IconHeight / std::max(icon->height(), 1.));
    button->add(label({61, 17, 76, 28}, 22, Palette::White, concat(mail_->itemQuantity)));
}

void MailSlot::showSender()
{
    auto sender = friends().getGameFreindList().getFriendData(mail_->senderId);
    if (!sender) sender = friends().getYappoFriendList().getFriendData(mail_->senderId);

    // Only tickets show a friend's face. Other mails get the general picture even if the sender is
    // known.
    if (!sender || mail_->mailKind != MailType::KIND_TICKET) {
        add(at({7, Middle - 29, 58, 58}, image("menui_img_mail_admin")));
    } else if (sender->isYappoFriend) {
        const auto face = sender->pic ? sender->pic->cloneImage() : nullptr;
        // A friend without a picture gets the default face.
        add(at({-1, Middle - 35, 56, 56}, face ? face : image("menu_img_profile")));
        add(at({-3, Middle - 37, 58, 58}, image("menu_ypoprofile_outline")));
    } else {
        add(at(11, 6, make<FriendCharSlot>(sender->equipCharId)));
    }
}

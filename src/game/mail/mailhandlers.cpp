/*
 * Carries out taking one mail, taking a whole list of mails, and redeeming a coupon. Both ways of
 * taking mail check for room first and then go through `receive`, which asks the server, removes
 * the mails from the local list once the reply is good, and passes the goods on to the caller's
 * own display. A single mail ends in a gift dialog or a draw reveal, a whole list in one message.
 * The coupon dialog talks to the server by itself and needs neither check nor list.
 */
#include "game/mail/mailhandlers.h"
#include "game/api/playerreplies.h"
#include "game/api/userdataserver.h"
#include "game/mail/inputcouponpopup.h"
#include "game/mail/mailreveals.h"
#include "game/mail/mailreward.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/menuquestions.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/player/playerdatamanager.h"
#include "game/progress/maildatamanager.h"
#include "game/resources/gamesound.h"
#include "game/shop/purchasepopups.h"
#include "game/ui/commonpopups.h"
#include "game/ui/popupmanager.h"

using namespace ShopType;

namespace {

constexpr MenuText CouponRedeemed{70}, MakeRoomForItems{90}, MakeRoomForCards{91}, AllReceived{92};
constexpr PopupText PiecesUnit{11};
constexpr ErrorText TryAgain{2}, NoSuchCoupon{3}, CouponUsed{4}, CouponExpired{5}, CouponSoldOut{6}, NoRoomForAll{18}, NoRoomForThis{19};
constexpr auto ReceivedSound = "Sound_08";
constexpr int NoRoom = -6, DrawTab = 1;
constexpr size_t Bundle = 11;

MailDataManager& mailbox() { return MailDataManager::getInstance(); }

void tell(const std::string& text) { popups().getExceptionPopup<StringSimplePopup>()->setData(text); }

// If not, the player is asked to make room. For a single mail they must answer, and the mailbox opens again when they come home.
bool hasRoom(const MailReward& reward, bool comesBack)
{
    const bool forCards = reward.needs == MailReward::CardSlot;
    if (reward.needs == MailReward::Nothing || (forCards ? isCharSlot(reward.slots) : isItemSlot(reward.slots))) return true;
    // The player may answer after this function has returned, so the two flags are captured by
    // copy.
    const auto makeRoom = [=] {
        forCards ? void(menu().changeMenuPage(MenuPageInfo::USER_MANAGER)) : openItemMgrPage(player().equipCharData);
        mailbox().removeMailPopup();
        // `MailPopup::initContent` reads and clears this flag when the mailbox is next built, and
        // only then looks at `tabNum`.
        mailbox().needToPopup = comesBack;
        mailbox().tabNum = DrawTab;
    };
    const auto question = popups().getExceptionPopup<AskNextStepPopup>();
    question->setData(forCards ? MakeRoomForCards() : MakeRoomForItems());
    question->setFunction({menu().visit(), makeRoom});
    if (comesBack) question->insist();
    return false;
}

void receive(const std::vector<Ref<MailData>>& mails, ErrorText noRoom, std::function<void(const MailGoods&)> received)
{
    std::vector<int64_t> numbers;
    for (const auto& mail : mails) numbers.push_back(mail->index);
    // The first mail's kind decides which list is cleaned up, so `mails` must not be empty and
    // should hold one kind. The numbers and the kind are copied, because the reply comes later.
    const auto answered = [=, kind = mails.front()->mailKind](const Reply& reply, const MailGoods& goods) {
        if (reply.code() == NoRoom) tell(noRoom());
        // A refused request leaves the mails in their list and never calls `received`.
        if (!reply.ok()) return;
        effectSound(ReceivedSound);
        const auto& list = kind == MailType::KIND_TICKET ? mailbox().getTicketMailList()
            : kind == MailType::KIND_GACHA               ? mailbox().getGachaMailList()
                                                         : mailbox().getGiftMailList();
        list->removeMailData({numbers.begin(), numbers.end()});
        received(goods);
    };
    api().getAllMail(numbers, {&mailbox(), answered});
}

// The last type is the fallback for whatever is neither `Normal` nor `Special`, so a reward with
// `NoDraw` must be ruled out before.
template <class Normal, class Special, class Many> Ref<RevealPopup> revealFor(MailReward::Draw draw)
{
    if (draw == MailReward::Normal) return popups().getExceptionPopup<Normal>();
    if (draw == MailReward::Special) return popups().getExceptionPopup<Special>();
    return popups().getExceptionPopup<Many>();
}

// Both parameters are copies, since the draw may be changed and the goods cut down before they are
// shown.
void reveal(MailReward reward, MailGoods goods)
{
    const auto keepLast = [&](auto& things) {
        // A single draw shows just the last thing received. `back` needs a list with something in
        // it, which both branches below check first.
        if (reward.draw != MailReward::Bundle) things = {things.back()};
    };
    if (reward.needs == MailReward::ItemSlot && !goods.items.empty()) {
        keepLast(goods.items);
        revealFor<MailNormalGetItemPopup, MailSpecialGetItemPopup, MailVSpecialGetItemPopup>(reward.draw)->setItem(goods.items);
    } else if (reward.needs == MailReward::CardSlot && !goods.cards.empty()) {
        // Only a bundle of exactly 11 cards keeps its own reveal. With 3 cards the draw becomes
        // `Special`, and `keepLast` then cuts them down to one, so this must come before it.
        if (reward.draw == MailReward::Bundle && goods.cards.size() != Bundle) reward.draw = MailReward::Special;
        keepLast(goods.cards);
        const bool isDemon = goods.cards.size() == 1 && goods.cards[0]->charInfo().isDemon();
        revealFor<MailNormalGetCharPopup, MailSpecialGetCharPopup, MailVSpecialGetPopup>(reward.draw)->setChar(goods.cards, isDemon);
    }
}

void showGift(const MailData& mail)
{
    const bool isTickets = mail.mailKind == MailType::KIND_TICKET, isThing = mail.priceType == PT_ITEM || mail.priceType == PT_CHAR;
    const bool isAmount = std::ranges::count(std::array{PT_GOLD, PT_CUBIC, PT_TICKET_SLOT, PT_SCRAMBLE}, mail.priceType);
    // A mail that fits none of the three groups shows no dialog and does not advance the tutorial.
    if (!isTickets && !isThing && !isAmount) return;
    // Cards and items show their name alone. Gold named "Gold" with a quantity of 500 reads "Gold
    // 500", and tickets have their unit after the number.
    const std::string amount = isThing ? "" : concat(" ", mail.itemQuantity, isTickets ? PiecesUnit() : "");
    const auto dialog = popups().getExceptionPopup<AcquireShopItemPopup>();
    dialog->acquired(isTickets ? PT_TICKET : mail.priceType, mail.itemQuantity, mail.itemName + amount, mail.itemCode);
    forcedTutorial().advance();
    dialog->closed.on(menu().visit(), [] { forcedTutorial().advance(); });
}

void couponAnswered(bool ok, const Reply& reply)
{
    if (!ok)
        return messageRefusal(
            reply, {{-2, NoSuchCoupon()}, {-4, CouponUsed()}, {-5, CouponExpired()}, {-14, CouponSoldOut()}, {AnyOther, TryAgain()}});
    // Lit from the reply alone. An open mailbox works the mark out again from its lists at its
    // next `refresh`.
    newMarks().set(NewMark::bMailButton, true);
    popups().showMessagePopup(CouponRedeemed());
}

} // namespace

void ReceiveMailHandler::run()
{
    const Ref<MailData> mail = request_.click.mailData;
    if (!mail) return;
    const MailReward reward = MailReward::of(mail->priceType);
    if (!hasRoom(reward, true)) return;
    // The copy of the reference keeps the mail alive for the display, which runs after the mail
    // has left its list.
    receive({mail}, NoRoomForThis, [=](const MailGoods& goods) {
        // The kind of the mail, not its price type, chooses between the dialog and the reveal.
        if (mail->mailKind != MailType::KIND_GACHA) return showGift(*mail);
        if (reward.draw != MailReward::NoDraw) reveal(reward, goods);
    });
}

// Each mail is tried against one free slot, and the rarer draws not at all. Whether all fit is for the server to say.
void GetAllMailHandler::run()
{
    const auto& list = request_.click.mailDataList;
    std::vector<Ref<MailData>> mails;
    // Without a list the loop ends at once, `mails` stays empty and the server is not asked.
    for (int i = 0; list && i < list->getLength(); ++i) {
        MailReward reward = MailReward::of(mails.emplace_back(list->getMailData(i))->priceType);
        reward.slots = 1;
        // The first mail without room ends the whole run before a request is sent, so no part of
        // the list has been taken by then.
        if (mails.back()->priceType <= PT_GACHA_ITEM2 && !hasRoom(reward, false)) return;
    }
    if (!mails.empty()) receive(mails, NoRoomForAll, [](const MailGoods&) { tell(AllReceived()); });
}

void InputCouponHandler::run()
{
    InputCouponPopup* const dialog = popups().getPopup<InputCouponPopup>().get();
    // A plain pointer is captured, so the dialog's own signal holds no reference to the dialog.
    dialog->button_click.on(this, [dialog] {
        // The code is read from the dialog's input field and so must be fetched before the dialog
        // closes.
        api().saveCoupon(dialog->getCoupon(), {&player(), couponAnswered});
        dialog->close();
    });
}

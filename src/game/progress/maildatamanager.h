#pragma once
#include "game/player/account.h"
#include "game/progress/maildata.h"

struct Reply;

// The mailbox: tickets, draws and gifts, the oldest first. A load only adds; whoever receives a mail removes it from its list.
class MailDataManager : public AccountRecord<MailDataManager> {
public:
    const Ref<MailDataList>& getTicketMailList() const { return lists_[0]; }
    const Ref<MailDataList>& getGachaMailList() const { return lists_[1]; }
    const Ref<MailDataList>& getGiftMailList() const { return lists_[2]; }

    // Marks the mail button if one has come that the player has not been shown. `done` follows a refusal too; a load that is asked
    // for while another is under way takes the place of that one's `done`.
    void loadMailData(Callback<> done = {});

    // The highest number that the player has been shown, kept on the device.
    static int getLastMsg();
    static void saveLastMsg(int msgNo);

    // The open mailbox leaves its own end here: `mailPopup = {this, &MailPopup::remove}`.
    Callback<> mailPopup;
    void removeMailPopup() { std::exchange(mailPopup, {})(); }
    // The player has left the mailbox to make room in an inventory: the home page opens it again, at this tab.
    bool needToPopup = false;
    int tabNum = 0;

private:
    void mailsArrived(const Reply&);

    const std::array<Ref<MailDataList>, 3> lists_{make<MailDataList>(), make<MailDataList>(), make<MailDataList>()};
    Callback<> loaded_;
};

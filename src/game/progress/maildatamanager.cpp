/*
 * Asks the server for the player's mails, files them by kind into the three lists and notes on the
 * device the highest number met. The callback waits in a member until the reply has been worked
 * through, so it runs after the lists are sorted and the button is marked.
 */
#include "game/progress/maildatamanager.h"
#include "game/base/localmemory.h"
#include "game/player/newmarkmanager.h"
#include "game/progress/recordcalls.h"

int MailDataManager::getLastMsg() { return json::integer(LocalRecord(LocalMemory::KEY_USER_DATA).load(), "lastMsg"); }

void MailDataManager::saveLastMsg(int msgNo) { LocalRecord(LocalMemory::KEY_USER_DATA).save({{"lastMsg", msgNo}}); }

void MailDataManager::loadMailData(Callback<> done)
{
    loaded_ = std::move(done);
    RecordCalls::mailList({this, &MailDataManager::mailsArrived});
}

void MailDataManager::mailsArrived(const Reply& reply)
{
    const Json envelope = json::parse(reply.body); // the mails stand beside `response`
    const int shown = getLastMsg();
    int newest = shown;
    for (auto& row : json::list(envelope, "Message")) {
        const auto mail = make<MailData>(MailData::read(row));
        // Taken before the kind is checked, so a mail that goes into no list still raises the
        // saved number.
        newest = std::max(newest, mail->index);
        if (mail->mailKind < MailType::KIND_TICKET || mail->mailKind > MailType::KIND_GIFT) continue;
        // Kinds start at 1: kind 2 goes to `lists_[1]`.
        MailDataList& list = *lists_[mail->mailKind - MailType::KIND_TICKET];
        list.insertMailData(mail);
        if (mail->index > shown) list.bNewMail = true;
    }
    for (auto& list : lists_) list->sortRecent(false);
    if (newest > shown) {
        saveLastMsg(newest);
        newMarks().set(NewMark::bMailButton, true);
    }
    std::exchange(loaded_, {})();
}

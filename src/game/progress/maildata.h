#pragma once
#include "game/player/guidetable.h"
#include <set>

namespace MailType {
constexpr int KIND_TICKET = 1, KIND_GACHA = 2, KIND_GIFT = 3;
constexpr int SEND_SYSTEM = 0, SEND_FRIEND = 1;
constexpr int TYPE_SYSOP = 0, TYPE_FRIEND = 1, TYPE_ABSENT = 2, TYPE_YAPPOINVITE = 3, TYPE_LEVELUP = 4, TYPE_STORYBOOK = 5;
} // namespace MailType

// The wording of a mail, with placeholders in braces. The server names it by its code.
struct MailInfo {
    static constexpr auto SHEET = "Mail_List";
    static std::optional<MailInfo> read(GuideRow row) { return MailInfo{row.integer(1), row.integer(2), row.text(3)}; }

    int code = 0, icon = 0;
    std::string content;
};

class MailInfoManager : public GuideTable<MailInfoManager, MailInfo, &MailInfo::code> {
public:
    Ref<const MailInfo> getMailInfo(int code) const { return find(code); }
};

// One mail as its row shows it, worked out once when it comes.
struct MailData {
    static MailData read(const Json& row);

    int index = 0; // the server's number; a later mail has a higher one
    int mailInfoId = 0;
    int priceType = 0; // what it brings: a `ShopType::PT_...` or `GHOST_...`
    double priceValue = 0;
    double remainTime = 0; // milliseconds until it expires
    int mailKind = 0;
    std::string nickName; // the sender's
    std::string message;
    int charCode = -1; // the character that the message speaks of
    int itemCode = -1; // the one item or character that it brings
    std::string itemName;
    int itemQuantity = 0;
    std::string senderId;
    bool bComplete = false;
    int sendType = MailType::SEND_SYSTEM;
};

// One tab of the mailbox. No number is listed twice.
struct MailDataList {
    Signal<> change;       // with every `removeMailData`, also of a number that is not listed
    bool bNewMail = false; // one has come that the player had not been shown, and none was removed since

    int getLength() const { return int(mails_.size()); }
    Ref<MailData> getMailData(int position) const { return size_t(position) < mails_.size() ? mails_[position] : nullptr; }

    void insertMailData(Ref<MailData>);
    void removeMailData(int index) { removeMailData(std::set{index}); }
    void removeMailData(const std::set<int>& numbers);
    void sortRecent(bool newestFirst = true);

private:
    std::vector<Ref<MailData>> mails_;
};

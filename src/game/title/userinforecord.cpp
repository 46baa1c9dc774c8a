#include "game/title/userinforecord.h"
#include "engine/system/device.h"
#include "game/api/userdataserver.h"
#include "game/base/localmemory.h"
#include "game/guide/texts.h"
#include "game/menu/menuquestions.h"
#include "game/player/playerdatamanager.h"
#include "game/server/tsmanager.h"

constexpr EmbedText AccountNotSaved{24};
constexpr ErrorText WrongEmailOrPassword{52}, InvalidEmail{53}, MadeWithFacebook{54}, NoSuchAccount{55}, TooManyWrongPasswords{56},
    AccountClosed{57};

UserInfoRecord UserInfoRecord::load()
{
    const Json& record = LocalRecord(LocalMemory::KEY_USER_INFO).load();
    return {json::text(record, "guestId"), json::text(record, "guestIdx"), json::text(record, "userToken"), json::flag(record, "facebook")};
}

bool UserInfoRecord::save() const
{
    return LocalRecord(LocalMemory::KEY_USER_INFO)
        .save({{"guestId", guestId}, {"guestIdx", guestIdx}, {"userToken", userToken}, {"facebook", facebook}});
}

// What a device keeps between runs belongs to one player.
static void forgetFormerPlayer()
{
    const std::string pushToken = LocalMemory::getToken(); // the device's own, and the game login is about to send it
    LocalMemory::resetGameUserData();
    LocalMemory::saveToken(pushToken);
    LocalRecord(LocalMemory::KEY_USER_DATA).save({{"lastMsg", 0}, {"rank", nullptr}});
    LocalRecord(LocalMemory::KEY_RANK_RESET).reset();
    engine::Device::getInstance().notifications.clear(); // that their recall is over
}

SignIn signIn(UserInfoRecord account, const Reply& reply)
{
    if (account.guestId.empty()) account.guestId = json::text(reply.response, "userid");
    if (account.guestIdx.empty()) account.guestIdx = json::text(reply.response, "useridx");
    account.userToken = json::text(reply.response, "userToken");
    // Half an account must not replace the whole one that is stored.
    if (reply.code() != ERROR_NONE || !account.isSaved() || account.userToken.empty()) return SignIn::Refused;

    const auto former = UserInfoRecord::load();
    if (!account.save() && account.guestId != former.guestId) {
        former.save(); // this run must not believe more than the disk holds
        notiPopup(AccountNotSaved());
        return SignIn::NotStored;
    }
    if (account.guestIdx != former.guestIdx) forgetFormerPlayer(); // a guest who joins keeps the index
    player().serverToken = account.userToken;
    player().yappoId(account.guestIdx);
    player().userData.name = account.guestId;
    api().isGuestMode = !account.isMember();
    transport().setAccessTokenHearder(account.userToken);
    transport().zrLogined = true;
    return SignIn::Admitted;
}

void notiLoginRefusal(const Reply& reply)
{
    switch (reply.code()) {
    case WRONG_PASSWORD:
    case MALFORMED_PASSWORD: return notiPopup(WrongEmailOrPassword());
    case NO_EMAIL_ID: return notiPopup(InvalidEmail());
    case OTHER_KIND_OF_ACCOUNT: return notiPopup(MadeWithFacebook());
    case UNKNOWN_ID: return notiPopup(NoSuchAccount());
    case ACCOUNT_LOCKED: return notiPopup(TooManyWrongPasswords());
    case ACCOUNT_WITHDRAWN: return notiPopup(AccountClosed());
    default: return notiRefusal(reply);
    }
}

void notiRefusal(const Reply& reply)
{
    if (!reply.signedOut()) api().notiErrorCode(reply.ok() ? ERROR_NO_RESULT : reply.code());
}

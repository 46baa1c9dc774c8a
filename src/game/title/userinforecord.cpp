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
    notiRefusal(reply,
                {{WRONG_PASSWORD, WrongEmailOrPassword()},
                 {MALFORMED_PASSWORD, WrongEmailOrPassword()},
                 {NO_EMAIL_ID, InvalidEmail()},
                 {OTHER_KIND_OF_ACCOUNT, MadeWithFacebook()},
                 {UNKNOWN_ID, NoSuchAccount()},
                 {ACCOUNT_LOCKED, TooManyWrongPasswords()},
                 {ACCOUNT_WITHDRAWN, AccountClosed()}});
}

/*
 * Carries out the account buttons of the settings and the invitation to rate the game. The
 * log-outs and the withdrawal pass through `confirm` and act only after the player agrees.
 * Withdrawal and rating then send a request, and `withdrawn` and `reviewed` finish the work when
 * the reply comes.
 */
#include "game/home/accountactions.h"
#include "engine/system/device.h"
#include "game/api/userdataserver.h"
#include "game/base/dialogs.h"
#include "game/base/localmemory.h"
#include "game/base/scenes.h"
#include "game/guide/texts.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/menuquestions.h"
#include "game/player/playerdatamanager.h"
#include "game/server/tsmanager.h"
#include "game/title/userinforecord.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText ReviewTitle{43}, AskForReview{44}, ReviewRewardTaken{45}, ThanksForReview{46}, NumberCopied{49}, AskLogOut{50},
    AskDeleteAccount{51};
// Only the gift dialog uses this number; the player's data is taken from the reply.
constexpr int ReviewReward = 10; // cubic
constexpr int AlreadyReviewed = -4;

// In place of the settings, where these buttons stand.
void confirm(MenuText question, void (*action)())
{
    // Comes before the question opens, so that the popup it closes is the settings.
    popups().removeCurrentPopup();
    askPopupNormal(question(), {menu().visit(), action});
}

void withdrawn(const Reply& reply)
{
    // After a refusal the stored login and data stay, and the player remains signed in.
    if (!reply.ok()) return;
    transport().facebookLogout(); // first, as it writes into the stored login
    LocalRecord(LocalMemory::KEY_USER_INFO).reset();
    LocalRecord(LocalMemory::KEY_USER_DATA).reset();
    api().signOut(SceneInfo::SCENE_TITLE);
}

void reviewed(const Reply& reply)
{
    reply.ok() ? dialogs().gift({ReviewTitle(), ThanksForReview(), RewardInfo::CUBIC, ReviewReward})
               : notiRefusal(reply, {{AlreadyReviewed, ReviewRewardTaken()}});
    // A reward taken earlier is handled like a success: the flag goes down and the data is
    // updated. Any other refusal leaves both alone.
    if (!reply.ok() && reply.code() != AlreadyReviewed) return;
    player().bWriteReview = false;
    setUserData(json::field(reply.response, "UserInfo"));
}

void review()
{
    // The request goes out before the browser opens; its reply is handled by `reviewed`, whatever
    // happens in the store.
    api().viewReview({&player(), reviewed});
    engine::Device::getInstance().openBrowser(transport().APK_URL);
}

} // namespace

void logOutPopup()
{
    confirm(AskLogOut, [] { api().signOut(SceneInfo::SCENE_RESTART); });
}

void induceJoin()
{
    confirm(AskLogOut, [] {
        transport().facebookLogout();
        api().signOut(SceneInfo::SCENE_RESTART);
    });
}

void dropOutPopup()
{
    confirm(AskDeleteAccount, [] { api().dropOut({&player(), withdrawn}); });
}

void copyClipborade()
{
    popups().removeCurrentPopup();
    engine::Device::getInstance().clipboard(player().yappoId());
    notiPopup(NumberCopied());
}

void askForReview()
{
    // The flag is cleared before the question is shown, so declining does not bring it back at the
    // next call.
    if (std::exchange(player().bViewReivew, false)) askTitlePopup(ReviewTitle(), AskForReview(), {&player(), review});
}

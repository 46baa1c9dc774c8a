/*
 * Chains server calls, each sent from the reply to the one before. start() goes by way of the
 * account server unless transport().zrLogined is set; an admitted account moves on to gameLogin(),
 * which opens the main menu or first passes through askNickName() and saveNickName(). A failure on
 * this way ends in stop(), except for a nickname that another one could mend, which brings the
 * dialog back. The Facebook sign-in stands apart: it ends at the first page and leaves the game
 * login to the next start().
 */
#include "game/title/loginchain.h"
#include "engine/system/crypto.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/base/dialogs.h"
#include "game/base/localmemory.h"
#include "game/base/scenes.h"
#include "game/guide/phrases.h"
#include "game/guide/texts.h"
#include "game/menu/menuquestions.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/gamesound.h"
#include "game/server/tsmanager.h"
#include "game/title/anesnsmanager.h"
#include "game/title/inputnick.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText WelcomeToMorvane{386}, NameTaken{387}, NameTooShortOrLong{388}, NameHasBadLetters{389}, NameHasForbiddenWord{390};
constexpr ErrorText FacebookRefused{59};
constexpr auto SavedSound = "Sound_10";

void enterMainMenu() { changeScreen({.id = SceneInfo::SCENE_MAIN}); }

// Empty for a refusal that another name would not mend.
std::string nickNameRefusal(int code)
{
    // A code listed here makes saveNickName() ask again. With -4, for example, the player reads
    // NameTaken and gets the dialog once more, while an unlisted code gives an empty string and
    // stops the chain.
    switch (code) {
    case -4: return NameTaken();
    case -5: return NameTooShortOrLong();
    case -7: return NameHasBadLetters();
    case -52: return NameHasForbiddenWord();
    default: return {};
    }
}

} // namespace

void LoginChain::start()
{
    socialLogin().forgetLogin(); // a late answer would change the account under way
    api().loadLocalUserData();
    transport().zrLogined ? gameLogin() : platformLogin();
}

void LoginChain::startWithSecureKey()
{
    // Runs last but is declared first, because gotSecureKey below captures a copy of it. The app
    // token has to be set before start() sends its own calls.
    const auto gotAppToken = [this](const Reply& reply) {
        if (reply.code() != ERROR_NONE) return stop();
        transport().setSpAppToken(json::text(reply.response, "appToken"));
        start();
    };
    const auto gotSecureKey = [this, gotAppToken](const Reply& reply) {
        if (reply.code() != ERROR_NONE) return stop();
        // The authorization must be in place before zrGetAppToken goes out on the next line.
        transport().setAuthorization(engine::toBase64("qk:" + json::text(reply.response, "secureKey")));
        transport().excute("zrGetAppToken", {}, {}, {this, gotAppToken});
    };
    transport().excute("zrGetSecureKey", {}, {}, {this, gotSecureKey});
}

void LoginChain::platformLogin()
{
    const auto saved = UserInfoRecord::load();
    if (!saved.isSaved()) return createGuest();

    // A guest is named by the id alone; a member's saved token goes along in the body as well.
    Json body = {{"userid", saved.guestId}};
    if (saved.isMember()) body["userToken"] = saved.userToken;
    transport().setSpUserToken(saved.userToken);
    // The record is captured by value: the reply comes after this method has returned, and
    // platformAnswered() still needs to know which account was tried.
    transport().excute("zrLogin", {}, body, {this, [this, saved](const Reply& reply) { platformAnswered(saved, reply); }});
}

void LoginChain::createGuest()
{
    // No account is saved yet, so signIn() gets an empty record. Any outcome but Admitted,
    // NotStored included, stops the chain.
    const auto answered = [this](const Reply& reply) { signIn({}, reply) == SignIn::Admitted ? gameLogin() : stop(); };
    transport().excute("zrCreateGuestId", {}, {}, {this, answered});
}

void LoginChain::platformAnswered(const UserInfoRecord& account, const Reply& reply)
{
    if (signIn(account, reply) == SignIn::Admitted) return gameLogin();

    if (reply.code() == ACCOUNT_WITHDRAWN) popups().showMessagePopup(phrase(Phrases::Withdrawn));
    // An expired session sends the player to sign in again by the means the account was made with:
    // the join popup for Facebook, the login page with the saved id for the others. Other codes
    // just stop.
    if (reply.code() == ERROR_SESSION_INVALID)
        account.facebook ? titleEvents().popupJoin.emit(TitleSceneEvent::Purpose::ReLogin)
                         : titleEvents().movePage.emit(TitleSceneEvent::PAGE_LOGIN, true);
    stop();
}

void LoginChain::loginFacebook()
{
    const auto gotToken = [this](const std::string& token) {
        firstTimeExperience("SignUpFacebook_complete");
        transport().excute("zrLogin", {}, {{"access_token", token}}, {this, &LoginChain::facebookAnswered});
    };
    socialLogin().loginFacebook({this, gotToken});
}

void LoginChain::facebookAnswered(const Reply& reply)
{
    // The three outcomes part here: NotStored ends without a message from this method, Refused
    // shows one, and Admitted returns to the first page, where the player has to press start again
    // to reach the game server.
    const SignIn outcome = signIn({.facebook = true}, reply);
    if (outcome == SignIn::NotStored) return;
    if (outcome == SignIn::Refused) return reply.code() == OTHER_KIND_OF_ACCOUNT ? notiPopup(FacebookRefused()) : notiLoginRefusal(reply);
    api().isGuestMode = false; // whatever its id looks like
    titleEvents().firstPage.emit();
}

void LoginChain::gameLogin()
{
    const auto answered = [this](bool ok, const Reply&) {
        if (!ok) return stop();
        firstTimeExperience("yappo_complete");
        api().saveLocalUserData();
        // An empty nickname is the sole sign of a player who still has to choose one.
        player().userData.nickName.empty() ? askNickName() : enterMainMenu();
    };
    api().login({this, answered});
}

void LoginChain::askNickName()
{
    InputNick* const dialog = popups().getPopup<InputNick>().get();
    // The name is read before the dialog closes. The dialog itself is held as a plain pointer by a
    // handler on its own signal.
    dialog->button_click.on(this, [this, dialog] {
        saveNickName(dialog->getNickName());
        dialog->close();
    });
    // Runs as soon as the dialog is up, not after the answer, and again each time a refused name
    // brings the dialog back.
    LocalMemory::resetGameUserData();
}

void LoginChain::saveNickName(const std::string& nickName)
{
    const auto answered = [this, nickName](bool ok, const Reply& reply) {
        if (!ok) {
            const std::string reason = nickNameRefusal(reply.code());
            return reason.empty() ? stop() : dialogs().notice(reason, {this, &LoginChain::askNickName});
        }
        // The name enters the player's data only once the server has accepted it, so a refused one
        // leaves nickName empty.
        player().userData.nickName = nickName;
        effectSound(SavedSound);
        firstTimeExperience("nickname_complete");
        dialogs().notice(WelcomeToMorvane(), {this, enterMainMenu});
    };
    api().saveNickName(nickName, {this, answered});
}

// The next start begins at the account server again, with empty records.
void LoginChain::stop()
{
    // Flag and records are reset before the signal, so a listener that starts again at once finds
    // them already reset.
    transport().zrLogined = false;
    PlayerDataManager::resetData();
    stopped.emit();
}

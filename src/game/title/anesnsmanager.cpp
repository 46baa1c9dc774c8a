/*
 * Carries one login at a time to the device's social service and brings its access token back.
 * `use` has to hand over a service first; until then a login is just logged. A non-empty access
 * token counts as an open session, so no separate state has to be kept in step.
 */
#include "game/title/anesnsmanager.h"
#include "game/base/settings.h"
#include "game/server/tsmanager.h"

constexpr auto Permissions = "public_profile, email, user_friends";

void ANESNSManager_android::use(Ref<SocialService> service)
{
    // A service that fails here is not kept, so later logins take the path for a device without
    // one.
    if (!service->initFacebook(Settings::getInstance().facebookAppId)) return logInfo("SocialLogin", "Facebook is not served here");
    service_ = std::move(service);
    service_->loggedIn.on(this, &ANESNSManager_android::sessionOpened);
    service_->loggedOut.on(this, [] { logInfo("SocialLogin", "logged out"); });
    service_->loginCancelled.on(this, [] { logInfo("SocialLogin", "the login was cancelled"); });
    service_->loginFailed.on(this, [] { logWarning("SocialLogin", "the login failed"); });
    if (checkSessionFacebook()) sessionOpened(); // it outlives the game
}

void ANESNSManager_android::loginFacebook(Callback<const std::string&> loggedIn)
{
    if (!service_) return logInfo("SocialLogin", "not available on this device");
    loggedIn_ = std::move(loggedIn);
    // With a session already open the answer still comes later, not inside this call.
    checkSessionFacebook() ? engine::later({this, &ANESNSManager_android::sessionOpened}) : service_->login(Permissions);
}

void ANESNSManager_android::logoutFacebook()
{
    forgetLogin();
    transport().endFacebookSession = {};
    if (checkSessionFacebook()) service_->logout();
}

// The service may say so again unasked, and with another person's session: one login gets one answer.
void ANESNSManager_android::sessionOpened()
{
    transport().endFacebookSession = {this, &ANESNSManager_android::logoutFacebook};
    // Emptied before it is called, so that a login begun inside the callback is not wiped out
    // afterwards.
    std::exchange(loggedIn_, {})(service_->accessToken());
}

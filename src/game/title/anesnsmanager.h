#pragma once
#include "game/base/prelude.h"

// A device's own way into the social networks. A desktop has none.
class SocialService : public Owner {
public:
    virtual bool initFacebook(const std::string& appId) = 0; // false if it cannot serve Facebook on this device
    virtual std::string accessToken() const = 0;             // empty without a session
    virtual void login(const std::string& permissions) = 0;  // answered by one of the signals
    virtual void logout() = 0;

    Signal<> loggedIn, loggedOut, loginCancelled, loginFailed;
};

// Opens and closes the Facebook session. Without a service there is never one, and nothing happens.
class ANESNSManager_android : public Service<ANESNSManager_android> {
public:
    void use(Ref<SocialService>); // the platform's start-up, or a test, hands it over

    bool checkSessionFacebook() const { return service_ && !service_->accessToken().empty(); }
    // `loggedIn` hears nothing if the player cancels or the login fails. It takes the place of the one before.
    void loginFacebook(Callback<const std::string& /* accessToken */> loggedIn);
    void forgetLogin() { loggedIn_ = {}; }
    void logoutFacebook(); // and forgets a login that is under way

private:
    void sessionOpened();

    Ref<SocialService> service_;
    Callback<const std::string&> loggedIn_;
};

inline ANESNSManager_android& socialLogin() { return ANESNSManager_android::getInstance(); }

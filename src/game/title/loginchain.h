#pragma once
#include "game/title/userinforecord.h"

// The way from the start button to the main menu: the account server, which makes a guest's account if the device has none; the game
// server; and a nickname for a player who has none yet.
class LoginChain : public Owner {
public:
    void start();
    // The same, after this application has named itself to the account server. The present server does not ask for that.
    void startWithSecureKey();
    // Signs the account in and goes back to the start page.
    void loginFacebook();

    Signal<> stopped; // short of the main menu. The player may start again.

private:
    void platformLogin();
    void createGuest();
    void platformAnswered(const UserInfoRecord&, const Reply&);
    void facebookAnswered(const Reply&);
    void gameLogin();
    void askNickName();
    void saveNickName(const std::string&);
    void stop();
};

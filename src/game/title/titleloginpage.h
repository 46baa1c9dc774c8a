#pragma once
#include "game/title/titleformpage.h"

// A member signs in with an e-mail address and a password, or asks for help with a password that they have forgotten.
class TitleLoginPage : public TitleFormPage {
public:
    explicit TitleLoginPage(bool withSavedId);

private:
    void submit() override;
    void findPassword();
    bool checkId() const; // and tells the player what is wrong with it
};

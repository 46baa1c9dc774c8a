#pragma once
#include "game/ui/basebutton.h"

// Names the account that the device remembers, and offers to start with it, to log in with another or to join.
class TitleStartPage : public Container {
public:
    TitleStartPage();
    void buttonAble(); // they are disabled from the tap on start

private:
    void showAccount();
    void start();

    std::vector<Ref<BaseButton>> buttons_;
};

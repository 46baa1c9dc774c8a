#pragma once
#include "game/menu/basemenupage.h"

// A page that is built once the pictures of the battles are there, and waits for them behind the spinner.
class PvpPage : public BaseMenuPage {
public:
    void init() override;
    void remove() override;

protected:
    virtual void setUI() = 0;

private:
    void stopWaiting();

    bool waiting_ = false;
};

#pragma once
#include "game/api/userdataserver.h"
#include "game/camera/rolloutcome.h"
#include "game/menu/basemenupage.h"

// The ghost camera. The player aims it and pays for a roll; the server decides what that brings, and then the photo is taken and
// shows it: a ghost, with its card, or nothing, and perhaps a prize. Each new photo is a new roll.
class CameraViewPage : public BaseMenuPage {
public:
    void init() override;
    void remove() override;

private:
    using PayType = UserDataServer::PayType;

    void addButtons();
    void showButtons(const Container* group);
    void roll(PayType);
    void rolled(PayType, const Reply&);
    void captured();
    void composed();
    void showCard();
    void showPrize();
    void retake();

    Ref<Container> camView_;
    Ref<Container> liveButtons_, photoButtons_; // before the photo, and after it
    Ref<DisplayObject> goldPanel_, cashPanel_, capturedImage_, slot_;
    RollOutcome outcome_;
};

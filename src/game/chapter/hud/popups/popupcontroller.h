#pragma once
#include "game/chapter/hud/overlay.h"

struct IvtPopupModel;

// The chapter's own popups, one at a time and outside the game's queue: a picture, a framed picture, and the panels that end a run.
// Each is gone before it says `closePopup`, `clearChapter`, `failChapter` or, once the server has been paid, `continueChapter`.
class PopupController : public Overlay {
public:
    // A row of the sheet "Popup". One without a row or a kind closes in the next step. `continueCount` is for a row that is a fail panel.
    void show(const std::string& code, double fadeSeconds = 0, int continueCount = 1);
    void showClear();
    // `continueCount` counts the run's fails, this one included, and sets the price. Without `selectPoint` the continue is disabled.
    void showFail(int failType, bool selectPoint, int continueCount);

private:
    void showPicture(const IvtPopupModel&);
    void showDialog(const IvtPopupModel&);
    void showPanel(Ref<Container>);
    void closePopup();
    void failReplay(int price);
    void failExit(int failType);
};

#pragma once
#include "game/menu/mainhandlermanager.h"

// The news that a player comes home to, one dialog after the other: the notices, the calendar, their new level, and a character's
// top level. Then the request is `done`.
class MenuStartPopupHandler : public IMainHandler {
public:
    void run() override;

private:
    void goOn(size_t step);
};

// The server's messages for this player. Each is shown once a login.
namespace SystemAlertPopupManager {
void startSystemAlertPopup(Callback<> done);
}

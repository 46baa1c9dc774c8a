#pragma once
#include "game/menu/mainhandlermanager.h"

// Both start the chosen chapter at the server, show its tickets being spent and leave the menu for it. Whatever goes wrong is told,
// and leaves the player on the start page.

class StartChapterHandler : public IMainHandler {
public:
    void run() override; // asks first if the chapter has to be downloaded
};

// Sends the main character to go through the chapter alone.
class StartRecallChapterHandler : public IMainHandler {
public:
    void run() override;
};

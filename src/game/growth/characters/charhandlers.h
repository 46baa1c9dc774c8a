#pragma once
#include "game/menu/mainhandlermanager.h"
#include "game/server/reply.h"

// Makes the click's card the main character, and leaves its page.
class EquipCharHandler : public IMainHandler {
public:
    void run() override;

private:
    void answered(bool ok, const Reply&);
};

// Buys the click's card a level, and shows how it has grown.
class CharLevelUpHandler : public IMainHandler {
public:
    void run() override;

private:
    void answered(const Reply&);
};

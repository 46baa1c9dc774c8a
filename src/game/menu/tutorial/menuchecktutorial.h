#pragma once
#include "game/menu/mainhandlermanager.h"
#include "game/player/account.h"
#include "game/player/chardata.h"

// The tutorial that takes the player through the menu by the hand, and locks all else meanwhile. The game never starts one.
class MenuCheckTutorial : public AccountRecord<MenuCheckTutorial> {
public:
    std::string currentTutorial; // a `TutorialType`
    int currentStep = 0;
    bool bForceTutorial = false, flowTutorial = false;

    bool isTutorial() const { return running_; }
    std::string getTutorial(); // the one that is due: none ever is
    bool checkOpenChpaterKey() const { return false; }
    bool isTutorialEvolve() const { return false; }

    void force(const std::string& code, Callback<> done = {}); // the switch, for tests and scenarios
    void advance() const;                                      // the player has done something: the next step, if one is running
    // `done` does not come for an empty code, or one that was completed before.
    void clearTutorial(const std::string& code, Callback<> done = {});

    // Cards that only stand by while a tutorial shows them.
    static Card createCharData(int charInfoId, int index = -1, int level = CharData::MAX_LEVEL, int enchant = CharData::MAX_ENCHANT);
    static void createTutorialChar();
    static void equipTutorialChar();
    static void deleteTutorialChar();

private:
    bool running_ = false;
};

inline MenuCheckTutorial& forcedTutorial() { return MenuCheckTutorial::getInstance(); }

// Shows the next step of the forced tutorial, or ends it.
class TutorialMainHandler : public IMainHandler {
public:
    void setData(HandlerRequest) override;
    void run() override;

private:
    bool isPointless() const;
};

#pragma once
#include "game/ui/basebutton.h"

// What ends a run: the scene darkens, a frame and some words appear, and the buttons drop into place. Whoever shows it removes it.
class EndPanel : public Container {
protected:
    EndPanel();

    Ref<Image> addPicture(const std::string& name, double centreY);
    static void fadeIn(DisplayObject&, double delay, double seconds);

    Ref<Container> content_, buttons_; // the one shows with the dark, the other takes touches once it has arrived
    Signal<> arrived;

private:
    void enter();
};

// The case is solved.
struct InvestigationChapterClear : EndPanel {
    explicit InvestigationChapterClear(Callback<> ok);
};

// The case is lost. It always offers the exit, and shows the player's cubics.
struct InvestigationChapterFail : EndPanel {
    static constexpr int WITH_CONTINUE = 2; // a fail type
    static constexpr int MAX_CONTINUES = 3;

    InvestigationChapterFail(int failType, int price, bool mayContinue, Callback<> replay, Callback<> exit);
};

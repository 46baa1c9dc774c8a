#pragma once
#include "game/base/prelude.h"

// How rooms that stand below the popups speak to the player: `dialogs().notice(NotEnoughCubic(), {})`. The popup room answers;
// a test may answer in its place. All but `ask` wait behind the popup that is open. What must be answered stands above all else, and
// the back key is still until then.
struct Dialogs : Service<Dialogs> {
    template <class... A> using Hook = Callback<const std::string& /* text */, A...>;

    Hook<Callback<> /* closed */> notice;  // "noti_popup"; an empty text leaves its own
    Hook<Callback<> /* closed */> message; // "stringPopup"
    Hook<Callback<> /* closed */> warning; // the same, for what must be answered
    Hook<> shutDown;                       // "system_shutdown_popup", whose OK ends the game; an empty text leaves its own
    Hook<Callback<> /* ok */> induceJoin;  // "induce_join_popup"
    // "ask_nextstep_popup", at once above everything; the back key stands still while it is open.
    Hook<Callback<> /* ok */, bool /* cancelVisible */> ask;

    struct Gift {
        std::string title, text;
        int rewardKind = 0, amount = 0;
    };
    Callback<const Gift&> gift; // "noti_system_gift_popup"
};

inline Dialogs& dialogs() { return Dialogs::getInstance(); }

#pragma once
#include "game/base/prelude.h"

// What the title's pages and dialogs ask of the title scene, which alone listens. It acts at once: a page that sends `firstPage`,
// `movePage` or `prevPage` has been removed when that returns.
struct TitleSceneEvent : Service<TitleSceneEvent> {
    enum Page { PAGE_START = 1, PAGE_LOGIN, PAGE_JOIN };
    enum class Purpose { Login, Join, ReLogin };

    Signal<> firstPage, prevPage;
    Signal<Page, bool /* withSavedId */> movePage;
    Signal<> startLogin, facebookLogin;
    Signal<Purpose> popupJoin;
};

inline TitleSceneEvent& titleEvents() { return TitleSceneEvent::getInstance(); }

// What to tell a player who has chosen this password; empty if it keeps the rules.
std::string passwordMistake(std::string_view password);

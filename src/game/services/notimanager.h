#pragma once
#include "game/base/display.h"
#include "game/player/account.h"
#include <deque>

// The notices that came with the login: full-screen pictures, one after another, each dismissed with OK. A tap on one opens its page.
//     notices().restartNoti();                // the home page: once a login, and not those already dismissed today
//     notices().show(*this, {this, &Home::goOn});
class NotiManager : public AccountRecord<NotiManager> {
public:
    void reset() { viewed_ = false; } // as if none had been shown since the login
    // Picks the notices to show and starts loading their pictures. `force` picks all, however often they were seen.
    void restartNoti(bool force = false);
    // Puts them on top of the layer. `done` comes after the last one, and also if there is none; not if they end with their layer.
    void show(Container& layer, Callback<> done = {});

    bool needToShow() const { return !due_.empty() && !(overlay_ && overlay_->ended()); }
    void nextNoti(); // as OK does; nothing while the pictures are loading
    void remove();   // closes them without a word

private:
    struct Notice {
        std::string key, file, url;
        Texture picture{};
    };

    bool isLoaded() const { return due_.back().picture != nullptr; } // they load in order
    void loadNext();
    void showFirst();
    void finish();

    std::deque<Notice> due_; // the first is on display
    bool viewed_ = false;
    std::string day_; // of the last check that was not forced
    Owner loading_;
    Ref<Container> overlay_, page_;
    Callback<> done_;
};

inline NotiManager& notices() { return NotiManager::getInstance(); }

#pragma once
#include "game/base/display.h"
#include "game/player/account.h"
#include "game/server/reply.h"
#include <deque>

// What another player has just come by.
struct MainNotiData {
    std::string szUserId, szNickName;
    int nCharCode = -1, nItemCode = -1;
    int nGetType = 0, nGrade = 0;

    static MainNotiData read(const Json&);
    std::optional<std::string> sentence() const; // with markup; none if the tables do not know the thing
};

// The bubble that slides in at the upper right, tells it, and fades. It takes no touches.
class MainNotiView : public Container {
public:
    MainNotiView();

    void show(const std::string& sentence);
    void fadeOut();

private:
    enum class Motion { Sliding, Holding, Fading, Idle };
    void step(double seconds);

    Motion motion_ = Motion::Idle;
    double hold_ = 0;
};

// Fetches such news, and tells one every ten seconds while the home page is shown.
class MainNotiManager : public AccountRecord<MainNotiManager> {
public:
    void init();
    void remove() { discard(view_); } // what is still to be told waits for the next `init`
    bool isServerNotiConnect() const;

private:
    void arrived(const Reply&);
    void pace(double seconds);

    std::deque<MainNotiData> queue_;
    Ref<MainNotiView> view_;
    double recentTime_ = 0, untilNext_ = 0;
};

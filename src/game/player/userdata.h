#pragma once
#include "game/base/prelude.h"

class UserPicture;

// Whether it is a member's e-mail address, and not a guest's id: it has an "@" and one or two dots.
bool checkEmailId(std::string_view id);
// A login name as the screens show it. Whoever knows a guest's id can play as that guest, so a picture of the screen must not tell more
// than its ends: "guest…e29". An e-mail address stays as it is.
std::string maskGuestId(const std::string& id);

// The player's profile: names, level, purse, and where they stand on the story map.
class UserData {
public:
    static constexpr int USER_MAX_LEVEL = 35;

    Signal<> change;
    Signal<> changedChapterLevel; // the story map's difficulty panel says so once a new one is chosen
    void update() const { change.emit(); }
    void changeChapterLevel() const { changedChapterLevel.emit(); }

    const std::string& id() const; // the account's index, which the transport keeps for the login
    void id(std::string);
    std::string name; // the login name: a guest's id or an e-mail address. Shown through `maskGuestId`
    std::string nickName;
    Ref<UserPicture> pic; // a widget: the first screen that shows it makes it, and calls `update` when it has loaded

    // Setting any of these announces `change`, also to the value that it had.
    int level() const { return level_; }
    double exp() const { return exp_; } // within this level
    double gold() const { return gold_; }
    double cash() const { return cash_; } // cubics
    double pvp() const { return pvp_; }
    int key() const { return key_; } // chapter keys
    void level(int);
    void exp(double value) { set(exp_, value); }
    void gold(double value) { set(gold_, value); }
    void cash(double value) { set(cash_, value); }
    void pvp(double value) { set(pvp_, value); }
    void key(int value) { set(key_, value); }

    double totalExp() const { return totalExp_; } // what completes this level; 0 where the table does not say
    bool bLevelUp = false;                        // the level has changed, and the player is still to be congratulated
    bool bLevelUpAble = false;

    // Opening a main chapter costs this much gold (0: the chapter's own price), and half as much again for each one opened before.
    double chapterOpenPrice = 0;
    double openMultiple() const { return openMultiple_; }
    void openMultiple(int opened) { openMultiple_ = 1 + 0.5 * opened; }

    int nextChapter = -1, subChapterCount = 0;
    int chapterPart = -1; // the one that the story map shows

    // These two are kept on the device.
    int chapterLevel() const; // the chosen difficulty, 0 to 2
    void chapterLevel(int);
    int lastChapter() const; // the one last chosen, and until then the next to play
    void lastChapter(int);

    double firstLoginDate() const { return firstLoginDate_; } // milliseconds
    void firstLoginDate(double seconds) { firstLoginDate_ = seconds * 1000; }

private:
    template <class T> void set(T& field, T value)
    {
        field = value;
        update();
    }

    int level_ = 0, key_ = 0;
    double exp_ = 0, totalExp_ = 0, gold_ = 0, cash_ = 0, pvp_ = 0;
    double openMultiple_ = 1, firstLoginDate_ = 0;
    mutable int lastChapter_ = -1;
};

#pragma once
#include "game/player/account.h"
#include <bitset>

enum class NewMark { bMailButton, bCollectionButton, bStoryBookButton, bManageButton, bFriendButton, bShopButton, bBonusMode, bStoryMode };

// Which of the menu's buttons wear the "new" badge. None does when a login begins.
class NewMarkManager : public Service<NewMarkManager> {
public:
    NewMarkManager()
    {
        Account::getInstance().reset.on(this, [this] {
            marks_.reset();
            update();
        });
    }

    Signal<> change; // with every `set`, also of the value that the mark had

    bool has(NewMark mark) const { return marks_[size_t(mark)]; }
    void set(NewMark mark, bool on)
    {
        marks_[size_t(mark)] = on;
        update();
    }
    void update() const { change.emit(); }

private:
    std::bitset<size_t(NewMark::bStoryMode) + 1> marks_;
};

inline NewMarkManager& newMarks() { return NewMarkManager::getInstance(); }

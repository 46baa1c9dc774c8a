#pragma once
#include "game/base/display.h"
#include "game/guide/chapterrecords.h"

// One line of a recall's feed. It glides where it is sent, bright if it has the focus and dim if not, and is read once it stands there.
class RecallSlot : public Container {
public:
    Signal<> nextSlot;   // it has been read
    Signal<> removeSlot; // it has left the feed at the top

    bool isFocus = false;
    const int yGep; // the room beneath it

    void goY(int target);

protected:
    explicit RecallSlot(int gap) : yGep(gap) { }
    virtual void read() = 0;
};

// Narration, which is read by waiting.
class RecallSlot1 : public RecallSlot {
public:
    explicit RecallSlot1(const RecallModel&);
    Rect contentBounds() const override;

private:
    void read() override;

    Ref<Text> text_;
};

// What somebody says: it types itself out, and is ticked off.
class RecallSlot2 : public RecallSlot {
public:
    explicit RecallSlot2(const RecallModel&);

private:
    void read() override;
    void type();

    const std::u32string line_;
    Ref<Text> text_;
    Ref<Image> check_;
    Owner typing_;
    size_t frames_ = 0;
};

#pragma once
#include "game/progress/frienddata.h"
#include "game/ui/basebutton.h"
#include "game/ui/scrollview.h"

// Somebody's row: their card, level, name, when they were last seen, and what can be done about them. It shows what was so when it
// was first seen.
class FriendSlot : public ScrollItem {
public:
    enum Kind { Friend, Stranger, Asking, Asked };
    static constexpr double Height = 92;

    FriendSlot(Ref<FriendData> person, Kind kind) : friendData(std::move(person)), kind_(kind) { }
    static double widthOf(Kind kind) { return kind == Friend ? 1183 : 583; }

    const Ref<FriendData> friendData;

private:
    void build() override;
    void buildFriend();
    void showPerson(Point card, Point caption, Rect level, Ref<Text> name, Point seen);
    Ref<BaseButton> addButton(Point, Ref<BaseButton>);

    const Kind kind_;
};

// The rows of one list of people. Whoever leaves that list loses their row; only new friends gain one, which comes last.
class FriendSlotList : public ScrollView {
public:
    FriendSlotList(FriendDataList&, FriendSlot::Kind);

private:
    void fill();
    void follow();

    FriendDataList& people_;
    const FriendSlot::Kind kind_;
};

#pragma once
#include "game/friends/friendslot.h"
#include "game/ui/menupagecontent.h"
#include "game/ui/nicknameinput.h"

// The friend finder. On the left those whom the player might ask, or the one found by nickname; on the right the requests, received
// or sent.
class CombineFriendContent : public MenuPageContent {
public:
    CombineFriendContent();
    void viewOn() override;

private:
    void loaded();
    void typed();
    void showRecommended();
    void showFound();
    void showRequests(FriendSlot::Kind);
    void showEmptyMessage(const FriendDataList&, const std::string& text, double x);

    Ref<NicknameInput> input_;
    Ref<BaseButton> clearButton_, searchButton_, receivedButton_, sentButton_;
    Ref<Text> message_;
    int loads_ = 0;
};

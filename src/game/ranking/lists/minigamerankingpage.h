#pragma once
#include "game/menu/basemenupage.h"
#include "game/ranking/lists/minigamerankinglist.h"
#include "game/ranking/lists/rankingdescbutton.h"
#include "game/ranking/lists/rankinginfo.h"

// Leads from the rankings to the game's start page.
struct GameReadyButton : BaseButton {
    static constexpr auto type = ButtonType::GAME_READY_BUTTON;
    GameReadyButton() : BaseButton(ButtonTypeB.as(type).sized(316, 83).labelled(OkLabel)) { label_->style.colour = 0xBCF4FF; }
};

// The rankings of the current bonus game on the left; on the right the player's own standing, its reward and the way to play.
class MiniGameRankingPage : public BaseMenuPage {
public:
    void init() override;

private:
    void showStanding();
    void claimReward();
    void rewardAnswered(const Reply&);

    Ref<MiniGameRankingList> list_;
    Ref<RankingInfo> standing_;
    Ref<RankingDescButton> rewardButton_;
};

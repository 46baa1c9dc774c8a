#pragma once
#include "game/pvp/battle/result/battleresultpage.h"

class Button_WinningStreak;
struct Reply;

// The end of a duel: the team and its leader's words at the left; points, streak and gold at the right. After a defeat the lost
// streak can be bought back.
class RewardPage_ZovuvErad : public BattleResultPage {
public:
    explicit RewardPage_ZovuvErad(const Json& endResponse);

private:
    void addTeam(const PvpTeam&);
    void addPoints(const Json& gameInfo);
    void addStreak(int streak);
    void addGold(const Json& gameInfo, int streak);
    void keepStreak();
    void streakAnswered(const Reply&);

    Ref<Container> panel_;
    Ref<Button_WinningStreak> keepButton_;
};

#pragma once
#include "game/pvp/battle/result/battleresultpage.h"

// A reward in gold or cubics: the icon, and the amount beside it.
struct CurrencyImageAndPriceBox : Container {
    enum Type { Gold = 1, Crystal };
    CurrencyImageAndPriceBox(int currencyType, int price);
};

// Victory or defeat on the ladder: the attack team, its leader's words, and the reward, which is the player's at once.
class RewardPage_Scramble : public BattleResultPage {
public:
    explicit RewardPage_Scramble(const Json& endResponse);

private:
    void addCards(const PvpTeam&);
    void takeReward();
    void onOk();

    std::optional<std::string> keycut_; // its code
};

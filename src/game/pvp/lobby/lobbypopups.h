#pragma once
#include "game/ui/gpupopuptypea.h"
#include "game/ui/popuptype.h"

// What the lobby shows to be read, above an OK button.
class LobbyPopup : public GpuPopupTypeA {
protected:
    Ref<BaseButton> open(double width, double height, const std::string& title); // the OK button
    virtual void ok(const ButtonClickData&);
};

// The player's recent battles, those begun by others too.
struct ScrambleHistoryPopup : LobbyPopup {
    static constexpr auto type = PopupType::SCRAMBLE_HISTORY_POPUP;
    void init() override;
};

// The ladder, with everybody's teams.
struct ScrambleRankingPopup : LobbyPopup {
    static constexpr auto type = PopupType::SCRAMBLE_RANKING_POPUP;
    void init() override;
};

// The rules and the rewards.
struct ScrambleHelpPopup : LobbyPopup {
    static constexpr auto type = PopupType::SCRAMBLE_HELP_POPUP;
    void init() override;
};

// Three wares for battle points. None of them can be bought yet.
class ScrambleShopPopup : public LobbyPopup {
public:
    static constexpr auto type = PopupType::SCRAMBLE_SHOP_POPUP;
    void init() override;
    void setFunction(Callback<> /* confirm */, Callback<> cancle) { cancle_ = std::move(cancle); } // OK buys nothing, so it runs the second

private:
    void ok(const ButtonClickData&) override;

    Callback<> cancle_;
};

// Offers fresh plays for a price. Its OK only says `button_click`: the opener closes it.
class ScrambleFightCountPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::SCRAMBLE_FIGHT_COUNT_POPUP;
    void init() override;
    void setData(int before, int after, int priceType, double price);

private:
    Ref<Text> addCount(double x, const std::string& heading);

    Ref<Text> before_, after_;
    Ref<DisplayObject> price_;
};

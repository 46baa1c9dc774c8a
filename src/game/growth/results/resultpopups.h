#pragma once
#include "game/growth/results/sfstatusbar.h"
#include "game/player/chardata.h"
#include "game/ui/gpupopuptypea.h"
#include "game/ui/popuptype.h"

// What a step of growth has done to a card or an item, beside its four stats. After a success they count up, and OK waits for them.
class ResultPopup : public GpuPopupTypeA {
public:
    Signal<> change; // the OK of a success has become usable

    void init() override;
    // The record has its new values already.
    void setChar(const Card&, const StatData& before, int levelsGained = 0);
    void setItem(const Item&, const StatData& before);

protected:
    enum Outcome { Upgraded, Failed, LevelGained };
    explicit ResultPopup(Outcome outcome) : outcome_(outcome) { }

private:
    void addGlow(Point centre, double width, double height);
    void addLevel(int level, int gained);
    void addRays();
    void opened();
    void awaitRows();

    const Outcome outcome_;
    Ref<SFStatusBarList> rows_;
    Ref<Image> glow_, rays_;
    Ref<BaseButton> ok_;
    Owner counting_;
};

struct UpgradeSuccessPopup : ResultPopup {
    static constexpr auto type = PopupType::CHAR_UPGARDE_SUCCESS_POPUP;
    UpgradeSuccessPopup() : ResultPopup(Upgraded) { }
};

struct UpgradeFailPopup : ResultPopup {
    static constexpr auto type = PopupType::CHAR_UPGARDE_FAIL_POPUP;
    UpgradeFailPopup() : ResultPopup(Failed) { }
};

struct ItemUpgradeSuccessPopup : ResultPopup {
    static constexpr auto type = PopupType::ITEM_UPGARDE_SUCCESS_POPUP;
    ItemUpgradeSuccessPopup() : ResultPopup(Upgraded) { }
};

struct ItemUpgradeFailPopup : ResultPopup {
    static constexpr auto type = PopupType::ITEM_UPGARDE_FAIL_POPUP;
    ItemUpgradeFailPopup() : ResultPopup(Failed) { }
};

struct LevelUpSuccessPopup : ResultPopup {
    static constexpr auto type = PopupType::CHAR_LEVELUP_SUCCESS_POPUP;
    LevelUpSuccessPopup() : ResultPopup(LevelGained) { }
};

// The card that an evolution has brought, large and without a frame, before turning rays.
struct EvolveSuccessPopup : BaseGpuPopup {
    static constexpr auto type = PopupType::CHAR_EVOLVE_SUCCESS_POPUP;
    void setChar(const Card&);
    void close() override { remove(); }
};

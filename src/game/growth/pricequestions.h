#pragma once
#include "game/player/chardata.h"
#include "game/ui/gpupopuptypea.h"
#include "game/ui/popuptype.h"
#include "game/ui/pricetag.h"

// Asks before something is paid for or sold: a title, some lines, a price and two buttons. OK closes it and says `button_click`.
class PriceQuestion : public GpuPopupTypeA {
protected:
    void frame(const std::string& title, const ButtonLook& cancel, const ButtonLook& ok);
    Ref<PriceTag> addPrice(int priceType, double amount, double y);
};

class SellPopup : public PriceQuestion {
public:
    static constexpr auto type = PopupType::SELL_POPUP;
    void setDataChar(const std::vector<Card>& cards) { fill(cards, cards.front()->charInfo().charName); }
    void setDataItem(const std::vector<Item>& items) { fill(items, items.front()->getItemData().itemName); }

private:
    template <class Thing> void fill(const std::vector<Ref<Thing>>& things, const std::string& firstName)
    {
        int bestGrade = 0;
        double total = 0;
        for (const auto& thing : things) {
            bestGrade = std::max(bestGrade, thing->grade());
            total += thing->sell;
        }
        show(firstName, things.size() - 1, bestGrade, total);
    }
    void show(const std::string& firstName, size_t others, int bestGrade, double total);
};

struct UnEquipConfirmPopup : PriceQuestion {
    static constexpr auto type = PopupType::ITEM_UNEQUIP_POPUP;
    void setItemData(const ItemData&);
};

// Of a card and of an item alike.
struct CharUpgradeConfirmPopup : PriceQuestion {
    static constexpr auto type = PopupType::UPGRADE_CONFIRM_POPUP;
    void setData(double price, EnchantData::Kind); // gold
};

struct LevelUpPopup : PriceQuestion {
    static constexpr auto type = PopupType::CHAR_LEVELUP_POPUP;
    void setData(int priceType, double price);
};

class ExtendSlotPopup : public PriceQuestion {
public:
    static constexpr auto type = PopupType::EXTEND_SLOT_POPUP;
    void setData(int before, int after, int priceType, double price);

private:
    void addBox(double x, const std::string& label, int slots, uint32_t colour);
};

// No question, but it looks like one: a character has reached the top level, and its reward is in the mail.
struct CharFullLevelUpPopup : PriceQuestion {
    static constexpr auto type = PopupType::CHAR_FULL_LEVEL_POPUP;
    void init() override;
    void setData(const std::string& charName);
    void setPopupData(const PopupData&) override;
};

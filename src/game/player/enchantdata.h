#pragma once
#include "game/player/guidetable.h"

// What it costs to upgrade a card or an item by one step with a material of some grade, and how likely it is to work.
struct EnchantData {
    static constexpr auto SHEET = "Enchant";
    static std::optional<EnchantData> read(GuideRow);

    enum Kind { CHAR, ITEM };

    int id = 0;
    int targetGrade = 0, targetEnchantValue = 0, materialGrade = 0; // the step is the one before the upgrade
    int price = 0, chance = 0;                                      // gold, percent
    int point = 0;                                                  // the failure points that a failure adds
    Kind kind = CHAR;

    bool isFor(Kind what, int grade, int step, int gradeOfMaterial) const
    {
        return kind == what && targetGrade == grade && targetEnchantValue == step && materialGrade == gradeOfMaterial;
    }

    // Failure points count half towards the next try, until a hundred of them make it certain.
    static int pointBonus(int points) { return points < 100 ? points / 2 : points; }
    int totalChance(int points) const { return std::min(chance + pointBonus(std::min(points, 100)), 100); }
};

class EnchantDataManager : public GuideTable<EnchantDataManager, EnchantData, &EnchantData::id> {
public:
    Ref<const EnchantData> getEnchantData(EnchantData::Kind, int position) const; // among the rules of that kind, or none

    // The first rule for that case; an empty one, all 0, if there is none.
    const EnchantData& rule(EnchantData::Kind, int targetGrade, int targetEnchantValue, int materialGrade) const;

    // The same for two owned cards or two owned items.
    template <class T> const EnchantData& rule(const T& target, const T& material) const
    {
        return rule(T::ENCHANT_KIND, target.grade(), target.enchant(), material.grade());
    }
    template <class T> int getTotalEnchantChance(const T& target, const T& material) const
    {
        return rule(target, material).totalChance(target.point());
    }
};

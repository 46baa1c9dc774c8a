/*
 * Reads the upgrade rules and finds the one that fits a case. Cards and items share the sheet, and
 * column 8 tells them apart.
 */
#include "game/player/enchantdata.h"

std::optional<EnchantData> EnchantData::read(GuideRow row)
{
    const int kind = row.integer(8);
    if (!row.has(2) || (kind != CHAR && kind != ITEM)) return {};
    return EnchantData{
        .id = row.integer(0),
        .targetGrade = row.integer(2),
        .targetEnchantValue = row.integer(3),
        .materialGrade = row.integer(4),
        .price = row.integer(5),
        .chance = row.integer(6),
        .point = row.integer(7),
        .kind = Kind(kind),
    };
}

Ref<const EnchantData> EnchantDataManager::getEnchantData(EnchantData::Kind kind, int position) const
{
    // `&&` lets the countdown move only on rules of the wanted kind: position 1 passes the first
    // of them and stops at the second.
    return first([&](const EnchantData& rule) { return rule.kind == kind && position-- == 0; });
}

const EnchantData& EnchantDataManager::rule(EnchantData::Kind kind, int targetGrade, int targetEnchantValue, int materialGrade) const
{
    const auto found = first([&](const EnchantData& rule) { return rule.isFor(kind, targetGrade, targetEnchantValue, materialGrade); });
    // The empty rule spares callers a null check when they read its price or chance.
    return found ? *found : none();
}

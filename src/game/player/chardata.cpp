/*
 * Setters that keep a card's numbers below their limits and tell listeners, and sums of its own
 * stats with those of its items.
 */
#include "game/player/chardata.h"
#include "game/player/chapterrun.h"

void CharData::level(int level)
{
    level_ = std::clamp(level, 0, MAX_LEVEL);
    char_levelup.emit();
}

void CharData::experience(double experience)
{
    experience_ = experience;
    char_levelup.emit();
}

void CharData::enchant(int step)
{
    enchant_ = std::min(step, MAX_ENCHANT);
    update();
}

double CharData::totalExp() const { return CharLevelDataManager::getInstance().getCharLevelData(level_).exp; }

int CharData::getStatExcludeIndex(int stat, int slot) const
{
    return getStat(stat) + itemEquipData.getItemBonusValueExcludeIndex(stat, slot);
}

// The ratio applies to the sum: 100 of its own and 20 worn, at 1.5, give 180.
int CharData::getTotalChapterStat(int stat) const { return engine::toInt(total(stat) * run().nowChapterBonusStatRatio); }

Card CharData::clone() const
{
    const Card copy = make<CharData>(*this);
    copy->bLevelUpAble = false;
    // The copy brings the team places along, and it must not count as a team member.
    copy->apvpOrder = copy->dpvpOrder = 0;
    return copy;
}

#pragma once
#include "game/player/charinfodata.h"
#include "game/player/itemequipdata.h"

// One character card. There is one object for each card that the player owns; screens make others for opponents and previews.
struct CharData : Possession {
    static constexpr int MAX_LEVEL = CharLevelDataManager::MAX_LEVEL, MAX_ENCHANT = 5, MAX_POINT = 100;
    static constexpr auto ENCHANT_KIND = EnchantData::CHAR;

    Signal<> char_levelup; // the level or the experience was set

    std::string charNo; // the server's number of this very card
    int charInfoDataId = 0;
    bool bLevelUp = false;            // it has just reached the top level, and the player is still to hear of the reward
    bool bLevelUpAble = false;        // the same, for the chapter's result page
    bool bRecall = false;             // it is away on a recall
    int apvpOrder = 0, dpvpOrder = 0; // its place, 1 to 3, in the attack and the defence team; 0 for none
    ItemEquipData itemEquipData;

    // Level, upgrade step and failure points stop at their maximum.
    int level() const { return level_; }
    double experience() const { return experience_; } // within this level
    int enchant() const { return enchant_; }
    int point() const { return point_; }
    void level(int);
    void experience(double);
    void enchant(int); // announces `change`
    void point(int points) { point_ = std::min(points, MAX_POINT); }
    double totalExp() const; // what completes this level

    Ref<const CharInfoData> getCharInfoData() const { return CharInfoDataManager::getInstance().find(charInfoDataId); }
    const CharInfoData& charInfo() const { return CharInfoDataManager::getInstance()[charInfoDataId]; } // empty for an unknown id
    int grade() const { return charInfo().grade; }
    std::string getGradeName() const { return gradeLetter(grade()); }
    int getInvestigationId() const { return charInfo().investigationId; }

    bool isMaxLevel() const { return level_ >= MAX_LEVEL; }
    bool isMaxEnchant() const { return enchant_ >= MAX_ENCHANT; }
    bool isMaxGrade() const { return grade() >= charInfo().upgradeAbleLevel; }
    bool isAbleEnchant() const { return !isMaxEnchant(); }
    bool isEvolveMaterial() const { return isMaxLevel() && isMaxEnchant(); }
    bool isAbleEvolve() const { return isEvolveMaterial() && !isMaxGrade(); }
    bool isPvp() const { return apvpOrder || dpvpOrder; }

    // One stat, by its `StatInfo` number; 0 for any other number.
    int getStat(int stat) const { return statData[stat]; }                             // the card's own
    int getBonusStat(int stat) const { return itemEquipData.getItemBonusValue(stat); } // of what it wears
    int getTotalStat(int stat) const { return setMaxStat(stat, total(stat)); }         // both, at most `MAX_STATUS`
    int getStatExcludeIndex(int stat, int slot) const;                                 // both, were that slot empty
    int getTotalChapterStat(int stat) const; // both, with the bonus that the running chapter gives its type
    static int setMaxStat(int stat, int value) { return StatData::isStat(stat) ? StatData::capped(value) : value; }

    // Its own stats and those of what it wears, without an upper limit.
    StatTotals totals() const { return {getTotalStatAction(), getTotalStatPointer(), getTotalStatSense(), getTotalStatConversation()}; }
    int getTotalStatAction() const { return total(StatInfo::ACTION); }
    int getTotalStatPointer() const { return total(StatInfo::POINTER); }
    int getTotalStatSense() const { return total(StatInfo::SENSE); }
    int getTotalStatConversation() const { return total(StatInfo::CONVERSATION); }
    int getPvpTotalStat() const { return 100; } // every card counts the same

    // The card as it is now, in no team and wearing the same items: the "before" of a result page.
    Ref<CharData> clone() const;

private:
    int total(int stat) const { return getStat(stat) + getBonusStat(stat); }

    int level_ = 0, enchant_ = 0, point_ = 0;
    double experience_ = 0;
};

using Card = Ref<CharData>;

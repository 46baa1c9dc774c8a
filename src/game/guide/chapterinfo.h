#pragma once
#include "game/guide/guidesheet.h"
#include <array>

// One playable chapter as the catalogue describes it: what the story map draws, the start page offers and the result screen pays.
struct ChapterInfoModel {
    static constexpr int OPEN_PART = 4; // the story map shows the parts up to this one
    static constexpr int OPEN_ALL = 0;  // the part that is open to everybody
    static constexpr int OPEN_PART_CHAPTERLEVEL = 0;
    static constexpr int lastMainChapter = 153; // no next chapter is offered beyond it
    static constexpr int MAX_CHAPTER_NUM = 143;

    // What the player gets for finding `rate` percent of a chapter.
    struct RateReward {
        int rate = 0;
        int rewardType = 0;  // -1 none; 0 to 2 goods; 3 opens a sub chapter
        int rewardValue = 0; // the amount, or the sub chapter's `idx`
        std::string rewardContent;
    };

    int idx = 0;      // the chapter's number, by which the server knows it
    std::string code; // `chapter`, `subChapter` and `chapterLevel` joined: "A01A000"
    std::string type; // "1" main; "2" and "3" branch off
    std::string chapter, subChapter;
    int chapterLevel = 0;    // 0 normal, 1 hard
    std::string nextChapter; // an `idx`, "-1" for none
    std::string title, subTitle, division;
    int chapterSell = 0; // the currency of `chapterPrice`: 0 gold, 1 cash
    double chapterPrice = 0, rewardPrice = 0;
    int ticket = 0, recallTicket = 0, category = 0;
    double userExp = 0, userBonusExp = 0, charExp = 0, charBonusExp = 0, goldMin = 0, goldMax = 0;
    double recallTime = 0; // minutes
    std::string chapter_BG;
    int trapLimit = 0;           // a tap that costs this much or more was a trap
    std::string minusActionFunc; // see `actionCost`
    int continuPrice = 0, keyValue = 1, openPrice = 0;
    std::array<RateReward, 3> rateRewards;
    int chapterPack = -1;
    int chapterType = -1; // a character of this type is `chapterTypeBonus` percent stronger here
    double chapterTypeBonus = 0;
    int chapterCrystal = 0; // the price of ending a recall at once
    int chapterFrom = -1;   // the `idx` of the node from which this one branches
    int pos_x = 0, pos_y = 0;
    int entry_card_charid = -1, entry_grade = -1; // who may enter; both -1 for anybody
    // Eight table ids each, "-1" ending them, and for each a flag that tells whether the start page shows it.
    std::vector<std::string> charRewardList, itemRewardList, charImpList, itemImpList;
    std::vector<std::string> scriptCharList; // the speakers' pictures

    bool isMainChapter() const { return type == "1"; }
    int getChapterNum() const { return idx; }
    int getPartNum() const;       // 1 to 10 for a code that begins with "A" to "J", else 0
    int getPositionIndex() const; // the place within its part on the story map
    // What a tap on an object costs here: `minusActionFunc` is an operator and a whole number, such as "*2".
    int actionCost(int plainCost) const;
    void toString() const; // to the debug log
};

struct ChapterInfoWorker {
    static ChapterInfoModel getChapter(std::string_view code); // an unknown code gives an empty record with `idx` 0
    static ChapterInfoModel read(GuideRow);
};

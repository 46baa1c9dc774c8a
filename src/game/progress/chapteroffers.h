#pragma once
#include "game/player/guidetable.h"

// What the player reads before buying a sub-chapter. In both stories, the first "|" breaks the line.
struct ChapterSellInfoModel {
    static constexpr auto SHEET = "Chapter_Sell";
    static std::optional<ChapterSellInfoModel> read(GuideRow);

    std::string code;
    int level = 0;
    std::string content, hint_content;
    int hint_chapter = 0, hint_chr = 0; // an `idx` and a `charInfoId`
    int reward_char = 0, reward_item = 0;
};

// What the player reads before opening a main chapter.
struct ChapterKeyInfoModel {
    static constexpr auto SHEET = "Chapter_Key";
    static std::optional<ChapterKeyInfoModel> read(GuideRow);

    std::string code;
    int level = 0;
    std::string content, hint_content01;
    std::string hint_content02; // further lines, with "|" between them
    int reward_char = 0, reward_item = 0;
};

class ChapterSellInfoManager : public GuideTable<ChapterSellInfoManager, ChapterSellInfoModel> {
public:
    Ref<const ChapterSellInfoModel> getSellChapter(std::string_view code) const; // or none
};

class ChapterKeyInfoManager : public GuideTable<ChapterKeyInfoManager, ChapterKeyInfoModel> {
public:
    Ref<const ChapterKeyInfoModel> getKeyChapter(std::string_view code) const; // or none
};

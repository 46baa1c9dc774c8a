/*
 * Turns the rows of two guide sheets into the texts, hints and rewards that are shown before a
 * chapter is bought or opened, and finds them again by the exact chapter code.
 */
#include "game/progress/chapteroffers.h"

std::optional<ChapterSellInfoModel> ChapterSellInfoModel::read(GuideRow row)
{
    if (!row.has(2)) return {};
    return ChapterSellInfoModel{
        .code = row.text(1),
        .content = row.text(6),
        .hint_content = row.text(7),
        .hint_chapter = row.integer(8),
        .hint_chr = row.integer(9),
        .reward_char = row.integer(10),
        .reward_item = row.integer(11),
    };
}

std::optional<ChapterKeyInfoModel> ChapterKeyInfoModel::read(GuideRow row)
{
    if (!row.has(2)) return {};
    // The rewards sit one column further left than in the sell sheet, in 9 and 10 instead of 10
    // and 11, because a single text in column 8 takes the place of two hint numbers.
    return ChapterKeyInfoModel{
        .code = row.text(1),
        .content = row.text(6),
        .hint_content01 = row.text(7),
        .hint_content02 = row.text(8),
        .reward_char = row.integer(9),
        .reward_item = row.integer(10),
    };
}

Ref<const ChapterSellInfoModel> ChapterSellInfoManager::getSellChapter(std::string_view code) const
{
    return first([code](auto& offer) { return offer.code == code; });
}

Ref<const ChapterKeyInfoModel> ChapterKeyInfoManager::getKeyChapter(std::string_view code) const
{
    return first([code](auto& offer) { return offer.code == code; });
}

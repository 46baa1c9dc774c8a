/*
 * Lists the places where an item can be had, one row for a chapter and a last one for the shop. A
 * null chapter stands for the shop throughout: it picks the row's text, the type of the button and
 * what a click stores. The button writes its chapter into the current run before the click is
 * completed, so that what follows finds the choice there. Rows are counted as they are added, and
 * that count places the shop and decides on the fade at the bottom.
 */
#include "game/collection/entries/obtainlist.h"
#include "engine/display/scrollcontainer.h"
#include "game/player/chapterrun.h"
#include "game/player/collections.h"
#include "game/progress/chapterobjectivemanager.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/label.h"
#include <numbers>

namespace {

constexpr MenuText Levels[] = {MenuText{120}, MenuText{121}}, InTheShop{129};
constexpr ButtonText GoThere{2};

constexpr double Width = 739, Height = 231, RowHeight = 62, ShopIndent = 1;
constexpr Rect Underline{22, RowHeight, 695, 1}, Place{36, 18, 486, 26};
constexpr Point ButtonPlace{570, 0};
constexpr auto ShortCut = FlatStyleButton.sized(147, RowHeight).labelled(GoThere, 20);
constexpr double FadeWidth = 715;
constexpr int FadeFromChapters = 4;

bool isOpen(const ChapterInfoModel& chapter, int number)
{
    // Main and sub chapters are looked up apart from each other; a chapter counts as open if its
    // lookup finds something.
    return bool(chapter.isMainChapter() ? chapterProgress().findMainChapter(number) : chapterProgress().findSubChapter(number));
}

std::string nameOf(const ChapterInfoModel& chapter)
{
    // The cast turns a negative level into a huge number, so one comparison covers both ends: 0
    // and 1 get a suffix, -1 and 2 get none.
    const bool hasLevel = size_t(chapter.chapterLevel) < std::size(Levels);
    return concat(chapter.division, " ", chapter.title, hasLevel ? concat(" (", Levels[chapter.chapterLevel](), ")") : "");
}

struct PossibleChapterSlot : Container {
    PossibleChapterSlot(const Ref<const ChapterInfoModel>& chapter, bool open)
    {
        add(at(Underline, image("main_login_bg_1_line")));
        add(label(Place, 24, Palette::White, chapter ? nameOf(*chapter) : InTheShop(), Align::Left))->style.html = true;
        const auto button = add(at(ButtonPlace, onBus(make<ChapterShortCutButton>(chapter))));
        if (!open) button->btnDisable();
    }
};

} // namespace

ChapterShortCutButton::ChapterShortCutButton(Ref<const ChapterInfoModel> chapter)
    : BaseButton(ShortCut.as(chapter ? ButtonType::CHAPTER_SELECT_BUTTON : ButtonType::SHOP_BUTTON))
{
    // Moved only here, as the base class above still has to test it to choose the button type.
    data.chapter = std::move(chapter);
}

void ChapterShortCutButton::complete()
{
    run().nowChapterInfo = data.chapter;
    // The shop belongs to no chapter, so the background kept for the last one is dropped too.
    if (!data.chapter) run().nowChapterBg = nullptr;
    BaseButton::complete();
}

CollectionAcquirePossibleChapterSlot::CollectionAcquirePossibleChapterSlot(const std::vector<int>& chapters)
{
    const auto list = add(make<engine::ScrollContainer>(Width, Height));
    int rows = 0;
    // A number without a chapter takes up no row: of three numbers with one unknown, the rows
    // stand at 0 and 62 and the shop at 124.
    for (const int number : chapters)
        if (const auto chapter = CollectionItemManager::getInstance().getChapterInfoModel(number))
            list->content->add(at(0, rows++ * RowHeight, make<PossibleChapterSlot>(chapter, isOpen(*chapter, number))));
    list->content->add(at(ShopIndent, rows * RowHeight, make<PossibleChapterSlot>(nullptr, true)));
    // Counts the chapters without the shop. Four of them and the shop need 5 * 62 = 310 in a box
    // 231 high.
    if (rows < FadeFromChapters) return;

    // The half turn swings the image to the left of and above this point: from x = 727 it reaches
    // back to 12, centred in the 739, with its edge on the bottom of the list.
    const auto fade = add(at((Width + FadeWidth) / 2, Height, untouchable(image("common_bg_gradient"))));
    fade->width(FadeWidth);
    fade->rotation = std::numbers::pi;
    fade->alpha = 0.5;
}

/*
 * Builds the pieces of the start page's left column: the chapter's heading, the chosen card with
 * its name, and the card's stats. The first two are laid out once in their constructors. The stats
 * view listens to its card and fills the same bars again whenever the card changes or is replaced.
 */
#include "game/storymap/start/chaptercolumn.h"
#include "game/cards/charinfoslot.h"
#include "game/resources/pictures.h"
#include "game/storymap/chapterrules.h"
#include "game/ui/look.h"

namespace {

constexpr double Column = 460;
const TextStyle Division{.width = 140, .height = 30, .size = 24, .colour = Palette::Red, .bold = true};
const TextStyle Title{.width = Column, .height = 54, .size = 38};
// The left rule ends at 160, where the division's box begins, and the right one starts at 300,
// where that box ends.
constexpr Rect LeftRule{20, 13, 140, 6}, RightRule{300, 13, 140, 6}, LowerRule{0, 92, Column, 14};
constexpr Point DivisionPlace{160, 0}, TitlePlace{0, 34};

constexpr Skin CardFrame{"chapter_card_bg", {4, 4, 42, 42}};
constexpr Rect Frame{0, 0, 159, 237}, Face{4, 4, 151, 229};
const TextStyle Name{.width = Column, .height = 34, .size = 24, .colour = Palette::Cream};

// Stats 0 and 1 fill the left column and 2 and 3 the right. There must be a place for every stat
// below StatData::COUNT.
constexpr Point FigurePlaces[] = {{0, 0}, {0, 56}, {210, 0}, {210, 56}}; // by stat

} // namespace

ChapterTitle::ChapterTitle(const ChapterInfoModel& chapter)
{
    for (const Rect rule : {LeftRule, RightRule}) add(at(rule, image("common_line_deco")));
    add(at(LowerRule, image("common_line_deco2")));
    add(at(DivisionPlace, make<Text>(Division, engine::replaceAll(chapter.division, "/", ""))));
    add(at(TitlePlace, make<Text>(Title, chapter.title)))->style.colour = titleColourOf(chapter);
}

ChapterEquipChar::ChapterEquipChar(const Card& card)
{
    touchable = false;
    add(scale9(CardFrame, Frame.width, Frame.height));
    const auto face = add(at(Face.x, Face.y, charInfoSlot(card)));
    face->visibleCharType(false);
    face->bSlotEffect(false);
    // Width and height are scaled separately, so the slot fills the face box exactly whatever its
    // own proportions.
    face->scaleX = Face.width / CharInfoSlot::Width;
    face->scaleY = Face.height / CharInfoSlot::Height;
    // The name's box is wider than the frame, so x is (159 - 460) / 2 = -150.5, which keeps it
    // centred beneath the card.
    add(at((Frame.width - Name.width) / 2, Frame.bottom() + 6, make<Text>(Name, card->charInfo().charName)));
}

ChapterCharStatusView::ChapterCharStatusView(Card card, int bonusPercent) : bonusPercent_(bonusPercent)
{
    // The bars start at 0 and must exist before setCharData(), which fills them through show().
    for (int stat = 0; stat < StatData::COUNT; ++stat) figures_[stat] = add(at(FigurePlaces[stat], make<StartChapterStatusBar>(stat, 0)));
    setCharData(std::move(card));
}

void ChapterCharStatusView::setCharData(Card card)
{
    // Drops the old card's signal first, or its changes would go on redrawing this view. On the
    // first call there is no old card; the new one must not be null.
    if (card_) card_->change.off(this);
    card_ = std::move(card);
    card_->change.on(this, &ChapterCharStatusView::show);
    show();
}

void ChapterCharStatusView::show()
{
    const StatTotals totals = card_->totals();
    for (int stat = 0; stat < StatData::COUNT; ++stat) figures_[stat]->setData(stat, totals[stat], bonusPercent_);
}

/*
 * Builds the panels from fixed places and text styles. The base constructor lays out what both
 * workshops share and takes the note and the heights of price and note from the derived panel. The
 * upgrade panel then adds its own rows, which stay blank until the page first calls the setters.
 * Those setters replace text and create nothing, so they may be called again for each new choice.
 */
#include "game/growth/workshop/infopanels.h"
#include "game/base/formatting.h"
#include "game/growth/lists/listpage.h"
#include "game/resources/pictures.h"

namespace {

constexpr MenuText WhatEvolutionNeeds{24}, Chance{42}, FailuresHelp{282}, FailurePoints{367};

constexpr Rect Frame{14, 97, 505, 503};
constexpr double Centre = 266, LineWidth = 460, UpperLineY = 396, NoteBottom = 594;
constexpr Point PlusPlace{Centre, 234};
constexpr double ChanceY = 410, PointsY = 448, PriceY = 488, NoteY = 538, EvolvePriceY = 424, EvolveNoteY = 486;
constexpr double RowHeight = 36, LabelX = 50, ValueX = 276, BonusX = 372;
const TextStyle Label{.width = 206, .height = RowHeight, .size = 22, .colour = Palette::Text, .align = Align::Right};
const TextStyle Value{.width = 92, .height = RowHeight, .size = 28, .colour = Palette::Cream, .align = Align::Left};
const TextStyle Bonus{.width = 120, .height = RowHeight, .size = 22, .colour = 0x8FDC9B, .align = Align::Left};
const TextStyle Price{.width = 200, .height = RowHeight, .size = 28, .colour = Palette::Gold, .align = Align::Left};
const TextStyle Note{.width = 470, .size = 18, .colour = Palette::Quiet, .leading = 4};

} // namespace

WorkshopInfoPanel::WorkshopInfoPanel(GameText note, double priceY, double noteY)
{
    touchable = false;
    add(at(Frame, scale9(PageFrame)));
    add(at(PlusPlace, centred(image("plus_icon"))));
    add(at(Centre, UpperLineY, centred(image("common_line_deco"))))->width(LineWidth);
    add(at(Centre, noteY, centred(image("common_line_deco2"))))->width(LineWidth);
    // With its pivot at the right edge and half its height, the coin ends at x 256, where the
    // labels end, and sits level with the middle of the price row.
    const auto coin = add(at(LabelX + Label.width, priceY + RowHeight / 2, image("menu_icon_gold")));
    coin->alignPivot(1, 0.5);
    price_ = add(at(ValueX, priceY, make<Text>(Price)));
    // The note reaches down to NoteBottom from wherever it starts: 56 high at NoteY, 108 at
    // EvolveNoteY.
    add(at(Centre - Note.width / 2, noteY, make<Text>(Note, note())))->height(NoteBottom - noteY);
    setPrice(0);
}

// Zero stands for no price yet, so a price of 0 cannot be told from a missing one.
void WorkshopInfoPanel::setPrice(double gold) { price_->text(gold ? insertComma(gold) : " - "); }

UpgradePageInfoPanel::UpgradePageInfoPanel() : WorkshopInfoPanel(FailuresHelp, PriceY, NoteY)
{
    add(at(LabelX, ChanceY, make<Text>(Label, Chance())));
    add(at(LabelX, PointsY, make<Text>(Label, FailurePoints())));
    chance_ = add(at(ValueX, ChanceY, make<Text>(Value)));
    bonus_ = add(at(BonusX, ChanceY, make<Text>(Bonus)));
    points_ = add(at(ValueX, PointsY, make<Text>(Value)));
}

// A chance of 0 is shown as a dash, and a bonus of 0 leaves its place empty. With 40 and 5 the row
// reads "40%" and "(+5%)".
void UpgradePageInfoPanel::setChance(int percent, int bonusPercent)
{
    chance_->text(percent ? concat(percent, "%") : "-");
    bonus_->text(bonusPercent ? concat("(+", bonusPercent, "%)") : "");
}

void UpgradePageInfoPanel::setPoint(int points) { points_->text(points ? concat(points) : "-"); }

CharEvolvePageInfoPanel::CharEvolvePageInfoPanel() : WorkshopInfoPanel(WhatEvolutionNeeds, EvolvePriceY, EvolveNoteY) { }

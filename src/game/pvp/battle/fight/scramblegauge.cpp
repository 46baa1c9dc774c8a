/*
 * Draws a gauge as a label, its numbers and a coloured bar. The bar holds the current value, which
 * value() reads back, while the maximum is kept apart for the numbers.
 */
#include "game/pvp/battle/fight/scramblegauge.h"
#include "game/resources/pictures.h"

namespace {

constexpr MenuText HitPoints{0}, NextAttack{349};

constexpr double BarHeight = 14, LabelY = -25, NumbersY = -26, NumbersRight = 240;
constexpr Rect FillGrid{2, 2, 246, 8};
const TextStyle LabelStyle{.height = 20, .size = 18, .colour = 0xD1C0A5};
const TextStyle NumbersStyle{.width = 153, .height = 20, .size = 22};

} // namespace

const ScrambleGauge::Kind ScrambleHpProgress{HitPoints, 79, 166, Palette::Red}, ScrambleSpProgress{NextAttack, 150, 96, 0x7ECEF4};

ScrambleGauge::ScrambleGauge(const Kind& kind, bool myTeam, int startValue, int maxValue) : maxValue_(maxValue)
{
    touchable = false;
    const auto label = add(at(myTeam ? kind.labelX : 0, LabelY, make<Text>(LabelStyle, kind.label())));
    label->width(kind.labelWidth);
    label->style.align = myTeam ? Align::Right : Align::Left;
    numbers_ = add(at(myTeam ? 0 : NumbersRight - NumbersStyle.width, NumbersY, make<Text>(NumbersStyle)));
    numbers_->style.align = myTeam ? Align::Left : Align::Right;
    numbers_->style.colour = kind.colour;

    const auto fill = scale9("img_pvp_gauge1", FillGrid, Width, BarHeight);
    fill->colour = kind.colour;
    // The opponent's bar stands at the right end with its x scale negated, so it covers the same
    // 250 but fills from right to left.
    bar_ = add(at(myTeam ? 0 : Width, 0, make<engine::ProgressBar>(nullptr, fill)));
    bar_->scaleX = myTeam ? 1 : -1;
    // At least 1, so that a maximum of 0 does not give the bar an empty range; the numbers still
    // show the 0.
    bar_->range(0, std::max(maxValue, 1));
    value(startValue);
}

void ScrambleGauge::value(int value)
{
    bar_->value(value);
    numbers_->text(concat(value, " / ", maxValue_));
}

// Replaces the filter, so a second call does not add to the first.
void ScrambleGauge::bright(double change) { filter = make<engine::ColourMatrix>(engine::ColourMatrix::brightness(change)); }

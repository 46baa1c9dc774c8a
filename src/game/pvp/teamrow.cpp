/*
 * Lays out a team's cards in a row, and boxes such a row with a title and its fight value. The
 * slots hold the cards: `setCharData()` writes to them and `team()` reads them back, so the row
 * keeps no second copy. A press on a slot is passed on with its place. `TeamBox` does not follow
 * changes in its row; `showFightValue()` must be called after them.
 */
#include "game/pvp/teamrow.h"
#include "game/player/scramblemanager.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/look.h"

namespace {

constexpr Point SmallStep{105, 0};
constexpr Rect BoxGrid{20, 20, 60, 60};
constexpr double RowWidth = 290, TitleWidth = 260;

struct Side {
    const char *box, *title;
    uint32_t colour;
    TeamPlace::Kind kind;
};
const Side& sideOf(int position)
{
    static constexpr Side Attack{"img_pvp_bg_team1", "team_1", 0xFF6666, TeamPlace::Attacker};
    static constexpr Side Defence{"img_pvp_bg_team2", "team_2", 0x00B7EE, TeamPlace::Defender};
    // Whatever is not the attack position gets the look of the defence.
    return position == TeamPosition::ATTACK ? Attack : Defence;
}

} // namespace

TeamRow::TeamRow(TeamPlace::Kind kind)
{
    for (int place = 0; place < PvpTeam::SIZE; ++place) addSlot(place, make<PvpCharSlot_Small>(kind), SmallStep);
}

TeamRow::TeamRow(double scale, Point step)
{
    for (int place = 0; place < PvpTeam::SIZE; ++place) {
        addSlot(place, make<PvpCharSlot>(), step);
        slots_[place]->scale(scale);
    }
}

void TeamRow::addSlot(int place, Ref<TeamPlace> slot, Point step)
{
    slots_[place] = add(at(place * step.x, place * step.y, slot));
    slot->select_ui_panel.on(this, [this, place] { select_ui_panel.emit(place); });
}

PvpTeam TeamRow::team() const
{
    PvpTeam shown;
    std::ranges::transform(slots_, shown.begin(), [](const auto& slot) { return slot->charData(); });
    return shown;
}

void TeamRow::setCharData(const PvpTeam& cards)
{
    for (int place = 0; place < PvpTeam::SIZE; ++place) slots_[place]->charData(cards[place]);
}

int TeamRow::nextEmpty(int place) const
{
    // Looks at the other places in turn and wraps round: with three places, from 2 it tries 0 and
    // then 1. If none is empty, the answer is the place it began with.
    for (int step = 1; step < PvpTeam::SIZE; ++step)
        if (const int next = (place + step) % PvpTeam::SIZE; !slots_[next]->charData()) return next;
    return place;
}

TeamBox::TeamBox(int position, double width, double height, GameText valueLabel)
    : row(make<TeamRow>(sideOf(position).kind)), position_(position)
{
    const Side& side = sideOf(position);
    // At 200 high nothing is spare. At 240 the spare is 10, and the title, the value and the row
    // move to 20, 74 and 128.
    const double spare = (height - 200) / 4; // a taller box spreads its three lines
    add(scale9(side.box, BoxGrid, width, height));
    add(at((width - TitleWidth) / 2, 10 + spare, image(side.title)));
    add(label({0, 54 + 2 * spare, width / 2 - 8, 34}, 20, Palette::Text, valueLabel(), Align::Right));
    value_ = add(label({width / 2 + 4, 54 + 2 * spare, width / 2 - 20, 34}, 28, side.colour, "0", Align::Left));
    add(at((width - RowWidth) / 2, 98 + 3 * spare, row));
}

void TeamBox::showFightValue() { value_->text(concat(scramble().teamFightValue(position_, row->team()))); }

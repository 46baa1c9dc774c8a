/*
 * Stacks a small card from back to front: background, portrait, details, frame, and last the mark
 * of its team. `teamMark()` can change the mark later without rebuilding the rest.
 */
#include "game/pvp/pvpcardface.h"
#include "game/cards/chardisplays.h"
#include "game/cards/charslot_function.h"
#include "game/player/pvpformulas.h"
#include "game/resources/pictures.h"

namespace {

constexpr double Scale = 0.517; // of a full card
constexpr double FrameWidth = 6;

} // namespace

int PvpCardFace::teamOf(const CharData& card) { return card.apvpOrder ? TeamPosition::ATTACK : card.dpvpOrder ? TeamPosition::DEFENCE : 0; }

PvpCardFace::PvpCardFace(const CharData& card)
{
    add(sized(Width, Height, image(CharSlot_Function::getCardBGImageName(card.grade()))));
    add(make<CharSmallImage>(card.charInfo()))->scale(Scale);
    const auto info = add(make<CharInfoDisplay>(card));
    info->scale(Scale);
    info->bottomVisibleOff();
    add(sized(Width, Height, image(CharSlot_Function::getBgSlotImageName(card.grade()))));
    teamMark(teamOf(card));
}

void PvpCardFace::teamMark(int position)
{
    position_ = position;
    discard(mark_);
    if (!position) return;
    mark_ = add(position == TeamPosition::ATTACK ? image("menu_pvpMark_att") : image("menu_pvpMark_def"));
    // Scaled before it is placed, since the place depends on the scaled height: a mark 20 high
    // goes to 134 - 6 - 20 = 108.
    scaledToWidth(Width, mark_);
    mark_->y = Height - FrameWidth - mark_->height();
}

/*
 * Keeps a card's team and chosen state apart from its picture, because the strip may mark a card
 * before build has made its face. selectSlot and deselectSlot change the state, and show copies it
 * to the face once there is one.
 */
#include "game/pvp/teams/pvpinvencharslot.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"

// position_ reads the member, as the parameter has been moved from; charData is declared first and
// so is ready.
PvpInvenCharSlot::PvpInvenCharSlot(Card card, double width)
    : charData(std::move(card)), width_(width), position_(PvpCardFace::teamOf(*charData))
{
}

void PvpInvenCharSlot::build()
{
    const auto view = add(make<Container>());
    view->scale(width_ / PvpCardFace::Width);
    face_ = view->add(make<PvpCardFace>(*charData));
    if (charData->bRecall || charData == player().equipCharData) {
        const auto duty = charData->bRecall ? image("menu_recallMark") : image("menu_effect_Participation2");
        view->add(at(0, 84, scaledToWidth(PvpCardFace::Width, duty)));
    }
    overlay_ = view->add(sized(PvpCardFace::Width, PvpCardFace::Height, image("menu_sell_choice_card")));
    show();
}

void PvpInvenCharSlot::selectSlot(int editing)
{
    selected_ = true;
    if (editing) position_ = editing;
    show();
}

void PvpInvenCharSlot::deselectSlot(int editing)
{
    selected_ = false;
    // With team 1 being edited, a card marked 2 keeps its mark.
    if (position_ == editing) position_ = 0;
    show();
}

void PvpInvenCharSlot::show()
{
    if (!face_) return;
    if (face_->teamMark() != position_) face_->teamMark(position_);
    overlay_->visible = selected_;
}

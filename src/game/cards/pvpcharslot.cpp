/*
 * Shows one place of a team, as a small head or a whole card, with one class for both: a plan
 * holds the measures and the choice of frame. The face is emptied and filled again for each card,
 * while the cursor's layer and the badge are siblings of the face and so outlast that. A place
 * starts empty, and the card comes through `charData`.
 */
#include "game/cards/pvpcharslot.h"
#include "game/cards/chardisplays.h"
#include "game/cards/charslot_function.h"
#include "game/resources/pictures.h"
#include "game/ui/label.h"
#include "game/ui/look.h"

using namespace CharSlot_Function;

struct TeamPlace::Plan {
    Rect box, cursor, empty;
    double scale, stepScale, portraitY, badgeInset;
    Rect levelCaption, level;
    std::string (*frame)(int grade);
};

namespace {

constexpr const char* EmptyPlaces[] = {"img_pvp_slot1", "img_pvp_slot2", "img_pvp_slot3"};
constexpr Point BadgePlace{14, 37};
constexpr double StepOverlap = 10;

// Grades below A share the frame for -1.
std::string fullFrame(int grade) { return getBgSlotImageName(grade < CharInfo::A_GRADE ? -1 : grade); }

} // namespace

const TeamPlace::Plan TeamPlace::Small{{0, 0, 80, 84},  {-5, -6, 90, 98}, {0, 0, 80, 84},         0.465, 0.325, 3, 3,
                                       {36, 7, 18, 14}, {54, 2, 22, 20},  getSmallBgSlotImageName};
const TeamPlace::Plan TeamPlace::Full{{0, 0, 172, 260}, {-14, -20, 200, 300}, {6, 46, 160, 168}, 1, 1, 13, 0,
                                      {84, 14, 36, 28}, {120, 4, 46, 42},     fullFrame};

PvpSelectCursor::PvpSelectCursor() : Image(::texture("item_check")) { touchable = false; }

// The cast turns a negative kind into a huge number, so one comparison catches both ends: -1 and 3
// both become Attacker. `face_` is declared before `cursorLayer_` and is therefore added first,
// beneath it.
TeamPlace::TeamPlace(const Plan& plan, int kind)
    : face_(add(make<Container>())),
      plan_(plan),
      kind_(size_t(kind) < std::size(EmptyPlaces) ? kind : Attacker),
      cursorLayer_(add(make<Container>()))
{
    face_->clip = plan.box;
    charData(nullptr);
}

void TeamPlace::charData(Card card)
{
    card_ = std::move(card);
    // Goes through a copy, because each removal changes the list of children itself.
    for (const auto& part : std::vector(face_->children())) part->remove();
    if (card_) return showCard();
    face_->add(at(plan_.empty, image(EmptyPlaces[kind_])));
}

void TeamPlace::showCard()
{
    face_->add(at(0, plan_.portraitY, make<CharSmallImage>(card_->charInfo())))->scale(plan_.scale);
    const auto grade = face_->add(at(plan_.badgeInset, plan_.badgeInset, image(getGradeLabelName(card_->grade()))));
    grade->scale(plan_.scale);
    // Tucked under the end of the grade picture by 10 units at full scale: at 0.465 the overlap is
    // 4.65.
    face_->add(at(grade->width() - StepOverlap * plan_.scale, 1, make<CharEnachantGrade>(card_->enchant())))->scale(plan_.stepScale);
    face_->add(label(plan_.levelCaption, plan_.levelCaption.height - 2, Palette::Amber, "Lv", Align::Right));
    face_->add(label(plan_.level, plan_.level.height - 3, Palette::White, concat(card_->level()), Align::Left));
    face_->add(at(plan_.box, image(plan_.frame(card_->grade()))));
}

void TeamPlace::setBonus(int mark)
{
    // The old badge goes before the mark is looked at, so None, like any unknown mark, just clears
    // it.
    discard(badge_);
    if (mark != Bonus && mark != Penalty) return;
    badge_ = add(at(BadgePlace, mark == Bonus ? image("badge_bonus") : image("badge_penalty")));
    badge_->scale(plan_.scale);
}

void TeamPlace::selectCharSlot(const Ref<PvpSelectCursor>& cursor) { cursorLayer_->add(at(plan_.cursor, cursor)); }

PvpCharSlot_Small::PvpCharSlot_Small(int kind, Card card) : TeamPlace(Small, kind)
{
    // The cursor's box begins at -5, -6 and measures 90 x 98, so it is trimmed to the 80 x 84 of
    // the place.
    clip = Small.box; // the cursor, too
    charData(std::move(card));
}

void PvpCharSlot_Small::applyBg()
{
    // Index 0 puts the ground beneath the portrait, which is already there. An empty place gets
    // none.
    if (charData()) face_->addAt(0, scaledToWidth(Small.box.width, image(getCardBGImageName(charData()->grade()))));
}

PvpCharSlot::PvpCharSlot() : TeamPlace(Full, Attacker) { }

#pragma once
#include "game/cards/slotmotions.h"
#include "game/player/grade.h"

// The pictures that tell a grade, by name. Whatever is no grade looks like the lowest, save where it says otherwise.
namespace CharSlot_Function {

// What lies behind a card's portrait: C, B and A share a plain one.
inline std::string getCardBGImageName(int grade)
{
    return hasGradeEffect(grade) ? "card_class_bg_" + gradeLetter(grade) + "_1" : "card_class_bg";
}

// A card's frame; a colourless one for what is no grade.
inline std::string getBgSlotImageName(int grade)
{
    return grade >= CharInfo::C_GRADE && grade <= CharInfo::SSS_GRADE ? "menu_frame_" + gradeLetter(grade) : "menu_list_card_slot";
}

// The frame of a place in a team.
inline std::string getSmallBgSlotImageName(int grade) { return "menu_s_frame_" + gradeLetter(grade); }

// The pennant with the grade's letters.
inline std::string getGradeLabelName(int grade) { return "img_class_" + gradeLetter(grade); }

// A new shine for a card of that grade; none below SS.
inline Ref<SlotMotion> getSlotEffect(int grade)
{
    if (grade == CharInfo::SS_GRADE) return make<SlotSMotion>();
    return grade == CharInfo::SSS_GRADE ? make<SlotSSSMotion>() : nullptr;
}

} // namespace CharSlot_Function

/*
 * Puts the nickname on a plate and adds the level where one is known. The form picks the plate,
 * the caption as text or picture, and the entries of the tables below.
 */
#include "game/pvp/battle/intro/pvp_playerlevel.h"
#include "game/guide/phrases.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

namespace {

constexpr Phrase Nameless{"테스트테스트2", "Test Test 2", "テストテスト2"};

struct Field {
    Rect box;
    double size;
    Align align = Align::Centre;
};
constexpr Field Caption{{151, 72, 57, 26}, 24, Align::Right};
// Indexed by the value of Form, as is Nickname, so the entries must keep the enum's order:
// Scramble, then ZovuvErad.
constexpr Field Level[] = {{{213, 61, 64, 43}, 40, Align::Left}, {{120, -40, 40, 40}, 24}}; // by form
constexpr Field Nickname[] = {{{77, 108, 294, 30}, 28}, {{0, 0, 250, 60}, 35}};
constexpr Rect DuelPlate{-130, -78, 492, 220};
constexpr Point DuelCaption{56, -40};

Ref<Text> text(const Field& field, uint32_t colour, const std::string& words)
{
    return at(field.box, make<Text>(TextStyle{.size = field.size, .colour = colour, .align = field.align}, words));
}

} // namespace

PVP_PlayerLevel::PVP_PlayerLevel(Form form, const BattleSide& side)
{
    if (form == Scramble)
        add(image("img_pvp_user_bg"));
    else
        add(at(DuelPlate, image("black_crcle")))->alpha = 0.7;
    add(text(Nickname[form], Palette::Cream, side.name.empty() ? phrase(Nameless) : side.name));
    // Tests that a level is present, not its value: a level of 0 would still be shown.
    if (!side.level) return;

    if (form == Scramble)
        add(text(Caption, Palette::Brass, phrase(Phrases::Level)));
    else
        add(at(DuelCaption, image("level")));
    add(text(Level[form], Palette::Amber, concat(*side.level)));
}

/*
 * Builds the framed card of a drawn character; `hasGradeEffect` picks the frame and the colour of
 * the name together. The slot goes in last, so it lies over the frame, and it stays within reach
 * as `charSlot` for switching its effect.
 */
#include "game/shop/reveal/shopgachacharcontainer.h"
#include "game/player/grade.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

namespace {

constexpr Point CardPlace{19.3, 11}, NamePlace{20, 241};
constexpr double CardScale = 0.88;
constexpr uint32_t GildedName = 0xCFA972;

} // namespace

ShopGachaCharContainer::ShopGachaCharContainer(const Card& card) : charSlot(charInfoSlot(card))
{
    const bool gilded = hasGradeEffect(card->grade());
    const TextStyle nameStyle{.width = 150, .height = 42, .size = 16, .colour = gilded ? GildedName : Palette::Text};
    add(gilded ? image("img_card_bg_special") : image("img_card_bg_nor"));
    add(at(NamePlace, make<Text>(nameStyle, card->charInfo().charName)));
    add(at(CardPlace, charSlot))->scale(CardScale);
}

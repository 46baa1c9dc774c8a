/*
 * Sets out the shop's reveals as data: each row names a motion, the places and the buttons' path,
 * and `Reveal` turns it into a dialog type of its own. The rows are template arguments by
 * reference, so they need static storage, and `inline` makes them the same objects in all sources
 * that include them. The number of places decides whether the popup acts as a reveal of one or of
 * many.
 */
#pragma once
#include "game/shop/reveal/revealpopup.h"
#include "game/ui/popuptype.h"

// The shop's six reveals. No product leads to those of items at present.
namespace ShopReveals {

inline constexpr auto RareItemDrawn = "Sound_92", ElevenItemsDrawn = "Sound_93";

// clang-format off
inline constexpr Point OneCard[] = {{539, 126}}, OneItem[] = {{575, 230}};
// Cards stand 170 apart, less than their width of 190, so neighbours overlap by 20. The lower row
// starts half a step, 85, further left. Results take the places in list order, so the eleventh
// lands at the lower right.
inline constexpr Point ElevenCards[] = {
          {210, 22},  {380, 22},  {550, 22},  {720, 22},  {890, 22},
    {125, 313}, {295, 313}, {465, 313}, {635, 313}, {805, 313}, {975, 313}};
inline constexpr Point ElevenItems[] = {
          {211, 90},  {388, 90},  {565, 90},  {742, 90},  {919, 90},
    {122, 315}, {299, 315}, {476, 315}, {653, 315}, {830, 315}, {1007, 315}};
// clang-format on

inline constexpr RevealLook NormalCard{
    .type = PopupType::SHOP_GET_N_CHAR_POPUP,
    .motion = NormalGetCharMotion,
    .places = OneCard,
    .landing = RevealLook::Drops,
    .sparkles = false,
    .buttons = {648, 538, 563},
    .leadsTutorial = true,
};
inline constexpr RevealLook SpecialCard{
    .type = PopupType::SHOP_GET_S_CHAR_POPUP,
    .motion = SpecialGetCharMotion,
    .places = OneCard,
    .landing = RevealLook::Drops,
    .sparkles = false,
    .buttons = {648, 573, 538},
};
inline constexpr RevealLook ManyCards{
    .type = PopupType::SHOP_GET_VS_CHAR_POPUP,
    .motion = VerySpecialGetCharMotion,
    .places = ElevenCards,
    .landing = RevealLook::FadesInFromCorner,
    .landingSeconds = 0.2,
    .buttons = {650, 650, 618},
};
inline constexpr RevealLook NormalItem{
    .type = PopupType::SHOP_GET_N_ITEM_POPUP,
    .motion = NormalGetItemMotion,
    .floor = RevealLook::Gradient,
    .places = OneItem,
    .buttons = {648, 538, 515},
};
inline constexpr RevealLook SpecialItem{
    .type = PopupType::SHOP_GET_S_ITEM_POPUP,
    .motion = SpecialGetItemMotion,
    .sound = RareItemDrawn,
    .floor = RevealLook::Gradient,
    .places = OneItem,
    .buttons = {648, 538, 515},
};
// Both play the same motion, so until the results land it is the sound that tells this from
// `SpecialItem`.
inline constexpr RevealLook ManyItems{
    .type = PopupType::SHOP_GET_VS_ITEM_POPUP,
    .motion = SpecialGetItemMotion,
    .sound = ElevenItemsDrawn,
    .floor = RevealLook::Gradient,
    .places = ElevenItems,
    .landingSeconds = 0.2,
    .buttons = {648, 538, 574},
};

} // namespace ShopReveals

using ShopNormalGetCharPopup = Reveal<ShopReveals::NormalCard>;
using ShopSpecialGetCharPopup = Reveal<ShopReveals::SpecialCard>;
using ShopVSpecialGetPopup = Reveal<ShopReveals::ManyCards>;
using ShopNormalGetItemPopup = Reveal<ShopReveals::NormalItem>;
using ShopSpecialGetItemPopup = Reveal<ShopReveals::SpecialItem>;
using ShopVSpecialGetItemPopup = Reveal<ShopReveals::ManyItems>;

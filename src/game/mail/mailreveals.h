/*
 * Describes as constants how the cards and items of a draw mail are revealed, and ties each look
 * to a popup type at the end. Two helpers make the looks for a single card and a single item,
 * while the two bundles are written out in full. A look is a template argument of `Reveal`, so it
 * is fixed when the program is compiled.
 */
#pragma once
#include "game/shop/reveal/shopreveals.h"

// The shop's reveals for what a draw mail brings. They offer no second draw.
namespace MailReveals {

// `oneCard` takes a span, which does not own its points, so these arrays must live as long as the
// looks do.
inline constexpr Point NormalPlace[] = {{566, 172}}, SpecialPlace[] = {{546, 172}};
// clang-format off
inline constexpr Point ElevenCards[] = {
           {170, 50},  {369, 50},  {567, 50},  {767, 50},  {966, 50},
    {68, 315}, {267, 315}, {467, 315}, {667, 315}, {867, 315}, {1067, 315}};
// Five places above and six below. The columns lie 167 or 168 apart, and the upper row is shifted
// by about half a column: 237 lies midway between 154 and 321.
inline constexpr Point ElevenItems[] = {
           {237, 120}, {405, 120}, {572, 120}, {740, 120}, {908, 120},
    {154, 315}, {321, 315}, {488, 315}, {655, 315}, {822, 315}, {989, 315}};
// clang-format on
inline constexpr double OkX = 489, AsideOkX = 467.5;

constexpr RevealLook oneCard(const char* type, const GetShopItemMotion::Kind& motion, std::span<const Point> place)
{
    // The named fields must keep the order in which `RevealLook` declares them, and those left out
    // take its defaults.
    return {.type = type,
            .motion = motion,
            .places = place,
            .landing = RevealLook::DropsOnItself,
            .landingSeconds = 0.1,
            .sparkles = false,
            .buttons = {OkX, 538, 543}};
}

// Takes the x of OK as well, because the two item looks differ in it: 489 for the normal one,
// 467.5 for the special one.
constexpr RevealLook oneItem(const char* type, const GetShopItemMotion::Kind& motion, double okX)
{
    return {.type = type, .motion = motion, .places = ShopReveals::OneItem, .buttons = {okX, 538, 495}, .okAtOnce = true};
}

inline constexpr RevealLook NormalCard = oneCard(PopupType::MAIL_GET_N_CHAR_POPUP, NormalGetCharMotion, NormalPlace);
inline constexpr RevealLook SpecialCard = oneCard(PopupType::MAIL_GET_S_CHAR_POPUP, SpecialGetCharMotion, SpecialPlace);
inline constexpr RevealLook NormalItem = oneItem(PopupType::MAIL_GET_N_ITEM_POPUP, NormalGetItemMotion, OkX);
inline constexpr RevealLook SpecialItem = oneItem(PopupType::MAIL_GET_S_ITEM_POPUP, SpecialGetItemMotion, AsideOkX);
// Has a place for each of the 11 cards of a full bundle. `reveal` in the mail handlers sends any
// other number of cards to a single-card look.
inline constexpr RevealLook ManyCards{
    .type = PopupType::MAIL_GET_VS_CHAR_POPUP,
    .motion = VerySpecialGetCharMotion,
    .floor = RevealLook::Strip,
    .places = ElevenCards,
    .landingSeconds = 0.2,
    .endScale = 0.8,
    .buttons = {AsideOkX, 485, 604},
};
// Shares the floor and the landing time of `ManyCards`, but borrows its motion from the special
// item and leaves `endScale` at its default.
inline constexpr RevealLook ManyItems{
    .type = PopupType::MAIL_GET_VS_ITEM_POPUP,
    .motion = SpecialGetItemMotion,
    .floor = RevealLook::Strip,
    .places = ElevenItems,
    .landingSeconds = 0.2,
    .buttons = {AsideOkX, 485, 554},
    .okAtOnce = true,
};

} // namespace MailReveals

using MailNormalGetCharPopup = Reveal<MailReveals::NormalCard>;
using MailSpecialGetCharPopup = Reveal<MailReveals::SpecialCard>;
using MailVSpecialGetPopup = Reveal<MailReveals::ManyCards>;
using MailNormalGetItemPopup = Reveal<MailReveals::NormalItem>;
using MailSpecialGetItemPopup = Reveal<MailReveals::SpecialItem>;
using MailVSpecialGetItemPopup = Reveal<MailReveals::ManyItems>;

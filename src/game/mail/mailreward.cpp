/*
 * Turns a price type into the icon, the room and the draw that follow from it. Two ranges are
 * first folded onto one member each, and a switch settles the rest.
 */
#include "game/mail/mailreward.h"
#include "game/base/constants.h"

using namespace ShopType;

MailReward MailReward::of(int priceType)
{
    constexpr int Eleven = 11;
    // Relies on the order of the `ShopType` constants. The type passed on must lie outside both
    // ranges, or the call would never end.
    if (priceType >= PT_GACHA_CHAR_6 && priceType <= PT_GACHA_CHAR_16) return of(PT_GACHA_CHAR_2);
    if (priceType >= PT_GACHA_ITEM4 && priceType <= PT_GACHA_ITEM10) return of(PT_GACHA_ITEM2);
    switch (priceType) {
    // Fields left out keep their defaults: no room needed, no draw, one slot.
    case PT_GOLD: return {"icon_gold"};
    case PT_CUBIC: return {"menu_icon_cubic"};
    case PT_TICKET: return {"menu_icon_ticket"};
    case PT_TICKET_SLOT: return {"Image_13"};
    case PT_SCRAMBLE: return {"menu_icon_scramble"};
    case PT_CHAR: return {"img_card2", CardSlot};
    case PT_GACHA_CHAR_1: return {"Image_2", CardSlot, Normal};
    case PT_GACHA_CHAR_2: return {"Image_1", CardSlot, Special};
    case PT_GACHA_CHAR_3:
    case PT_GACHA_CHAR_4: return {"Image_0", CardSlot, Bundle};
    case PT_GACHA_CHAR_5: return {"Image_0", CardSlot, Bundle, Eleven};
    case GHOST_NORMAL: return {"img_card4", CardSlot, Normal};
    case GHOST_S:
    case GHOST_SS:
    case GHOST_SSS:
    case GHOST_ADVANCED: return {"img_card3", CardSlot, Special};
    case PT_ITEM: return {"Image_2", ItemSlot};
    case PT_GACHA_ITEM1: return {"img_itembox3", ItemSlot, Normal};
    case PT_GACHA_ITEM2: return {"img_itembox1", ItemSlot, Special};
    case PT_GACHA_ITEM3: return {"img_itembox1", ItemSlot, Bundle, Eleven};
    // An unlisted type still gets an icon, but passes the room check unconditionally.
    default: return {"img_itembox3"};
    }
}

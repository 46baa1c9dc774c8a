/*
 * Gives text numbers a form that is checked while compiling. Each table is an empty struct that
 * passes its highest number to `TextIds`, and nobody needs an object of it. The menu table also
 * names some numbers: 0 to 42, 63, 179 and 180.
 */
#pragma once

// The numbers that a text table may use. `MenuScript::SCRIPT<81>` is 81, and a number beyond the table does not compile.
template <int last> struct TextIds {
    // The last number is itself allowed: `TextIds<150>` takes 0 to 150, which is 151 numbers.
    // Raise it when a table grows.
    static constexpr int LAST = last;
    template <int id>
    requires(id >= 0 && id <= last) static constexpr int SCRIPT = id;
};

struct ErrorScript : TextIds<150> { };
struct PopupScript : TextIds<163> { };
struct ButtonScript : TextIds<188> { };

struct MenuScript : TextIds<426> {
    // `getstatName` adds the stat to 0, so the first four must stay in the order of the stats.
    static constexpr int STAT_ACTION = 0, STAT_POINTER = 1, STAT_SENSE = 2, STAT_CONVERSATION = 3, STAT_COMPLEX = 63;
    // These do not follow the order of the stats (action is 179, sense 4), so they cannot be
    // reached by adding a stat to a first number.
    static constexpr int STATTYPE_SENSE = 4, STATTYPE_CONVERSATION = 5, STATTYPE_COMBINE = 6, STATTYPE_ACTION = 179, STATTYPE_POINTER = 180;
    static constexpr int BUY_EXPENSE_SHORTGE = 7, LEVEL_EXPENSE_SHORTGE = 8, UPGRADE_EXPENSE_SHORTGE = 9;
    static constexpr int BUY_CUBIC_INDUCE = 10, BUY_COIN_INDUCE = 11;
    static constexpr int Q_NEXT_GRADE_EVOLVE = 12, EVOLVE = 13, EVOLVE_START = 14;
    static constexpr int ITEM_MANAGER = 15, LEVEL_UP = 16, SELL = 17, UPGRADE = 18, UPGRADE_START = 19, EQUIP_CHAR = 20;
    static constexpr int LIST_HAVE_NOT_CHAR = 21, OBTAIN_CHAR = 22, LIST_HAVE_NOT_ITEM = 23;
    static constexpr int EVOLVEPAGE_DESC = 24, EVOLVEPAGE_DESC01 = 25, UPGRADEPAGE_DESC = 26;
    static constexpr int CINFOPAGE_INFO = 27, CINFOPAGE_DESC = 28, CPAGE_DESC = 29;
    static constexpr int SHOP_GACHA = 30, SHOP_CUBIC = 31, SHOP_TICKET = 32, SHOP_COIN = 33, SHOP_FUNCTION = 34, SHOP_MEDIA = 35;
    static constexpr int STORY_DAILY = 36, STORY_WEEKLY = 37, STORY_CONTINUE = 38;
    static constexpr int TAKE_PART = 39, UMPAGE_DESC = 40, ADD_SLOT = 41, TF_PROBABILITY = 42;
};

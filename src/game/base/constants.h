#pragma once
// Numbers and codes that screens, the guide tables and the server agree on. None of them may change.

namespace MenuPageInfo {
constexpr int NONE = -1, USER_INFO = 0, USER_MANAGER = 1, CHARACTERINFO = 2, CHAR_UPGRADE = 3, CHAR_EVOLVE = 4, ITEM_INFO = 5;
constexpr int STORYBOOK = 6, SHOP_SCENE = 7, FRIEND_SCENE = 8, BONUSMODE_SCENE = 9, GAMEMODE_SCENE = 10, COLLECTION_SCENE = 11;
constexpr int LEVELUP_SCENE = 12, MAIL_SCENE = 13, COLLECTIONINFO_SCENE = 14, STORYMAP_PAGE = 15, SELECT_CHAPTER = 16, MINI_RANKING = 17;
constexpr int START_MINIGAME = 18, SELECT_MINIGAME = 19, MAKING_PEOPLE = 20, INTRO_REPLAY = 21, COLLECTIONINFO_ITEM_SCENE = 22;
constexpr int ITEM_UPGRADE = 23, SCRAMBLE_RANKING = 24, SCRANBLE_TEAMSETTING = 25, SCRANBLE_GAME = 26, HIDDEN_COLLECTION_SCENE = 27;
constexpr int HIDDEN_COLLECTION_KEY_SCENE = 28, CAMERA_VIEW = 29;
} // namespace MenuPageInfo

// The main menu's action handlers.
namespace HandlerType {
constexpr int ACEEPT_FIREND = 0, BUY_ITEM = 1, CHAR_LEVELUP = 2, CHAR_UPGRADE = 3, EQUIP_CHAR = 4, EXTEND_SLOT = 5, GETALL_MAIL = 6;
constexpr int INVITE_FRIEND = 7, MOVE_SHOP = 8, RECEVIE_MAIL = 9, REJECT_FRIEND = 10, REMOVE_FRIEND = 11, REQUEST_FRIEND = 12;
constexpr int SELL_CHAR = 13, SELL_ITEM = 14, SEND_TICKET = 15, START_CHAPTER = 16, START_MINIGAME = 17, START_RECALL_CHATER = 18;
constexpr int CHAR_EVOLVE = 19, EQUIP_ITEM = 20, MENU_START_POPUP = 21, TUTORIAL_MAIN_HANDLER = 22, INPUT_COUPON = 23;
constexpr int EQUIP_ITEM_CLEAR = 25, CANCEL_FRIEND = 27, ITEM_UPGRADE = 28;
} // namespace HandlerType

namespace CharInfo {
constexpr int C_GRADE = 0, B_GRADE = 1, A_GRADE = 2, S_GRADE = 3, SS_GRADE = 4, SSS_GRADE = 5;
}

// A character's four stats. Their names and descriptions are in game/guide/stattexts.h.
namespace StatInfo {
constexpr int ACTION = 0, POINTER = 1, SENSE = 2, CONVERSATION = 3;
constexpr int MAX_STATUS = 5000; // of any one stat
constexpr int MAX_ACTION_VALUE = MAX_STATUS, MAX_POINTER_VALUE = MAX_STATUS, MAX_SENSE_VALUE = MAX_STATUS;
constexpr int MAX_CONVERSATION_VALUE = MAX_STATUS;
} // namespace StatInfo

// What a description bubble is about. Sense and pointer are the other way round than in `StatInfo`.
namespace MenuDescType {
constexpr int MD_STATUS_ACTION = 0, MD_STATUS_SENSE = 1, MD_STATUS_POINTER = 2, MD_STATUS_CONVERSATION = 3, MD_LEVEL_PROGRASS = 4;
}

namespace ShopType {
// Tabs.
constexpr int GACHA_SHOP = 0, CUBIC_SHOP = 1, TICKET_SHOP = 2, COIN_SHOP = 3, PVP_SHOP = 4, FUNCTION_SHOP = 4, MEDIA_SHOP = 5;
// What a product, a mail or a reward gives.
constexpr int PT_GOLD = 0, PT_CUBIC = 1, PT_ITEM = 3, PT_CHAR = 4, PT_TICKET_SLOT = 11, PT_TICKET = 12, PT_SCRAMBLE = 32;
constexpr int PT_GACHA_CHAR_1 = 5, PT_GACHA_CHAR_2 = 6, PT_GACHA_CHAR_3 = 7, PT_GACHA_CHAR_4 = 71, PT_GACHA_CHAR_5 = 711;
constexpr int PT_GACHA_CHAR_6 = 712, PT_GACHA_CHAR_7 = 713, PT_GACHA_CHAR_8 = 714, PT_GACHA_CHAR_9 = 715, PT_GACHA_CHAR_10 = 716;
constexpr int PT_GACHA_CHAR_11 = 717, PT_GACHA_CHAR_12 = 718, PT_GACHA_CHAR_13 = 719, PT_GACHA_CHAR_14 = 720, PT_GACHA_CHAR_15 = 721;
constexpr int PT_GACHA_CHAR_16 = 722, PT_GACHA_CHAR_17 = 723, PT_GACHA_CHAR_18 = 724;
constexpr int PT_GACHA_ITEM1 = 8, PT_GACHA_ITEM2 = 9, PT_GACHA_ITEM3 = 10, PT_GACHA_ITEM4 = 13, PT_GACHA_ITEM5 = 14, PT_GACHA_ITEM6 = 15;
constexpr int PT_GACHA_ITEM7 = 16, PT_GACHA_ITEM8 = 17, PT_GACHA_ITEM9 = 18, PT_GACHA_ITEM10 = 19;
constexpr int GHOST_S = 25, GHOST_SS = 26, GHOST_SSS = 27;
constexpr int GHOST_NORMAL = 36, GHOST_ADVANCED = 37, GHOST_NORMAL_10 = 38, GHOST_ADVANCED_10 = 39;
// What the product list shows.
constexpr int LT_GOLD_CHAR_GACHA = 0, LT_CUBIC_CHAR_GACHA = 1, LT_GOLD_ITEM_GACHA = 2, LT_CUBIC_ITEM_GACHA = 3, LT_CUBIC = 4;
constexpr int LT_TICKET_SLOT = 5, LT_TICKET = 6, LT_GOLD = 7;
} // namespace ShopType

namespace RewardInfo {
constexpr int NORMAL_CHAR = 0, SPECIAL_CHAR = 1, NORMAL_ITEM = 2, SPECIAL_ITEM = 3, CUBIC = 4, TICKET_MAX = 5, TICKET = 6, GOLD = 7;
constexpr int S_OVER_CHAR = 8, S_GOLD_CHAR = 9, S_CHAR_10 = 10, S_ITEM_10 = 11, S_CHAR_ACTION = 12, S_CHAR_POINTER = 13, S_CHAR_SENSE = 14;
constexpr int S_CHAR_CON = 15, SS_OVER_CHAR = 16, SSS_CHAR = 17, SS_CHAR = 18, S_CHAR = 19, SSS_CHAR_UP_TYPE1 = 21, SSS_CHAR_UP_TYPE2 = 22;
constexpr int SSS_CHAR_UP_TYPE3 = 23, SSS_CHAR_UP_TYPE4 = 24, TICKET_ALL = 99;
// What a level opens.
constexpr int CONTENT_NONE = 0, CONTENT_RECALL = 1, CONTENT_MINIGAME01 = 2, CONTENT_MINIGAME02 = 3, CONTENT_MINIGAME03 = 4;
} // namespace RewardInfo

// The stats shown before a bonus game are in game/guide/stattexts.h.
namespace BonusGameInfo {
constexpr int BG_RAMEN = 0, BG_FIGHT_KING = 1, BG_PASSWORD = 2, BG_CHASE_CHALS = 3, BG_CHASE_SIREN = 4, BG_SCRAMBLE = 5;
// A mini-game has the number of its chapter: the normal one, then the hard one.
constexpr int IG_RUSH = 5, IG_RUSH2 = 35, IG_BUS = 14, IG_BUS2 = 44, IG_STALKER = 16, IG_STALKER2 = 46, IG_DUCK1 = 65, IG_DUCK2 = 97;
constexpr int IG_BAM1 = 67, IG_BAM2 = 99, IG_SECURITY1 = 70, IG_SECURITY2 = 102, IG_PASSWORD1 = 74, IG_PASSWORD2 = 106;
constexpr int ST_HEALTH = 0, ST_ATTACK = 1, ST_DEFENSE = 2, ST_COMPLEX = 3;
} // namespace BonusGameInfo

// As they stand in the player's list of completed tutorials.
namespace TutorialType {
constexpr auto CHAPTER_A01A00 = "A01A00", CHAPTER_A02A00 = "A02A00", CHAPTER_2 = "chapter2", CHAPTER_RESTART_2 = "chapterRestart2";
constexpr auto USER_LEVEL_UP = "userLevelUp", VIEW_MAIL_POPUP = "viewmMilPopup", ITEM_MANAGER = "itemManager";
constexpr auto RECALL_START = "recallStart", CHAR_UPGRADE = "charUpgrade", CHAR_EQUIP = "charEquip", CHAR_EVOLVE = "charEvolve";
constexpr auto TUTORIAL_CLEAR = "tutorialClear", ALL_CLEAR = "allClear", MINIGAME_COMMAND = "minigameCommand", MINIGAME_VS = "minigameVs";
constexpr auto CHAPTER_KEY = "ChapterKey", CHAPTER_TYPE = "ChapterType", SUBCHAPTER_OPEN = "SubchapterOpen", PLAY_BOOK = "PlayBook";
constexpr auto GACHA = "Gacha", FIGHT_KING = "ZovuvErad";
} // namespace TutorialType

namespace VideoURL {
constexpr auto VIDEO_OPENNING = "assets/intro/opening.mp4";
constexpr auto VIDEO_RAMEN = "assets/gamevideo/02A02C06.flv", XML_RAMEN = "assets/gamevideo/02A02C06.xml";
constexpr auto VIDEO_RAMEN_AUTO = VIDEO_RAMEN, XML_RAMEN_AUTO = XML_RAMEN;
constexpr auto VIDEO_CHASE_CHALS = "assets/video/A17A0001", XML_CHASE_CHALS = "assets/video/A17A0001.xml";
constexpr auto VIDEO_SIREN = "assets/video/A06A0001", XML_SIREN = "assets/video/A06A0001.xml";
constexpr auto VIDEO_BUS = "assets/video/A15A0001", XML_BUS = "assets/video/A15A0001.xml";
constexpr auto VIDEO_PASSWORD = "assets/video/B15B0001", XML_PASSWORD = "assets/video/B15B0001.xml";
constexpr auto VIDEO_DUCK = "assets/video/B06B0001", XML_DUCK = "assets/video/B06B0001.xml";
constexpr auto VIDEO_BAMISLAND = "assets/video/B08B0001", XML_BAMISLAND = "assets/video/B08B0001.xml";
constexpr auto VIDEO_SECRETCOMPANY = "assets/video/B11B0001", XML_SECRETCOMPANY = "assets/video/B11B0001.xml";
} // namespace VideoURL

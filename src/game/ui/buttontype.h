/*
 * Gives the strings by which buttons are registered, looked up and recognised when their clicks
 * arrive. A constant goes into a `ButtonLook` as its type; `ButtonManager` uses that string as the
 * key for both the maker and the live button, and looks it up again when a click comes in. Two
 * constants with the same string would therefore share one maker and one button. The constants are
 * plain `const char*`, so comparing two of them with `==` compares addresses; one side has to be a
 * `std::string` or a string view.
 */
#pragma once

// The vocabulary of the button bus. The strings are compared exactly, odd spellings included.
namespace ButtonType {
// Dialogs.
constexpr auto OK_BUTTON = "ok_button", FLAT_OK_BUTTON = "flat_ok_button", CANCLE_BUTTON = "cancle_button", CLOSE_BUTTON = "close_button";
// The top bar.
constexpr auto GOLD_PANEL = "gold_panel", CUBIC_PANEL = "cubic_panel", PVP_PANEL = "pvp_panel", TICKET_PANEL = "ticket_panel";
// The help button's string is in camel case, unlike its neighbours, so a string can't be worked
// out from its constant's name.
constexpr auto MAIL_BUTTON = "mail_button", OPTION_BUTTON = "option_button", MENU_HELP_BUTTON = "menuHelpButton";
constexpr auto MENU_BACK_PAGE_BUTTON = "menu_back_page_button", AD_VIDEO_BUTTON = "ad_video_button";
// The bottom bar.
constexpr auto BONUS_STANCE_BUTTON = "bonus_stance_button", COLLECTION_BUTTON = "collection_button", FRIEND_BUTTON = "friend_button";
constexpr auto MANAGER_BUTTON = "manager_button", SHOP_BUTTON = "shop_button", CAMERA_BUTTON = "camera_button";
// `STORYBOOK_BUTTON` stands for "story_button", without the "book"; searching for the name in
// lower case won't find it.
constexpr auto GHOST_BUTTON = "ghost_button", STORY_STANCE_BUTTON = "story_stance_button", STORYBOOK_BUTTON = "story_button";
// The side bar.
constexpr auto OPEN_NOTI_BUTTON = "open_noti_button", OPEN_ATTENDANCE_BUTTON = "open_attendance_button";
constexpr auto OPEN_COUPON_BUTTON = "open_coupon_button";
// Characters and items.
constexpr auto EQUIP_CHAR_BUTTON = "equip_char_button", CHAR_LEVELUP_BUTTON = "char_levelup_button";
constexpr auto CHAR_UPGRADE_BUTTON = "char_upgrade_button", CHAR_EVOLVE_BUTTON = "char_evolve_button";
// The string says "itembgr" where the name says `ITEMMGR`. Code that spells out the text must
// follow the string.
constexpr auto CHAR_ITEMMGR_BUTTON = "char_itembgr_button", CHAR_SELL_BUTTON = "char_sell_button";
// The first string has "upgarde" but the second spells "evolve" as its name does. Changing one
// means changing whatever compares with the literal text.
constexpr auto CHAR_UPGRADESTART_BUTTON = "char_upgardestart_button", CHAR_EVOLVESTART_BUTTON = "char_evolvestart_button";
constexpr auto ITEM_EQUIP_BUTTON = "item_equip_button", ITEM_SELL_BUTTON = "item_sell_button", ITEM_UPGRADE_BUTTON = "item_upgrade_button";
// Has the same "upgarde" as the character button, yet differs by its prefix, so the two remain
// separate keys.
constexpr auto ITEM_UPGRADESTART_BUTTON = "item_upgardestart_button", UNEQUIP_BUTTON = "unequip_button";
constexpr auto EXTEND_SLOT_BUTTON = "extend_slot_button";
// The shop.
constexpr auto BUY_ITEM_BUTTON = "buy_item_button", ONE_MORE_BUY_BUTTON = "one_more_buy_button";
// Friends and mail.
constexpr auto SEND_TICKET_BUTTON = "send_ticket_button", REMOVE_FRIEND_BUTTON = "remove_friend_button";
constexpr auto REJECT_FRIEND_BUTTON = "reject_friend_button", ACCEPT_FRIEND_BUTTON = "accept_friend_button";
// The second string mixes camel case with an underscore and has "Calcel" for `CANCEL`.
constexpr auto REQUEST_FRIEND_BUTTON = "request_friend_button", REQUEST_SEND_CANCEL_BUTTON = "requestSendCalcel_button";
constexpr auto FIND_FRIEND_BUTTON = "find_friend_button", GET_ALLMAIL_BUTTON = "get_allmail_button", RECEIVE_BUTTON = "receive_button";
// The story map.
constexpr auto CHAPTER_SELECT_BUTTON = "chapterSelect", CHAPTER_START_BUTTON = "chapter_start_button";
constexpr auto CHAPTER_RECALL_BUTTON = "chapter_recall_button", CHAPTER_REWARD_BUTTON = "chapter_reward_button";
// Here it is the constant that has the odd spelling, `DWONLOAD`, while the string reads
// "download". Renaming the constant would leave the key as it is.
constexpr auto CHAPTER_RATE_REWARD_BUTTON = "chapter_rate_reward_button", CHAPTER_DWONLOAD_BUTTON = "chapter_download_button";
// `CHAPTER_BUY_KEY` has no "_button" at its end, so that ending is no test for what belongs to
// this vocabulary.
constexpr auto CHAPTER_DELETE_BUTTON = "chapter_delete_button", CHAPTER_BUY_KEY = "chapter_buy_key";
// The string begins with "chpater", so a test for the prefix "chapter" would miss it.
constexpr auto CHAPTER_SHORT_CUT = "chpater_short_cut";
// PVP.
constexpr auto SCRAMBLE_READY_BUTTON = "scramble_ready_button", SCRAMBLE_RANKING_BUTTON = "scramble_ranking_button";
constexpr auto SCRAMBLE_FIGHT_BUTTON = "scramble_fight_button", SCRAMBLE_REFRESH_BUTTON = "scramble_refresh_button";
constexpr auto SCRAMBLE_HELP_BUTTON = "scramble_help_button", FIGHT_KING_START_BUTTON = "fight_king_start_button";
constexpr auto PVP_PREVIEW_BUTTON = "pvp_preview_button", PVP_CHANGE_BUTTON = "pvp_change_button";
// Shares neither prefix nor suffix with the other strings of this group.
constexpr auto RESULT_MAINTAIN_WIN_STREAK = "maintainWinStreak";
// Mini-games.
constexpr auto GAME_READY_BUTTON = "game_ready_button", MINIGAME_START_BUTTON = "migame_start_button";
constexpr auto GET_REWARD_BUTTON = "get_reward_button";
// Collections.
constexpr auto SELECT_COLLECTION_TYPE1 = "select_collection_type1", SELECT_COLLECTION_TYPE2 = "select_collection_type2";
constexpr auto GO_COLLECTION_OBTAINPOINT_BUTTON = "go_collection_obtainpoint_button";
// Title, settings and downloads.
constexpr auto YAPPO_LOGIN_BUTTON = "yappo_login_button", YAPPO_LOGOUT_BUTTON = "yappo_logout_button";
constexpr auto INDUCE_JOIN_BUTTON = "induce_join_button", DROP_OUT_BUTTON = "drop_out_button";
constexpr auto FIND_PASSWORD_BUTTON = "find_password_button", DEVELOP_INFO_BUTTON = "develop_info_button";
constexpr auto CAFE_LINK_BUTTON = "cafe_link_button", CSCENTER_BUTTON = "cscenter_button", PART_DOWNLOAD = "part_download";
constexpr auto PART_DELETE = "part_delete";
// In a chapter and after it.
constexpr auto GAME_MENU_RESUME_BUTTON = "game_menu_resume_button", GAME_EXIT_BUTTON = "game_exit_button";
// The pause menu gives its last two entries these types, and sends their clicks out on the bus
// itself, without `ButtonManager`.
constexpr auto GAME_MAIN_EXIT_BUTTON = "game_main_exit_button", GAME_OPTION_BUTTON = "game_option_button";
constexpr auto CHAPTER_REPLAY_BUTTON = "chapter_replay_button", IVT_UI_CHANGE_SCENE = "ivt_ui_change_scene";
constexpr auto IVT_SELECT_SCENE = "ivt_select_scene", IVT_SKILL_BTN = "ivt_skill_btn", IVT_MENT_BTN = "ivt_ment_btn";
// The second constant's string has its words in another order and in camel case.
constexpr auto RECALL_CANCEL = "recall_cancel", RESULT_GACHA_2ND = "resultSecondGacha";
// Reserved.
constexpr auto CHAPTERKEY_PANEL = "chapterkey_panel", CONFIRM_BUTTON = "confirm_button", CAPTURE_BUTTON = "capture_button";
constexpr auto CAMERA_CANCEL_BUTTON = "camera_cancel_button", JOYPAD_BUTTON = "joypad_button", MANAGE_LINK_BUTTON = "manage_link_button";
// The first string ends in "scipt", so it differs from "ivt_select_scene" only after
// "ivt_select_sc".
constexpr auto IVT_SELECT_SCRIPT = "ivt_select_scipt", INVITE_FRIEND_BUTTON = "invite_friend_button", OPEN_OST_BUTTON = "open_ost_button";
constexpr auto GAME_PAUSE_BUTTON = "game_pause_button", INTRO_MOVIE_BUTTON = "intro_movie_button";
constexpr auto YAPPOID_COPY_BUTTON = "yappoid_copy_button";
} // namespace ButtonType

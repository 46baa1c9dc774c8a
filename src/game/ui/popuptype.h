/*
 * Holds the text keys by which code asks for a popup without including its class. Each constant is
 * a plain pointer to a string literal, so the compiler checks the constant's name but not that a
 * popup answers to its text. The side that offers a popup and the side that asks for it must
 * therefore use the same constant. `induceJoin` in registration.cpp shows the path: it passes a
 * key to the popup manager, then casts what comes back to the class it needs. Compare the keys as
 * strings, because `==` between two raw pointers compares addresses.
 */
#pragma once

// The names by which popups are asked for where their classes cannot be seen. Compared exactly, odd spellings included.
namespace PopupType {
// For every screen.
constexpr auto NOTI_POPUP = "noti_popup", ALERT_NOTI_POPUP = "alert_noti_popup", STRING_POPUP = "stringPopup";
constexpr auto ASK_NEXTSTEP_POPUP = "ask_nextstep_popup", ASK_NEXTSTEP_TITLE_POPUP = "ask_nextstep_title_popup";
constexpr auto NOTI_SYSTEM_GIFT_POPUP = "noti_system_gift_popup", SYSTEM_SHUTDOWN_POPUP = "system_shutdown_popup";
// In a chapter.
constexpr auto GAME_PAUSE_POPUP = "game_pause_popup";
// Downloads.
constexpr auto FILE_DOWNLOAD_SELECT_POPUP = "file_download_select_popup", PART_PROGRASS_POPUP = "part_prograss_popup";
// Title and settings.
constexpr auto OPTION_POPUP = "option_popup", INPUT_ID_POPUP = "input_id_popup", INPUT_NICK_POPUP = "input_nick_popup";
constexpr auto INDUCE_JOIN_POPUP = "induce_join_popup", YAPPO_POPUP = "yappo_popup", JOIN_LOGIN_POPUP = "join_login_popup";
// The text mixes a capital letter with an underscore, so "password_change_popup", formed like its
// neighbours, would be a different key.
constexpr auto PASSWORD_CHANGE_POPUP = "passwordChange_popup";
// The story map.
constexpr auto SUBCHAPTER_BUY_POPUP = "subchapter_buy_popup", MAINCHAPTER_OPEN_POPUP = "mainchapter_open_popup";
// The name and the text of the second constant differ: CHAPTER_REWARD_POPUP holds
// "chpater_reward_popup". Go through the constant, as a literal typed from its name would not
// match.
constexpr auto RECOMMENDS_LEVEL_POPUP = "recommends_level_popup", CHAPTER_REWARD_POPUP = "chpater_reward_popup";
// Characters and items.
constexpr auto UPGRADE_CONFIRM_POPUP = "upgarde_confirm_popup", ITEM_EQUIP_INFO_POPUP = "item_equip_info_popup";
constexpr auto ITEM_INFO_POPUP = "item_info_popup", ITEM_EQUIP_CONFIRM_POPUP = "item_equip_confirm_popup";
constexpr auto ITEM_UNEQUIP_POPUP = "item_unequip_popup", CHAR_LEVELUP_POPUP = "char_levelup_popup", SELL_POPUP = "sell_popup";
// From here on, UPGARDE stands in both the names and the texts of the upgrade results, so a search
// for UPGRADE passes them by.
constexpr auto EXTEND_SLOT_POPUP = "extend_slot_popup", CHAR_UPGARDE_SUCCESS_POPUP = "char_upgarde_success_popup";
constexpr auto CHAR_UPGARDE_FAIL_POPUP = "char_upgarde_fail_popup", CHAR_EVOLVE_SUCCESS_POPUP = "char_evolve_success_popup";
constexpr auto CHAR_LEVELUP_SUCCESS_POPUP = "char_levelup_success_popup", CHAR_FULL_LEVEL_POPUP = "char_full_level_popup";
constexpr auto ITEM_UPGARDE_SUCCESS_POPUP = "item_upgarde_success_popup", ITEM_UPGARDE_FAIL_POPUP = "item_upgarde_fail_popup";
// The shop.
constexpr auto BUY_SHOPITEM_POPUP = "buy_shopitem_popup", ACQUIRE_SHOPITEM_POPUP = "acquire_shopitem_popup";
constexpr auto GAME_SHOP_POPUP = "game_shop_popup", GAME_SHOP_TICKET_POPUP = "game_shop_ticket_popup";
constexpr auto SHOP_GET_N_CHAR_POPUP = "shop_get_n_char_popup", SHOP_GET_S_CHAR_POPUP = "shop_get_s_char_popup";
constexpr auto SHOP_GET_VS_CHAR_POPUP = "shop_get_vs_char_popup", SHOP_GET_N_ITEM_POPUP = "shop_get_n_item_popup";
constexpr auto SHOP_GET_S_ITEM_POPUP = "shop_get_s_item_popup", SHOP_GET_VS_ITEM_POPUP = "shop_get_vs_item_popup";
// A PVP battle.
constexpr auto SCRAMBLE_WIN_KEYCUTREWARD_POPUP = "scramble_win_keycutreward_popup";
// The PVP lobby.
constexpr auto SCRAMBLE_FIGHT_COUNT_POPUP = "scramble_fight_count_popup", SCRAMBLE_RANKING_POPUP = "scramble_ranking_popup";
constexpr auto SCRAMBLE_SHOP_POPUP = "scramble_shop_popup", SCRAMBLE_HISTORY_POPUP = "scramble_history_popup";
constexpr auto SCRAMBLE_HELP_POPUP = "scramble_help_popup";
// Mail and rewards.
constexpr auto MAIL_POPUP = "mail_popup", MAIL_GET_N_CHAR_POPUP = "mail_get_n_char_popup", MAIL_GET_S_CHAR_POPUP = "mail_get_s_char_popup";
// The mail keys repeat the endings of the shop's "shop_get_" keys under another prefix. They are
// separate keys, so a popup offered under one is not found under the other.
constexpr auto MAIL_GET_VS_CHAR_POPUP = "mail_get_vs_char_popup", MAIL_GET_N_ITEM_POPUP = "mail_get_n_item_popup";
constexpr auto MAIL_GET_S_ITEM_POPUP = "mail_get_s_item_popup", MAIL_GET_VS_ITEM_POPUP = "mail_get_vs_item_popup";
constexpr auto USER_LEVELUP_POPUP = "user_levelup_popup", USER_LEVELUP_INFO_POPUP = "user_levelup_info_popup";
constexpr auto ATTENDANCE_REWARD_POPUP = "attendance_reward_popup", COUPON_POPUP = "coupon_popup";
// Collections and the ghost camera.
constexpr auto SELECT_COLLECTION_TYPE_POPUP = "select_collection_type_popup", KEYCUT_INFO_POPUP = "keycut_info_popup";
constexpr auto GHOST_DETECTING_POPUP = "ghost_detecting_popup", GHOST_CATCH_RESULT_POPUP = "ghost_catch_result_popup";
// Rankings.
constexpr auto RANKING_REWARD_POPUP = "ranking_reward_popup";
// Reserved.
constexpr auto CONFIRM_POPUP = "confirm_popup", CHARUPGARDE_NOTI_POPUP = "charupgarde_noti_popup";
// Success and failure are spelled differently in their texts, "charupgrade" and "charupgarde".
// Neither equals the "char_upgarde" keys above, which have one more underscore.
constexpr auto CHARUPGRADE_SUCCESS_POPUP = "charupgrade_success_popup", CHARUPGRADE_FAIL_POPUP = "charupgarde_fail_popup";
constexpr auto CHAREVOLVE_SUCCESS_POPUP = "charevolve_success_popup";
} // namespace PopupType

#pragma once
#include "game/base/prelude.h"

namespace GlobalMethod {

// Whether the player has so many cubics, or so much gold. If not, they are asked whether to buy some; a yes runs `leaving` and then
// takes the main menu to that tab of the shop.
[[nodiscard]] bool checkCash(double price, Callback<> leaving = {});
[[nodiscard]] bool checkCoin(double price, Callback<> leaving = {});
std::string goldShortageText(); // that question

// The parts that stretch in the frames' textures.
constexpr Rect getScale9_list_bg() { return {25, 30, 50, 55}; }
constexpr Rect getScale9_gauge_skin_bg() { return {4, 4, 32, 8}; }
constexpr Rect getScale9_gauge_skin_fill() { return {8, 6, 24, 6}; }
constexpr Rect getScale9_gauge_skin_fill2() { return {8, 6, 24, 4}; }
constexpr Rect getScale9_main_bg_1() { return {35, 35, 30, 30}; }
constexpr Rect getScale9_main_bg_2() { return {15, 15, 70, 70}; }
constexpr Rect getScale9_main_bg_3() { return {10, 30, 30, 7}; }
constexpr Rect getScale9_main_bg_4() { return {15, 15, 25, 25}; }
constexpr Rect getScale9_main_bg_5() { return {30, 30, 40, 14}; }
constexpr Rect getScale9_main_bg_6() { return {20, 20, 20, 20}; }
constexpr Rect getScale9_main_bg_7() { return getScale9_main_bg_1(); }
constexpr Rect getScale9_main_tap1() { return {30, 24, 106, 18}; }

// What a character's skin gains and costs, by its stat and the kind of upgrade, 1 to 3.
int getSkinUpgradeValue(double stat, int kind);
int getSkinUpgradePay(double stat, int kind);
int getSkinSellPay(double stat);
int getSkinChangePay(double stat);

} // namespace GlobalMethod
using GlobalMethod::checkCash, GlobalMethod::checkCoin, GlobalMethod::goldShortageText;

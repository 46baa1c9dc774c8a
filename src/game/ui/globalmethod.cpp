/*
 * Checks whether the player can pay, offering the shop if not, and works out the prices and gains
 * of skins. The checks take nothing from the balance: that is left to the caller.
 */
#include "game/ui/globalmethod.h"
#include "game/base/constants.h"
#include "game/guide/texts.h"
#include "game/player/playerdatamanager.h"
#include "game/ui/askpopupwrapper.h"

using engine::toInt;

namespace {

constexpr MenuText BuySomeInShop{11}, NotEnoughGold{52}, BuyMoreCubic{76};

bool affords(double price, double balance, const std::string& shortage, int shopTab, Callback<> leaving)
{
    // Fractions of the balance don't count: 99.9 pays a price of 99 but not one of 99.5.
    if (price <= std::trunc(balance)) return true;
    // The question doesn't hold up the caller, who gets false at once. `leaving` runs only if the
    // player agrees, before the shop opens.
    askPopupNormal(shortage, {&MenuUIEvent::getInstance(), [shopTab, leaving] {
                                  leaving();
                                  MenuUIEvent::getInstance().open_shop.emit(shopTab);
                              }});
    return false;
}

// Kinds count from 1; another kind gives 0, and with it no gain and no fee.
double byKind(int kind, const std::array<double, 3>& factors) { return kind >= 1 && kind <= 3 ? factors[kind - 1] : 0; }

} // namespace

bool GlobalMethod::checkCash(double price, Callback<> leaving)
{
    return affords(price, player().userData.cash(), BuyMoreCubic(), ShopType::CUBIC_SHOP, std::move(leaving));
}

bool GlobalMethod::checkCoin(double price, Callback<> leaving)
{
    return affords(price, player().userData.gold(), goldShortageText(), ShopType::COIN_SHOP, std::move(leaving));
}

std::string GlobalMethod::goldShortageText() { return concat(NotEnoughGold(), "\n", BuySomeInShop()); }

int GlobalMethod::getSkinUpgradeValue(double stat, int kind) { return toInt(stat * byKind(kind, {0.2, 0.5, 1})); }

// A stat of 10 with kind 2 costs 10 * 300 = 3000; a negative stat costs 0.
int GlobalMethod::getSkinUpgradePay(double stat, int kind) { return std::max(toInt(stat * byKind(kind, {200, 300, 500})), 0); }

int GlobalMethod::getSkinSellPay(double stat) { return toInt(stat * 100); }

// Up to a stat of 500 the change is free; 520 costs 20 * 300 = 6000.
int GlobalMethod::getSkinChangePay(double stat) { return std::max(toInt((stat - 500) * 300), 0); }

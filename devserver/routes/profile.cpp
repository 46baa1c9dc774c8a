// The player's own page: name, options, purse, and the small gifts.
#include "devserver/rewards.h"
#include "devserver/rules.h"

namespace devserver {
namespace {

// Serves the small routes around the player's account: the nickname, the push option, the purse
// and gifts that can be had once. Handlers test the input and refuse with a code of their own
// before they change anything that matters to others. One-time gifts leave a mark in the account,
// which turns a second request away. Coupons pay by mail, the review directly into the purse.
constexpr int NameTaken = -4, NameLength = -5, NameCharacters = -7, NameForbidden = -52;
constexpr int CouponUnknown = -2, CouponExpired = -5, CouponsGone = -14;
constexpr int ReviewCash = 10;

// Compared with the name in lower case, so an entry with capitals would match nothing.
constexpr std::string_view ForbiddenWords[] = {"admin", "morvane", "운영자", "運営"};

struct Coupon {
    std::string_view code;
    const char* gift;
    // If not zero, the code is known but gives nothing, and this number is the answer.
    int refusal = 0;
};
constexpr Coupon Coupons[] = {
    {"WELCOME", "gold:3000"}, {"LANTERN", "cash:20"}, {"BYGONE", "", CouponExpired}, {"SOLDOUT", "", CouponsGone}};

// Latin letters, digits, and the scripts from kana to Hangul.
bool mayNameSomebody(char32_t c) { return c < 0x80 ? std::isalnum(c) : c > 0x3040 && c <= 0xD7A3; }

void saveNickname(Call& call)
{
    // The lower-case form serves for comparison only; the name is stored as it was typed.
    const std::string name = call.text("nickname"), plain = engine::lowerCase(name);
    const std::u32string letters = engine::decodeUtf8(name);
    const auto wide = std::ranges::count_if(letters, [](char32_t c) { return c >= 0x80; });
    // Letters beyond ASCII count twice towards the limit: 7 Hangul letters make 14 and pass, 8
    // make 16 and fail. The minimum counts letters, so two of either kind are enough.
    require(letters.size() >= 2 && letters.size() + wide <= 14, NameLength);
    require(std::ranges::all_of(letters, mayNameSomebody), NameCharacters);
    for (auto word : ForbiddenWords) require(plain.find(word) == plain.npos, NameForbidden);
    const Account* holder = call.world.find([&](auto& other) { return engine::lowerCase(other.nickname) == plain; });
    // Finding oneself is no conflict, so players may change the capitals in their own name.
    require(!holder || holder == call.signedIn, NameTaken);
    call.player().nickname = name;
}

void goods(Call& call)
{
    const Account& player = call.player();
    call.response["userGoodsInfoData"] = {{"userCash", player.cash}, {"userGold", player.gold}, {"ticket", player.tickets}};
}

void redeemCoupon(Call& call)
{
    // The table is in capitals, so "welcome" works as well, and both spellings leave the same
    // mark.
    const std::string code = engine::upperCase(call.captures[0]);
    const auto coupon = std::ranges::find(Coupons, code, &Coupon::code);
    require(coupon != std::end(Coupons), CouponUnknown);
    require(!coupon->refusal, coupon->refusal);
    // insert reports whether the code was new, so testing and marking are one step.
    require(call.player().coupons.insert(code).second, AlreadyHad);
    call.world.sendMail(call.player(), {.code = CouponMail, .value = coupon->gift});
}

void review(Call& call)
{
    // The exchange sets the mark and returns its former value, so the cash is paid only the first
    // time.
    require(!std::exchange(call.player().reviewed, true), AlreadyHad);
    call.player().cash += ReviewCash;
    call.sendUserInfo();
}

void clearTutorial(Call& call)
{
    // With the separator inside, one code could later be read as two.
    if (call.captures[0].find('|') != std::string::npos) reject("a tutorial's code holds the separator");
    call.player().tutorials.insert(call.captures[0]);
}

} // namespace

// A star captures text, found in captures, where a # in the other tables stands for a number.
const std::vector<Route> ProfileRoutes{
    {"user/nickname/post", saveNickname},
    {"push/true/put", [](Call& call) { call.player().push = true; }},
    {"push/false/put", [](Call& call) { call.player().push = false; }},
    {"user/goods/get", goods},
    {"coupon/*/post", redeemCoupon},
    {"event/review/post", review},
    {"user/tutorial/*/post", clearTutorial},
};

} // namespace devserver

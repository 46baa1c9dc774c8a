/*
 * Draws the end of a ladder battle and pays its reward. The constructor lays out the verdict, the
 * cards and the leader's words; `takeReward` then moves the pending reward out of the player's
 * data, adds gold or cubics to the balance and shows the sum. A keycut changes no balance here:
 * its code waits in `keycut_` until OK, which shows it in a popup before the page is left.
 */
#include "game/pvp/battle/result/rewardpage_scramble.h"
#include "game/base/formatting.h"
#include "game/cards/charinfoslot_chapterresult.h"
#include "game/guide/menurecords.h"
#include "game/player/playerdatamanager.h"
#include "game/player/scramblemanager.h"
#include "game/pvp/battle/backdrop.h"
#include "game/pvp/battle/result/scramblewinrewardpopup.h"
#include "game/ui/popupmanager.h"
#include "game/ui/resultbuttons.h"

namespace {

constexpr double Middle = GameInfo::GAME_WIDTH / 2;
constexpr Point Title{Middle, 100};
constexpr Rect Rules[] = {{188, 168, 904, 28}, {188, 425, 904, 28}};
constexpr double CardY = 200, CardWidth = 146, CardHeight = 221, PitchOfThree = 200, PitchOfTwo = 260;
constexpr Rect WordsPlate{188, 462, 904, 46}, Words{290, 462, 700, 46};
constexpr Point Reward{558, 526}, Ok{472, 582};

constexpr Rect Amount{60, 2, 105, 40};

} // namespace

CurrencyImageAndPriceBox::CurrencyImageAndPriceBox(int currencyType, int price)
{
    // A currency of neither type gets no icon, only the amount.
    if (currencyType == Gold) add(image("menu_icon_gold"));
    if (currencyType == Crystal) add(image("menu_icon_diamond"));
    add(at(Amount, make<Text>(TextStyle{.size = 36}, insertComma(price))));
}

RewardPage_Scramble::RewardPage_Scramble(const Json& endResponse)
    : BattleResultPage(getScrambleMatchingData().getMyData(), scramble().wbw, endResponse)
{
    const PvpTeam& team = getScrambleMatchingData().getMyData().attack;
    add(backdrop(texture("bg_black"), 0.4));
    add(make<FrameLines>());
    for (const Rect& rule : Rules) add(at(rule, image("common_line_deco2")));
    add(at(WordsPlate, image("img_pvp_result_txt_bg")));
    if (won_) add(at(Title, centred(image("img_pvp_win_eff"))))->scale(2);
    add(at(Title, centred(won_ ? image("img_pvp_result_victory") : image("img_pvp_result_defeat"))));
    addCards(team);
    add(at(Words, make<Text>(TextStyle{.size = 20}, wordsOf(team))));
    takeReward();
    add(at(Ok, make<Btn_rewardOk>()))->button_click.on(this, &RewardPage_Scramble::onOk);
}

void RewardPage_Scramble::addCards(const PvpTeam& team)
{
    const int count = team.getSelectCount();
    const double pitch = count == PvpTeam::SIZE ? PitchOfThree : PitchOfTwo;
    // Centres the row by its whole width: three cards take 2 * 200 + 146 = 546, so the first
    // begins 273 left of the middle, while a single card begins 73 left of it.
    double x = Middle - (pitch * (count - 1) + CardWidth) / 2;
    for (const Card& card : team) {
        // An empty place takes no room, since `x` moves on only after a card.
        if (!card) continue;
        add(at(Rect{x, CardY, CardWidth, CardHeight}, make<CharInfoSlot_ChapterResult>(card, true)))->setLevelUpPop();
        x += pitch;
    }
}

// Out of the record, or a later battle whose reply names no reward would pay this one again.
void RewardPage_Scramble::takeReward()
{
    const auto reward = std::exchange(player().pvpMatchingData.pvpWinRewardData, {});
    if (!reward) return;
    UserData& user = player().userData;
    // Converted before the type is known; for a keycut the value is a code, and this number goes
    // unused.
    const int amount = engine::toInt(reward->value);
    if (reward->rewardType == "gold") {
        add(at(Reward, make<CurrencyImageAndPriceBox>(CurrencyImageAndPriceBox::Gold, amount)));
        user.gold(user.gold() + amount);
    } else if (reward->rewardType == "crystal") {
        add(at(Reward, make<CurrencyImageAndPriceBox>(CurrencyImageAndPriceBox::Crystal, amount)));
        user.cash(user.cash() + amount);
    } else if (reward->rewardType == "gameCollec") {
        keycut_ = reward->value;
    }
}

void RewardPage_Scramble::onOk()
{
    // Both ways out end in this callback: without a keycut it runs at once, with one it waits for
    // the popup's OK.
    const Callback<const ButtonClickData&> toLobby{this, [this] { leaveFor(MenuPageInfo::SCRAMBLE_RANKING); }};
    if (!keycut_) return toLobby({});
    const auto dialog = popups().getPopup<ScrambleWinRewardPopup>();
    dialog->setData(KeycutWorker::getKeycut(*keycut_).resource);
    dialog->button_click.on(toLobby);
}

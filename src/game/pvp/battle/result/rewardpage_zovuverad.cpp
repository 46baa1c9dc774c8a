/*
 * Builds the page that ends a duel from two sources: the player's match data gives the team, the
 * verdict and the streak, and `gameInfo` in the reply gives the points and the gold. Everything on
 * the right hangs in `panel_`, which therefore has to exist before `addPoints`, `addStreak` and
 * `addGold` run. After a defeat there is also `keepButton_`, whose tap goes through `keepStreak`
 * to the server and comes back in `streakAnswered`.
 */
#include "game/pvp/battle/result/rewardpage_zovuverad.h"
#include "game/api/userdataserver.h"
#include "game/base/dialogs.h"
#include "game/cards/charinfoslot_chapterresult.h"
#include "game/cards/iteminbox.h"
#include "game/guide/phrases.h"
#include "game/player/playerdatamanager.h"
#include "game/pvp/battle/result/button_winningstreak.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/server/reply.h"
#include "game/ui/caption_dot.h"
#include "game/ui/globalmethod.h"
#include "game/ui/resultbuttons.h"

namespace {

constexpr MenuText Rewards{74}, Points{366}, Streak{393};
constexpr ButtonText Retry{79};
constexpr ErrorText SomethingWentWrong{2}, NotFound{8}, NotEnoughCubic{10};
constexpr Phrase StreakBonus{"연승 보너스", "Streak bonus", "連勝ボーナス"}, Defeat{"패배", "Defeat", "敗北"};
constexpr Phrase ExtraForStreak{"연승 추가보상", "-win bonus", "連勝の追加報酬"};
constexpr Phrase NoStreak{"연승이 0입니다.", "There is no streak to keep.", "連勝数が0です。"};
constexpr auto StreakKept = "Sound_77";

constexpr Point Title{56, 62}, Underline{50, 156}, RetryPlace{552, 610}, OkPlace{906, 610};
constexpr Rect Verdict{466, 30, 118, 118};
constexpr Rect Cards[] = {{70, 176, 184, 277}, {300, 288, 110, 165}, {452, 288, 110, 165}};
constexpr Rect Dividers[] = {{286, 270, 290, 2}, {50, 472, 540, 2}};
constexpr Rect WordsBar{50, 490, 540, 96}, Words{70, 496, 500, 84};

// The panel, and within it.
constexpr Rect Panel{636, 40, 604, 546};
// A row's number is the height of its caption, and its words stand 56 lower: the points at 68, the
// streak at 196.
constexpr double CaptionX = 4, PointsRow = 12, StreakRow = 140, GoldRow = 268, BelowCaption = 56;
// The halves meet without a gap, as 30 + 272 = 302, and the right one ends at 574 of the panel's
// 604.
constexpr double LeftHalf = 30, RightHalf = 302, HalfWidth = 272, LineHeight = 62;
constexpr Rect Box{-100, 330, 200, 200}; // from its middle
constexpr double BoxScale = 0.8;
const TextStyle Digits{.height = LineHeight, .size = 52, .colour = Palette::Lamp};
const TextStyle Label{.height = LineHeight, .size = 26, .colour = Palette::Text};

// `row` is the height of the caption above, not of the words. Width and alignment are set on the
// finished text, because the shared styles hold neither.
Ref<Text> text(const TextStyle& style, double x, double row, double width, Align align, const std::string& words)
{
    const auto made = at(x, row + BelowCaption, make<Text>(style, words));
    made->width(width);
    made->style.align = align;
    return made;
}

} // namespace

RewardPage_ZovuvErad::RewardPage_ZovuvErad(const Json& endResponse)
    : BattleResultPage(player().pvpMatchingData.getPvpData01(), player().pvpMatchingData.bWin, endResponse)
{
    const PvpData& own = player().pvpMatchingData.getPvpData01();
    add(at(Title, image("txt_zovuvErad")));
    add(at(Underline, image("img_title_underline")))->scaleX = 2;
    add(at(Verdict, won_ ? image("pvp_txt_win") : image("pvp_txt_lose")));
    addTeam(own.team());

    panel_ = add(at(Panel.x, Panel.y, make<Container>()));
    panel_->add(scale9("common_list_bg", GlobalMethod::getScale9_list_bg(), Panel.width, Panel.height));
    panel_->clip = Rect{0, 0, Panel.width, Panel.height};
    const Json& game = json::field(endResponse, "gameInfo");
    addPoints(game);
    addStreak(own.straightWin);
    addGold(game, own.straightWin);

    add(at(RetryPlace, make<Btn_gray>(Retry())))->button_click.on(this, [this] { leaveFor(MenuPageInfo::START_MINIGAME); });
    add(at(OkPlace, make<Btn_rewardOk>()))->button_click.on(this, [this] { leaveFor(MenuPageInfo::MINI_RANKING); });
}

void RewardPage_ZovuvErad::addTeam(const PvpTeam& team)
{
    // `place` moves on only for a card, so the first card found gets the large frame even when the
    // team's first place is empty.
    const Rect* place = Cards;
    for (const Card& card : team)
        if (card) add(at(*place++, make<CharInfoSlot_ChapterResult>(card, true)))->setLevelUpPop();
    for (const Rect& divider : Dividers) add(at(divider, image("list_divider_h")));
    add(at(WordsBar, image("common_chapter_subbg")));
    add(at(Words, make<Text>(TextStyle{.size = 30}, wordsOf(team))));
}

void RewardPage_ZovuvErad::addPoints(const Json& game)
{
    const int bonus = json::integer(game, "bonusScore");
    panel_->add(at(CaptionX, PointsRow, make<Caption_dot>(Points())));
    // Without a bonus the score is centred over both halves, 544 wide; with one it keeps to the
    // left 272.
    panel_->add(text(Digits, LeftHalf, PointsRow, bonus ? HalfWidth : 2 * HalfWidth, Align::Centre, json::text(game, "score")));
    if (!bonus) return;
    // The label takes 160 of the right half and leaves 112 for the digits, which end at its right
    // edge.
    constexpr double LabelWidth = 160;
    panel_->add(text(Label, RightHalf, PointsRow, LabelWidth, Align::Right, phrase(StreakBonus)));
    panel_->add(text(Digits, RightHalf + LabelWidth, PointsRow, HalfWidth - LabelWidth, Align::Right, concat("+", bonus)));
}

void RewardPage_ZovuvErad::addStreak(int streak)
{
    panel_->add(at(CaptionX, StreakRow, make<Caption_dot>(Streak())));
    panel_->add(text(Label, LeftHalf, StreakRow, HalfWidth, Align::Centre, won_ ? Streak() : phrase(Defeat)));
    if (won_) {
        panel_->add(text(Digits, RightHalf, StreakRow, HalfWidth, Align::Centre, concat(streak)));
        return;
    }
    // Only a defeat comes this far, so `keepButton_` stays empty after a victory. `keepStreak` and
    // `streakAnswered` may use it unchecked because they start from its tap.
    keepButton_ = panel_->add(at(RightHalf, StreakRow + BelowCaption, make<Button_WinningStreak>()));
    // The button offers `previousStreak_`; the `streak` passed in is shown after a victory alone.
    keepButton_->setNum(previousStreak_);
    keepButton_->button_click.on(this, &RewardPage_ZovuvErad::keepStreak);
    if (!previousStreak_) keepButton_->disable();
}

void RewardPage_ZovuvErad::addGold(const Json& game, int streak)
{
    // `middle` is the centre of the box, as Box.x lies half a width to the left: 302 gives a frame
    // from 202 to 402. The item goes to the same centre, at a height of 430.
    const auto addBox = [this](double middle, int gold) {
        panel_->add(at(Rect{middle + Box.x, Box.y, Box.width, Box.height}, image("chapter_reward_box")));
        panel_->add(at(middle, Box.centre().y, make<ItemInBox>("gold", gold)))->scale(BoxScale);
    };
    const int extra = json::integer(game, "continuousGold");
    panel_->add(at(CaptionX, GoldRow, make<Caption_dot>(Rewards())));
    // A lone box stands in the middle of the panel, at 302. With extra gold the two stand in the
    // middle of their halves, at 166 and 438.
    addBox(extra > 0 ? LeftHalf + HalfWidth / 2 : Panel.width / 2, json::integer(game, "userGold"));
    if (extra <= 0) return;
    // The count is joined straight to the phrase, so a streak of 5 reads "5-win bonus" in English.
    panel_->add(at(RightHalf, GoldRow, make<Caption_dot>(concat(streak, phrase(ExtraForStreak)))));
    addBox(RightHalf + HalfWidth / 2, extra);
}

void RewardPage_ZovuvErad::keepStreak()
{
    // Having exactly the price is enough. Whoever has less is told so without a request, and the
    // button is then disabled; the server may still refuse for the same reason with -7.
    if (player().userData.cash() >= keepButton_->getPrice()) return api().winning({this, &RewardPage_ZovuvErad::streakAnswered});
    dialogs().message(NotEnoughCubic(), {});
    keepButton_->disable();
}

void RewardPage_ZovuvErad::streakAnswered(const Reply& reply)
{
    // Three codes have words of their own, and any other gets the general message. A refusal ends
    // here, so the button shows the streak as kept only after the server has agreed.
    if (!reply.ok())
        return messageRefusal(reply, {{-2, NotFound()}, {-5, phrase(NoStreak)}, {-7, NotEnoughCubic()}, {AnyOther, SomethingWentWrong()}});
    effectSound(StreakKept);
    keepButton_->showKept();
}

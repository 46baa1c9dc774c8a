/*
 * Draws the result page's small displays: the card's level gauge, the player's level, the gained
 * experience, the play time and the completion notices. Two of them keep changing after they are
 * built. The card's gauge advances its ExpFill once per frame and then redraws from it, while the
 * player's panel redraws when the profile changes. The rest are laid out once in their
 * constructors, and the experience figure then animates itself.
 */
#include "game/result/summary/resultpanels.h"
#include "game/base/formatting.h"
#include "game/base/gameinfo.h"
#include "game/guide/phrases.h"
#include "game/guide/texts.h"
#include "game/player/percentoflevel.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"

namespace {

constexpr MenuText Minutes{162}, Seconds{163}, Experience{335};
constexpr MenuText RateRewardNames[] = {MenuText{351}, MenuText{352}, MenuText{353}};
constexpr auto GaugeTick = "Sound_121";

constexpr uint32_t LevelColour = 0xDAC173, AmountColour = 0xBA974C;

constexpr Skin CardTrack{"menu_value_profile_bg", {2, 2, 26, 4}}, CardFill{"menu_value_profile_01", {5, 2, 23, 4}};
const TextStyle CardName{.width = 450, .height = 24, .size = 22, .colour = Palette::Text};
const TextStyle CardLv{.width = 30, .height = 22, .size = 20, .colour = LevelColour, .align = Align::Right};
const TextStyle CardLevel{.width = 108, .height = 43, .size = 40, .colour = LevelColour, .align = Align::Left};
const TextStyle CardExpCaption{.width = 91, .height = 18, .size = 16, .colour = Palette::Text, .align = Align::Right};
const TextStyle CardExp{.width = 128, .height = 18, .size = 16, .colour = AmountColour, .align = Align::Right, .vAlign = VAlign::Top};
constexpr Point TooltipPlace{14, 6};

const TextStyle PlayerLv{.width = 35, .height = 24, .size = 20, .colour = LevelColour, .align = Align::Left, .vAlign = VAlign::Top};
const TextStyle PlayerLevel{.width = 50, .height = 36, .size = 30, .colour = LevelColour, .align = Align::Left, .vAlign = VAlign::Top};
const TextStyle PlayerPercent{.width = 156, .height = 22, .size = 20, .colour = AmountColour, .align = Align::Right};

constexpr double FigureScale = 0.6, FigureRise = 60;

const TextStyle TimeAmount{.width = 66, .height = 44, .size = 40, .colour = 0xCFA972, .align = Align::Right};
const TextStyle TimeUnit{.width = 50, .height = 24, .size = 22, .colour = 0x9C968D, .align = Align::Left, .vAlign = VAlign::Bottom};

const TextStyle Notice{.width = 420, .height = 25, .size = 16, .colour = 0xE0B04B, .align = Align::Left, .html = true};
constexpr auto NoticeLine = "<FONT COLOR='#e0b04b' SIZE='18'>{0}</FONT> <FONT COLOR='#f39700' SIZE='18'>{1}</FONT>";

} // namespace

CharLevelInfo_forResult::CharLevelInfo_forResult(const CharData& before, const CharData& after, int gainedExp)
    : fill_(before, after, gainedExp)
{
    panelType = MenuDescType::MD_LEVEL_PROGRASS;
    add(at(38, 444, make<Text>(CardName, before.charInfo().charName)));
    add(at(137, 513, make<Text>(CardLv, "Lv")));
    level_ = add(at(166, 496, make<Text>(CardLevel)));
    add(at(294, 516, make<Text>(CardExpCaption, Experience())));
    gauge_ = add(percentGauge({137, 539, 250, 8}, CardTrack, CardFill));
    exp_ = add(at(256, 551, make<Text>(CardExp)));
    createSelectPanel();
    // Shows the values from before the run at once, so that the first frame has no empty texts.
    show();
    onFrame({this, [this] {
                 // Steps before it draws, so the sound falls on the frame that shows the growth.
                 // The handler stays on after the fill is done, when step() only returns false.
                 if (fill_.step()) effectSound(GaugeTick);
                 show();
             }});
}

void CharLevelInfo_forResult::show()
{
    level_->text(insertZero(fill_.level()));
    gauge_->value(fill_.percent());
    // Rounded because a step is a fraction: a gain of 100 adds about 1.67 each time.
    exp_->text(concat(std::round(fill_.exp()), " / ", fill_.totalExp()));
    // At the top level there is no next one to count towards, and the gauge stands at 100.
    exp_->visible = !fill_.atTop();
}

// Reads the percentage at the moment it is called, which may be in the middle of the fill.
void CharLevelInfo_forResult::complete() { describe(concat(fill_.percent(), '%'), TooltipPlace); }

UserInfoPanel_forResult::UserInfoPanel_forResult()
{
    add(at(47, 0, make<Text>(PlayerLv, phrase(Phrases::Level))));
    level_ = add(at(74, gameInfo().language == "ja" ? -8 : -6, make<Text>(PlayerLevel)));
    gauge_ = add(percentGauge({47, 27, 232, 8}));
    percent_ = add(at(127, 36, make<Text>(PlayerPercent)));
    // The first display gives the top level as a number. Only after a change of the profile is it
    // named by its phrase instead.
    show(false);
    player().userData.change.on(this, [this] { show(true); });
}

void UserInfoPanel_forResult::show(bool namesTopLevel)
{
    const UserData& user = player().userData;
    const int percent = user.totalExp() > 0 ? percentOfLevel(user.exp(), user.totalExp()) : 100; // no next level is known
    level_->text(namesTopLevel && user.level() >= UserData::USER_MAX_LEVEL ? phrase(Phrases::Max) : insertZero(user.level()));
    gauge_->value(percent);
    percent_->text(concat(percent, '%'));
}

// The pictures have wide margins for their glow, so each begins in the middle of the one before.
ExpGainPanel::ExpGainPanel(Point place, int exp)
{
    // With a plus sign 60 wide the first digit begins at 60 / 2 + 10 = 40. If that digit is 50
    // wide, the second begins at 65.
    double digitX = add(image("chapter_exp_1"))->width() / 2 + 10, lastX = 0;
    // A negative gain counts as 0, since the loop needs a picture for each character and a minus
    // sign is no digit.
    for (const char digit : concat(std::max(exp, 0))) {
        lastX = digitX;
        digitX += add(at(digitX, 0, image(concat("chapter_exp_num_", digit))))->width() / 2;
    }
    // Placed from the last digit's own start, not from digitX, which has already moved on by half
    // a width.
    add(at(lastX + 40, 10, image("chapter_exp_0")));
    scale(FigureScale);
    touchable = false;

    x = place.x;
    // Starts 60 below its place and rises for 2 seconds while it appears; the fading out takes
    // half a second more.
    y = place.y + FigureRise;
    alpha = 0;
    tween(*this, 2, {{alpha, 1}, {y, place.y}}, {.done = {this, [this] { tween(*this, 0.5, {{alpha, 0}}); }}});
}

PlayTimePanel::PlayTimePanel(int seconds)
{
    // 125 seconds give 2 minutes and 5 seconds, 45 leave out the minutes. Hours are not split off,
    // so 3725 seconds read as 62 minutes and 5 seconds.
    if (seconds >= 60) {
        add(make<Text>(TimeAmount, insertZero(seconds / 60)));
        add(at(70, 16, make<Text>(TimeUnit, Minutes())));
    }
    // Stays in the same place with or without minutes. A negative time counts as 0.
    add(at(98, 0, make<Text>(TimeAmount, insertZero(std::max(seconds, 0) % 60))));
    add(at(169, 16, make<Text>(TimeUnit, Seconds())));
}

ChapterObjectiveAchievementNoti::ChapterObjectiveAchievementNoti(int index, const std::string& rewardContent)
{
    add(image("common_dot3"));
    // The index must be 0, 1 or 2, as it picks the name directly from the table of three. The name
    // fills {0} and the reward {1}.
    add(at(19, -2, make<Text>(Notice, getReplaceScript(NoticeLine, RateRewardNames[index](), rewardContent))));
}

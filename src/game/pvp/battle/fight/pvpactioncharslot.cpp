/*
 * Moves a fighter's card through its part in a fight. Lunges and dodges are lists of legs that
 * `move` runs one by one; a hit is a chain of scaling, damage number and `done`. Each step starts
 * from the end of the one before, so a second motion must wait for the first one's `done`.
 */
#include "game/pvp/battle/fight/pvpactioncharslot.h"
#include "game/pvp/battle/fight/pvpeffects.h"
#include "game/pvp/pvpcardface.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/ui/getcolormatrixfilter.h"

namespace {

constexpr auto KnockedOut = "Sound_136";

// `FlinchScale` is a scale in its own right, not a factor upon `NormalScale`.
constexpr double NormalScale = 100 / PvpCardFace::Width, FlinchScale = 0.49;
constexpr double FlinchSeconds = 0.1, RecoverSeconds = 0.05;
constexpr Rect Wound{0, 0, 90, 134};
constexpr Point NumberOffset{-20, -30}, StampOffset{20, -20}; // from the pivot

} // namespace

PvpActionCharSlot::PvpActionCharSlot(const CharData& card, bool myTeam) : ahead_(myTeam ? 1 : -1)
{
    face_ = add(make<PvpCardFace>(card));
    wound_ = add(at(Wound, image("img_damage")));
    wound_->alpha = 0.3;
    wound_->visible = false;
    effects_ = add(make<PVP_EffectController>());
    scale(NormalScale);
    // Rounded first, since a product that falls a hair short of 100 would otherwise give 49 and
    // not 50.
    pivotX = std::floor(std::round(PvpCardFace::Width * NormalScale) / 2);
    pivotY = std::floor(PvpCardFace::Height * NormalScale / 2);
}

void PvpActionCharSlot::attack(Callback<> done)
{
    // Offsets count from the resting place, not from the last leg: a card of the player's at 200
    // goes to 170, 270 and 200, an opponent's to 230, 130 and 200. The array is static because the
    // callbacks hold a span of it after this method has returned.
    static constexpr Leg Lunge[] = {{0.07, -30}, {0.15, 70}, {0.15, 0}};
    move(Lunge, std::move(done));
}

void PvpActionCharSlot::miss(Callback<> done)
{
    static constexpr Leg Dodge[] = {{0.1, -30}, {0.1, 0}};
    move(Dodge, {this, [this, done] { effects_->getEvadeEffect({}, done); }});
}

void PvpActionCharSlot::hit(int value, bool isAlive, Callback<> done)
{
    const Callback<> afterNumber{this, [=, this] {
                                     wound_->visible = false;
                                     done();
                                     // Comes after `done`, so whoever waits for the hit goes on
                                     // before the card is greyed. A hit of 0 shows no number and
                                     // gets here straight after the flinch.
                                     if (!isAlive) knockOut();
                                 }};
    const Callback<> showNumber{this, [=, this] { effects_->getDamageEffect(Point{pivotX, pivotY} + NumberOffset, value, afterNumber); }};
    wound_->visible = true;
    scaleTo(FlinchScale, FlinchSeconds, {this, [=, this] { scaleTo(NormalScale, RecoverSeconds, showNumber); }});
}

void PvpActionCharSlot::knockOut()
{
    effects_->getImpossibilityFightEffect(Point{pivotX, pivotY} + StampOffset);
    effectSound(KnockedOut);
    face_->filter = GetColorMatrixFilter::getcolor(0x999999, 1);
    face_->alpha = 0.8;
}

void PvpActionCharSlot::move(std::span<const Leg> legs, Callback<> done)
{
    if (legs.empty()) return done();
    // Noted at the first motion and kept, so repeated motions cannot drift. The card must
    // therefore stand in its place before it first moves, and a later change of x is undone by the
    // next motion.
    if (!restX_) restX_ = std::trunc(x);
    const Callback<> next{this, [=, this] { move(legs.subspan(1), done); }};
    tween(*this, legs[0].seconds, {{x, *restX_ + ahead_ * legs[0].forward}}, {.ease = Ease::InOut, .done = next});
}

void PvpActionCharSlot::scaleTo(double scale, double seconds, Callback<> done)
{
    tween(*this, seconds, {{scaleX, scale}, {scaleY, scale}}, {.ease = Ease::InOut, .done = std::move(done)});
}

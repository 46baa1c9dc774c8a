/*
 * Builds the short effects over a fighter's card from keyframe tables and plays them for
 * `PvpActionCharSlot`. The damage number and the evade sign are removed after their last frame and
 * then report back; the knock-out stamp stays and reports nothing. A row holds the frame, the
 * place, two scales or, with `Size`, a width and height, and last the opacity.
 */
#include "game/pvp/battle/fight/pvpeffects.h"
#include "game/resources/pictures.h"

namespace {

constexpr double EffectScale = 0.9, DigitPitch = 25, StampScale = 0.9;
constexpr double Any = KeyframeTable::Any;

// Its first row only hides the number until its first frame.
const KeyframeTable Damage(25,
                           {{0, 50, 75, 1.75, 1.75, 0},
                            {1, 50, 75.05, 1.75, 1.75, 0.25},
                            {2, 50, 75, 1.5, 1.5, 0.5},
                            {3, 50, 75.05, 1.25, 1.25, 0.75},
                            {4, 50, 75, 1, 1, 1},
                            {19, Any, Any, Any, Any, 1},
                            {21, Any, Any, Any, Any, 0.6},
                            {22, Any, Any, Any, Any, 0.39},
                            {23, Any, Any, Any, Any, 0.19},
                            {24, Any, Any, Any, Any, 0}});

// The glow stands still at an opacity of 0.3 until frame 17 and then fades out.
const KeyframeTable EvadeGlow(24,
                              {{0, 0, 0, 99.95, 150.9, 0.3},
                               {17, Any, Any, Any, Any, 0.3},
                               {18, Any, Any, Any, Any, 0.19},
                               {19, Any, Any, Any, Any, 0.16},
                               {20, Any, Any, Any, Any, 0.12},
                               {21, Any, Any, Any, Any, 0.07},
                               {22, Any, Any, Any, Any, 0.03},
                               {23, Any, Any, Any, Any, 0}},
                              KeyframeTable::Size);

// The label shrinks while its corner moves, so its centre holds: -45.7 plus half of 190.75 and
// -4.8 plus half of 109 both come to about 49.7. Change a size and the place must follow.
const KeyframeTable EvadeLabel(24,
                               {{0, -45.7, 21.2, 190.75, 110.25, 0.25},
                                {1, -32, 29.05, 163.5, 94.5, 0.5},
                                {2, -18.39, 36.95, 136.25, 78.75, 0.75},
                                {3, -4.8, 44.85, 109, 63, 1},
                                {18, Any, Any, Any, Any, 1},
                                {20, Any, Any, Any, Any, 0.6},
                                {21, Any, Any, Any, Any, 0.39},
                                {22, Any, Any, Any, Any, 0.19},
                                {23, Any, Any, Any, Any, 0}},
                               KeyframeTable::Size);

// It ends at full opacity and has no fade, because the stamp is left on the card.
const KeyframeTable Stamp(4,
                          {{0, -70.7, -21.8, 313.25, 346.5, 0.25},
                           {1, -53.5, -6.9, 268.5, 297, 0.5},
                           {2, -36.4, 7.9, 223.75, 247.5, 0.75},
                           {3, -19.25, 22.8, 179, 198, 1}},
                          KeyframeTable::Size);

TableEffect::Layer number(int damage)
{
    const auto digits = make<Container>();
    // The minus sign is a picture too: 120 makes four, at 0, 25, 50 and 75. The count is read
    // before the new picture joins, so the first stands at 0.
    for (const char sign : concat('-', damage)) digits->add(at(DigitPitch * digits->children().size(), 0, image(concat("num_red", sign))));
    digits->alignPivot();
    return {digits, Damage, {-digits->pivotX, -digits->pivotY}};
}

} // namespace

PVP_DamageEffect::PVP_DamageEffect(int damage) : TableEffect({number(damage)}, KeyframePlayer::Stop) { }

// Both tables have 24 frames, so the two layers end together.
PVP_EvadeEffect::PVP_EvadeEffect()
    : TableEffect({{image("img_evolve"), EvadeGlow}, {image("txt_evolve"), EvadeLabel}}, KeyframePlayer::Stop)
{
}

PVP_ImpossibilityFightEffect::PVP_ImpossibilityFightEffect() : TableEffect({{image("txt_impossibilityFight"), Stamp}}, KeyframePlayer::Stop)
{
    const Point centre = children().front()->contentBounds().centre();
    pivotX = centre.x;
    pivotY = centre.y;
    // Replaces the size that the table left. With the controller's `EffectScale` of 0.9 on top,
    // the stamp rests at 0.81 of the picture's own size, before the card's scale.
    keyframes.finished.on(this, [this] { children().front()->scale(StampScale); });
}

void PVP_EffectController::getDamageEffect(Point place, int damage, Callback<> done)
{
    // Without damage there is nothing to show, and `done` runs at once, before this call returns.
    if (!damage) return done();
    play(place, make<PVP_DamageEffect>(damage), std::move(done));
}

void PVP_EffectController::getEvadeEffect(Point place, Callback<> done) { play(place, make<PVP_EvadeEffect>(), std::move(done)); }

void PVP_EffectController::getImpossibilityFightEffect(Point place)
{
    add(at(place, make<PVP_ImpossibilityFightEffect>()))->scale(EffectScale);
}

void PVP_EffectController::play(Point place, const Ref<TableEffect>& effect, Callback<> done)
{
    add(at(place, effect))->scale(EffectScale);
    // The handler lives in the effect itself, so it holds a plain pointer; a `Ref` there would
    // keep the effect alive through itself. The effect is taken away before `done`, which may
    // start the next one.
    effect->keyframes.finished.on(this, [shown = effect.get(), done] {
        shown->remove();
        done();
    });
}

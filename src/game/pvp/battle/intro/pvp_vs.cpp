/*
 * Stages a duel's introduction on the timeline of VersusIntro. build() stacks backgrounds, shades,
 * grades, leaders, emblem, plates and tags from back to front. showFrame() then changes what the
 * base class leaves alone: the grades, the shades, the leaders' alpha, the emblem's size and the
 * background. It works in fixed steps a frame, so the step constants fit only the frame ranges
 * they are used with.
 */
#include "game/pvp/battle/intro/pvp_vs.h"
#include "game/cards/chardisplays.h"
#include "game/player/playerdatamanager.h"
#include "game/pvp/battle/backdrop.h"
#include "game/pvp/battle/intro/pvp_playerlevel.h"
#include "game/resources/resourcemanager.h"

namespace {

constexpr double Pause = 100, LeaderY = 33;
constexpr int Backgrounds = 3;
// The shades overlap between 191 and 535 at first. Eleven frames of 16.2 move each by 178.2, the
// first up and the second down, until a gap is left from 356.8 to 369.2.
constexpr Rect Shades[] = {{0, -141, 1280, 676}, {0, 191, 1280, 676}};
constexpr Point Grades[] = {{-338, -864}, {114, -864}}, GradeSize{1504, 2176};
constexpr double GradeBlur = 120, GradeAlpha = 0.4;
constexpr Rect Emblem{640, 360, 458, 1094}; // by its centre
constexpr Point Plates[] = {{305, 330}, {760, 330}}, Tags[] = {{12, 622}, {899, 622}};

// A frame.
constexpr Point GradeShrink{39, 57}, GradeMove{19, 28}, EmblemDrop{50, 120}, EmblemCreep{0.29, 0.69};
constexpr double GradeFade = 0.058, ShadeMove = 16.2, LeaderFade = 0.14, PlateDrift = 0.24, TagDrift = 0.388;

constexpr int ShadesPart = 8, ShadesRest = 19, ChangePeriod = 80;
constexpr double ChangeSeconds = 1.3;

BattleSides duelSides()
{
    const auto side = [](const PvpData& record) { return BattleSide{record.name, record.level, record.team()}; };
    return {side(player().pvpMatchingData.getPvpData01()), side(player().pvpMatchingData.getPvpData02())};
}

void shrink(DisplayObject& part, Point by)
{
    part.width(part.width() - by.x);
    part.height(part.height() - by.y);
}

} // namespace

PVP_VS::PVP_VS(Callback<> done) : VersusIntro(duelSides(), Pause, std::move(done)) { }

void PVP_VS::build()
{
    backgrounds_ = add(make<Container>());
    // Each picture goes in at the bottom, so kind 0 ends on top, and a missing one just leaves
    // fewer to change.
    for (int kind = 0; kind < Backgrounds; ++kind)
        if (const Texture picture = resources().getPvpBackground(kind)) backgrounds_->addAt(0, backdrop(picture));
    for (const int index : {0, 1}) shades_[index] = add(at(Shades[index], image("clear_bg")));
    for (const int index : {0, 1}) addGrade(index);
    for (const int index : {0, 1}) (figures_[index] = addLeader(index, LeaderY))->alpha = 0;
    appearAt(EmblemAppears, emblem_ = add(at(Emblem, centred(image("vs")))));
    for (const int index : {0, 1})
        fadeIn(add(at(Plates[index], make<PVP_PlayerLevel>(PVP_PlayerLevel::ZovuvErad, side(index)))), inward(index) * PlateDrift);
    for (const int index : {0, 1})
        if (const Card lead = side(index).team.getMainCharData())
            fadeIn(add(at(Tags[index], make<CharInfoNameType_VS>(lead->charInfo().charName))), inward(index) * TagDrift);
}

void PVP_VS::addGrade(int index)
{
    if (!pictures_[index]) return;
    const auto holder = grades_.emplace_back(add(at(Grades[index], make<Container>())));
    holder->alpha = 0;
    // The pennant is tiny. So large, only its colour can be shown, as a haze over the background.
    const auto pennant = holder->add(at(index * GradeSize.x, 0, sized(GradeSize.x, GradeSize.y, pictures_[index]->getBg2())));
    pennant->scaleX *= inward(index);
    pennant->blurX = pennant->blurY = GradeBlur;
    pennant->alpha = GradeAlpha;
}

void PVP_VS::showFrame(int frame)
{
    if (frame < LeadersSlowDown)
        for (const auto& grade : grades_) {
            // The move is about half of what the size loses, 19 of 39 and 28 of 57, so a grade
            // shrinks toward its middle.
            shrink(*grade, GradeShrink);
            at(Point{grade->x, grade->y} + GradeMove, grade)->alpha += GradeFade;
        }
    for (const int index : {0, 1}) {
        if (frame >= ShadesPart && frame < ShadesRest) shades_[index]->y -= inward(index) * ShadeMove;
        if (frame >= LeadersEnter) figures_[index]->alpha += LeaderFade;
    }
    // Six frames of the drop bring it from 458 by 1094 to 158 by 374; after that it barely
    // shrinks.
    if (frame >= EmblemAppears) shrink(*emblem_, frame < PlatesAppear ? EmblemDrop : EmblemCreep);
    // This falls on frames 40 and 120, as the introduction ends at 131.
    if (frame % ChangePeriod == ChangePeriod / 2) changeBackground();
}

void PVP_VS::changeBackground()
{
    if (backgrounds_->children().size() < 2) return;
    const Ref<DisplayObject> top = backgrounds_->children().back();
    // The top one fades to show the next, then goes beneath the others with its alpha restored.
    // The move has to wait for the end of the tween, or the picture would vanish at once.
    tween(*top, ChangeSeconds, {{top->alpha, 0}}, {.done = {this, [this, top] { backgrounds_->addAt(0, top)->alpha = 1; }}});
}

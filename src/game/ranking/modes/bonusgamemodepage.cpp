/*
 * Runs an endless carousel. A panel keeps only the index of its place: each update draws it nearer
 * to that place, and after every rest all panels are given the next one together, so no two ever
 * share a place.
 */
#include "game/ranking/modes/bonusgamemodepage.h"
#include "game/base/gameinfo.h"

namespace {

// Both ends are fully transparent, which hides the panel that crosses from the first place to the
// last.
constexpr struct {
    double x, degrees, alpha;
} Places[] = {{70, -75, 0}, {270, -55, 0.4}, {470, -35, 0.7}, {670, 0, 1}, {870, 35, 0.7}, {1070, 55, 0.4}, {1270, 75, 0}};
constexpr int PlaceCount = std::size(Places);
constexpr double PanelY = 360, Rest = 3000;
constexpr double Pull = 0.2; // the share of the remaining way that a step covers

} // namespace

BonusGamePanel::BonusGamePanel(int position) : Quad(260, 400, 0xFF0000), position_(position)
{
    alignPivot();
    x = Places[position].x;
    y = PanelY;
    rotationY = getDeg2Rad(Places[position].degrees);
    alpha = Places[position].alpha;
}

// Adding PlaceCount keeps the sum from going negative: place 0 gives 6 % 7 = 6, and place 3 gives
// 9 % 7 = 2.
void BonusGamePanel::moveOn() { position_ = (position_ + PlaceCount - 1) % PlaceCount; }

void BonusGamePanel::step()
{
    const auto& goal = Places[position_];
    // The steps shrink towards the goal: on the way from 670 to 470, x becomes 630, then 598. The
    // share is per call, whatever time has passed.
    x += (goal.x - x) * Pull;
    rotationY += (getDeg2Rad(goal.degrees) - rotationY) * Pull;
    alpha += (goal.alpha - alpha) * Pull;
}

void BonusGameModePage::init()
{
    for (int position = 0; position < PlaceCount; ++position) panels_.push_back(add(make<BonusGamePanel>(position)));
}

void BonusGameModePage::update(double milliseconds)
{
    BaseMenuPage::update(milliseconds);
    for (const auto& panel : panels_) panel->step();
    if ((waited_ += milliseconds) < Rest) return;
    waited_ = 0;
    for (const auto& panel : panels_) panel->moveOn();
}

/*
 * Moves a card's level and experience towards their final values by a sixtieth of the gain per
 * call, carrying what is left over into the next level.
 */
#include "game/result/summary/expfill.h"
#include "game/player/percentoflevel.h"

namespace {

constexpr int Steps = 60, TickPercent = 5;

} // namespace

// A card in debt shows 0, and that much less is gained.
ExpFill::ExpFill(const CharData& before, const CharData& after, int gainedExp)
    : level_(before.level()),
      exp_(std::max(before.experience(), 0.)),
      targetLevel_(after.level()),
      targetExp_(std::max(after.experience(), 0.)),
      perStep_((gainedExp + std::min(before.experience(), 0.)) / Steps)
{
}

double ExpFill::totalExp() const { return CharLevelDataManager::getInstance().getCharLevelData(level_).exp; }

int ExpFill::percent() const { return atTop() ? 100 : std::min(percentOfLevel(exp_, totalExp()), 100); }

bool ExpFill::step()
{
    if (atTop()) return false;
    const int before = percent();
    exp_ += perStep_;
    // With 100 needed, 90 plus 25 becomes the next level with 15.
    for (; level_ < targetLevel_ && exp_ >= totalExp(); ++level_) exp_ -= totalExp();
    // Lands exactly on the final values, whatever rounding has added up. Later calls end here
    // again and change nothing.
    if (perStep_ <= 0 || atTop() || (level_ >= targetLevel_ && exp_ >= targetExp_)) {
        level_ = targetLevel_;
        exp_ = targetExp_;
    }
    if (atTop()) return false;
    // The percentage falls back at a new level, and such a drop must not count against the next
    // tick.
    sinceTick_ += std::max(percent() - before, 0);
    if (sinceTick_ <= TickPercent) return false;
    sinceTick_ = 0;
    return true;
}

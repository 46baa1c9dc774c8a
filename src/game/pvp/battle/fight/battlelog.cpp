/*
 * Shows the fight's cues one at a time. The cue at the front of the queue stays there while its
 * line scrolls in, and `scrolled` then drops it and starts the next, so `enqueue` returns without
 * waiting.
 */
#include "game/pvp/battle/fight/battlelog.h"
#include "game/guide/pvprecords.h"
#include "game/resources/pictures.h"

namespace {

const TextStyle LineStyle{.height = ScrambleTextSlot::Height, .size = 18, .colour = 0x9FA6A9};
constexpr double RuleWidth = 254, RulePivot = 127, RuleX = -20;

constexpr double ScrollSeconds = 0.3;
constexpr double SideMargin = 10, Forgotten = -100; // a line that has risen beyond that is removed

} // namespace

ScrambleTextSlot::ScrambleTextSlot(const std::string& fromTxt, int colorIdx, const std::string& toTxt)
{
    const auto name = add(make<Text>(LineStyle, fromTxt));
    name->style.colour = FontColorWorker::getFontColor(colorIdx);
    const auto words = add(at(name->width(), 0, make<Text>(LineStyle, toTxt)));
    // Half of both widths together: a name of 60 and words of 141 give 100.
    pivotX = std::floor((name->width() + words->width()) / 2);
}

void ScrambleTextSlot::makeLine()
{
    const auto rule = add(at(RuleX, 0, centred(image("img_ling_deco1"))));
    rule->pivotX = RulePivot;
    rule->width(RuleWidth);
}

BattleLog::BattleLog(Rect window) : lines_(add(make<Container>())) { clip = window; }

void BattleLog::enqueue(const ScrambleCue& cue)
{
    cues_.push_back(cue);
    // A size of one means that nothing was being shown. Otherwise the running scroll will reach
    // this cue, and starting it here would set two tweens on `lines_`.
    if (cues_.size() == 1) showNextCue();
}

void BattleLog::showNextCue()
{
    const ScrambleCue& cue = cues_.front();
    if (cue.cmd != ScrambleCue::scrollUp) {
        const FighterScriptModel row = cue.code ? FighterScriptWorker::getScript(concat(*cue.code)) : FighterScriptModel{};
        const auto line = make<ScrambleTextSlot>(cue.name, engine::toInt(row.Target_Color), row.Result_Script);
        // Too long a line is shrunk to fit: a window 320 wide leaves 300, so a line of 400 is
        // scaled by 0.75.
        if (const double room = clip->width - 2 * SideMargin; line->width() > room) line->scale(room / line->width());
        if (cue.cmd == ScrambleCue::makeLine) line->makeLine();
        // `lines_` has risen, so its own y is taken off to meet the window's lower edge: 500 with
        // y at -60 gives 560. The line starts just below the edge and the scroll brings it in.
        lines_->add(at(clip->centre().x, clip->bottom() - lines_->y, line));
    }
    const auto move = [this](double y) { lines_->y = std::round(y); };
    tween(*this, ScrollSeconds, {{lines_->y, lines_->y - ScrambleTextSlot::Height, move}}, {.done = {this, &BattleLog::scrolled}});
}

void BattleLog::scrolled()
{
    const auto& lines = lines_->children();
    while (!lines.empty() && lines_->y + lines.front()->y < Forgotten) Ref<DisplayObject>(lines.front())->remove();
    cues_.pop_front();
    if (!cues_.empty()) showNextCue();
}

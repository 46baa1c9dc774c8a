/*
 * Writes a text onto an overlay, driven by the sheet's frames: `step` sets the pace, `write` adds
 * one letter, and once `line_` has passed the last line `step` counts the wait and starts the
 * fade. Taps take a shortcut through the same state. `isEnding_` closes both ways in, so that the
 * fade and its closing event happen once.
 */
#include "game/chapter/hud/dialogue/monologue.h"
#include "engine/core/random.h"
#include "game/base/events.h"
#include "game/guide/chapterrecords.h"
#include "game/resources/gamesound.h"

using engine::encodeUtf8;

namespace {

constexpr const char* PenStrokes[] = {"Sound_105", "Sound_106", "Sound_107", "Sound_108"};
constexpr double LineGap = 20, Room = 1180, Blur = 20;
constexpr int FramesALetter = 4, LettersAStroke = 2, WaitingFrames = 30;
constexpr double SlowEnd = 1, QuickEnd = 0.2, Afterglow = 0.01;
const TextStyle Line{.height = 60, .size = 50, .shrink = false};

} // namespace

void Monologue::show(const std::string& code)
{
    open("bg_monologue_img", 1, {this, &Monologue::tapped});
    const std::string text = MonologueWorker::getScript(code).Script;
    // An empty text becomes a single space, which is written like a letter. As an empty line it
    // would stand until a tap.
    for (const std::string& line : engine::split(text.empty() ? " " : text, "|")) {
        lines_.push_back(engine::decodeUtf8(line));
        fields_.push_back(sheet_->add(make<Text>(Line, line)));
    }
    // Fitting and centring need the full width, so the fields hold their whole text until they are
    // placed and only then are emptied.
    fitLines(fields_, Room);

    // Each line is centred as it will stand, and written from its left end.
    const double step = Line.height + LineGap;
    // No gap follows the last line: three lines take 3 * 80 - 20 = 220.
    double top = (WholeStage.height - (step * double(fields_.size()) - LineGap)) / 2;
    for (const auto& field : fields_) {
        at((WholeStage.width - field->width()) / 2, top, field)->text("");
        top += step;
    }
    sheet_->onFrame({this, &Monologue::step});
}

void Monologue::step()
{
    if (isEnding_) return;
    if (line_ == lines_.size()) {
        if (++waitingFrames_ > WaitingFrames) fadeAway(SlowEnd);
    } else if (++writingFrames_ % FramesALetter == 0 && !lines_[line_].empty()) { // an empty line waits for a tap
        write();
    }
}

void Monologue::write()
{
    // A letter comes every 4 frames and a pen stroke with every second letter, so one sound in 8
    // frames. `letters_` runs on across lines, while `written_` starts again with each.
    fields_[line_]->text(encodeUtf8(lines_[line_].substr(0, ++written_)));
    if (++letters_ % LettersAStroke == 0) effectSound(PenStrokes[engine::randomBelow(std::size(PenStrokes))]);
    if (written_ < lines_[line_].size()) return;
    written_ = 0;
    ++line_;
}

void Monologue::tapped()
{
    if (isEnding_) return;
    // The first tap completes the text, the second fades it quickly. A first tap on a finished
    // text changes nothing, and the wait goes on.
    if (std::exchange(wasTapped_, true)) return fadeAway(QuickEnd);
    // Leaves `line_` behind the last line, which is what starts the wait in `step`.
    for (; line_ < lines_.size(); ++line_) fields_[line_]->text(encodeUtf8(lines_[line_]));
}

void Monologue::fadeAway(double seconds)
{
    isEnding_ = true;
    for (const auto& field : fields_) tween(*field, seconds, {{field->alpha, 0}});
    const auto gone = [this] {
        close();
        remove();
        InvestigationEvent::getInstance().closeMonologue.emit();
    };
    // Lasts 0.01 seconds longer than the fades of the lines, so that they are through before the
    // overlay closes.
    tween(*sheet_, seconds + Afterglow, {{sheet_->blurX, Blur}}, {.done = {this, gone}});
}

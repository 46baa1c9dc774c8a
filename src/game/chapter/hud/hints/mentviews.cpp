/*
 * Shows a hint's words on a band over the dimmed scene, in two ways that share lineOf().
 * MentScript stays until a tap and gives back the idx it was shown with. MentTitle runs by itself:
 * it slides in, rests, and leave() slides it out. Both close before they emit.
 */
#include "game/chapter/hud/hints/mentviews.h"
#include "engine/core/scheduler.h"
#include "game/base/events.h"
#include "game/guide/chapterrecords.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"

namespace {

constexpr Rect Band{0, 284, 1280, 152};
constexpr double Dim = 0.4, Room = 1100, IconGap = 60, Overshoot = 50;
constexpr double SlideSeconds = 0.4, HoldSeconds = 1.5;
const TextStyle Bubble{.width = Band.width, .height = Band.height, .size = 48, .leading = -4};
const TextStyle Banner{.size = 48};

// The words, which keep their own x, with a glow behind them and the hint's icon before them; on the band's middle line.
Ref<Container> lineOf(const Ref<Text>& text)
{
    // The container lies on the band's middle, 284 + 152 / 2 = 360, so glow, icon and text are all
    // centred about y = 0.
    const auto line = at(0, Band.centre().y, untouchable(make<Container>()));
    const Rect words = text->textBounds();
    const auto glow = line->add(at(text->x + words.centre().x, 0, centred(image("bg_item_detail_c"))));
    glow->scaleX = 2;
    glow->scaleY = 1.5;
    glow->alpha = 0.6;
    line->add(at(text->x + words.x - IconGap, 0, image("ment_detail")))->alignPivot(0, 0.5);
    line->add(text)->y = -text->height() / 2;
    return line;
}

} // namespace

void MentScript::show(int idx, const std::string& mentCode)
{
    const auto read = [this, idx] {
        close();
        InvestigationEvent::getInstance().closeMentScript.emit(idx);
    };
    open("bg_black", Dim, {this, read});
    // Untouchable, as is the line of words, so that a tap on them reaches the curtain and closes
    // the hint too.
    sheet_->add(at(Band, untouchable(image("mission_title_bg"))));
    sheet_->add(lineOf(make<Text>(Bubble, transDesc(MentWorker::getMent(mentCode).Script))));
}

void MentTitle::start(const std::string& mentCode)
{
    if (isRunning()) return;
    open("bg_black", Dim);
    band_ = sheet_->add(at(Band, image("mission_title_bg")));
    band_->alpha = 0;
    const auto text = make<Text>(Banner, MentWorker::getMent(mentCode).Script);
    // Comes before the line is placed, because both its start and its resting place are reckoned
    // from the text's final width.
    fitLines({text}, Room);
    line_ = sheet_->add(lineOf(text));
    // Just outside the left edge. A text 600 wide goes from -600 to (1280 - 600) / 2 = 340, and
    // leave() takes it on to 1330.
    line_->x = -text->width();

    // The wait belongs to the sheet, so closing the overlay meanwhile drops it, and leave() does
    // not run without a sheet.
    const auto rest = [this] { engine::after(HoldSeconds, {sheet_.get(), [this] { leave(); }}); };
    tween(*sheet_, SlideSeconds, {{band_->alpha, 1}, {line_->x, (Band.width - text->width()) / 2}},
          {.ease = Ease::InOut, .done = {this, rest}});
}

void MentTitle::leave()
{
    const auto gone = [this] {
        close();
        InvestigationEvent::getInstance().closeMent.emit();
    };
    tween(*sheet_, SlideSeconds, {{band_->alpha, 0}, {line_->x, Band.width + Overshoot}}, {.ease = Ease::InOut, .done = {this, gone}});
}

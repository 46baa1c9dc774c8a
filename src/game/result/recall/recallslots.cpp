/*
 * Holds the two kinds of feed line and their timing. The feed sends a slot to a place with goY; on
 * arrival a focused slot reads itself and then emits nextSlot, while one that has passed the top
 * emits removeSlot. Narration just waits, and speech types itself first.
 */
#include "game/result/recall/recallslots.h"
#include "engine/core/scheduler.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"
#include "game/ui/look.h"

namespace {

constexpr double MoveSeconds = 1.1, ReadingSeconds = 1.1, TickedSeconds = 0.3, DimAlpha = 0.3;
constexpr int FramesPerLetter = 2;

constexpr int NarrationGap = 26, SpeechGap = 15;
constexpr Point NarrationPlace{75, 14};
constexpr double NarrationX = 63, NarrationWidth = 833, NarrationMargins = 30;
const TextStyle Narration{.width = 809, .size = 22, .colour = Palette::Text, .vAlign = VAlign::Top, .html = true};

constexpr Skin SpeechSkin{"popup_bg2", {20, 20, 60, 60}};
constexpr Point SpeechSize{966, 100}, SpeakerPlace{12, 5}, SpeechPlace{126, 40}, CheckPlace{884, 29};
constexpr double SpeakerScale = 0.6;
const TextStyle Speech{.width = 713, .height = 24, .size = 22, .colour = Palette::Brass, .align = Align::Left, .html = true};

} // namespace

void RecallSlot::goY(int target)
{
    // Looks at isFocus on arrival, not at the start. A dim slot still inside the window does
    // nothing and waits for the next shift.
    const auto arrived = [this] {
        if (isFocus)
            read();
        else if (y + height() < 0)
            removeSlot.emit();
    };
    tween(*this, MoveSeconds, {{y, double(target)}, {alpha, isFocus ? 1 : DimAlpha}}, {.ease = Ease::InOut, .done = {this, arrived}});
}

RecallSlot1::RecallSlot1(const RecallModel& line) : RecallSlot(NarrationGap)
{
    text_ = add(at(NarrationPlace, make<Text>(Narration, transDesc(line.Script_Content))));
}

// The height follows the wrapped text, and the feed stacks and centres slots by it: a text 50 high
// makes a slot of 80.
Rect RecallSlot1::contentBounds() const { return {NarrationX, 0, NarrationWidth, text_->height() + NarrationMargins}; }

void RecallSlot1::read()
{
    engine::after(ReadingSeconds, {this, [this] { nextSlot.emit(); }});
}

// Decoded to whole code points, so that cutting the line while typing cannot split a multi-byte
// letter.
RecallSlot2::RecallSlot2(const RecallModel& line) : RecallSlot(SpeechGap), line_(engine::decodeUtf8(line.Script_Content))
{
    add(scale9(SpeechSkin, SpeechSize.x, SpeechSize.y));
    add(at(SpeakerPlace, make<Image>(resources().recall.getTexture(line.Script_Char))))->scale(SpeakerScale);
    text_ = add(at(SpeechPlace, make<Text>(Speech)));
    check_ = add(at(CheckPlace, image("img_check")));
    check_->visible = false;
}

void RecallSlot2::read()
{
    // Owned by typing_ and not by the slot, so that typing can be ended by itself.
    onFrame({&typing_, [this] { type(); }});
}

void RecallSlot2::type()
{
    // Frame 1 shows nothing, frames 2 and 3 one letter. A line of 10 is whole at frame 20 and
    // typing ends at frame 22.
    const size_t letters = ++frames_ / FramesPerLetter;
    if (letters <= line_.size()) return text_->text(engine::encodeUtf8(line_.substr(0, letters)));
    typing_.end();
    engine::after(ReadingSeconds, {this, [this] { check_->visible = true; }});
    // Counted from the same moment as the tick, so the tick shows at 1.1 seconds and the feed
    // moves on at 1.4.
    engine::after(ReadingSeconds + TickedSeconds, {this, [this] { nextSlot.emit(); }});
}

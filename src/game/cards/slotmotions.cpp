/*
 * Runs the lights over cards and items from one clock per flipbook. Each frame adds to the
 * seconds; their count tells which picture is due, which pass is running and whether the flipbook
 * rests. The item's ring reads its own flipbook's pass and rest to turn and to hide. `setSize` and
 * `still` are handed down through the classes, each level adding its own parts.
 */
#include "game/cards/slotmotions.h"
#include "game/base/constants.h"
#include "game/base/gameinfo.h"
#include "game/resources/pictures.h"

namespace {

constexpr double FramesPerSecond = 24, RestSeconds = 2;

const KeyframeTable Glow{74, {{.row = 0, .x = 5, .y = 0.1, .alpha = 0.12}, {.row = 4, .alpha = 0.6}, {.row = 11, .alpha = 0}}};
constexpr Rect StarLine{4, 270, 164, 0}; // just below the card
constexpr double StarSpeed = 150;

constexpr int QuarterTurns = 4;
constexpr uint32_t RingOfS = 0xD9359D, RingOfSS = 0xE61A1A;

} // namespace

RestingFlipbook::RestingFlipbook(const std::string& prefix, int passes) : frames_(textures(prefix)), passes_(passes)
{
    if (frames_.empty()) return;
    texture = frames_.front();
    onFrame({this, &RestingFlipbook::step});
}

// Twelve frames in 4 passes take 12 * 4 / 24 = 2 seconds. Counting at least one frame keeps the
// time above zero, since `pass` divides by it.
double RestingFlipbook::playingTime() const { return std::max<size_t>(frames_.size(), 1) * passes_ / FramesPerSecond; }

void RestingFlipbook::step(double seconds)
{
    // Being still takes effect at the rest, so a pass that has begun is played to its end.
    if (still && resting()) return;
    seconds_ += seconds;
    if (seconds_ >= playingTime() + RestSeconds) seconds_ = 0;
    // The remainder starts the pictures over with each pass: of 12 frames, 0.75 seconds give 18
    // and so frame 6.
    texture = resting() ? frames_.back() : frames_[size_t(seconds_ * FramesPerSecond) % frames_.size()];
}

SlotMotion::SlotMotion(const std::string& shine) : shine_(add(make<RestingFlipbook>(shine))) { touchable = false; }

void SlotMotion::setSize(double width, double height) { sized(width, height, shine_); }

SlotSSSMotion::SlotSSSMotion()
    : glow_(image("slotEffect02")),
      pulse_(addAt(0, make<TableEffect>(std::vector<TableEffect::Layer>{{glow_, Glow}}))),
      stars_(addAt(1, make<StarParticleList>()))
{
    stars_->setData(StarLine, StarSpeed);
}

void SlotSSSMotion::setSize(double width, double height)
{
    SlotMotion::setSize(width, height);
    sized(width, height, glow_);
}

void SlotSSSMotion::still(bool on)
{
    SlotMotion::still(on);
    pulse_->still(on);
    stars_->still = on;
}

ItemSlotMotion::ItemSlotMotion(int grade)
    : SlotMotion("item_bright_"), ring_(add(centred(make<RestingFlipbook>("item_round_", QuarterTurns))))
{
    at(ring_->width() / 2, ring_->height() / 2 + 7, ring_)->alpha = 0.5;
    // Any other grade keeps the colours of the picture.
    if (grade == CharInfo::S_GRADE || grade == CharInfo::SS_GRADE)
        ring_->filter = make<engine::ColourMatrix>(engine::ColourMatrix::tint(grade == CharInfo::S_GRADE ? RingOfS : RingOfSS));
    ring_->onFrame({this, &ItemSlotMotion::turnRing});
}

void ItemSlotMotion::setSize(double width, double height)
{
    SlotMotion::setSize(width, height);
    at(width / 2, height / 2 + 3, sized(width, height, ring_));
}

void ItemSlotMotion::still(bool on)
{
    SlotMotion::still(on);
    ring_->still = on;
}

void ItemSlotMotion::turnRing()
{
    ring_->visible = !ring_->resting();
    // A quarter turn for each pass, 0 to -270 degrees. From pass 4 on the ring rests and is
    // hidden, so the further turns are not seen.
    ring_->rotation = getDeg2Rad(-90 * ring_->pass());
}

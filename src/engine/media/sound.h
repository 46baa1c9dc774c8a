#pragma once
#include "engine/core/strings.h"
#include "engine/media/mixer.h"

namespace engine {

// An effect or a piece of music. It costs no more memory than its file, for it is decoded only while it is heard.
class Sound {
public:
    // WAV, Ogg Vorbis or MP3, told apart by the first bytes; none for anything else. May be called on any thread.
    static Ref<Sound> decode(Bytes file);

    double duration() const { return duration_; } // seconds

    // Plays it on a new channel, `loops` times in a row (at least once), each time from `startTime` seconds. Never gives none.
    Ref<SoundChannel> play(double startTime = 0, int loops = 1, double volume = 1) const;

private:
    Ref<const Bytes> file_;
    double duration_ = 0;
};

} // namespace engine

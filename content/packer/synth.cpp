/*
 * Turns one recipe into a left and a right channel of samples. Each indented line is a voice;
 * playVoice cuts it into steps and notes, and play adds them onto shared buffers that grow as
 * notes reach further. The mix then passes through the hall, the loop and the scaling. The order
 * matters: the hall lengthens the channels before a loop folds the surplus back, and the peak is
 * measured once nothing more is added.
 */
#include "synth.h"

#include "formula.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr double turn = 2 * std::numbers::pi;
constexpr double inaudible = 6.9; // a sound has faded by 60 dB at exp(-6.9)

// `ratio` multiplies the note's pitch and `share` is the starting strength. The shares need not
// add up to 1, since setPeak scales the whole mix at the end.
struct Partial {
    double ratio, share;
    double fading = 1; // how much faster than the note it dies away
};

struct Instrument {
    double attack;
    bool held; // sounds evenly while its step lasts and rings out afterwards; all others die away from the first moment
    double vibrato;
    std::vector<Partial> partials; // none: noise around the note's pitch
};

const std::map<std::string, Instrument> instruments{
    {"bell",
     {.002, false, 0, {{.5, .3, .8}, {1, 1}, {1.004, .3}, {2, .4, 1.5}, {2.4, .25, 2}, {3, .15, 2.5}, {4.2, .1, 4}, {5.4, .05, 6}}}},
    {"glass", {.002, false, 0, {{1, 1}, {1.003, .25}, {3, .12, 3}, {5.9, .05, 6}}}},
    {"piano",
     {.004, false, 0, {{1, 1}, {1.0015, .4}, {2.001, .45, 1.4}, {3.004, .2, 2}, {4.01, .1, 2.8}, {5.02, .04, 3.6}, {6.03, .02, 5}}}},
    {"pluck", {.002, false, 0, {{1, 1}, {2, .5, 2}, {3, .3, 3}, {4, .15, 4.5}, {5, .08, 6}}}},
    {"drum", {.001, false, 0, {{1, 1}, {1.59, .4, 2}, {2.3, .2, 3.5}, {3.6, .1, 6}}}},
    {"pad", {.6, true, .001, {{.997, .4}, {1, .5}, {1.003, .4}, {1.995, .16}, {2.004, .16}, {3.002, .08}, {3.99, .03}}}},
    {"reed", {.07, true, .004, {{1, 1}, {2, .35}, {3, .3}, {4, .1}, {5, .07}, {6, .03}}}},
    {"bass", {.015, true, 0, {{1, 1}, {2, .35}, {3, .1}}}},
    {"noise", {.01, true, 0, {}}},
};

struct Note {
    double start, length, ring;
    double pitch, lastPitch; // in hertz
    double gain, pan;
};

double pitchOf(const std::string& note)
{
    // The letter's place in the string is its distance from C in semitones, so A is 9. "A4" gives
    // 440 Hz; "Bb3" gives 11 - 1 - 9 = 1 semitone above A3, about 233 Hz.
    const size_t letter = note.size() < 2 ? note.npos : std::string_view("C_D_EF_G_A_B").find(note[0]);
    if (letter == note.npos) throw Mistake("\"" + note + "\" is not a note");
    const int accidental = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
    return 440 * std::exp2(toNumber(note.substr(accidental ? 2 : 1)) - 4 + (int(letter) + accidental - 9) / 12.0);
}

void play(const Instrument& instrument, const Note& note, Samples& samples)
{
    const double sustain = instrument.held ? note.length : 0;
    const size_t first = note.start * sampleRate, count = (sustain + note.ring) * sampleRate;
    for (auto& channel : samples) channel.resize(std::max(channel.size(), first + count));

    const double attack = std::min(instrument.attack, note.length / 2), fadePerSample = -inaudible / (note.ring * sampleRate);
    std::vector<std::pair<double, double>> levels; // of each partial, and what is left of it after one sample
    for (const auto& partial : instrument.partials) levels.emplace_back(partial.share, std::exp(fadePerSample * partial.fading));

    double phase = 0, low = 0, band = 0;
    for (size_t i = 0; i < count; ++i) {
        const double time = double(i) / sampleRate;
        const double pitch = std::lerp(note.pitch, note.lastPitch, std::min(1.0, time / note.length));
        // The phase is summed up sample by sample, counted in turns, so that a slide or a vibrato
        // bends the tone without a jump.
        phase += pitch * (1 + instrument.vibrato * std::sin(float(turn * 5 * time))) / sampleRate;

        double value = 0;
        for (size_t p = 0; p < levels.size(); ++p) {
            const double turns = phase * instrument.partials[p].ratio;
            // A partial at or above half the sample rate would come back as a false lower tone, so
            // it stays silent while the pitch is that high.
            if (pitch * instrument.partials[p].ratio < sampleRate / 2)
                value += levels[p].first * std::sin(float(turn * (turns - int64_t(turns))));
            if (time >= sustain) levels[p].first *= levels[p].second;
        }
        // Without partials, values from `scatter` run through a resonant filter around the pitch;
        // `low` and `band` carry its state between samples. There are no levels to shrink here, so
        // the fade is worked out from the time.
        if (levels.empty()) {
            const double openness = std::min(1.0, turn * pitch / sampleRate);
            low += openness * band;
            band += openness * (scatter(first + i) * 2 - 1 - low - .7 * band);
            value = band / std::sqrt(openness) * std::exp(-inaudible * std::max(0.0, time - sustain) / note.ring);
        }
        value *= note.gain * std::min(1.0, time / attack);
        samples[0][first + i] += value * (1 - note.pan);
        samples[1][first + i] += value * (1 + note.pan);
    }
}

// Each word after the instrument is a step: "." rests and "-" prolongs the note before it. With a
// step of .5, "pad C4 - . E4+G4" holds C4 for one second and strikes the other two together at
// 1.5.
void playVoice(Phrase voice, double commonStep, Samples& samples)
{
    if (voice.words.empty() || !instruments.contains(voice.words[0])) throw Mistake("a voice begins with the name of an instrument");
    const double step = voice.take("step", commonStep), at = voice.take("at", 0), ring = voice.take("ring", .4);
    const double gain = voice.take("gain", 1), pan = voice.take("pan", 0), times = voice.take("times", 1);
    voice.finish();

    std::erase(voice.words, "|");
    const auto steps = std::span(voice.words).subspan(1);
    // `times` may be a fraction: 8 steps at 1.5 times play 12. Without steps the loop does not
    // run, so there is no remainder by zero.
    for (size_t i = 0; i < steps.size() * times; ++i) {
        const auto rest = steps.subspan(i % steps.size());
        if (rest[0] == "." || rest[0] == "-") continue;
        const auto held = std::find_if(rest.begin() + 1, rest.end(), [](const auto& next) { return next != "-"; }) - rest.begin();
        const double touch = .85 + .15 * scatter(i); // no player strikes twice alike
        for (const auto& note : split(rest[0], "+")) {
            const auto slide = split(note, ">");
            play(instruments.at(voice.words[0]),
                 {at + i * step, held * step, ring, pitchOf(slide[0]), pitchOf(slide.back()), gain * touch, pan}, samples);
        }
    }
}

// A stone hall: echoes that grow duller as they repeat, smeared until no single one is heard. The more `room`, the larger it is.
void reverberate(std::vector<float>& channel, double room, int spread)
{
    channel.resize(channel.size() + size_t(room * 5 * sampleRate));
    std::vector<float> hall(channel.size());
    // Echo lines side by side, their outputs summed. A slot returns what was stored `delay +
    // spread` samples earlier; the other `spread` makes the right channel's echoes differ from the
    // left's.
    for (const int delay : {1557, 1617, 1491, 1422, 1277, 1356, 1188, 1116}) {
        std::vector<float> line(delay + spread);
        float dulled = 0;
        for (size_t i = 0; i < channel.size(); ++i) {
            float& echo = line[i % line.size()];
            hall[i] += echo;
            dulled += .6f * (echo - dulled);
            // What is fed back must stay below 1, or the echoes would grow instead of dying out.
            // The limit of .92 is reached at a `room` of .6.
            echo = channel[i] + dulled * std::min(.92, .68 + .4 * room) + 1e-12f; // never so small that the processor slows down
        }
    }
    for (const int delay : {556, 441, 341, 225}) {
        std::vector<float> line(delay + spread);
        for (size_t i = 0; i < hall.size(); ++i) {
            float& echo = line[i % line.size()];
            const float in = hall[i] + echo / 2;
            hall[i] = echo - in / 2;
            echo = in;
        }
    }
    for (size_t i = 0; i < channel.size(); ++i) channel[i] += hall[i] * room / 4;
}

// What sounds beyond the loop's end is added to its beginning, so the ringing carries across the
// seam. A shorter channel is filled up with silence.
void wrapAround(std::vector<float>& channel, size_t length)
{
    for (size_t i = length; i < channel.size(); ++i) channel[i % length] += channel[i];
    channel.resize(length);
}

void setPeak(Samples& samples, double level)
{
    // Starts above zero, so that silence does not lead to a division by zero. One factor serves
    // both channels, which keeps the panning.
    float peak = 1e-6;
    for (const auto& channel : samples)
        for (const float value : channel) peak = std::max(peak, std::abs(value));
    for (auto& channel : samples)
        for (float& value : channel) value *= level / peak;
}

void cutSilentEnd(Samples& samples)
{
    while (!samples[0].empty() && std::abs(samples[0].back()) + std::abs(samples[1].back()) < .001)
        for (auto& channel : samples) channel.pop_back();
}

} // namespace

Samples synthesise(const Entry& recipe)
{
    Phrase sound(recipe.text);
    const double room = sound.take("room", 0), level = sound.take("level", .5), step = sound.take("step", .1), loop = sound.take("loop", 0);
    sound.finish();

    Samples samples;
    for (const auto& voice : recipe.more) playVoice(Phrase(voice.text), step, samples);
    if (samples[0].empty()) throw Mistake("the sound has no notes");
    reverberate(samples[0], room, 0);
    reverberate(samples[1], room, 23);
    if (loop > 0)
        for (auto& channel : samples) wrapAround(channel, loop * sampleRate);
    setPeak(samples, level);
    // A loop must keep its exact length, silence included, or it would come round too early.
    if (loop <= 0) cutSilentEnd(samples);
    return samples;
}

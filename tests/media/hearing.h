#pragma once
#include "engine/media/mixer.h"
#include "tests/support/environment.h"
#include "tests/support/looptest.h"
#include "tests/support/tempfolder.h"
#include <fstream>
#include <numbers>
#include <thread>

inline float tone(double hertz, double time) { return float(0.5 * std::sin(2 * std::numbers::pi * hertz * time)); }

// The audible part of what was played, from the left speaker.
struct Recording {
    std::vector<float> samples;

    double seconds() const { return double(samples.size()) / engine::Mixer::Rate; }
    float peak() const { return samples.empty() ? 0 : std::ranges::max(samples); }
    // A click shows as a step that no tone makes.
    float steepest() const
    {
        float most = 0;
        for (size_t i = 1; i < samples.size(); ++i) most = std::max(most, std::abs(samples[i] - samples[i - 1]));
        return most;
    }
    double hertz() const
    {
        int waves = 0;
        for (size_t i = 1; i < samples.size(); ++i) waves += samples[i - 1] < 0 && samples[i] >= 0;
        return waves / seconds();
    }
};

// While it lives, SDL's disk driver is the sound card. It takes its samples in real time, whatever the game's clock does.
class Ear {
public:
    TempFolder folder;

    // Closes the sound card; the next sound opens it anew.
    Recording heard()
    {
        engine::Loop::getInstance().settle(std::chrono::seconds(20));
        engine::Services::renew<engine::Mixer>();
        engine::Loop::getInstance().step();
        return heardSoFar();
    }

    // Leaves the sound card open; the last few samples may not have reached the file yet.
    Recording heardSoFar() const
    {
        std::ifstream file(folder / "heard.raw", std::ios::binary); // `readFile` refuses one that grows meanwhile
        const std::string bytes(std::istreambuf_iterator<char>(file), {});
        std::vector<float> both(bytes.size() / sizeof(float));
        bytes.copy(reinterpret_cast<char*>(both.data()), both.size() * sizeof(float));

        Recording recording;
        for (size_t i = 0; i + 2 < both.size(); i += 2)
            if (std::abs(both[i]) + std::abs(both[i + 2]) > 0.002) recording.samples.push_back(both[i]);
        return recording;
    }

private:
    Variable driver_{"SDL_AUDIODRIVER", "disk"}, file_{"SDL_DISKAUDIOFILE", (folder / "heard.raw").c_str()};
};

// Waits in real time; false if the condition does not come about.
[[nodiscard]] inline bool soon(const std::function<bool()>& holds)
{
    for (int tries = 0; tries < 2000 && !holds(); ++tries) std::this_thread::sleep_for(std::chrono::milliseconds(10));
    return holds();
}

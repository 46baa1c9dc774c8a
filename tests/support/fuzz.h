#pragma once
#include "engine/core/log.h"
#include <ctime>
#include <functional>
#include <gtest/gtest.h>
#include <random>

// Hands a reader damaged variants of a good file: cut off, with bytes changed, with a count blown up, with a piece repeated, and plain
// noise. The sanitizers are the judge. Each variant follows from its seed, which a failure names, so every run is the same run.
inline void fuzz(const engine::Bytes& good, const std::function<void(const engine::Bytes&)>& read, unsigned runs = 300)
{
    const engine::LogCapture quiet;
    for (unsigned seed = 0; seed < runs; ++seed) {
        SCOPED_TRACE(testing::Message() << "seed " << seed);
        std::mt19937 dice(seed);
        const auto place = [&] { return dice() % good.size(); };
        engine::Bytes bad = good;
        switch (seed % 5) {
        case 0: bad.resize(seed ? place() : 0); break;
        case 1:
            for (unsigned n = 1 + dice() % 8; n--;) bad[place()] = char(dice());
            break;
        case 2: bad.replace(place() % 64, 4, "\x7f\xff\xff\xff"); break;
        case 3: bad.insert(place(), good, place()); break;
        default:
            for (size_t i = place() % 16; i < bad.size(); ++i) bad[i] = char(dice());
        }
        read(bad);
    }
}

// For a small input that asks for absurdly much: `read` must be done with it at once. The sanitizers and a busy machine have their share
// of the time, and without its bound each such input takes far longer.
inline void expectPrompt(const std::function<void()>& read)
{
    const engine::LogCapture quiet;
    const std::clock_t start = std::clock();
    read();
    EXPECT_LT(double(std::clock() - start) / CLOCKS_PER_SEC, 3);
}

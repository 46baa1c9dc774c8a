#pragma once
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <fstream>
#include <functional>
#include <string>
#include <vector>

// One line of a benchmark's output: "sprites_10000 6.1 ms".
inline void figure(const std::string& name, double value, const char* unit)
{
    std::printf("%s %.4g %s\n", name.c_str(), value, unit);
    std::fflush(stdout);
}

inline double median(std::vector<double> values)
{
    std::ranges::sort(values);
    return values[values.size() / 2];
}

// How long the work takes once, in milliseconds.
inline double timed(const std::function<void()>& work)
{
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// The median of so many runs, in milliseconds.
inline double timed(int runs, const std::function<void()>& work)
{
    std::vector<double> times(runs);
    std::ranges::generate(times, [&] { return timed(work); });
    return median(times);
}

// The memory of this process, without the libraries and files that it shares.
inline double privateMegabytes()
{
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    for (std::string word; status >> word;)
        if (word == "RssAnon:") status >> kilobytes;
    return kilobytes / 1024;
}

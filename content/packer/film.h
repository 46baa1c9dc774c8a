#pragma once
#include <cstdint>
#include <filesystem>
#include <functional>
#include <span>

// A movie to be made: its pictures and its sound are asked for as they are needed, in order.
struct Film {
    int width = 640, height = 360; // both even
    int frameRate = 15;
    double seconds = 1;
    std::function<void(double time, std::span<uint8_t> rgba)> picture; // fills width x height pixels, the top row first
    std::function<float(double time)> sound;                           // one sample, from -1 to 1; empty for a silent film
};

// Writes it as MPEG-4 video and AAC sound in an MP4 file. Throws std::runtime_error if it cannot.
void writeFilm(const Film&, const std::filesystem::path&);

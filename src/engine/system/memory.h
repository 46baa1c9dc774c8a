#pragma once
#include <cstddef>

namespace engine {

// Before the first thread starts: all take their memory from one heap. With one of its own, each that has ever decoded a picture would
// keep room for the next. Blocks of megabytes stay outside it, and go back to the system when they are freed.
void shareOneHeap();

// For a block of megabytes that is about to be filled: the system then hands it over in a few large pages. Touching thousands of small
// ones for the first time can take ten times as long as filling them.
void preferLargePages(const void* block, size_t size);

// Hands the gaps in the heap back to the system: for when a large scene has ended.
void giveBackFreeMemory();

} // namespace engine

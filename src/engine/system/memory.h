#pragma once

namespace engine {

// Before the first thread starts: all take their memory from one heap. With one of its own, each that has ever decoded a picture would
// keep room for the next.
void shareOneHeap();

// Hands the gaps in the heap back to the system: for when a large scene has ended.
void giveBackFreeMemory();

} // namespace engine

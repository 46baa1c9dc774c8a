#pragma once
#include <algorithm>
#include <cstdint>

// What it costs to end a recall early: a ticket, and one more for each of these waits that the rest of it exceeds.
inline int recallTicketPrice(int64_t secondsLeft)
{
    constexpr int Steps[] = {60, 120, 300, 600, 1800, 3600, 7200, 14400, 21600};
    return 1 + int(std::ranges::count_if(Steps, [=](int step) { return secondsLeft > step; }));
}

#include "engine/system/memory.h"

#include <algorithm>
#include <bit>
#include <cerrno>
#include <cstdint>
#include <cstdlib> // tells which C library this is
#include <sys/mman.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

[[maybe_unused]] constexpr uintptr_t LargePage = 2 << 20;

void engine::shareOneHeap()
{
#ifdef __GLIBC__
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    mallopt(M_TRIM_THRESHOLD, 16 << 20); // or the heap would shrink and grow again with every busy frame
#endif
}

#ifdef __GLIBC__
// Stands in for the C library's. This is how a graphics driver without a card asks for each new sheet, and FFmpeg for each frame.
extern "C" int posix_memalign(void** block, size_t alignment, size_t size) noexcept
{
    if (!std::has_single_bit(alignment) || alignment < sizeof(void*)) return EINVAL;
    void* const given = memalign(size < LargePage ? alignment : std::max(alignment, LargePage), size);
    if (!given) return ENOMEM;
    engine::preferLargePages(given, size);
    if (size >= LargePage) madvise(given, size, MADV_POPULATE_WRITE); // its end, too, in one go
    *block = given;
    return 0;
}
#endif

void engine::preferLargePages([[maybe_unused]] const void* block, [[maybe_unused]] size_t size)
{
#ifdef MADV_HUGEPAGE
    const uintptr_t start = (uintptr_t(block) + LargePage - 1) / LargePage * LargePage,
                    end = (uintptr_t(block) + size) / LargePage * LargePage;
    if (start < end) madvise(reinterpret_cast<void*>(start), end - start, MADV_HUGEPAGE);
#endif
}

void engine::giveBackFreeMemory()
{
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

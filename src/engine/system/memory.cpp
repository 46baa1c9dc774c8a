#include "engine/system/memory.h"

#include <cstdint>
#include <cstdlib> // tells which C library this is
#include <sys/mman.h>
#ifdef __GLIBC__
#include <malloc.h>
#include <unistd.h>
#endif

// Of addresses, not of memory: what the heap can grow into without asking the system again.
[[maybe_unused]] constexpr int HeapRoom = 512 << 20;

void engine::shareOneHeap()
{
#ifdef __GLIBC__
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_MAX, 0);
    mallopt(M_TOP_PAD, HeapRoom);
    mallopt(M_TRIM_THRESHOLD, 2 * HeapRoom);
    char* const end = static_cast<char*>(sbrk(0));
    void* volatile stretch = std::malloc(HeapRoom / 8);
    std::free(stretch);
    preferLargePages(end, static_cast<char*>(sbrk(0)) - end);
#endif
}

void engine::preferLargePages([[maybe_unused]] const void* block, [[maybe_unused]] size_t size)
{
#ifdef MADV_HUGEPAGE
    constexpr uintptr_t Large = 2 << 20;
    const uintptr_t start = (uintptr_t(block) + Large - 1) / Large * Large, end = (uintptr_t(block) + size) / Large * Large;
    if (start < end) madvise(reinterpret_cast<void*>(start), end - start, MADV_HUGEPAGE);
#endif
}

void engine::giveBackFreeMemory()
{
#ifdef __GLIBC__
    malloc_trim(HeapRoom);
#endif
}

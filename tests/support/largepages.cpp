// The address sanitizer hands out fresh memory for a long time before it reuses any. Touching that page by page was nearly half of the
// tests' time.
#include "engine/system/memory.h"
#include <cstdint>
#include <sys/mman.h>

extern "C" [[gnu::weak]] void __asan_get_shadow_mapping(size_t* scale, size_t* offset);

static void fillAtOnce(uintptr_t start, size_t size)
{
    constexpr uintptr_t Page = 4096;
    madvise(reinterpret_cast<void*>(start / Page * Page), size, MADV_POPULATE_WRITE);
}

// The sanitizer calls this with each block that it hands out.
extern "C" [[clang::no_sanitize("address", "undefined")]] void __sanitizer_malloc_hook(const volatile void* block, size_t size)
{
    constexpr size_t Smallest = 128 << 10, Largest = 32 << 20;
    if (size < Smallest || size > Largest || !__asan_get_shadow_mapping) return;
    engine::preferLargePages(const_cast<const void*>(block), size);
    fillAtOnce(uintptr_t(block), size);
    size_t scale, offset;
    __asan_get_shadow_mapping(&scale, &offset);
    fillAtOnce((uintptr_t(block) >> scale) + offset, size >> scale);
}

#include "engine/system/memory.h"

// The address sanitizer maps every large block anew, and calls this with it. Touching those page by page was a third of the tests' time.
extern "C" void __sanitizer_malloc_hook(const volatile void* block, size_t size)
{
    engine::preferLargePages(const_cast<const void*>(block), size);
}

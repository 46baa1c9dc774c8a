#include "engine/system/memory.h"

#include <cstdlib> // tells which C library this is
#ifdef __GLIBC__
#include <malloc.h>
#endif

void engine::shareOneHeap()
{
#ifdef __GLIBC__
    mallopt(M_ARENA_MAX, 1);
#endif
}

void engine::giveBackFreeMemory()
{
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

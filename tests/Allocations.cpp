#include "Allocations.h"

#include <cstdlib>
#include <new>

namespace {

thread_local Allocations allocations;

}  // namespace

Allocations Allocations::Now() { return allocations; }

// The array forms of new and delete call these functions, so they are counted, too.
void* operator new(std::size_t size, const std::nothrow_t&) noexcept {
    allocations.count++;
    allocations.bytes += static_cast<int64_t>(size);
    return std::malloc(size != 0 ? size : 1);
}
void* operator new(std::size_t size) {
    if (void* memory = operator new(size, std::nothrow)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

// The graphics driver never frees some of its memory.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libEGL\nleak:swrast_dri\nleak:libgallium\nleak:libglapi\nleak:libLLVM\nleak:libSDL2\n";
}

#include "battle/Allocations.h"

#include <cstdlib>
#include <new>

namespace battle {
namespace {

thread_local Allocations allocations;

}  // namespace

Allocations Allocations::Now() { return allocations; }

}  // namespace battle

// Every other form of new and delete ends in these.
void* operator new(std::size_t size) {
    battle::allocations.count++;
    battle::allocations.bytes += static_cast<int64_t>(size);
    if (void* memory = std::malloc(size != 0 ? size : 1)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

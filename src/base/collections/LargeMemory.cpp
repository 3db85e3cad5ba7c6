/*
 * Allocates blocks aligned to 2 MiB and frees each one with the object that owns it.
 */
#include "base/collections/LargeMemory.h"

#include <cstdlib>
#include <new>
#include <utility>
#if __has_include(<sys/mman.h>)
#include <sys/mman.h>
#endif

namespace base {

LargeMemory::LargeMemory(size_t size) {
    if (size == 0) return;
    constexpr size_t piece = size_t{2} << 20;
    // std::aligned_alloc wants a multiple of the alignment, so 3 MiB becomes 4 MiB, while the span
    // below keeps the requested size.
    const size_t whole = (size + piece - 1) / piece * piece;
    auto* const memory = static_cast<uint8_t*>(std::aligned_alloc(piece, whole));
    if (!memory) throw std::bad_alloc();
#ifdef MADV_HUGEPAGE
    madvise(memory, whole, MADV_HUGEPAGE);  // fails without harm if there are no huge pages
#endif
    bytes = {memory, size};
}

LargeMemory::LargeMemory(LargeMemory&& other) noexcept : bytes(std::exchange(other.bytes, {})) {}
LargeMemory& LargeMemory::operator=(LargeMemory&& other) noexcept {
    // The old block moves to "other", whose destructor frees it later.
    std::swap(bytes, other.bytes);
    return *this;
}
LargeMemory::~LargeMemory() { std::free(bytes.data()); }

}  // namespace base

#include "base/collections/HeapRoom.h"

#include <memory>
#include <vector>

namespace base {

void TakeHeapRoom(size_t bytes) {
    // Larger blocks may be allocated outside the heap.
    constexpr size_t pieceSize = size_t{64} << 10, pageSize = size_t{4} << 10;
    std::vector<std::unique_ptr<char[]>> pieces(bytes / pieceSize);
    for (auto& piece : pieces) {
        piece = std::make_unique_for_overwrite<char[]>(pieceSize);
        // The system provides a page at the first write, which volatile keeps from being optimised away.
        volatile char* const memory = piece.get();
        for (size_t at = 0; at < pieceSize; at += pageSize) memory[at] = 0;
    }
}

}  // namespace base

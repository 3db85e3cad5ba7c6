#include "base/collections/HeapRoom.h"

#include <memory>
#include <vector>

namespace base {

void TakeHeapRoom(size_t bytes) {
    // The pieces are small, because malloc may allocate larger blocks outside the heap.
    constexpr size_t pieceSize = size_t{64} << 10, pageSize = size_t{4} << 10;
    std::vector<std::unique_ptr<char[]>> pieces(bytes / pieceSize);
    for (auto& piece : pieces) {
        piece = std::make_unique_for_overwrite<char[]>(pieceSize);
        // Pages are only provided when written to. volatile keeps the compiler from removing these writes.
        volatile char* const memory = piece.get();
        for (size_t at = 0; at < pieceSize; at += pageSize) memory[at] = 0;
    }
}

}  // namespace base

#pragma once

#include <cstddef>

namespace base {

// Grows the heap by this many bytes ahead of time, because the system is slow to add pages one by one while
// small objects are allocated. Only works if malloc keeps freed memory (M_TRIM_THRESHOLD).
void TakeHeapRoom(size_t bytes);

}  // namespace base

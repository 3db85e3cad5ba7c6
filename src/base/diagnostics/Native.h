#pragma once

#include <cstdint>
#include <cstring>
#include <new>

namespace base::Native {

// Allocates an uninitialised block, which Free() releases. Throws std::bad_alloc if memory runs out.
inline void* Alloc(int32_t bytes) { return ::operator new(static_cast<size_t>(bytes)); }

inline void Free(void* ptr) { ::operator delete(ptr); }

inline void Zero(void* ptr, int32_t size) {
    if (size > 0) std::memset(ptr, 0, static_cast<size_t>(size));
}

}  // namespace base::Native

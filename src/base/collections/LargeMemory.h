#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace base {

// Megabytes that are filled right away. The system gives them in a few large pieces where it can: one by one
// their pages take it longer than the filling. They hold anything at first.
class LargeMemory {
public:
    explicit LargeMemory(size_t size = 0);
    LargeMemory(LargeMemory&& other) noexcept;
    LargeMemory& operator=(LargeMemory&& other) noexcept;
    ~LargeMemory();

    std::span<uint8_t> GetBytes() const { return bytes; }

private:
    std::span<uint8_t> bytes;
};

}  // namespace base

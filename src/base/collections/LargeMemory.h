#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace base {

// An uninitialised block of several megabytes that is filled right away. It uses huge pages where the system
// has them, because mapping small pages would take longer than filling them.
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

#pragma once

#include <bit>
#include <cstdint>

namespace base {

static_assert(std::endian::native == std::endian::little,
              "Streams are read and written as the memory has them");

// Eight bytes, seen as any number that fits in them. All fields start at Byte0.
union UdpByteConverter {
    uint64_t Unsigned64 = 0;
    int64_t Signed64;
    uint32_t Unsigned32;
    int32_t Signed32;
    uint16_t Unsigned16;
    int16_t Signed16;
    char16_t Char;
    float Float32;
    double Float64;
    struct {
        uint8_t Byte0, Byte1, Byte2, Byte3, Byte4, Byte5, Byte6, Byte7;
    };

    // The IEEE-754 bits of a number.
    static constexpr uint32_t Convert(float value) { return std::bit_cast<uint32_t>(value); }
    static constexpr uint64_t Convert(double value) { return std::bit_cast<uint64_t>(value); }
};

}  // namespace base

#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>
#include <cstring>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "base/serialization/UdpByteConverter.h"

namespace base {

enum class TextEncoding { Utf16, Utf8 };

// A stream of fields with any number of bits, packed without gaps. Fields and bytes are filled from the
// lowest bit up. If the number of bits is out of range for the type, nothing is written, and 0 is read.
class BitStream {
public:
    // An empty stream. Call SetBuffer() before reading.
    BitStream() = default;
    // Writes into a buffer of this many bytes, which grows when it is full.
    explicit BitStream(int32_t size);

    BitStream(const BitStream&) = delete;
    BitStream& operator=(const BitStream&) = delete;

    // Reads these bytes in place: they must outlive the stream.
    void SetBuffer(std::span<const uint8_t> source);
    // Returns to the first bit and forgets what was written.
    void Reset();
    // The bytes written so far. Zeros fill up the last one.
    std::vector<uint8_t> ToArray() const;
    int64_t BitsLeft() const { return static_cast<int64_t>(8 * buffer.size() - position); }

    bool WriteBool(bool value) {
        Put(value, 1, 1);
        return value;
    }
    void WriteByte(uint8_t value, int bits = 8) { Put(value, bits, 8); }
    void WriteUShort(uint16_t value, int bits = 16) { Put(value, bits, 16); }
    void WriteUInt(uint32_t value, int bits = 32) { Put(value, bits, 32); }
    void WriteInt(int32_t value, int bits = 32) { Put(static_cast<uint32_t>(value), bits, 32); }
    void WriteULong(uint64_t value, int bits = 64) { Put(value, bits, 64); }
    void WriteLong(int64_t value, int bits = 64) { Put(static_cast<uint64_t>(value), bits, 64); }
    void WriteFloat(float value) { WriteUInt(UdpByteConverter::Convert(value)); }
    void WriteDouble(double value) { WriteULong(UdpByteConverter::Convert(value)); }

    bool ReadBool() { return Take(1, 1) != 0; }
    uint8_t ReadByte(int bits = 8) { return static_cast<uint8_t>(Take(bits, 8)); }
    uint16_t ReadUShort(int bits = 16) { return static_cast<uint16_t>(Take(bits, 16)); }
    char16_t ReadChar() { return ReadUShort(); }
    uint32_t ReadUInt(int bits = 32) { return static_cast<uint32_t>(Take(bits, 32)); }
    int32_t ReadInt(int bits = 32) { return static_cast<int32_t>(Take(bits, 32)); }
    uint64_t ReadULong(int bits = 64) { return Take(bits, 64); }
    int64_t ReadLong(int bits = 64) { return static_cast<int64_t>(Take(bits, 64)); }
    float ReadFloat() { return std::bit_cast<float>(ReadUInt()); }
    double ReadDouble() { return std::bit_cast<double>(ReadULong()); }

    // These two write and read as many bytes as the span holds, without a length.
    void WriteByteArray(std::span<const uint8_t> bytes);
    void ReadByteArray(std::span<uint8_t> bytes);

    // These four store the length, and whether there is a value at all. At most 65,535 bytes.
    void WriteByteArrayLengthPrefixed(std::optional<std::span<const uint8_t>> bytes,
                                      size_t maximum = SIZE_MAX);
    std::optional<std::vector<uint8_t>> ReadByteArrayLengthPrefixed();
    void WriteString(std::optional<std::string_view> text, TextEncoding encoding = TextEncoding::Utf16);
    std::optional<std::string> ReadString(TextEncoding encoding = TextEncoding::Utf16);

private:
    // Put() writes whole words, which may reach this many bytes past the buffer.
    static constexpr size_t Spare = 8;

    void Put(uint64_t value, int bits, int widest) {
        if (bits < 1 || bits > widest) return;
        const uint64_t end = position + bits;
        EnsureCapacity(end);
        uint8_t* at = own.data() + position / 8;
        const int shift = position % 8;
        value &= UINT64_MAX >> (64 - bits);
        // All bits from the position on are still zero, so the field can be added by OR.
        const uint64_t word = *at | value << shift;
        std::memcpy(at, &word, sizeof(word));
        if (shift + bits > 64) at[8] = static_cast<uint8_t>(value >> (64 - shift));
        position = end;
    }

    uint64_t Take(int bits, int widest) {
        if (bits < 1 || bits > widest) return 0;
        if (bits > BitsLeft()) EndOfStream();
        const uint8_t* at = buffer.data() + position / 8;
        uint8_t last[9] = {};
        if (BitsLeft() < 72) {
            std::copy(at, buffer.data() + buffer.size(), last);
            at = last;
        }
        const int shift = position % 8;
        uint64_t word;
        std::memcpy(&word, at, sizeof(word));
        word >>= shift;
        if (shift + bits > 64) word |= static_cast<uint64_t>(at[8]) << (64 - shift);
        position += bits;
        return word & UINT64_MAX >> (64 - bits);
    }

    void EnsureCapacity(uint64_t end) {
        if (end >= capacity) Grow(end);
    }
    void Grow(uint64_t end);
    void Allocate(uint64_t size);
    void WritePrefixed(bool flag, std::span<const uint8_t> bytes);
    std::optional<uint16_t> ReadLength(bool absent);
    [[noreturn]] static void EndOfStream();

    std::vector<uint8_t> own;
    std::span<const uint8_t> buffer;
    // These two are in bits. The capacity is 0 if the stream can only be read.
    uint64_t position = 0;
    uint64_t capacity = 0;
};

}  // namespace base

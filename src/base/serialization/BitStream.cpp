/*
 * Moves byte arrays and strings in and out of a stream whose position is counted in bits, so
 * values needn't start at a byte boundary. A stream either owns a growing buffer for writing or
 * views a foreign one for reading; an empty own buffer marks the second kind. Nullable values
 * start with a flag bit and a 16-bit count of bytes, and null is the flag alone.
 */
#include "base/serialization/BitStream.h"

#include <stdexcept>

#include "base/serialization/StreamError.h"
#include "base/text/Utf.h"

namespace base {

namespace {

// MaxBytes keeps positions, which are counted in bits, within 31 bits.
constexpr uint64_t MaxBytes = uint64_t{1} << 28;
constexpr size_t MaxPrefixed = UINT16_MAX;

template <class Text>
std::span<const uint8_t> BytesOf(const Text& text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size() * sizeof(text[0])};
}

template <class Text>
std::span<uint8_t> WritableBytesOf(Text& text) {
    return {reinterpret_cast<uint8_t*>(text.data()), text.size() * sizeof(text[0])};
}

}  // namespace

BitStream::BitStream(int32_t size) {
    if (size < 1) throw std::invalid_argument("A stream to write needs a buffer");
    Allocate(static_cast<uint64_t>(size));
}

void BitStream::SetBuffer(std::span<const uint8_t> source) {
    // A buffer of exactly MaxBytes would have 2^31 bits, one more than 31 bits can count.
    if (source.size() >= MaxBytes) throw StreamError("The stream is too long");
    own.clear();
    capacity = 0;
    // Only a view: the source must outlive its use by this stream.
    buffer = source;
    position = 0;
}

void BitStream::Reset() {
    std::fill(own.begin(), own.end(), uint8_t{0});
    position = 0;
}

std::vector<uint8_t> BitStream::ToArray() const {
    // Rounds up to whole bytes: 13 bits give 2 bytes.
    return {buffer.begin(), buffer.begin() + static_cast<ptrdiff_t>((position + 7) / 8)};
}

void BitStream::Grow(uint64_t end) {
    if (own.empty()) throw std::logic_error("This stream can only be read");
    if (end >= 8 * MaxBytes) throw std::length_error("The stream would be too long");
    // Reserves about four times the need, so that repeated writes seldom reallocate: for an end at
    // bit 1000, 500 bytes. Allocate() caps this at MaxBytes, which the check above keeps
    // sufficient.
    Allocate(4 * (end / 8));
}

void BitStream::Allocate(uint64_t size) {
    size = std::min(size, MaxBytes);
    own.resize(size + Spare);
    // Resizing keeps the written bytes but may move them, so the view is set anew. It leaves out
    // the Spare bytes at the end.
    buffer = {own.data(), size};
    capacity = 8 * size;
}

void BitStream::WriteByteArray(std::span<const uint8_t> bytes) {
    EnsureCapacity(position + 8 * bytes.size());
    if (position % 8 == 0) {
        std::copy(bytes.begin(), bytes.end(), own.begin() + static_cast<ptrdiff_t>(position / 8));
        position += 8 * bytes.size();
        return;
    }
    while (!bytes.empty()) {
        const size_t count = std::min(bytes.size(), sizeof(uint64_t));
        // Zeroed because the last chunk may be shorter: 11 bytes are written as 64 bits and then
        // 24.
        uint64_t word = 0;
        std::memcpy(&word, bytes.data(), count);
        WriteULong(word, static_cast<int>(8 * count));
        bytes = bytes.subspan(count);
    }
}

void BitStream::ReadByteArray(std::span<uint8_t> bytes) {
    // Checked for the whole array first, so a failure leaves the position unchanged. Dividing the
    // bits left, rather than multiplying the size, can't overflow.
    if (bytes.size() > static_cast<uint64_t>(BitsLeft()) / 8) EndOfStream();
    if (position % 8 == 0) {
        std::copy_n(buffer.begin() + static_cast<ptrdiff_t>(position / 8), bytes.size(), bytes.begin());
        position += 8 * bytes.size();
        return;
    }
    while (!bytes.empty()) {
        const size_t count = std::min(bytes.size(), sizeof(uint64_t));
        const uint64_t word = ReadULong(static_cast<int>(8 * count));
        std::memcpy(bytes.data(), &word, count);
        bytes = bytes.subspan(count);
    }
}

void BitStream::WriteByteArrayLengthPrefixed(std::optional<std::span<const uint8_t>> bytes, size_t maximum) {
    if (bytes) {
        // Bytes beyond the maximum are cut off silently, whereas WritePrefixed() throws above
        // 65535.
        WritePrefixed(true, bytes->first(std::min(bytes->size(), maximum)));
    } else {
        WriteBool(false);
    }
}

std::optional<std::vector<uint8_t>> BitStream::ReadByteArrayLengthPrefixed() {
    const std::optional<uint16_t> length = ReadLength(false);
    if (!length) return std::nullopt;
    std::vector<uint8_t> bytes(*length);
    ReadByteArray(bytes);
    return bytes;
}

void BitStream::WriteString(std::optional<std::string_view> text, TextEncoding encoding) {
    if (!text) {
        WriteBool(true);
    } else if (encoding == TextEncoding::Utf8) {
        WritePrefixed(false, BytesOf(*text));
    } else {
        // The count is in bytes, not in UTF-16 units, so "ab" has the count 4.
        WritePrefixed(false, BytesOf(ToUtf16(*text)));
    }
}

std::optional<std::string> BitStream::ReadString(TextEncoding encoding) {
    const std::optional<uint16_t> length = ReadLength(true);
    if (!length) return std::nullopt;
    if (encoding == TextEncoding::Utf8) {
        std::string text(*length, '\0');
        ReadByteArray(WritableBytesOf(text));
        return ValidUtf8(text);
    }
    // Rounds up for an odd count: 5 bytes need 3 units. The last unit then gets just one byte, so
    // it is replaced below.
    std::u16string units((*length + 1u) / 2, u'\0');
    ReadByteArray(WritableBytesOf(units).first(*length));
    if (*length % 2 != 0) units.back() = ReplacementCharacter;
    return ToUtf8(units);
}

// For strings a set flag means null, for byte arrays the opposite.
void BitStream::WritePrefixed(bool flag, std::span<const uint8_t> bytes) {
    // Throws before the flag is written, so the stream stays unchanged.
    if (bytes.size() > MaxPrefixed) throw std::length_error("Too long for its 16-bit count");
    WriteBool(flag);
    WriteUShort(static_cast<uint16_t>(bytes.size()));
    WriteByteArray(bytes);
}

// Reads the flag and the length of a value. If not all its bytes follow, restores the position and throws.
std::optional<uint16_t> BitStream::ReadLength(bool absent) {
    const uint64_t start = position;
    if (ReadBool() == absent) return std::nullopt;
    if (BitsLeft() >= 16) {
        const uint16_t length = ReadUShort();
        // Proves that the bytes exist before a caller allocates room for them. With the count 3
        // and 20 bits left, 24 bits are missing some, so the position goes back to the flag.
        if (BitsLeft() >= 8 * length) return length;
    }
    position = start;
    EndOfStream();
}

// Must never return: ReadLength() has no result to give after this call, and ReadByteArray() would
// go on to copy past the end.
void BitStream::EndOfStream() { throw StreamError("The stream ends before the value does"); }

}  // namespace base

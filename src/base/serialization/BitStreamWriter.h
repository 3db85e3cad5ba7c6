#pragma once

#include "base/serialization/BitStream.h"
#include "base/serialization/IWriter.h"

namespace base {

// Writes to a buffer of its own, bit after bit.
class BitStreamWriter final : public IWriter {
public:
    static constexpr int32_t BufferSize = 0x40000;

    explicit BitStreamWriter(int32_t size = BufferSize) : stream(size) {}

    // The bytes written so far. Writing may go on.
    std::vector<uint8_t> GetSerializedData() const { return stream.ToArray(); }
    // Discards what was written, but keeps the buffer.
    void Reset() { stream.Reset(); }

    using IWriter::Write;
    void Write(uint8_t value) override { stream.WriteByte(value); }
    void Write(int32_t value) override { stream.WriteInt(value); }
    void Write(uint16_t value) override { stream.WriteUShort(value); }
    void Write(uint32_t value) override { stream.WriteUInt(value); }
    void Write(int64_t value) override { stream.WriteLong(value); }
    void Write(bool value) override { stream.WriteBool(value); }
    void Write(float value) override { stream.WriteFloat(value); }
    void Write(double value) override { stream.WriteDouble(value); }
    void Write(char16_t value) override { stream.WriteUShort(value); }
    void Write(std::optional<std::string_view> text) override { stream.WriteString(text); }
    void WriteByteArray(std::optional<std::span<const uint8_t>> bytes) override {
        stream.WriteByteArrayLengthPrefixed(bytes);
    }

private:
    BitStream stream;
};

}  // namespace base

#pragma once

#include <utility>

#include "base/serialization/BitStream.h"
#include "base/serialization/IReader.h"

namespace base {

// Reads the output of a BitStreamWriter. A span has to outlive the reader; a vector is moved into it.
class BitStreamReader final : public IReader {
public:
    BitStreamReader() = default;
    explicit BitStreamReader(std::span<const uint8_t> source) { SetBuffer(source); }
    explicit BitStreamReader(std::vector<uint8_t>&& source) { SetBuffer(std::move(source)); }

    void SetBuffer(std::span<const uint8_t> source) { stream.SetBuffer(source); }
    void SetBuffer(std::vector<uint8_t>&& source) {
        // The span stays valid, because moving a vector doesn't move its bytes.
        stream.SetBuffer(source);
        own = std::move(source);
    }

    uint8_t ReadByte() override { return stream.ReadByte(); }
    bool ReadBool() override { return stream.ReadBool(); }
    uint16_t ReadUShort() override { return stream.ReadUShort(); }
    int32_t ReadInt() override { return stream.ReadInt(); }
    uint32_t ReadUInt() override { return stream.ReadUInt(); }
    int64_t ReadLong() override { return stream.ReadLong(); }
    float ReadFloat() override { return stream.ReadFloat(); }
    double ReadDouble() override { return stream.ReadDouble(); }
    char16_t ReadChar() override { return stream.ReadChar(); }
    std::optional<std::string> ReadString() override { return stream.ReadString(); }
    std::optional<std::vector<uint8_t>> ReadByteArray() override {
        return stream.ReadByteArrayLengthPrefixed();
    }
    int64_t BitsLeft() const override { return stream.BitsLeft(); }

private:
    std::vector<uint8_t> own;
    BitStream stream;
};

}  // namespace base

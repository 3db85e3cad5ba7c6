#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/collections/FastList.h"
#include "base/serialization/ISerializable.h"

namespace base {

// Reads back what an IWriter wrote, in the same order. Invalid input throws StreamError.
class IReader {
public:
    virtual ~IReader() = default;

    virtual uint8_t ReadByte() = 0;
    virtual bool ReadBool() = 0;
    virtual uint16_t ReadUShort() = 0;
    virtual int32_t ReadInt() = 0;
    virtual uint32_t ReadUInt() = 0;
    virtual int64_t ReadLong() = 0;
    virtual float ReadFloat() = 0;
    virtual double ReadDouble() = 0;
    virtual char16_t ReadChar() = 0;
    virtual std::optional<std::string> ReadString() = 0;
    virtual std::optional<std::vector<uint8_t>> ReadByteArray() = 0;

    // How many bits are left to read.
    virtual int64_t BitsLeft() const = 0;

    // Reads a count of items. Throws if it is negative or too large for the rest of the stream.
    int32_t ReadCount(int64_t bitsEach = 1);

    std::vector<int32_t> ReadIntArray();
    std::vector<bool> ReadBoolArray();

    // Reads a value. If T is a std::shared_ptr, creates its object first.
    template <class T>
    T Read() {
        T value{};
        if constexpr (Serializable<T>) {
            value.Read(*this);
        } else {
            value = std::make_shared<typename T::element_type>();
            value->Read(*this);
        }
        return value;
    }

    template <class T>
    FastList<T> ReadList() {
        const int32_t count = ReadCount();
        FastList<T> list;
        for (int32_t i = 0; i < count; i++) list.Add(Read<T>());
        return list;
    }
};

}  // namespace base

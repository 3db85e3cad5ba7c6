#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "base/collections/FastList.h"
#include "base/serialization/ISerializable.h"

namespace base {

// Writes values one after the other, without names or types: they have to be read in the same order.
class IWriter {
public:
    virtual ~IWriter() = default;

    virtual void Write(uint8_t value) = 0;
    virtual void Write(int32_t value) = 0;
    virtual void Write(uint16_t value) = 0;
    virtual void Write(uint32_t value) = 0;
    virtual void Write(int64_t value) = 0;
    virtual void Write(bool value) = 0;
    virtual void Write(float value) = 0;
    virtual void Write(double value) = 0;
    virtual void Write(char16_t value) = 0;
    // Strings are UTF-8 in memory; an absent string differs from an empty one. At most 32,767 UTF-16 units.
    virtual void Write(std::optional<std::string_view> text) = 0;
    // At most 65,535 bytes; an absent array differs from an empty one.
    virtual void WriteByteArray(std::optional<std::span<const uint8_t>> bytes) = 0;
    // Whether to write only the state that the next steps of a battle depend on, as for a hash.
    virtual bool WantsStateOnly() const { return false; }
    // Writes an id that may be random. Writers that compare battles override this to leave it out.
    virtual void WriteId(std::string_view id) { Write(std::optional(id)); }

    // Without these a literal, or any pointer, would be written as a bool.
    void Write(const char* text) { Write(std::optional<std::string_view>(text)); }
    void Write(const void* pointer) = delete;

    template <Serializable T>
    void Write(const T& value) {
        value.Write(*this);
    }

    template <Serializable T>
    void Write(const std::shared_ptr<T>& object) {
        object->Write(*this);
    }

    template <class T>
    void Write(const FastList<T>& list) {
        Write(list.Count());
        for (int i = 0; i < list.Count(); i++) Write(list[i]);
    }

    void WriteIntArray(std::span<const int32_t> values) {
        Write(static_cast<int32_t>(values.size()));
        for (int32_t value : values) Write(value);
    }

    void WriteBoolArray(const std::vector<bool>& values) {
        Write(static_cast<int32_t>(values.size()));
        for (bool value : values) Write(value);
    }
};

}  // namespace base

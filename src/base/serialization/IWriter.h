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
    // Takes UTF-8 text of at most 32,767 UTF-16 units. nullopt and an empty string are stored differently.
    virtual void Write(std::optional<std::string_view> text) = 0;
    // Takes at most 65,535 bytes. nullopt and an empty array are stored differently.
    virtual void WriteByteArray(std::optional<std::span<const uint8_t>> bytes) = 0;
    // Whether to write only the state that the next steps of a battle depend on, as for a hash.
    virtual bool WantsStateOnly() const { return false; }
    // Writes an id that may be random. Writers that compare battles override this to leave it out.
    virtual void WriteId(std::string_view id) { Write(std::optional(id)); }

    // Without these two overloads, a string literal or any other pointer would be converted to bool.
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

#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>

namespace base {

// Writes JSON text piece by piece. A piece out of place throws JsonError before anything is written.
class JsonWriter {
public:
    JsonWriter();
    JsonWriter(JsonWriter&&) noexcept;
    JsonWriter& operator=(JsonWriter&&) noexcept;
    ~JsonWriter();

    void StartObject();
    void EndObject();
    void StartArray();
    void EndArray();

    // Names the member whose value comes next.
    void Name(std::string_view name);

    void Null();
    void Value(std::string_view text);
    void Value(const std::string& text) { Value(std::string_view(text)); }
    // An absent string becomes null.
    void Value(const char* text) { text ? Value(std::string_view(text)) : Null(); }
    void Value(const std::optional<std::string>& text) { text ? Value(*text) : Null(); }
    template <class T>
    requires std::is_arithmetic_v<T>
    void Value(T value) {
        if constexpr (std::is_same_v<T, bool>) {
            Boolean(value);
        } else if constexpr (std::is_floating_point_v<T>) {
            Double(value);
        } else if constexpr (std::is_signed_v<T>) {
            Long(value);
        } else {
            UnsignedLong(value);
        }
    }

    // The whole text. Throws if it is empty, or while an object or array is still open.
    std::string ToString() const;
    // The whole text with line breaks and indentation, for files that people read.
    std::string ToIndentedString() const;

private:
    void Boolean(bool value);
    void Long(int64_t value);
    void UnsignedLong(uint64_t value);
    void Double(double value);

    struct State;
    std::unique_ptr<State> state;
};

}  // namespace base

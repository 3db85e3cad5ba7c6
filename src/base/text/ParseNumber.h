#pragma once

#include <charconv>
#include <optional>
#include <string_view>

namespace base {

// Parses a string that is nothing but a number: no blanks, not even a plus. Further arguments go to
// std::from_chars, such as the base 16.
template <class T, class... Format>
std::optional<T> ParseNumber(std::string_view text, Format... format) {
    T number{};
    const char* const end = text.data() + text.size();
    const auto [read, error] = std::from_chars(text.data(), end, number, format...);
    return error == std::errc() && read == end ? std::optional(number) : std::nullopt;
}

}  // namespace base

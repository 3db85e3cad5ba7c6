#pragma once

#include <charconv>
#include <optional>
#include <string_view>

namespace base {

// Parses a string that contains only a number, without blanks or a plus sign. Further arguments, such as the
// base 16, go to std::from_chars.
template <class T, class... Format>
std::optional<T> ParseNumber(std::string_view text, Format... format) {
    T number{};
    const char* const end = text.data() + text.size();
    const auto [read, error] = std::from_chars(text.data(), end, number, format...);
    return error == std::errc() && read == end ? std::optional(number) : std::nullopt;
}

}  // namespace base

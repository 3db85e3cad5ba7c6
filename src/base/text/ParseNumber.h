#pragma once

#include <charconv>
#include <optional>
#include <string_view>

namespace base {

// The number that the whole text is: nothing may stand around it, not even a plus. Behind the text stands
// what std::from_chars takes, such as the base 16.
template <class T, class... Format>
std::optional<T> ParseNumber(std::string_view text, Format... format) {
    T number{};
    const char* const end = text.data() + text.size();
    const auto [read, error] = std::from_chars(text.data(), end, number, format...);
    return error == std::errc() && read == end ? std::optional(number) : std::nullopt;
}

}  // namespace base

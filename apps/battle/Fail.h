#pragma once

#include <fmt/format.h>

#include <stdexcept>

// Ends the program with one line.
template <class... Arguments>
[[noreturn]] void Fail(fmt::format_string<Arguments...> text, Arguments&&... arguments) {
    throw std::runtime_error(fmt::format(text, std::forward<Arguments>(arguments)...));
}

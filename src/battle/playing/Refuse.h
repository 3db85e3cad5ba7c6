#pragma once

#include <fmt/format.h>

#include <stdexcept>

namespace battle {

// Throws an exception whose message says in one line why something can't be played.
template <class... Arguments>
[[noreturn]] void Refuse(fmt::format_string<Arguments...> text, Arguments&&... arguments) {
    throw std::runtime_error(fmt::format(text, std::forward<Arguments>(arguments)...));
}

}  // namespace battle

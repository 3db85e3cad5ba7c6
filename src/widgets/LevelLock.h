#pragma once

#include <cstdint>
#include <optional>
#include <string>

// What players are told of places that open at a level, counted from 0.
namespace widgets::LevelLock {

// For a card. None without such a term.
std::optional<std::string> Describe(int32_t level);
// For whoever taps it.
void ShowHint(int32_t level);

}  // namespace widgets::LevelLock

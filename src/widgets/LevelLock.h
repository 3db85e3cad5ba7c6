#pragma once

#include <cstdint>
#include <optional>
#include <string>

// Messages about features that a level unlocks. Levels are counted from 0.
namespace widgets::LevelLock {

// Returns the text for a locked card, or nothing if it has no translation.
std::optional<std::string> Describe(int32_t level);
// Shows a tooltip after a tap on a locked feature.
void ShowHint(int32_t level);

}  // namespace widgets::LevelLock

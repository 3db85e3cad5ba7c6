#pragma once

#include <string_view>

#include "engine/core/Event.h"

namespace widgets {

// In the place of a screen that nobody has built yet: NotBuiltYet("LeaderboardDialog"). Says so to the
// player, and runs at once what waits for the screen to close.
void NotBuiltYet(std::string_view screen, const engine::Event<>& closed = {});

}  // namespace widgets

#pragma once

#include <cstdint>
#include <map>

#include "battle/stepping/Command.h"

namespace battle {

// The commands of a battle's first steps. Steps without commands aren't stored.
struct CommandLog {
    // 9 hours, more than any battle takes. Longer logs are refused.
    static constexpr int32_t maxFrames = 1 << 20;

    int32_t frameCount = 0;
    std::map<int32_t, Frame> frames;

    friend bool operator==(const CommandLog&, const CommandLog&) = default;
};

}  // namespace battle

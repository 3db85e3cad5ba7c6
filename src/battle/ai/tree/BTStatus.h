#pragma once

#include <cstdint>

namespace battle {

enum class BTStatus : uint8_t {
    NODE_FAILURE = 0,
    NODE_RUNNING = 1,
    NODE_SUCCESS = 2,
    // Waiting for its next start.
    NODE_READY = 3,
    // Ended by Exit(), without success or failure.
    NODE_INTERRUPTED = 4,
};

}  // namespace battle

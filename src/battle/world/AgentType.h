#pragma once

#include <cstdint>

namespace battle {

// The side that a unit fights for.
enum class AgentType : uint8_t { Player = 0, Enemy = 1, GoldHero = 2, Neutral = 3 };

}  // namespace battle

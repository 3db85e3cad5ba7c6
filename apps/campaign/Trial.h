#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "battle/characters/HeroUtils.h"

// One try at a tower, as a player of its time may make it.
struct Trial {
    std::string level;
    std::vector<battle::HeroEnum> squad;
    // The squad casts by itself after so many seconds. Without them nobody casts.
    std::optional<int32_t> castAfter;
};

struct Outcome {
    int32_t stars = 0;
    double seconds = 0;
};

Outcome Try(const Trial& trial);
// All of them side by side.
std::vector<Outcome> TryAll(const std::vector<Trial>& trials);

#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "battle/Math.h"
#include "battle/characters/HeroUtils.h"

struct Fighter {
    battle::HeroEnum type{};
    int32_t level = 0;
    int32_t abilityPower = 100;
    int32_t power = 0;
};

// Where one of his class stands: fighters in front, the others behind them and apart, so that no blow hits
// all.
battle::FPVector2 PlaceOf(battle::HeroEnum hero);

// One try at a tower, as a player of its time may make it.
struct Trial {
    std::string level;
    std::vector<Fighter> squad;
    // The squad casts by itself after so many seconds. Without them nobody casts.
    std::optional<int32_t> castAfter;
    // As everybody may have it who has lost there.
    bool hasTripleEnergy = false;
    // A win with three stars can be seen again.
    bool isRecorded = false;
};

struct Outcome {
    int32_t stars = 0;
    double seconds = 0;
    // The share of the squad that lives to see the win.
    double left = 0;
    // As the server stores it. Empty without one.
    std::string record{};
};

Outcome Try(const Trial& trial);
// All of them side by side.
std::vector<Outcome> TryAll(const std::vector<Trial>& trials);

#pragma once

#include <cstdint>
#include <functional>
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

constexpr size_t formationCount = 3;

// Returns the position for a hero's class: fighters in front, the others apart, so that no attack hits all.
battle::FPVector2 PlaceOf(battle::HeroEnum hero);

// A battle to simulate: the level, and how the squad fights.
struct Trial {
    std::string level;
    std::vector<Fighter> squad;
    // The seconds after which the squad begins to cast spells. Without a value nobody casts.
    std::optional<int32_t> castAfter;
    // Whether the squad saves its energy until three enemies are near.
    bool isPatient = false;
    // Whether the player has bought triple energy, or watched an advertisement for it.
    bool hasTripleEnergy = false;
    // Whether a win with three stars is recorded.
    bool isRecorded = false;
    // Where the heroes stand, below formationCount. In the first formation, they stand as in PlaceOf().
    size_t formation = 0;
};

struct Outcome {
    int32_t stars = 0;
    double seconds = 0;
    // The share of the squad that survives a win, from 0 to 1.
    double left = 0;
    // The share of the mobs that have fallen. Above 1 if more mobs have been called.
    double killed = 0;
    // The recorded battle as the server stores it, or empty.
    std::string record{};
};

// Calls a function with each number below "count", in parallel.
void ForAll(size_t count, const std::function<void(size_t)>& work);

Outcome Try(const Trial& trial);
// Runs the trials in parallel.
std::vector<Outcome> TryAll(const std::vector<Trial>& trials);

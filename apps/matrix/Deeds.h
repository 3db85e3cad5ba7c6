#pragma once

#include <map>
#include <string>

#include "battle/Math.h"

// What units of a kind did in their battles.
struct Deeds {
    battle::FP dealt;
    battle::FP taken;
    int32_t gold = 0;
    // Put on others.
    int32_t effects = 0;
    int32_t units = 0;
    // Of the animation, without those of a blow and of what was done to the unit.
    int32_t impulses = 0;
    // Steps from its appearance, or 0.
    int32_t death = 0;

    bool AreNone() const { return dealt == 0 && gold == 0 && effects == 0 && units == 0 && impulses == 0; }
};

// By the kind's name.
using DeedsByKind = std::map<std::string, Deeds, std::less<>>;

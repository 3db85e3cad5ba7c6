#pragma once

#include <map>
#include <string>

#include "battle/Math.h"

// Statistics of all units of a kind: the damage they dealt and took, the gold they stole, and so on.
struct Deeds {
    battle::FP dealt;
    battle::FP taken;
    int32_t gold = 0;
    // Effects that were put on others.
    int32_t effects = 0;
    int32_t units = 0;
    // Animations, except those of attacks and those caused by other units.
    int32_t impulses = 0;
    // Steps from the unit's appearance to its death, or 0.
    int32_t death = 0;

    bool AreNone() const { return dealt == 0 && gold == 0 && effects == 0 && units == 0 && impulses == 0; }
};

// Deeds by the name of a kind.
using DeedsByKind = std::map<std::string, Deeds, std::less<>>;

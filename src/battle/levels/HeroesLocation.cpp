/*
 * Checks where a hero fits by treating heroes as circles, first against the edges of an area, then
 * against the stored positions of the others. The tested position is passed separately, so a move
 * can be tried without changing the hero.
 */
#include "battle/levels/HeroesLocation.h"

#include <algorithm>

namespace battle::HeroesLocation {
namespace {

// Compares squares, because FPMath::Sqrt() returns slightly too little: touching circles would overlap.
bool IsNearer(const FPVector2& a, const FPVector2& b, FP distance) {
    // Circles of radius 1 with centres 2 apart give 4 < 4, so they only touch. Without the first
    // test, a negative distance would pass as its positive square.
    return distance > 0 && FPVector2::DistanceSquared(a, b) < distance * distance;
}

template <class Condition>
Configs Select(const Configs& heroes, Condition condition) {
    // Skips null entries. The result shares its units with the input, so changing one changes the
    // placed hero.
    Configs selected;
    for (const auto& hero : heroes) {
        if (hero && condition(*hero)) selected.Add(hero);
    }
    return selected;
}

}  // namespace

bool IsInStartRect(const math::Area& area, const FPVector2& position, FP radius) {
    // Corner1 must hold the smaller coordinates. With edges at -4 and 4, a radius of 1 allows X
    // from -3 to 3.
    return position.X - radius >= area.Corner1.X && position.X + radius <= area.Corner2.X &&
           position.Y - radius >= area.Corner1.Y && position.Y + radius <= area.Corner2.Y;
}

bool Overlaps(const EntityConfig& hero, const FPVector2& position, const EntityConfig& other) {
    // A hero that is already in the list doesn't block its own move.
    return !other.Equals(hero) &&
           IsNearer(position, other.position, hero.GetVisualRadiusFP() + other.GetVisualRadiusFP());
}

bool CanLocateCharacter(const math::Area& area, const EntityConfig& hero, const FPVector2& position,
                        const Configs& heroes, bool testArea) {
    if (testArea && !IsInStartRect(area, position, hero.GetVisualRadiusFP())) return false;
    return std::ranges::none_of(heroes,
                                [&](const auto& other) { return other && Overlaps(hero, position, *other); });
}

Configs CanLocateCharacterWithOthers(const math::Area& area, const EntityConfig& hero,
                                     const FPVector2& position, const Configs& heroes, bool testArea) {
    // The result is also empty when nothing overlaps, so only CanLocateCharacter() tells whether
    // the place is free.
    if (testArea && !IsInStartRect(area, position, hero.GetVisualRadiusFP())) return {};
    return Select(heroes, [&](const EntityConfig& other) { return Overlaps(hero, position, other); });
}

Configs CanHealCharacters(const EntityConfig& hero, const FPVector2& position, const Configs& heroes,
                          FP healDistance) {
    return Select(heroes, [&](const EntityConfig& other) {
        return !other.Equals(hero) && IsNearer(position, other.position, healDistance);
    });
}

}  // namespace battle::HeroesLocation

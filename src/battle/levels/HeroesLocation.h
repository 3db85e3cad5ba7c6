#pragma once

#include "battle/characters/Configs.h"
#include "battle/characters/EntityConfig.h"
#include "math/Area.h"

namespace battle {

// Where heroes may stand when a battle begins. Each occupies a circle around its position.
namespace HeroesLocation {

// The start area of the player.
inline constexpr math::Area startArea1(-4, -5, 4, 5);
// The start area of the other side in a duel.
inline constexpr math::Area startArea2(-4, 45, 4, 55);

// Whether a circle around the position lies inside the area. It may touch the edges.
bool IsInStartRect(const math::Area& area, const FPVector2& position, FP radius);

// Whether a hero at a position would overlap another one. Circles may touch.
bool Overlaps(const EntityConfig& hero, const FPVector2& position, const EntityConfig& other);
// Whether a hero may stand at a position among the placed heroes. Circles may touch.
bool CanLocateCharacter(const math::Area& area, const EntityConfig& hero, const FPVector2& position,
                        const Configs& heroes, bool testArea = true);
// The placed heroes that the hero would overlap. Empty for a position outside the area.
Configs CanLocateCharacterWithOthers(const math::Area& area, const EntityConfig& hero,
                                     const FPVector2& position, const Configs& heroes, bool testArea = true);
// The other heroes whose centre is closer than healDistance.
Configs CanHealCharacters(const EntityConfig& hero, const FPVector2& position, const Configs& heroes,
                          FP healDistance);

}  // namespace HeroesLocation
}  // namespace battle

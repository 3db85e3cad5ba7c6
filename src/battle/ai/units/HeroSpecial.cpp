/*
 * Moves a hero by one update during its special attack.
 */
#include "battle/ai/units/HeroSpecial.h"

#include "battle/world/GameEntityExtension.h"

namespace battle {

void HeroSpecialLeaf::KeepPaceWithSquad() { GameEntityExtension::MoveUpdate(entityRef, gameFrame); }

}  // namespace battle

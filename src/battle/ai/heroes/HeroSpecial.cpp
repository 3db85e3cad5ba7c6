/*
 * Passes the hero's walking during a special on to GameEntityExtension.
 */
#include "battle/ai/heroes/HeroSpecial.h"

#include "battle/movement/GameEntityExtension.h"

namespace battle {

void HeroSpecialLeaf::KeepPaceWithSquad() { GameEntityExtension::MoveUpdate(entityRef, gameFrame); }

}  // namespace battle

#include "battle/ai/units/HeroSpecial.h"

#include "battle/world/GameEntityExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {

void HeroSpecialLeaf::KeepPaceWithSquad() { GameEntityExtension::MoveUpdate(entityRef, gameFrame); }

bool HeroSpecialSequence::RequestInterrupt() { return entity()->SpellCasted; }

void HeroSpecialSequence::Stop() {
    BehaviourTreeSequence::Stop();
    entity()->SpellCasted = false;
}

}  // namespace battle

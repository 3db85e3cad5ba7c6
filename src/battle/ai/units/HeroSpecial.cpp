#include "battle/ai/units/HeroSpecial.h"

#include "battle/modes/Constants.h"
#include "battle/world/GameFrame.h"

namespace battle {

void HeroSpecialLeaf::KeepPaceWithSquad() {
    GameEntity& hero = *entity();
    if (!hero.MoveComponent.IsMoving && hero.SquadComponent.SquadMoving) {
        hero.MoveComponent.SetTargetDestination(Constants::GetMoveTarget(hero, gameFrame.IsPvp));
    }
    if (!hero.SquadComponent.SquadMoving) hero.MoveComponent.StopMove();
}

bool HeroSpecialSequence::RequestInterrupt() { return entity()->SpellCasted; }

void HeroSpecialSequence::Stop() {
    BehaviourTreeSequence::Stop();
    entity()->SpellCasted = false;
}

}  // namespace battle

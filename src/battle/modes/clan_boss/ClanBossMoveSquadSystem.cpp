/*
 * Decides in each simulated frame whether the squad marches. Simulate() first looks for the boss
 * and keeps the reference. From then on heroes and pets share one SquadMoving flag, which is off
 * while a living hero reaches the boss or while no hero can act.
 */
#include "battle/modes/clan_boss/ClanBossMoveSquadSystem.h"

#include <algorithm>

#include "battle/ai/BehaviourSystem.h"
#include "battle/ai/actions/MobActionKnockBack.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/movement/MoveSquadSystem.h"

namespace battle {

void ClanBossMoveSquadSystem::Inject(Injector& inject) { inject(behaviourSystem, damageEffectsSystem); }

void ClanBossMoveSquadSystem::Simulate(GameFrame& frame) {
    // The frame that finds the boss leaves the SquadMoving flags as they were; they are set from
    // the next frame on.
    if (!bossRef.IsValid()) return FindBoss(frame);
    const bool march = !ReachesBoss(frame) && !SquadInControl(frame.Heroes);
    for (const EntityRef& hero : frame.Heroes) frame.GetGameEntity(hero)->SquadComponent.SquadMoving = march;
    for (const EntityRef& pet : frame.Pets) frame.GetGameEntity(pet)->SquadComponent.SquadMoving = march;
}

// Takes the first boss of the search. If there is none, bossRef stays invalid and the next frame
// searches again.
void ClanBossMoveSquadSystem::FindBoss(GameFrame& frame) {
    for (const EntityRef& enemy : frame.SearchEntities(AgentType::Player, AllegianceType::Enemy)) {
        const auto config = frame.GetConfig(enemy);
        if (!config || !config->IsBoss()) continue;
        bossRef = enemy;
        return;
    }
}

bool ClanBossMoveSquadSystem::ReachesBoss(GameFrame& frame) const {
    // The height of a unit is used as its extent along the march.
    const GameEntity& boss = *frame.GetGameEntity(bossRef);
    // With the boss at 50 and a height of 3 the edge is 47, so a hero with a height of 2 reaches
    // it from place 45.
    const FP edge = boss.GetPosition().Y - boss.TransformComponent.Height;
    return std::ranges::any_of(frame.Heroes, [&](const EntityRef& ref) {
        const GameEntity& hero = *frame.GetGameEntity(ref);
        return !hero.HealthComponent.IsDead() &&
               SquadPlace(frame, ref).Y + hero.TransformComponent.Height >= edge;
    });
}

bool ClanBossMoveSquadSystem::SquadInControl(const FastList<EntityRef>& heroes) const {
    // Also true for an empty list, so the pets don't march without heroes.
    return std::ranges::all_of(heroes, [this](const EntityRef& hero) {
        return damageEffectsSystem->ContainsDamageEffect(hero, EntityTypes::StunEffect) ||
               damageEffectsSystem->ContainsDamageEffect(hero, EntityTypes::FreezingEffect) ||
               behaviourSystem->IsCurrentAction(hero, MobActionKnockBack::name);
    });
}

}  // namespace battle

/*
 * Pushes the squad's reference position forward by one step, unless a living hero stands or the
 * game has paused its services.
 */
#include "battle/movement/SquadPositionSystem.h"

#include <algorithm>

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/stepping/QuestGame.h"

namespace battle {
namespace {

// 2048 / 65536 = 1/32.
constexpr FP deltaTime = FP::FromRaw(2048);  // a step, in seconds
constexpr FP defaultSpeed = 3;
constexpr FP slowSpeed = FP::FromRaw(98304);  // 1.5

}  // namespace

void SquadPositionSystem::Inject(Injector& inject) { inject(game, damageEffectsSystem); }

void SquadPositionSystem::Simulate(GameFrame& frame) {
    if (!IsSquadMove(frame) || game->PauseServices) return;
    const bool slowed = std::ranges::any_of(frame.Heroes, [this](const EntityRef& hero) {
        return damageEffectsSystem->ContainsDamageEffect(hero, EntityTypes::SlowSpeedEffect);
    });
    // One slowed hero slows the whole squad: a step covers 1.5 / 32, about 0.047, instead of 3 /
    // 32, about 0.094.
    frame.SetSquadPosition(frame.SquadPosition() +
                           FPVector3::Forward * ((slowed ? slowSpeed : defaultSpeed) * deltaTime));
}

bool SquadPositionSystem::IsSquadMove(GameFrame& frame) {
    // Dead heroes are left out, or their flags could hold up the others. Without any living hero
    // the result is true.
    return std::ranges::none_of(frame.Heroes, [&](const EntityRef& ref) {
        const GameEntity& hero = *frame.GetGameEntity(ref);
        return !hero.SquadComponent.SquadMoving && !hero.HealthComponent.IsDead();
    });
}

}  // namespace battle

/*
 * Heals the friends near the healer once, at the start of the special, and then only waits. The
 * first visit sends the events for the cast and calls ApplyHealing(); later visits count steps
 * until the spell's duration is over.
 */
#include "battle/ai/heroes/AI_HealSpecial.h"

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/UnitsOf.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

AI_HealSpecial::AI_HealSpecial(GameFrame& gameFrame, const EntityRef& entityRef)
    : HeroSpecialLeaf(gameFrame, entityRef),
      attackRate(config()->GetSpellDuration()),
      damage(config()->GetSpellDamageFP(0)),
      scanDistance(config()->GetSpellRangeFP()) {}

void AI_HealSpecial::Visit() {
    KeepPaceWithSquad();
    if (status == BTStatus::NODE_READY) {
        frameCount = 0;
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::SpecialAttack, true},
                       SpecialHealCastEvent{scanDistance.AsFloat()}, InterruptAttackEvent{});
        ApplyHealing();
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        frameCount++;
        // The starting visit isn't counted, so with an attackRate of 30 the special succeeds on
        // the 31st visit.
        if (frameCount >= attackRate) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_HealSpecial::ApplyHealing() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    const auto effects = gameFrame.GetSystem<DamageEffectsSystem>();
    const FPVector3& position = entity()->TransformComponent.position;
    gameFrame.Send(entityRef, PlayHealStuffEffectEvent{});
    for (const GameEntity& unit :
         UnitsOf(gameFrame, gameFrame.SearchEntities(entityRef, AllegianceType::Friendly))) {
        const EntityRef& friendRef = unit.entity.entityRef;
        // Gold heroes are passed over entirely: they get no health and keep their ColdEffect.
        if (HeroUtils::IsGoldHero(*gameFrame.GetConfig(friendRef))) continue;
        // Comparing squares avoids a square root. A friend exactly at the edge is left out: with a
        // range of 5, one that stands 3 across and 4 ahead gives 25 >= 25.
        if (FPVector3::DistanceSquared(position, unit.TransformComponent.position) >=
            scanDistance * scanDistance) {
            continue;
        }
        effects->RemoveEffect(friendRef, EntityTypes::ColdEffect);
        // Healing takes the same way as damage and is told apart by its type.
        damageSystem->SendDamage(entityRef, friendRef, damage, DamageType::Healing);
        gameFrame.Send(entityRef, PlaySpecialHealEffectEvent{friendRef});
    }
}

void AI_HealSpecial::State(base::Archive& ar) {
    HeroSpecialLeaf::State(ar);
    ar(frameCount);
}

}  // namespace battle

/*
 * Makes a dying unit explode. OnStartRunning only reads the settings, which lets subclasses adjust
 * them before Simulate does the work once. Simulate calls the virtual ApplyDamage, and its
 * overrides use Hit with their own choice of targets and effect.
 */
#include "battle/ai/death/SuicideDeathAction.h"

#include "battle/combat/DamageSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

void SuicideDeathAction::OnStartRunning(GameFrame& frame) {
    const EntityConfig& config = *frame.GetConfig(entityRef);
    explosionRadius = config.GetFixedFloatValue(Parameter::damage_radius, 0);
    damage = config.GetDamage(0);
    hideVisual = config.GetBoolValue(Parameter::hide_visual, true);
}

bool SuicideDeathAction::Simulate(GameFrame& frame) {
    // Keeps a further call from exploding again. The flag is saved, so this also holds after
    // loading.
    if (explosion) return false;
    ShowDeath(frame, hideVisual);
    frame.GetGameEntity(entityRef)->HealthComponent.SetHealthToZero();
    // Must come before DestroyEntity, since Reaches reads the unit's position.
    ApplyDamage(frame);
    explosion = true;
    frame.Send(CharacterDeadEvent{entityRef});
    frame.DestroyEntity(entityRef);
    return false;
}

void SuicideDeathAction::ApplyDamage(GameFrame& frame) {
    // The empty reference means that the hit carries no effect.
    Hit(frame, AllegianceType::All, [](const EntityRef&) { return EntityRef(); });
}

void SuicideDeathAction::Hit(GameFrame& frame, AllegianceType allegianceType, CreateEffect createEffect) {
    const auto damageSystem = frame.GetSystem<DamageSystem>();
    const FastList<EntityRef>& targets = frame.SearchEntities(entityRef, allegianceType);
    for (int32_t i = 0; i < targets.Count(); i++) {
        const EntityRef target = targets[i];
        // The unit itself may be in the list, so it is skipped. Effects are created only for
        // targets that pass this check.
        if (target == entityRef || !Reaches(frame, target)) continue;
        damageSystem->SendDamage(entityRef, target, damage, DamageType::Normal, createEffect(target));
    }
}

// With an explosion radius of 4 and a target radius of 3, the limit is 16 + 9 = 25, so a target
// exactly 5 away is still hit.
bool SuicideDeathAction::Reaches(GameFrame& frame, const EntityRef& target) const {
    const TransformComponent& from = frame.GetGameEntity(entityRef)->TransformComponent;
    const TransformComponent& to = frame.GetGameEntity(target)->TransformComponent;
    // Adds the squared radii instead of squaring their sum. Fixing this would change how battles go.
    return FPVector3::DistanceSquared(from.position, to.position) <=
           to.Radius * to.Radius + explosionRadius * explosionRadius;
}

void SuicideDeathAction::State(base::Archive& ar) {
    BaseDeathAction::State(ar);
    ar(explosionRadius, damage, explosion, hideVisual);
}

}  // namespace battle

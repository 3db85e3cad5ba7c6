/*
 * Casts one wave: the ready visit starts the animation, Punch spawns the wave when the count
 * reaches delay, and the node succeeds at duration.
 */
#include "battle/ai/heroes/AI_SpellAttack.h"

#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

// The speed is computed from distance and duration, so both must stay declared before it in the
// class. A distance of 12 over 2 seconds gives a speed of 6.
AI_SpellAttack::AI_SpellAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : SpellSpawnLeaf(gameFrame, entityRef,
                     gameFrame.GetConfig(entityRef)->GetFixedFloatValue(Parameter::spell_start_shift, 0)),
      delay(config()->GetSpellDelay(0)),
      duration(config()->GetSpellDuration()),
      // Not GetSpellDamageFP(): the wave itself applies the hero's ability power.
      damage(config()->GetFixedFloatValue(Parameter::spell_damage, 0)),
      distance(config()->GetSpellRangeFP()),
      speed(distance / RealSeconds(duration)),
      spawnEntity(config()->GetStringValue(Parameter::spawn_entity)) {}

void AI_SpellAttack::Visit() {
    KeepPaceWithSquad();
    if (status == BTStatus::NODE_READY) {
        currentDuration = 0;
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::SpecialAttack, true});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        currentDuration++;
        // An exact match needs no flag, since the count passes a value once. It fires only for a
        // delay from 1 to duration.
        if (currentDuration == delay) Punch();
        if (currentDuration >= duration) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_SpellAttack::Punch() {
    const auto wave = MakeSpell(spawnEntity);
    const FPVector2 start = wave->position;
    // These values have to be in the configuration before Spawn uses it.
    wave->SetCustomValue(Parameter::spell_damage, damage);
    wave->SetCustomValue(Parameter::move_speed, speed);
    Spawn(wave);
    gameFrame.Send(entityRef, SpellShootEvent{entityRef, direction, start, distance.AsFloat()});
}

void AI_SpellAttack::State(base::Archive& ar) {
    SpellSpawnLeaf::State(ar);
    ar(currentDuration);
}

}  // namespace battle

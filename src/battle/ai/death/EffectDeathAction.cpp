/*
 * Prepares an explosion with an effect by adding a duration to the base's values.
 */
#include "battle/ai/death/EffectDeathAction.h"

#include "battle/world/GameFrame.h"

namespace battle {

void EffectDeathAction::OnStartRunning(GameFrame& frame) {
    SuicideDeathAction::OnStartRunning(frame);
    const EntityConfig& config = *frame.GetConfig(entityRef);
    // Replaces the radius that the base has just read, so it must come after that call.
    explosionRadius = config.GetFixedFloatValue(Parameter::explosion_radius, config.GetAttackRangeFP());
    effectTime = config.GetFixedFrameValue(timeKey, 64);
}

void EffectDeathAction::State(base::Archive& ar) {
    SuicideDeathAction::State(ar);
    ar(effectTime);
}

}  // namespace battle

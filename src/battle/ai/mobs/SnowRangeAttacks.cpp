/*
 * Sets up ranged attacks whose hits carry a freezing effect. The leaves supply the freeze
 * duration, and GetDamageEffect() makes a new effect for the target on each call. Both sequences
 * list their children in the order load check, search, turn, shot and reload, so that the shot has
 * a target to aim at and the wait follows the shot.
 */
#include "battle/ai/mobs/SnowRangeAttacks.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {

// usualDuration only counts when the config has no freeze_duration.
FreezingRangeAttack::FreezingRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool moving,
                                         bool stop, bool turn, int32_t usualDuration)
    : AI_RangeAttack(gameFrame, entityRef, moving, stop, turn),
      freezeDuration(config()->GetFixedFrameValue(Parameter::freeze_duration, usualDuration)) {}

EntityRef FreezingRangeAttack::GetDamageEffect(const EntityRef& target) {
    return EffectsExtension::RefOf(EffectsExtension::CreateFreezingEffect(gameFrame, target, freezeDuration));
}

AI_SnowGoblinRangeAttack::AI_SnowGoblinRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef,
                                                   bool moving, bool stop, bool turn)
    : FreezingRangeAttack(gameFrame, entityRef, moving, stop, turn, 8) {
    // The base constructor has already run here, so 30 replaces any speed that it set.
    bulletSpeed = 30;
}

// Freezes for 16 frames unless the config says otherwise, twice the goblin's 8. bulletSpeed stays
// as the base leaves it.
AI_SnowWyvernRangeAttack::AI_SnowWyvernRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef,
                                                   bool moving, bool stop, bool turn)
    : FreezingRangeAttack(gameFrame, entityRef, moving, stop, turn, 16) {}

AI_SnowGoblinRangeAttackSequence::AI_SnowGoblinRangeAttackSequence(GameFrame& gameFrame,
                                                                   const EntityRef& entityRef, bool moving,
                                                                   bool stop, bool turn)
    : TargetedSequence(gameFrame, entityRef) {
    SetChildren({IfLoaded(), LookFor(config()->GetFixedFloatValue(Parameter::distance_attack_range, 0)),
                 Make<AI_TurnToTarget>(), Make<AI_SnowGoblinRangeAttack>(moving, stop, turn),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::reload_time, 0))});
}

AI_SnowWyvernRangeAttackSequence::AI_SnowWyvernRangeAttackSequence(GameFrame& gameFrame,
                                                                   const EntityRef& entityRef, bool moving,
                                                                   bool stop, bool turn)
    : TargetedSequence(gameFrame, entityRef) {
    // Unlike the goblin's, this search also gets the attack angle. A missing range or reload time
    // falls back to 0.
    SetChildren({IfLoaded(),
                 LookFor(config()->GetFixedFloatValue(Parameter::distance_attack_range, 0),
                         config()->GetAttackAngleFP()),
                 Make<AI_TurnToTarget>(), Make<AI_SnowWyvernRangeAttack>(moving, stop, turn),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::reload_time, 0))});
}

}  // namespace battle

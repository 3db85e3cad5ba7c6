/*
 * Makes a unit invulnerable to hits and heals it in each step, until it has blocked enough hits or
 * its time is up. StartEffect reads the limits from the config and must run first, since the other
 * methods rely on punchCount, time and hpPerTick. ShowWhatIsLeft turns the count of blocked hits
 * into the level of a bar.
 */
#include "battle/combat/effects/SwampMonsterShieldEffect.h"

#include <algorithm>

#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

Ptr<SwampMonsterShieldEffect> EffectsExtension::CreateSwampMonsterShieldEffect(GameFrame& frame,
                                                                               const EntityRef& targetRef) {
    const auto effect = frame.CreateEffect<SwampMonsterShieldEffect>();
    if (!effect) return nullptr;
    effect->targetRef = targetRef;
    effect->damageCount = 0;
    effect->frameCount = 0;
    return effect;
}

void SwampMonsterShieldEffect::StartEffect(GameFrame& frame) {
    const auto config = frame.GetConfig(targetRef);
    hp = frame.GetGameEntity(targetRef)->HealthComponent.MaxHealthAmount *
         config->GetFixedFloatValue(Parameter::health_restore_percent, 0);
    // The first spell delay comes off twice: 100 steps with a delay of 10 leave 80. A total of 300
    // health then heals at 3.75 a step. The result has to be above zero, because the next line
    // divides by it.
    time = config->GetSpellDurationInFrameTime() - 2 * config->GetSpellDelay(0);
    hpPerTick = hp / FP(time);
    punchCount = config->GetIntValue(Parameter::punch_count, 0);
    frame.Send(targetRef, ShowSwampMonsterBarEvent{});
}

bool SwampMonsterShieldEffect::Simulate(GameFrame& frame) {
    frameCount++;
    // The unit heals itself through the damage system. PostPassReceiveDamage lets healing through
    // uncounted, so this uses up no block.
    frame.GetSystem<DamageSystem>()->SendDamage(targetRef, targetRef, hpPerTick, DamageType::Healing);
    return damageCount >= punchCount || frameCount >= time;
}

void SwampMonsterShieldEffect::StopEffect(GameFrame& frame) {
    frame.Send(targetRef, HideSwampMonsterBarEvent{});
}

void SwampMonsterShieldEffect::PostPassReceiveDamage(GameFrame& frame, DamageBlock& block) {
    if (block.Healing()) return;
    block.invulnerability = true;
    damageCount++;
    ShowWhatIsLeft(frame);
}

void SwampMonsterShieldEffect::RestoreEffect(GameFrame& frame) {
    // This event carries no level, so the current one has to follow it.
    frame.Send(targetRef, ShowSwampMonsterBarEvent{});
    ShowWhatIsLeft(frame);
}

void SwampMonsterShieldEffect::ShowWhatIsLeft(GameFrame& frame) const {
    // Several hits in one step can raise damageCount above punchCount.
    const float left = 1 - static_cast<float>(damageCount) / static_cast<float>(punchCount);
    // With 2 of 5 hits blocked the bar gets 0.6; with 6 of 5 the result is -0.2 and the bar gets
    // 0.
    frame.Send(targetRef, ChangeSwampMonsterBarEvent{std::max(left, 0.0f)});
}

}  // namespace battle

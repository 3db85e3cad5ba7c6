#pragma once

#include "battle/world/Entities.h"
#include "battle/world/Ptr.h"

namespace battle {

class GameFrame;

// What is done with an effect whatever its kind is, and the making of each kind.
namespace EffectsExtension {

constexpr bool IsEffect(EntityTypes type) { return type >= EntityTypes::ArmorTalentEffect; }
// Whether it is cold or one of the freezes.
constexpr bool IsFreezing(EntityTypes type) {
    return type >= EntityTypes::ColdEffect && type <= EntityTypes::ShamanFreezingEffect;
}
constexpr bool IsFreezingImmunity(EntityTypes a, EntityTypes b) { return IsFreezing(a) && IsFreezing(b); }
constexpr bool IsStunImmunity(EntityTypes a, EntityTypes b) {
    return a == EntityTypes::StunEffect && b == EntityTypes::StunEffect;
}

PriorityAttribute GetPriority(EntityTypes type);

// Each calls the effect's hook, if its kind has that one.

void StartEffect(GameFrame& frame, const EntityRef& effect);
// One step. True when the effect is over.
bool Simulate(GameFrame& frame, const EntityRef& effect);
void StopEffect(GameFrame& frame, const EntityRef& effect);
// Shows a running effect again after its battle was restored.
void RestoreEffect(GameFrame& frame, const EntityRef& effect);
void Refresh(GameFrame& frame, const EntityRef& effect);
void PassSendDamage(GameFrame& frame, const EntityRef& effect, DamageBlock& block);
void PassReceiveDamage(GameFrame& frame, const EntityRef& effect, DamageBlock& block);
void PostPassReceiveDamage(GameFrame& frame, const EntityRef& effect, DamageBlock& block);

// Names an effect that was just made. Invalid when there was no record left for it.
template <class Effect>
EntityRef RefOf(Ptr<Effect> effect) {
    return effect ? effect->entity.entityRef : EntityRef();
}

// Both are for the effects that freeze a unit: an action holds it until the effect ends.
void Freeze(GameFrame& frame, const EntityRef& unit, const EntityRef& effect);
void Thaw(GameFrame& frame, const EntityRef& unit, const EntityRef& effect);

// Each makes an effect that is attached to nothing yet, or returns null when all records of its kind are
// taken. Durations are in steps.

Ptr<ArmorTalentEffect> CreateArmorTalentEffect(GameFrame& frame, FP armorPercent);
Ptr<CriticalDamageTalentEffect> CreateCriticalDamageTalentEffect(GameFrame& frame, const EntityRef& hero,
                                                                 const math::PseudoRandomDistribution& random,
                                                                 FP criticalPower);
Ptr<FreeAbilityChanceTalentEffect> CreateFreeAbilityChanceTalentEffect(
    GameFrame& frame, const EntityRef& hero, const math::PseudoRandomDistribution& random, uint8_t id);
Ptr<HealthRecoveryTalentEffect> CreateHealthRecoveryTalentEffect(GameFrame& frame, const EntityRef& hero,
                                                                 const math::PseudoRandomDistribution& random,
                                                                 FP health);
Ptr<BarrelInvulnerabilityEffect> CreateBarrelInvulnerabilityEffect(GameFrame& frame, const EntityRef& unit);
Ptr<BubbleEffect> CreateBubbleEffect(GameFrame& frame, const EntityRef& unit, int32_t countFrames);
Ptr<BurningDamageEffect> CreateBurningDamageEffect(GameFrame& frame, const EntityRef& unit, FP damage,
                                                   int32_t delayStep, int32_t duration);
Ptr<ColdEffect> CreateColdEffect(GameFrame& frame, const EntityRef& unit, int32_t duration);
Ptr<FreezingEffect> CreateFreezingEffect(GameFrame& frame, const EntityRef& unit, int32_t duration);
Ptr<HeroFreezingEffect> CreateHeroFreezingEffect(GameFrame& frame, const EntityRef& targetRef, FP damage,
                                                 FP damageMult, bool isSpell);
Ptr<ShamanFreezingEffect> CreateShamanFreezingEffect(GameFrame& frame, const EntityRef& caster,
                                                     const EntityRef& targetRef, int32_t time);
Ptr<GoldHeroAttackEffect> CreateGoldHeroAttackEffect(GameFrame& frame, FP damageMultiplayer);
Ptr<PvpRageDamageEffect> CreatePvpRageDamageEffect(GameFrame& frame);
// 50 percent makes half as much again.
Ptr<IncreaseDamageEffect> CreateIncreaseDamageEffect(GameFrame& frame, const EntityRef& unit, FP percent,
                                                     int32_t countFrames);
Ptr<InvulnerabilityEffect> CreateInvulnerabilityEffect(GameFrame& frame);
// The source's strength scales the duration and the distance; no distance stands for 8.
Ptr<KnockbackEffect> CreateKnockBackEffect(GameFrame& frame, const EntityRef& source,
                                           const EntityRef& targetRef, const FPVector3& direction,
                                           int32_t duration, FP distance);
// 25 percent takes a quarter off.
Ptr<ShieldEffect> CreateShieldEffect(GameFrame& frame, const EntityRef& targetRef, int32_t percent,
                                     int32_t countFrames);
Ptr<ShieldEffect> CreateLoveShieldEffect(GameFrame& frame, const EntityRef& targetRef, int32_t percent,
                                         int32_t countFrames);
Ptr<SlowSpeedEffect> CreateSlowSpeedEffect(GameFrame& frame, const EntityRef& targetRef);
Ptr<StunEffect> CreateStunEffect(GameFrame& frame, const EntityRef& targetRef, int32_t duration);
Ptr<SwampMonsterShieldEffect> CreateSwampMonsterShieldEffect(GameFrame& frame, const EntityRef& targetRef);

}  // namespace EffectsExtension
}  // namespace battle

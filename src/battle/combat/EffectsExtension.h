#pragma once

#include "battle/world/Entities.h"
#include "battle/world/Ptr.h"

namespace battle {

class GameFrame;

// Functions that create effects, and functions that work with effects of any kind.
namespace EffectsExtension {

constexpr bool IsEffect(EntityTypes type) { return type >= EntityTypes::ArmorTalentEffect; }
// Whether the type is ColdEffect or one of the freezing effects.
constexpr bool IsFreezing(EntityTypes type) {
    return type >= EntityTypes::ColdEffect && type <= EntityTypes::ShamanFreezingEffect;
}
constexpr bool IsFreezingImmunity(EntityTypes a, EntityTypes b) { return IsFreezing(a) && IsFreezing(b); }
constexpr bool IsStunImmunity(EntityTypes a, EntityTypes b) {
    return a == EntityTypes::StunEffect && b == EntityTypes::StunEffect;
}

PriorityAttribute GetPriority(EntityTypes type);

// These functions call the effect's hook of the same name, if its kind has one.

void StartEffect(GameFrame& frame, const EntityRef& effect);
// Runs one step. Returns true when the effect is over.
bool Simulate(GameFrame& frame, const EntityRef& effect);
void StopEffect(GameFrame& frame, const EntityRef& effect);
// Shows a running effect again after its battle was restored.
void RestoreEffect(GameFrame& frame, const EntityRef& effect);
void Refresh(GameFrame& frame, const EntityRef& effect);
void PassSendDamage(GameFrame& frame, const EntityRef& effect, DamageBlock& block);
void PassReceiveDamage(GameFrame& frame, const EntityRef& effect, DamageBlock& block);
void PostPassReceiveDamage(GameFrame& frame, const EntityRef& effect, DamageBlock& block);

// The reference of a new effect, or an invalid one for null.
template <class Effect>
EntityRef RefOf(Ptr<Effect> effect) {
    return effect ? effect->entity.entityRef : EntityRef();
}

// These two are for effects that freeze a unit: an action holds the unit until the effect ends.
void Freeze(GameFrame& frame, const EntityRef& unit, const EntityRef& effect);
void Thaw(GameFrame& frame, const EntityRef& unit, const EntityRef& effect);

// These functions create an effect that isn't attached to a unit yet, or return null when all records of its
// kind are in use. Durations are in steps.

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
// 50 percent adds half of the damage.
Ptr<IncreaseDamageEffect> CreateIncreaseDamageEffect(GameFrame& frame, const EntityRef& unit, FP percent,
                                                     int32_t countFrames);
Ptr<InvulnerabilityEffect> CreateInvulnerabilityEffect(GameFrame& frame);
// The source's knockback_multiplier scales duration and distance. A distance of 0 stands for 8.
Ptr<KnockbackEffect> CreateKnockBackEffect(GameFrame& frame, const EntityRef& source,
                                           const EntityRef& targetRef, const FPVector3& direction,
                                           int32_t duration, FP distance);
// 25 percent takes off a quarter of the damage.
Ptr<ShieldEffect> CreateShieldEffect(GameFrame& frame, const EntityRef& targetRef, int32_t percent,
                                     int32_t countFrames);
Ptr<ShieldEffect> CreateLoveShieldEffect(GameFrame& frame, const EntityRef& targetRef, int32_t percent,
                                         int32_t countFrames);
Ptr<SlowSpeedEffect> CreateSlowSpeedEffect(GameFrame& frame, const EntityRef& targetRef);
Ptr<StunEffect> CreateStunEffect(GameFrame& frame, const EntityRef& targetRef, int32_t duration);
Ptr<SwampMonsterShieldEffect> CreateSwampMonsterShieldEffect(GameFrame& frame, const EntityRef& targetRef);

}  // namespace EffectsExtension
}  // namespace battle

#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <string>

#include "battle/Math.h"

namespace battle {

// The maximum number of units in a battle.
inline constexpr int32_t EntityMaxCount = 144;

// The kind of a pooled record. Every value from 100 on is a status effect.
enum class EntityTypes : int32_t {
    None = 0,
    GameEntity = 1,
    PositionalProjectile = 2,
    HomingProjectile = 3,
    ArmorTalentEffect = 100,
    CriticalDamageTalentEffect = 101,
    FreeAbilityChanceTalentEffect = 102,
    HealthRecoveryTalentEffect = 103,
    BarrelInvulnerabilityEffect = 104,
    BubbleEffect = 105,
    BurningDamageEffect = 106,
    ColdEffect = 107,
    FreezingEffect = 110,
    HeroFreezingEffect = 111,
    ShamanFreezingEffect = 112,
    GoldHeroAttackEffect = 120,
    PvpRageDamageEffect = 121,
    IncreaseDamageEffect = 122,
    InvulnerabilityEffect = 123,
    KnockBackEffect = 124,
    ShieldEffect = 125,
    SlowSpeedEffect = 126,
    StunEffect = 127,
    SwampMonsterShieldEffect = 128,
};
BOOST_DESCRIBE_ENUM(EntityTypes, None, GameEntity, PositionalProjectile, HomingProjectile, ArmorTalentEffect,
                    CriticalDamageTalentEffect, FreeAbilityChanceTalentEffect, HealthRecoveryTalentEffect,
                    BarrelInvulnerabilityEffect, BubbleEffect, BurningDamageEffect, ColdEffect,
                    FreezingEffect, HeroFreezingEffect, ShamanFreezingEffect, GoldHeroAttackEffect,
                    PvpRageDamageEffect, IncreaseDamageEffect, InvulnerabilityEffect, KnockBackEffect,
                    ShieldEffect, SlowSpeedEffect, StunEffect, SwampMonsterShieldEffect)

// The number of slots for records of this type, or 0 for an invalid type.
int32_t GetMaxCount(EntityTypes type);

// A reference to a pooled record. "version" tells apart the records that use the same slot in succession.
struct EntityRef {
    int32_t index = 0;
    int32_t version = 0;
    EntityTypes entityType = EntityTypes::None;

    constexpr bool IsValid() const { return index >= 0 && version > 0; }
    int32_t GetHashCode() const;
    std::string ToString() const;

    void Write(IWriter& writer) const;
    // Throws if the reference is to a slot that doesn't exist.
    void Read(IReader& reader);

    friend constexpr bool operator==(const EntityRef&, const EntityRef&) = default;
};

// The header at the start of every pooled record. entityRef isn't cleared when the slot becomes free, so that
// "version" never repeats.
struct Entity {
    EntityRef entityRef;
    bool Active = false;

    constexpr EntityTypes Type() const { return entityRef.entityType; }

    friend constexpr bool operator==(const Entity&, const Entity&) = default;
};

template <class Ar>
void Fields(Ar& ar, Entity& entity) {
    ar(entity.entityRef, entity.Active);
}

}  // namespace battle

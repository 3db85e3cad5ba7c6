/*
 * Keeps all pooled records of a battle in one trivially copyable block, with one fixed-size pool
 * per kind. Callers visit the pools in turn with ForEachPool(), pick one by record type at compile
 * time with PoolOf(), or find a record by its run-time kind with Find(). All of these go through
 * WithPools(), which unpacks the members in declaration order, so that order also decides how
 * Fields() passes them to an archive.
 */
#pragma once

#include <tuple>
#include <type_traits>

#include "battle/combat/effects/ArmorTalentEffect.h"
#include "battle/combat/effects/BarrelInvulnerabilityEffect.h"
#include "battle/combat/effects/BubbleEffect.h"
#include "battle/combat/effects/BurningDamageEffect.h"
#include "battle/combat/effects/ColdEffect.h"
#include "battle/combat/effects/CriticalDamageTalentEffect.h"
#include "battle/combat/effects/FreeAbilityChanceTalentEffect.h"
#include "battle/combat/effects/FreezingEffect.h"
#include "battle/combat/effects/GoldHeroAttackEffect.h"
#include "battle/combat/effects/HealthRecoveryTalentEffect.h"
#include "battle/combat/effects/HeroFreezingEffect.h"
#include "battle/combat/effects/IncreaseDamageEffect.h"
#include "battle/combat/effects/InvulnerabilityEffect.h"
#include "battle/combat/effects/KnockbackEffect.h"
#include "battle/combat/effects/PvpRageDamageEffect.h"
#include "battle/combat/effects/ShamanFreezingEffect.h"
#include "battle/combat/effects/ShieldEffect.h"
#include "battle/combat/effects/SlowSpeedEffect.h"
#include "battle/combat/effects/StunEffect.h"
#include "battle/combat/effects/SwampMonsterShieldEffect.h"
#include "battle/movement/Projectiles.h"
#include "battle/world/GameEntity.h"
#include "battle/world/Pool.h"

namespace battle {

// The pool macro below builds these names from the record type plus "MaxCount", so a new record
// type needs a constant of exactly that form.
inline constexpr int32_t HomingProjectileMaxCount = 24;
inline constexpr int32_t PositionalProjectileMaxCount = 18;
inline constexpr int32_t ArmorTalentEffectMaxCount = 20;
inline constexpr int32_t CriticalDamageTalentEffectMaxCount = 20;
inline constexpr int32_t FreeAbilityChanceTalentEffectMaxCount = 20;
inline constexpr int32_t HealthRecoveryTalentEffectMaxCount = 20;
inline constexpr int32_t PvpRageDamageEffectMaxCount = 20;
inline constexpr int32_t BarrelInvulnerabilityEffectMaxCount = 8;
inline constexpr int32_t BubbleEffectMaxCount = 3;
inline constexpr int32_t GoldHeroAttackEffectMaxCount = 3;
inline constexpr int32_t BurningDamageEffectMaxCount = 64;
inline constexpr int32_t ColdEffectMaxCount = 64;
inline constexpr int32_t FreezingEffectMaxCount = 64;
inline constexpr int32_t HeroFreezingEffectMaxCount = 64;
inline constexpr int32_t IncreaseDamageEffectMaxCount = 20;
inline constexpr int32_t InvulnerabilityEffectMaxCount = 10;
inline constexpr int32_t KnockbackEffectMaxCount = 64;
inline constexpr int32_t ShamanFreezingEffectMaxCount = 10;
inline constexpr int32_t ShieldEffectMaxCount = 10;
inline constexpr int32_t SlowSpeedEffectMaxCount = 10;
inline constexpr int32_t StunEffectMaxCount = 10;
inline constexpr int32_t SwampMonsterShieldEffectMaxCount = 2;

// The pools of everything that a battle can hold, allocated once. All records are trivially copyable.
struct Entities {
// The member gets the same name as its record type and hides it inside the struct, hence the
// battle:: qualification.
#define ZELVAN_POOL(type, kind) Pool<battle::type, EntityTypes::kind, type##MaxCount> type
    // Written out because the member and its constant are named after Entity, while the record
    // type is GameEntity.
    Pool<GameEntity, EntityTypes::GameEntity, EntityMaxCount> Entity;
    ZELVAN_POOL(HomingProjectile, HomingProjectile);
    ZELVAN_POOL(PositionalProjectile, PositionalProjectile);
    ZELVAN_POOL(ArmorTalentEffect, ArmorTalentEffect);
    ZELVAN_POOL(CriticalDamageTalentEffect, CriticalDamageTalentEffect);
    ZELVAN_POOL(FreeAbilityChanceTalentEffect, FreeAbilityChanceTalentEffect);
    ZELVAN_POOL(HealthRecoveryTalentEffect, HealthRecoveryTalentEffect);
    ZELVAN_POOL(PvpRageDamageEffect, PvpRageDamageEffect);
    ZELVAN_POOL(BarrelInvulnerabilityEffect, BarrelInvulnerabilityEffect);
    ZELVAN_POOL(BubbleEffect, BubbleEffect);
    ZELVAN_POOL(GoldHeroAttackEffect, GoldHeroAttackEffect);
    ZELVAN_POOL(BurningDamageEffect, BurningDamageEffect);
    ZELVAN_POOL(ColdEffect, ColdEffect);
    ZELVAN_POOL(FreezingEffect, FreezingEffect);
    ZELVAN_POOL(HeroFreezingEffect, HeroFreezingEffect);
    ZELVAN_POOL(IncreaseDamageEffect, IncreaseDamageEffect);
    ZELVAN_POOL(InvulnerabilityEffect, InvulnerabilityEffect);
    // The kind is spelled with a capital B in EntityTypes, which is why the macro takes it
    // separately.
    ZELVAN_POOL(KnockbackEffect, KnockBackEffect);
    ZELVAN_POOL(ShamanFreezingEffect, ShamanFreezingEffect);
    ZELVAN_POOL(ShieldEffect, ShieldEffect);
    ZELVAN_POOL(SlowSpeedEffect, SlowSpeedEffect);
    ZELVAN_POOL(StunEffect, StunEffect);
    ZELVAN_POOL(SwampMonsterShieldEffect, SwampMonsterShieldEffect);
#undef ZELVAN_POOL

    // Calls a function with every pool, in this order.
    template <class Function>
    void ForEachPool(Function function) {
        WithPools([&](auto&... pools) { (function(pools), ...); });
    }

    // Calls a function with a std::type_identity of every pool's type. Needs no Entities object.
    template <class Function>
    static constexpr void ForEachPoolType(Function function) {
        using Types = decltype(std::declval<Entities&>().WithPools(
            []<class... Each>(Each&...) { return std::tuple<std::type_identity<Each>...>(); }));
        // The call inside decltype is never executed; only its result type is used. The tuple
        // holds empty type tags, so no pool is built or read.
        std::apply([&](auto... types) { (function(types), ...); }, Types());
    }

    // The pool that holds records of type T.
    template <class T>
    auto& PoolOf() {
        // The explicit "auto&" return type matters: plain "auto" would try to return a copy of the
        // pool. A type without a pool doesn't compile, because Pick() runs out of arguments.
        return WithPools([](auto&... pools) -> auto& { return Pick<T>(pools...); });
    }

    // The header of the record that uses the slot now, even if "ref" is older. Null for an invalid type.
    battle::Entity* Find(const EntityRef& ref);

private:
    template <class Function>
    decltype(auto) WithPools(Function function) {
        // A structured binding needs exactly one name per member, so adding a pool fails to
        // compile until a name is added here. The call below needs the name too: if it is missing
        // only there, the code still compiles, but every visit and lookup skips that pool.
        auto& [a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v, w] = *this;
        return function(a, b, c, d, e, f, g, h, i, j, k, l, m, n, o, p, q, r, s, t, u, v, w);
    }

    template <class T, class First, class... More>
    static auto& Pick(First& first, More&... more) {
        // "if constexpr" drops the recursion once the type matches. With a plain "if", a match in
        // the last pool would still instantiate Pick() without arguments and fail.
        if constexpr (std::is_same_v<T, typename First::Record>) {
            return first;
        } else {
            return Pick<T>(more...);
        }
    }
};

template <class Ar>
void Fields(Ar& ar, Entities& entities) {
    // Moving, adding or removing a pool member changes the sequence of data that an archive sees.
    entities.ForEachPool([&](auto& pool) { ar(pool); });
}

}  // namespace battle

#include "battle/world/EntityRef.h"

#include <fmt/format.h>

#include "battle/world/Entities.h"
#include "math/text/EnumNames.h"

namespace battle {

int32_t GetMaxCount(EntityTypes type) {
    switch (type) {
        case EntityTypes::None:
            return 0;
        case EntityTypes::GameEntity:
            return EntityMaxCount;
        case EntityTypes::PositionalProjectile:
            return PositionalProjectileMaxCount;
        case EntityTypes::HomingProjectile:
            return HomingProjectileMaxCount;
        case EntityTypes::ArmorTalentEffect:
            return ArmorTalentEffectMaxCount;
        case EntityTypes::CriticalDamageTalentEffect:
            return CriticalDamageTalentEffectMaxCount;
        case EntityTypes::FreeAbilityChanceTalentEffect:
            return FreeAbilityChanceTalentEffectMaxCount;
        case EntityTypes::HealthRecoveryTalentEffect:
            return HealthRecoveryTalentEffectMaxCount;
        case EntityTypes::BarrelInvulnerabilityEffect:
            return BarrelInvulnerabilityEffectMaxCount;
        case EntityTypes::BubbleEffect:
            return BubbleEffectMaxCount;
        case EntityTypes::BurningDamageEffect:
            return BurningDamageEffectMaxCount;
        case EntityTypes::ColdEffect:
            return ColdEffectMaxCount;
        case EntityTypes::FreezingEffect:
            return FreezingEffectMaxCount;
        case EntityTypes::HeroFreezingEffect:
            return HeroFreezingEffectMaxCount;
        case EntityTypes::ShamanFreezingEffect:
            return ShamanFreezingEffectMaxCount;
        case EntityTypes::GoldHeroAttackEffect:
            return GoldHeroAttackEffectMaxCount;
        case EntityTypes::PvpRageDamageEffect:
            return PvpRageDamageEffectMaxCount;
        case EntityTypes::IncreaseDamageEffect:
            return IncreaseDamageEffectMaxCount;
        case EntityTypes::InvulnerabilityEffect:
            return InvulnerabilityEffectMaxCount;
        case EntityTypes::KnockBackEffect:
            return KnockbackEffectMaxCount;
        case EntityTypes::ShieldEffect:
            return ShieldEffectMaxCount;
        case EntityTypes::SlowSpeedEffect:
            return SlowSpeedEffectMaxCount;
        case EntityTypes::StunEffect:
            return StunEffectMaxCount;
        case EntityTypes::SwampMonsterShieldEffect:
            return SwampMonsterShieldEffectMaxCount;
    }
    return 0;
}

int32_t EntityRef::GetHashCode() const {
    const uint32_t hash =
        ((17u * 31 + static_cast<uint32_t>(index)) * 31 + static_cast<uint32_t>(version)) * 31 +
        static_cast<uint32_t>(entityType);
    return static_cast<int32_t>(hash);
}

std::string EntityRef::ToString() const {
    return fmt::format("EntityRef Index:{0}, Version: {1}, entityType {2}", index, version,
                       math::EnumName(entityType));
}

void EntityRef::Write(IWriter& writer) const {
    writer.Write(index);
    writer.Write(version);
    writer.Write(static_cast<int32_t>(entityType));
}

void EntityRef::Read(IReader& reader) {
    index = reader.ReadInt();
    version = reader.ReadInt();
    entityType = static_cast<EntityTypes>(reader.ReadInt());
    const bool names = index >= 0 && index < GetMaxCount(entityType) && version >= 0;
    if (!names && *this != EntityRef()) throw math::StreamError("A reference names no slot of its kind");
}

}  // namespace battle

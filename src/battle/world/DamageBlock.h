#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

enum class DamageType : int32_t { Normal = 0, Special = 1, Healing = 2 };

// A part of a hit, with three amounts: as dealt, after all effects, and as taken from the target's health.
struct Damage {
    FP startDamage;
    FP damage;
    FP realDamage;
    DamageType damageType = DamageType::Normal;
    bool critical = false;

    Damage() = default;
    explicit Damage(FP amount, DamageType type = DamageType::Normal, bool critical = false)
        : startDamage(amount), damage(amount), damageType(type), critical(critical) {}

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }

    friend bool operator==(const Damage&, const Damage&) = default;
};

template <class Ar>
void Fields(Ar& ar, Damage& damage) {
    ar(damage.startDamage, damage.damage, damage.realDamage, damage.damageType, damage.critical);
    ar.Require(damage.damageType >= DamageType::Normal && damage.damageType <= DamageType::Healing,
               "Damage of an unknown type");
}

// A hit from one unit to another. It has up to four parts; further ones are ignored.
struct DamageBlock {
    FixedArray4<Damage> damages;
    EntityRef sourceRef;
    EntityRef targetRef;
    bool invulnerability = false;

    void AddDamage(const Damage& damage) { damages.Add(damage); }
    int32_t GetDamageCount() const { return damages.Count; }
    // The part of the hit, or an empty one for an invalid index.
    Damage GetDamage(int32_t index) const {
        return index >= 0 && index < damages.Count ? damages.Get(index) : Damage();
    }
    void ModifyDamage(int32_t index, const Damage& damage);
    void ModifyDamage(const Damage& damage) { ModifyDamage(0, damage); }
    // Replaces the damage of every part by the result of a function.
    template <class Amount>
    void ChangeDamage(Amount amount) {
        for (int32_t i = 0; i < damages.Count; i++) {
            Damage changed = damages.Get(i);
            changed.damage = amount(std::as_const(changed));
            damages.Set(i, changed);
        }
    }

    // The health that the target has lost. Parts that heal aren't counted.
    FP GrabDamage() const;
    // The health that the target has lost or gained: all parts, including those that heal.
    FP GrabAll() const;
    // Whether the hit only heals.
    bool Healing() const;
    DamageType GetDamageType() const { return GetDamage(0).damageType; }
    bool IsCritical() const { return GetDamage(0).critical; }

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }

    friend bool operator==(const DamageBlock&, const DamageBlock&) = default;
};

template <class Ar>
void Fields(Ar& ar, DamageBlock& block) {
    ar(block.damages, block.sourceRef, block.targetRef, block.invulnerability);
}

}  // namespace battle

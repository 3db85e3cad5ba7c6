#pragma once

#include "battle/world/EntityRef.h"

namespace battle {

enum class DamageType : int32_t { Normal = 0, Special = 1, Healing = 2 };

// One amount of a hit: as dealt, as the effects changed it, and as the target's health felt it.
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

// One hit on its way from a unit to another. A fifth record is ignored.
struct DamageBlock {
    FixedArray4<Damage> damages;
    EntityRef sourceRef;
    EntityRef targetRef;
    bool invulnerability = false;

    void AddDamage(const Damage& damage) { damages.Add(damage); }
    int32_t GetDamageCount() const { return damages.Count; }
    // The record, or an empty one behind the last.
    Damage GetDamage(int32_t index) const {
        return index >= 0 && index < damages.Count ? damages.Get(index) : Damage();
    }
    void ModifyDamage(int32_t index, const Damage& damage);
    void ModifyDamage(const Damage& damage) { ModifyDamage(0, damage); }
    // Gives every record the amount that a function makes of it.
    template <class Amount>
    void ChangeDamage(Amount amount) {
        for (int32_t i = 0; i < damages.Count; i++) {
            Damage changed = damages.Get(i);
            changed.damage = amount(std::as_const(changed));
            damages.Set(i, changed);
        }
    }

    // What the target lost by it.
    FP GrabDamage() const;
    // What the target lost or gained by it, whatever the kind.
    FP GrabAll() const;
    // Whether it only heals.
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

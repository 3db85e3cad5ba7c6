#pragma once

#include <cstdint>

#include "battle/combat/abilities/CastProblemType.h"

namespace battle {

// Casts heroes' spells. Duels have their own implementation. An index is a hero's place in its side's list.
class ISpellCastEcsSystem {
public:
    virtual ~ISpellCastEcsSystem() = default;

    // Sends a command to cast a spell, for the player or for the side "id".
    virtual void UseAbility(int32_t index) = 0;
    virtual void UseAbility(uint8_t id, int32_t index) = 0;
    // Called inside a step: the side's hero of this kind casts its spell, if it can.
    virtual void LS_UseAbility(uint8_t controllerID, int32_t heroType) = 0;
    // Whether a hero can cast now, and if not, why.
    virtual bool CanCast(int32_t index, CastProblemType& type) const = 0;
    virtual bool CanCast(uint8_t id, int32_t index, CastProblemType& type) const = 0;
};

}  // namespace battle

#pragma once

#include <cstdint>

namespace battle {

// How the class of a hero's spell-cast logic is named in a snapshot. The numbers never change.
enum class SpellCastLogicType : uint16_t {
    ArcherAxemanSpellCastLogic = 200,
    ArbalesterSpellCastLogic = 201,
    FireMageSpellCastLogic = 202,
    FrostMageSpellCastLogic = 203,
    HealerSpellCastLogic = 204,
    KnightSpellCastLogic = 205,
    RogueSpellCastLogic = 206,
};

}  // namespace battle

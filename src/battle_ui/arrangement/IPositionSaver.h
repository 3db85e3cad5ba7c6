#pragma once

#include <cstdint>

#include "battle/characters/Configs.h"

namespace battle_ui {

class CharacterAlignmentManager;

// Keeps several arrangements of the squad in numbered slots.
class IPositionSaver {
public:
    virtual ~IPositionSaver() = default;

    // The slot that was chosen last, even if that was before this start of the game.
    virtual int32_t GetCachedInt() = 0;
    virtual int32_t GetCurrentSlot() = 0;
    virtual void SetCurrent(int32_t slot) = 0;
    virtual void Save(const battle::Configs& table) = 0;
    virtual void Load(CharacterAlignmentManager& arrangement) = 0;
    // Heroes without a stored position get an invalid one.
    virtual void LoadPositions(const battle::Configs& heroes) = 0;
};

}  // namespace battle_ui

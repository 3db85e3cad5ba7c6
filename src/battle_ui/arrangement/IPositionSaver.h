#pragma once

#include <cstdint>

#include "battle/characters/Configs.h"

namespace battle_ui {

class CharacterAlignmentManager;

// Keeps several arrangements of the squad in numbered slots.
class IPositionSaver {
public:
    virtual ~IPositionSaver() = default;

    // The slot that was selected last. It is remembered when the game is closed.
    virtual int32_t GetCachedInt() = 0;
    virtual int32_t GetCurrentSlot() = 0;
    virtual void SetCurrent(int32_t slot) = 0;
    virtual void Save(const battle::Configs& table) = 0;
    virtual void Load(CharacterAlignmentManager& arrangement) = 0;
    // Writes the stored positions to the heroes. Heroes without one get an invalid position.
    virtual void LoadPositions(const battle::Configs& heroes) = 0;
};

}  // namespace battle_ui

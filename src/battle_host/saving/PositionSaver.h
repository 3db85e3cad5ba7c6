#pragma once

#include <map>
#include <string>

#include "battle_ui/arrangement/IPositionSaver.h"

namespace battle_host {

// Stores the arrangements of the squad on the server, with the other cached values of the account.
class PositionSaver : public battle_ui::IPositionSaver {
public:
    int32_t GetCachedInt() override;
    int32_t GetCurrentSlot() override { return current; }
    void SetCurrent(int32_t slot) override;
    void Save(const battle::Configs& table) override;
    void Load(battle_ui::CharacterAlignmentManager& arrangement) override;
    void LoadPositions(const battle::Configs& heroes) override;

private:
    std::string Key() const { return "PositionsSlot_" + std::to_string(current); }
    std::map<std::string, battle::FPVector2> Read() const;

    int32_t current = 0;
};

}  // namespace battle_host

#pragma once

#include "base/json/JsonValue.h"
#include "battle/characters/TalentsData.h"

namespace net {

// The bonuses that a player's talents and boosters give in battle.
class GameData {
public:
    void UpdateData(const base::JsonValue& data);
    // Throws if a value doesn't fit the simulation's fixed-point numbers.
    battle::TalentsData GetTalentData() const { return battle::TalentsData(values); }

private:
    battle::GameDataSnapshot values;
};

}  // namespace net

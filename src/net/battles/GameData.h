#pragma once

#include "base/json/JsonValue.h"
#include "battle/characters/TalentsData.h"

namespace net {

// What the talents and boosters of one player add in battle.
class GameData {
public:
    void UpdateData(const base::JsonValue& data);
    // Throws for a value that the simulation's numbers can't hold.
    battle::TalentsData GetTalentData() const { return battle::TalentsData(values); }

private:
    battle::GameDataSnapshot values;
};

}  // namespace net

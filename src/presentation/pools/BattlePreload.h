#pragma once

#include <map>
#include <set>
#include <string>

#include "battle/characters/EntityConfig.h"
#include "battle/levels/QuestInfo.h"
#include "presentation/pools/GameEntityResourceLoader.h"

namespace presentation {

// Prepares everything that a battle will show, so that nothing is created or loaded while it runs.
class BattlePreload {
public:
    // Loads what every battle needs. "textures" keeps all textures that are prepared.
    BattlePreload(PoolSystem& pools, const battle::QuestInfo& quest, engine::KeptTextures& textures);

    // Pools as many bodies of a unit as the level shows at the same time, and those of the units that it
    // spawns. Prepares their textures for one side. Returns false if the unit has no body.
    bool LoadUnit(const battle::EntityConfig& unit, bool isPlayers);

private:
    PoolSystem& pools;
    // The largest number of units that may be near the squad at the same time, by name.
    std::map<std::string, size_t, std::less<>> crowds;
    // Spawned units that are loaded already.
    std::set<std::string> called;
    engine::KeptTextures& textures;
};

}  // namespace presentation

#pragma once

#include <map>
#include <set>
#include <string>

#include "battle/characters/EntityConfig.h"
#include "battle/levels/QuestInfo.h"
#include "presentation/pools/GameEntityResourceLoader.h"

namespace presentation {

// Has ready what a battle will show, so that nothing is made or read while it runs.
class BattlePreload {
public:
    // What every battle needs comes at once. The list keeps all textures that the driver gets ready.
    BattlePreload(PoolSystem& pools, const battle::QuestInfo& quest, engine::KeptTextures& textures);

    // The bodies of a kind, as many as the level shows together, and of those that it calls. False when it
    // has none.
    bool LoadUnit(const battle::EntityConfig& unit);

private:
    PoolSystem& pools;
    // By the names of units: the most that may stand around the squad at once.
    std::map<std::string, size_t, std::less<>> crowds;
    // Units that others call.
    std::set<std::string> called;
    engine::KeptTextures& textures;
};

}  // namespace presentation

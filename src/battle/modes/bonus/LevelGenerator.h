#pragma once

#include "base/serialization/Archive.h"
#include "battle/characters/EntityConfig.h"
#include "battle/levels/QuestInfo.h"

namespace battle {

// A bonus level, generated from the chunks of a QuestInfo.
class Customlevel : public base::SerializableState {
public:
    // In the order of the level.
    Configs enemiesConfigs;
    // Without duplicate ids.
    Configs entitiesInGroups;
    // The indexes of its chunks in QuestInfo::chunks.
    FastList<int32_t> generatedChunksNums;

protected:
    void State(base::Archive& ar) override { ar(enemiesConfigs, entitiesInGroups, generatedChunksNums); }
};

namespace Constants {

// The same seed gives the same chunks. Throws if questInfo has no chunks, or if the level would be too long.
Customlevel GenerateLevel(const QuestInfo& questInfo, int32_t seed);

}  // namespace Constants
}  // namespace battle

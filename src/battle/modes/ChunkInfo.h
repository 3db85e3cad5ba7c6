#pragma once

#include <compare>
#include <memory>
#include <string>

#include "battle/Math.h"
#include "math/serialization/Archive.h"

namespace math {
class JsonValue;
class JsonWriter;
}  // namespace math

namespace battle {

class EntityConfig;

// A piece of scenery with its enemies, from which generated levels are strung together.
class ChunkInfo : public math::SerializableState {
public:
    std::string id;
    std::string chunkName;
    // The name of its look. It begins with the name of the chunk's biome.
    std::string chunkVisual;
    // -1 for no bound.
    int32_t minCheckpoint = -1;
    int32_t maxCheckpoint = -1;
    int32_t period = 1;
    bool isBonusChunk = false;
    bool isLastChunk = false;
    bool isFirstChunk = false;
    bool isDangerChunk = false;
    FastList<std::shared_ptr<EntityConfig>> entities;
    FastList<std::shared_ptr<EntityConfig>> entitiesInGroups;

    // A copy with lists of its own that hold the same units.
    std::shared_ptr<ChunkInfo> Clone() const;

    // Reads one element of a level's chunks. Throws when its enemies are missing.
    void Deserialize(const math::JsonValue& data);
    void Serialize(math::JsonWriter& writer) const;

    // By name, visual and id; ordered by name, id and visual.
    friend bool operator==(const ChunkInfo& a, const ChunkInfo& b);
    friend std::strong_ordering operator<=>(const ChunkInfo& a, const ChunkInfo& b);

protected:
    void State(math::Archive& ar) override;
};

}  // namespace battle

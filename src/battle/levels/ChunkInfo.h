#pragma once

#include <compare>
#include <memory>
#include <string>

#include "base/serialization/Archive.h"
#include "battle/characters/Configs.h"

namespace base {
class JsonValue;
class JsonWriter;
}  // namespace base

namespace battle {

// A section of a generated level: scenery with its enemies.
class ChunkInfo : public base::SerializableState {
public:
    std::string id;
    std::string chunkName;
    // The name of the scenery, which begins with that of its biome.
    std::string chunkVisual;
    // -1 for no limit.
    int32_t minCheckpoint = -1;
    int32_t maxCheckpoint = -1;
    int32_t period = 1;
    bool isBonusChunk = false;
    bool isLastChunk = false;
    bool isFirstChunk = false;
    bool isDangerChunk = false;
    Configs entities;
    Configs entitiesInGroups;

    // A shallow copy: its lists contain the same unit objects.
    std::shared_ptr<ChunkInfo> Clone() const;

    // Throws if the list of enemies is missing.
    static std::shared_ptr<ChunkInfo> Deserialize(const base::JsonValue& data);
    // Writes only the members. The caller opens and closes the JSON object.
    void Serialize(base::JsonWriter& writer) const;

    // Compares the name, the id and the visual, but not the enemies.
    int32_t CompareTo(const ChunkInfo& other) const;
    bool Equals(const ChunkInfo& other) const { return CompareTo(other) == 0; }
    int32_t GetHashCode() const;

    friend bool operator==(const ChunkInfo& a, const ChunkInfo& b) { return a.Equals(b); }
    friend std::strong_ordering operator<=>(const ChunkInfo& a, const ChunkInfo& b) {
        return a.CompareTo(b) <=> 0;
    }

protected:
    void State(base::Archive& ar) override;
};

}  // namespace battle

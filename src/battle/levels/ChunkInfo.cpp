/*
 * Moves a chunk between memory and JSON or an archive, and defines its identity. Deserialize() and
 * Serialize() use the same keys, so a written chunk can be read back. Comparison and hash use the
 * name, id and visual, not the units.
 */
#include "battle/levels/ChunkInfo.h"

#include <functional>
#include <tuple>

#include "base/json/JsonExtensions.h"
#include "battle/characters/EntityConfig.h"
#include "battle/characters/IdGenerator.h"
#include "battle/levels/ConfigLists.h"

namespace battle {

// The copy keeps the id, so it equals the original until one of them is changed.
std::shared_ptr<ChunkInfo> ChunkInfo::Clone() const { return std::make_shared<ChunkInfo>(*this); }

std::shared_ptr<ChunkInfo> ChunkInfo::Deserialize(const base::JsonValue& data) {
    auto chunk = std::make_shared<ChunkInfo>();
    GetString(data, "chunkName", chunk->chunkName);
    GetString(data, "chunkVisual", chunk->chunkVisual);
    GetBool(data, "isBonusChunk", chunk->isBonusChunk);
    GetBool(data, "isLastChunk", chunk->isLastChunk);
    GetBool(data, "isFirstChunk", chunk->isFirstChunk);
    GetBool(data, "isDangerChunk", chunk->isDangerChunk);
    GetInt(data, "minCheck", chunk->minCheckpoint);
    GetInt(data, "maxCheck", chunk->maxCheckpoint);
    GetInt(data, "period", chunk->period);
    if (data.Find("id")) {
        GetString(data, "id", chunk->id);
    } else {
        // A chunk without an id gets one here, as the id takes part in comparisons.
        chunk->id = IdGenerator::CreateId();
    }
    // Throws without this array, while a missing "entitiesInGroups" just leaves that list empty.
    chunk->entities = ConfigLists::ReadRequired(data, "entities");
    ConfigLists::Read(data, "entitiesInGroups", chunk->entitiesInGroups);
    return chunk;
}

void ChunkInfo::Serialize(base::JsonWriter& writer) const {
    WriteProperty(writer, "chunkName", chunkName);
    WriteProperty(writer, "chunkVisual", chunkVisual);
    WriteProperty(writer, "isBonusChunk", isBonusChunk);
    WriteProperty(writer, "isLastChunk", isLastChunk);
    WriteProperty(writer, "isFirstChunk", isFirstChunk);
    WriteProperty(writer, "isDangerChunk", isDangerChunk);
    WriteProperty(writer, "minCheck", minCheckpoint);
    WriteProperty(writer, "maxCheck", maxCheckpoint);
    WriteProperty(writer, "period", period);
    // A generated id goes only into the JSON: the method is const, so the chunk's own id stays
    // empty.
    WriteProperty(writer, "id", id.empty() ? IdGenerator::CreateId() : id);
    ConfigLists::Write(writer, "entities", entities);
    ConfigLists::Write(writer, "entitiesInGroups", entitiesInGroups);
}

int32_t ChunkInfo::CompareTo(const ChunkInfo& other) const {
    const auto order =
        std::tie(chunkName, id, chunkVisual) <=> std::tie(other.chunkName, other.id, other.chunkVisual);
    // Gives 1, 0 or -1: for a smaller chunk it is 0 - 1 = -1.
    return (order > 0) - (order < 0);
}

int32_t ChunkInfo::GetHashCode() const {
    const auto hash = [](const std::string& text) {
        return text.empty() ? 0 : static_cast<uint32_t>(std::hash<std::string>()(text));
    };
    // Unsigned arithmetic wraps instead of overflowing. Equal chunks get equal hashes, but
    // std::hash may differ between programs, so don't store the result.
    return static_cast<int32_t>((hash(chunkName) * 397) ^ hash(chunkVisual) ^ hash(id));
}

void ChunkInfo::State(base::Archive& ar) {
    ar.Id(id);
    ar(chunkName, chunkVisual, minCheckpoint, maxCheckpoint, period, isBonusChunk, isLastChunk, isFirstChunk,
       isDangerChunk, entities, entitiesInGroups);
}

}  // namespace battle

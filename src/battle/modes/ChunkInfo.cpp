/*
 * Copies, compares, hashes and saves chunks. Comparison and hash use the same three texts, so
 * chunks that compare as equal also share a hash.
 */
#include "battle/modes/ChunkInfo.h"

#include <functional>
#include <string_view>
#include <tuple>

#include "battle/world/EntityConfig.h"

namespace battle {

std::shared_ptr<ChunkInfo> ChunkInfo::Clone() const { return std::make_shared<ChunkInfo>(*this); }

int32_t ChunkInfo::CompareTo(const ChunkInfo& other) const {
    const auto order =
        std::tie(chunkName, id, chunkVisual) <=> std::tie(other.chunkName, other.id, other.chunkVisual);
    // Reduces the ordering to -1, 0 or 1.
    return (order > 0) - (order < 0);
}

int32_t ChunkInfo::GetHashCode() const {
    const auto hash = [](const std::string& text) {
        // Unsigned, so that the multiplication below wraps around. The standard library chooses
        // the hash, so it may differ between platforms.
        return text.empty() ? 0 : static_cast<uint32_t>(std::hash<std::string>()(text));
    };
    return static_cast<int32_t>((hash(chunkName) * 397) ^ hash(chunkVisual) ^ hash(id));
}

void ChunkInfo::State(math::Archive& ar) {
    ar(id, chunkName, chunkVisual, minCheckpoint, maxCheckpoint, period, isBonusChunk, isLastChunk,
       isFirstChunk, isDangerChunk, entities, entitiesInGroups);
}

}  // namespace battle

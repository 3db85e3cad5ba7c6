#pragma once

#include "battle/levels/BiomeType.h"
#include "battle/levels/ChunkInfo.h"

namespace battle {

using Chunks = FastList<std::shared_ptr<ChunkInfo>>;

// The three kinds of places on a survival run's way, and the chunks that are made for them.
enum class ChunkPlace : uint8_t { First, Base, Last };

bool IsOfPlace(const ChunkInfo& chunk, ChunkPlace place);
bool IsOfBiome(const ChunkInfo& chunk, BiomeType biome);

namespace SurvivalExtensions {

// The chunks that may come at such a place of a checkpoint's way, when it is the count-th of its kind. Below
// 0 the count doesn't matter.
Chunks FilterChunks(const Chunks& input, int32_t checkpoint, BiomeType biome, int32_t count,
                    ChunkPlace place);
// Puts copies of such chunks that the pool lacks back into it.
void FillChunks(const Chunks& master, Chunks& pool, int32_t checkpoint, BiomeType biome, ChunkPlace place);

}  // namespace SurvivalExtensions
}  // namespace battle

#pragma once

#include <memory>
#include <string_view>

#include "battle/levels/BiomeType.h"
#include "battle/levels/ChunkInfo.h"

namespace presentation {

// The names of the first and last stretches of a track, which depend on its biome.
namespace LevelBlock {

// The positions of the first two stretches along the track.
constexpr float startPosition1 = -13;
constexpr float startPosition2 = 12;

// The biome that most chunks belong to, or Forest if there is none.
battle::BiomeType GetBiomeByChunkName(const battle::FastList<std::shared_ptr<battle::ChunkInfo>>& chunks);
// The biome with whose name the chunk's name begins, or Forest.
battle::BiomeType GetBiomeByChunkName(std::string_view chunk);

std::string_view GetStart0Name(battle::BiomeType biome);
std::string_view GetStart1Name(battle::BiomeType biome);
std::string_view GetLast0Name(battle::BiomeType biome);

}  // namespace LevelBlock

}  // namespace presentation

#pragma once

#include <memory>
#include <string_view>

#include "battle/levels/BiomeType.h"
#include "battle/levels/ChunkInfo.h"

namespace presentation {

// How the stretches of a track are called: each biome has some to begin and to end with.
namespace LevelBlock {

// Where the two of the start lie.
constexpr float startPosition1 = -13;
constexpr float startPosition2 = 12;

// The biome that most of them belong to; Forest when there is none.
battle::BiomeType GetBiomeByChunkName(const battle::FastList<std::shared_ptr<battle::ChunkInfo>>& chunks);
// By the beginning of the name.
battle::BiomeType GetBiomeByChunkName(std::string_view chunk);

std::string_view GetStart0Name(battle::BiomeType biome);
std::string_view GetStart1Name(battle::BiomeType biome);
std::string_view GetLast0Name(battle::BiomeType biome);

}  // namespace LevelBlock

}  // namespace presentation

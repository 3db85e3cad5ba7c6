/*
 * Derives a biome from chunk names and looks up the stretches that open and close its track,
 * falling back to the forest.
 */
#include "presentation/landscape/LevelBlock.h"

#include <algorithm>

#include "base/text/EnumNames.h"

namespace presentation::LevelBlock {

using battle::BiomeType;

namespace {

// All biomes in order, with None at the end.
constexpr auto& biomes = base::EnumEntries<BiomeType>;

struct Names {
    std::string_view start0, start1, last0;
};

// GetNames uses the value of a BiomeType as the index, so the rows must keep the order of the
// enum.
constexpr Names biomesStartLast[] = {
    {"ForestGate2Closed", "ForestGate3", "ForestGate1Closed"},
    {"ElfGate2Closed", "ElfGate3", "ElfGate2Closed"},
    {"SandGate1Closed", "SandGate1", "SandGate6Closed"},
    {"CB_Module_1_Start", "CB_Module_1_v1", "CB_Module_6"},
    {"SwampBiome_Start_2", "SwampBiome_Start_1", "SwampBiome_Start_2_Finish"},
    {"LavaBiome_Start_1", "LavaBiome_Start_2", "LavaBiome_Start_1"},
    {"Snow_Start1", "Snow_Start2", "Snow_Start2"},
};
// BiomeType::None gets the stretches of the forest.
const Names& GetNames(BiomeType biome) {
    const auto index = static_cast<size_t>(biome);
    // A value past the last row takes row 0, and so does a negative one, because the cast makes it
    // huge.
    return biomesStartLast[index < std::size(biomesStartLast) ? index : 0];
}

}  // namespace

BiomeType GetBiomeByChunkName(const battle::FastList<std::shared_ptr<battle::ChunkInfo>>& chunks) {
    // A chunk counts for a biome if its visual contains the name anywhere, so one chunk can count
    // for several.
    const auto count = [&](const base::EnumEntry<BiomeType>& biome) {
        return std::ranges::count_if(chunks, [&](const auto& chunk) {
            return chunk->chunkVisual.find(biome.name) != std::string::npos;
        });
    };
    // On a tie max_element returns the earliest entry. Without chunks all counts are 0, so the
    // first biome wins.
    const BiomeType most = std::ranges::max_element(biomes, {}, count)->value;
    return most == BiomeType::None ? BiomeType::Forest : most;
}

BiomeType GetBiomeByChunkName(std::string_view chunk) {
    const auto found =
        std::ranges::find_if(biomes, [&](const auto& biome) { return chunk.starts_with(biome.name); });
    return found == biomes.end() ? BiomeType::Forest : found->value;
}

std::string_view GetStart0Name(BiomeType biome) { return GetNames(biome).start0; }
std::string_view GetStart1Name(BiomeType biome) { return GetNames(biome).start1; }
std::string_view GetLast0Name(BiomeType biome) { return GetNames(biome).last0; }

}  // namespace presentation::LevelBlock

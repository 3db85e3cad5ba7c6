#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

namespace battle {

// The landscapes of survival runs. ChunkInfo::chunkVisual begins with the name of the biome.
enum class BiomeType : int32_t { None = -1, Forest, Elf, Sand, Cave, Swamp, Lava, Snow };
BOOST_DESCRIBE_ENUM(BiomeType, Forest, Elf, Sand, Cave, Swamp, Lava, Snow, None)

}  // namespace battle

#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace map {

// Trees, mountains or other things on the land: their size and their pictures.
struct Growth {
    double size = 1;
    std::vector<std::string> pictures;
};

// A single thing near the last tower of the campaign. Its place is relative to the tower.
struct Landmark {
    std::string picture;
    double x, y, size;
};

struct Biome {
    std::string name;
    std::string ground, road, river, bank, bridge, tower;
    std::string patches;
    double patchShare = 0, patchSize = 1;
    Growth wood, heights, sights, floor;
    // These two are empty except in the last biome.
    std::string plaza;
    std::vector<Landmark> lair;
};

// Reads the table that we write by hand. Throws tables::TableError.
std::vector<Biome> ReadBiomes(std::string_view text);

}  // namespace map

#pragma once

#include <array>
#include <set>
#include <string>
#include <vector>

#include "ArtTable.h"
#include "Packer.h"

namespace art {

// A picture as the game draws it. As everywhere in the engine, fractions and margins count from the bottom
// left.
struct Sprite {
    std::string name;
    // The index in Atlas::pictures. Sprites that look the same share a picture.
    size_t picture = 0;
    // The size including empty edges, which aren't in the atlas.
    int width = 0, height = 0;
    // Left, bottom, right, top.
    std::array<int, 4> margin{};
    double pivotX = 0, pivotY = 0;
    // The widths of the edges that keep their size when the sprite is stretched, in the order of the margin.
    std::array<int, 4> border{};
    // 200 for a sprite that was doubled, so that it keeps its size in the game.
    int pixelsPerUnit = 100;
};

struct SpriteAnimation {
    std::string name;
    double rate = 1;
    bool loop = false;
    // Names of sprites.
    std::vector<std::string> frames;
};

struct Atlas {
    std::vector<Picture> pictures;
    // For each picture, the name of the group with which it may share pages.
    std::vector<std::string> companies;
    std::vector<Sprite> sprites;
    std::vector<SpriteAnimation> animations;
    // Pictures that become textures of their own, by name.
    std::vector<std::pair<std::string, Picture>> textures;
    // The names of textures that repeat.
    std::set<std::string> repeating;
    std::vector<std::pair<std::string, Picture>> loneSprites;
    // Missing pictures and symbols, with their lines in the table.
    std::vector<std::pair<int, std::string>> warnings;
};

// The margin around each picture, in pixels. It keeps neighbours apart even at a quarter of the size.
constexpr int spriteMargin = 4;

// Reads each picture from the first folder that has it, and symbols and emoji from their fonts. A missing
// picture is replaced by the name of its entry.
Atlas MakeAtlas(const std::vector<Entry>& entries, const std::vector<std::string>& folders,
                const std::string& symbolFont = {}, const std::string& emojiFont = {});

std::vector<Picture> DrawPages(const Atlas& atlas, const Packing& packing);

// The JSON text that says where each sprite lies. Everything counts pixels from the lower left:
//     {"SpriteAtlas": {
//      "pages": ["PAGES-0.png"],
//      "sprites": {NAME: {"page": 0, "rect": [x, y, width, height], "margin": [left, bottom, right, top],
//                         "size": [width, height] with the margin, "pivot": [x, y] as fractions of the size,
//                         "border": like the margin, what keeps its size, "pixelsPerUnit": if not 100}},
//      "animations": {NAME: {"rate": frames a second, "loop": true, "frames": [NAME of a sprite]}}}}
std::string Describe(const Atlas& atlas, const Packing& packing, const std::string& pages);

}  // namespace art

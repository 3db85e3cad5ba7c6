#pragma once

#include <array>
#include <set>
#include <string>
#include <vector>

#include "ArtTable.h"
#include "Packer.h"

namespace art {

// A picture as the game draws it. Like everywhere in the
// engine, fractions and margins count from the bottom left.
struct Sprite {
    std::string name;
    // Its number in Atlas::pictures. Sprites that look the same share one.
    size_t picture = 0;
    // With the empty edges, which aren't in the atlas.
    int width = 0, height = 0;
    // Left, bottom, right, top.
    std::array<int, 4> margin{};
    double pivotX = 0, pivotY = 0;
    // So many pixels from each edge keep their size when the sprite is stretched.
    std::array<int, 4> border{};
    // A doubled one is no larger in the game.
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
    // With whom each of them shares a page; those without a name lie together.
    std::vector<std::string> companies;
    std::vector<Sprite> sprites;
    std::vector<SpriteAnimation> animations;
    // By their names, those that stand alone.
    std::vector<std::pair<std::string, Picture>> textures;
    // Those of them that go on at their opposite sides.
    std::set<std::string> repeating;
    std::vector<std::pair<std::string, Picture>> loneSprites;
    // What was missing, with its line in the table.
    std::vector<std::pair<int, std::string>> warnings;
};

// So many pixels around each picture in a page keep its neighbours out of it, also at a quarter of the size.
constexpr int spriteMargin = 4;

// Takes the pictures from the folder, and symbols and emoji from their fonts. A missing one is replaced by
// its entry's name.
Atlas MakeAtlas(const std::vector<Entry>& entries, const std::string& folder,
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

#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "../TableText.h"
#include "Picture.h"
#include "Shape.h"

namespace art {

using tables::TableError;

// Units of each side wear its color.
struct Side {
    std::string name;
    Pixel color;
};

struct Settings {
    std::vector<Side> sides;
    bool cutShadow = false;
    // Icons stand on a black ground, which isn't to be seen.
    bool cutBlack = false;
    // Where a picture stands: so many pixels below its center.
    int foot = 0;
    // It stands where its first picture ends.
    bool hasOwnFoot = false;
    // Larger pictures are shrunk to it. 0 for none.
    int fit = 0;
    // The same for higher ones, however wide they are.
    int high = 0;
    // The entry on whose picture all lie, in its middle. Empty for none.
    std::string base;
    // An entry's pictures are tiles of a ground.
    bool ground = false;
    // Empty edges are no part of the sprite.
    bool trim = false;
    // Twice as large, with smooth outlines.
    bool isDoubled = false;
    // By so many degrees all colors but that of the side are turned.
    int hue = 0;
    bool isGrey = false;
    // Wider pictures lose what lies beyond, the same on both sides. 0 for none.
    int width = 0;
    // What a picture's sides cut off fades out towards them.
    bool hasSoftSides = false;
    // Textures of their own, and not sprites of the atlas. Ground repeats, and so do symbols, which stand
    // like the dark fields of a chessboard.
    bool isAlone = false;
    // Sprites, but each with a texture of its own.
    bool hasOwnTexture = false;
    // The pictures of a line, of each side for itself, lie on pages of their own.
    bool hasOwnPage = false;
};

struct Frame {
    // The file, from the folder of all pictures, without its ending, or a character of the emoji font. Empty
    // for an entry without pictures.
    std::string picture;
    int raised = 0;
    // A foot, by so many pixels; below 0 the right one.
    int lifted = 0;
    int tipped = 0;
};

struct Animation {
    std::string name;
    // Frames a second.
    double rate = 1;
    // Steps of the battle until the picture comes that shows the blow. 0 when none does.
    int delay = 0;
    bool loop = false;
    std::vector<Frame> frames;
};

// A part of a picture, around a face.
struct Bust {
    int x = 0, y = 0;
    int size = 0;
};

struct Entry {
    std::string name;
    int line = 0;
    Settings settings;
    std::optional<Bust> bust;
    // Of cloth and armour.
    std::optional<Pixel> dye;
    // What an entry without animations shows: a picture, or the tiles of a ground.
    std::vector<Frame> still;
    std::vector<Animation> animations;
    // In place of pictures.
    std::optional<Shape> shape;
};

// Whether a picture is a character of the emoji font and no file.
bool IsEmoji(std::string_view picture);

// Reads the text of a table. assets/art/heroes.txt explains the form. Throws TableError.
std::vector<Entry> ReadTable(std::string_view text);

}  // namespace art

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

// A side of the battle, whose units wear its color.
struct Side {
    std::string name;
    Pixel color;
};

struct Settings {
    std::vector<Side> sides;
    bool cutShadow = false;
    // Whether the black background of icons becomes transparent.
    bool cutBlack = false;
    // How many pixels below the center of a picture the ground is.
    int foot = 0;
    // Whether "foot" is taken from the lower end of the entry's first picture.
    bool hasOwnFoot = false;
    // The size to which larger pictures are shrunk; 0 for none.
    int fit = 0;
    // The height to which higher pictures are shrunk; 0 for no limit.
    int high = 0;
    // The entry on whose picture all following ones are centered, such as a shield. Empty for none.
    std::string base;
    // Whether the pictures of an entry are tiles, which together make a ground.
    bool ground = false;
    // Whether empty edges are cut off the sprite.
    bool trim = false;
    // Whether pictures are doubled in size, with smooth outlines.
    bool isDoubled = false;
    // By how many degrees the hue of all colors is turned, except for the side's color.
    int hue = 0;
    bool isGrey = false;
    // The width to which wider pictures are cut, the same on both sides; 0 for none.
    int width = 0;
    // Whether a picture fades out towards sides that cut something off.
    bool hasSoftSides = false;
    // Whether entries become textures instead of sprites in the atlas. Those of grounds and symbols repeat,
    // symbols in a chessboard pattern.
    bool isAlone = false;
    // Whether each sprite has a texture of its own.
    bool hasOwnTexture = false;
    // Whether each line of the table has its own pages in the atlas, separately for each side.
    bool hasOwnPage = false;
};

struct Frame {
    // A file below the folder of pictures, without its extension, or an emoji. Empty for entries without one.
    std::string picture;
    int raised = 0;
    // By how many pixels the left foot is lifted; below 0 the right one.
    int lifted = 0;
    int tipped = 0;
};

struct Animation {
    std::string name;
    // Frames a second.
    double rate = 1;
    // Steps of the battle until the picture that shows the hit; 0 for none.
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
    // The new color of cloth and armour.
    std::optional<Pixel> dye;
    // The picture of an entry without animations, or the tiles of a ground.
    std::vector<Frame> still;
    std::vector<Animation> animations;
    // The shape to draw instead of pictures.
    std::optional<Shape> shape;
};

// Whether a picture is a character of the emoji font and no file.
bool IsEmoji(std::string_view picture);

// Reads the text of a table. assets/art/heroes.txt explains the form. Throws TableError.
std::vector<Entry> ReadTable(std::string_view text);

}  // namespace art

#pragma once

#include <array>
#include <string>

#include "Picture.h"

namespace art {

class SymbolFont;

// A rectangle with round corners, to be stretched between its borders, or a symbol.
struct Shape {
    std::string symbol;  // its name in the font; empty for a rectangle
    std::string ground;  // a darker symbol that shows through the holes of this one; empty for none
    int size = 64;       // of the symbol
    int radius = 0;
    int hollow = 0;  // the radius of the round cuts at its corners
    int line = 0;    // the width of its outline if only that is drawn; 0 for a filled shape
    int soft = 0;    // the number of pixels over which the edge fades out
    int shade = 0;   // how much darker it is at the bottom, in percent
    int edge = 0;    // the width of a dark outline, which lies around a symbol and inside a rectangle
    int lip = 0;     // the height of its front side, which makes it look thick
    int gloss = 0;   // the height of a light line below the upper edge
    int up = 0, down = 0, left = 0, right = 0;  // how far an arrow stands out in the middle of that side
    Pixel tint{255, 255, 255, 255};
    int opacity = 100;  // in percent
    // The part of the shape that is kept. The other parts can be made by mirroring it.
    enum class Part { whole, half, corner } part = Part::whole;
};

// Returns the borders that keep their size when the shape is stretched: left, bottom, right, top.
std::array<int, 4> BorderOf(const Shape& shape);
Picture DrawShape(const Shape& shape);
// Returns an empty picture if the font has no such symbol.
Picture DrawSymbol(const Shape& shape, const SymbolFont& font);

}  // namespace art

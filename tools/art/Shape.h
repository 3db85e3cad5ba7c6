#pragma once

#include "Picture.h"

namespace art {

// A white rectangle with round corners, to be tinted and stretched between its borders.
struct Shape {
    int radius = 0;
    int line = 0;   // the width of its outline, which is all that is seen; 0 for a filled one
    int soft = 0;   // over so many pixels the edge fades out
    int shade = 0;  // how much darker it is at the bottom, in percent
};

// What keeps its size when the shape is stretched, from each edge.
int BorderOf(const Shape& shape);
Picture DrawShape(const Shape& shape);

}  // namespace art

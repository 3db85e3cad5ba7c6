#pragma once

#include "Picture.h"

namespace art {

// Makes a small picture twice as large. Where an edge runs aslant through a pixel, its corner takes the color
// beyond the edge: steps become lines, and nothing gets blurred.
Picture Double(const Picture& picture);

}  // namespace art

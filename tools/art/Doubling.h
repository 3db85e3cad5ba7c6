#pragma once

#include "Picture.h"

namespace art {

// Makes a small picture twice as large without blurring it. Where a slanted edge runs through a pixel, the
// corner takes the color beyond the edge, so that steps become lines.
Picture Double(const Picture& picture);

}  // namespace art

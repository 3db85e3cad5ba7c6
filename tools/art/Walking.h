#pragma once

#include "Picture.h"

namespace art {

// Lifts the left foot in the picture by this many pixels, or the right one if the number is negative, and
// shortens its shin. Objects that hang beside the feet stay as they are.
Picture LiftFoot(const Picture& picture, int pixels);

}  // namespace art

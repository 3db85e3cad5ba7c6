#pragma once

#include "Picture.h"

namespace art {

// Lifts one foot of a figure by this many pixels, and shortens its shin: the left one of the picture, or with
// a number below 0 the right one. Objects that hang beside the feet stay as they are.
Picture LiftFoot(const Picture& picture, int pixels);

}  // namespace art

#pragma once

#include "Picture.h"

namespace art {

// Lifts one foot of a figure by so many pixels, and shortens its shin: the left one of the picture, or with a
// number below 0 the right one. What hangs beside the feet stays as it is.
Picture LiftFoot(const Picture& picture, int pixels);

}  // namespace art

#pragma once

#include "Picture.h"

namespace art {

// Replaces the shades of magenta, in which the pictures
// show whose a unit is, by the same shades of the color.
void ReplaceTeamColor(Picture& picture, Pixel color);

}  // namespace art

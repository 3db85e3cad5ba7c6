#pragma once

#include "Picture.h"

namespace art {

// Replaces the shades of magenta, in which the pictures show whose a unit is,
// by the same shades of the color.
void ReplaceTeamColor(Picture& picture, Pixel color);

// Turns the colors of everything else around the circle of hues, as bright as they are.
// With a strength of 0 they become grey.
void TurnColors(Picture& picture, int degrees, double strength = 1);

// Gives cloth and armour the color, in their own light and shade. Skin stays as it is, and hair nearly so.
void Dye(Picture& picture, Pixel color);

}  // namespace art

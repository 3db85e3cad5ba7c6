#pragma once

#include "Picture.h"

namespace art {

// Replaces magenta, which marks the color of a unit's side in the pictures, by the same shades of "color".
void ReplaceTeamColor(Picture& picture, Pixel color);

// Rotates all hues except that magenta, and keeps the brightness. With a strength of 0, colors become grey.
void TurnColors(Picture& picture, int degrees, double strength = 1);

// Gives cloth and armour the color, in their own light and shade. Skin stays as it is, and hair nearly so.
void Dye(Picture& picture, Pixel color);

}  // namespace art

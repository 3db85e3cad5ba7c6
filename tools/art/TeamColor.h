#pragma once

#include "Picture.h"

namespace art {

// Replaces the shades of magenta that mark the side's color in a picture by the same shades of this color.
void ReplaceTeamColor(Picture& picture, Pixel color);

// Turns the hue of all other colors, and keeps their brightness. With a strength of 0 they become grey.
void TurnColors(Picture& picture, int degrees, double strength = 1);

// Gives cloth and armour the color, in their own light and shade. Skin stays as it is, and hair nearly so.
void Dye(Picture& picture, Pixel color);

}  // namespace art

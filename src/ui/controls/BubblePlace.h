#pragma once

#include "engine/canvas/RectTransform.h"

// Where the bubbles that point at something may lie.
namespace ui {

// The screen without what a notch or a bar hides, in pixels.
engine::Rect GetSafeScreen();
// The same on a canvas that covers the screen, less a narrow border.
engine::Rect GetBubbleRoom(const engine::RectTransform& canvas);

// Lets a bubble of that canvas point with its arrow, which stands at a fraction of its sides, at a point of
// the canvas. As far as it must, the bubble moves along the arrow's side (0 is x, 1 is y) to keep the arrow
// off its corners, and then anywhere to be whole on the screen. Tells where the arrow is after that.
glm::vec2 PlaceBubble(const engine::RectTransform& canvas, engine::RectTransform& bubble,
                      const glm::vec2& point, glm::vec2 arrow, int along, float arrowOffset);

}  // namespace ui

#pragma once

#include "engine/canvas/RectTransform.h"

// Where the bubbles that point at something may lie.
namespace ui {

// What lies on top: a dialog, or the screen below them all. A bubble ends when that changes.
engine::Handle GetPage();
// The screen without what a notch or a bar hides, in pixels.
engine::Rect GetSafeScreen();
// The same on a canvas that covers the screen, less a narrow border.
engine::Rect GetBubbleRoom(const engine::RectTransform& canvas);

// Lets a bubble of that canvas point at one of its points. The arrow stands at that fraction of the bubble's
// sides; along x (0) or y (1) it gives way to keep off the corners, and all of the bubble on the screen.
// Tells where the arrow is then.
glm::vec2 PlaceBubble(const engine::RectTransform& canvas, engine::RectTransform& bubble,
                      const glm::vec2& point, glm::vec2 arrow, int along, float arrowOffset);

}  // namespace ui

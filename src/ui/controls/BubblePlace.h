#pragma once

#include "engine/canvas/RectTransform.h"

// Placement of the bubbles that point at something.
namespace ui {

// Returns the topmost dialog, or the stack if no dialog is open. A bubble closes when this changes.
engine::Handle GetPage();
// Returns the safe area of the screen, in pixels.
engine::Rect GetSafeScreen();
// Returns the safe area in the space of a full-screen canvas, less a narrow border.
engine::Rect GetBubbleRoom(const engine::RectTransform& canvas);

// Places a bubble on its canvas so that it points at "point". "arrow" is the position of the arrow in the
// bubble, from 0 to 1 on both axes. Along x (0) or y (1) it is adjusted to keep the arrow off the corners,
// and the bubble on the screen. Returns the adjusted position.
glm::vec2 PlaceBubble(const engine::RectTransform& canvas, engine::RectTransform& bubble,
                      const glm::vec2& point, glm::vec2 arrow, int along, float arrowOffset);

}  // namespace ui

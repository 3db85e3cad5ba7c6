#pragma once

#include "engine/canvas/RectTransform.h"

// Placement of the bubbles that point at something.
namespace ui {

// Returns the topmost dialog or, if none is open, the dialog stack. Bubbles close when the result changes.
engine::Handle GetPage();
// Returns the safe area of the screen, in pixels.
engine::Rect GetSafeScreen();
// Returns the safe area in the space of a full-screen canvas, less a narrow border.
engine::Rect GetBubbleRoom(const engine::RectTransform& canvas);

// Places a bubble on its canvas so that its arrow points at "point". "arrow" is the wanted position of the
// arrow in the bubble, from 0 to 1 on both axes. On the axis "along" (0: x, 1: y) the arrow moves if it would
// touch a corner, or if the bubble would leave the screen. Returns the final position.
glm::vec2 PlaceBubble(const engine::RectTransform& canvas, engine::RectTransform& bubble,
                      const glm::vec2& point, glm::vec2 arrow, int along, float arrowOffset);

}  // namespace ui

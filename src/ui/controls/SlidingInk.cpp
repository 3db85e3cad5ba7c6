/*
 * Blends the color of each text between two colors in every late update, by its horizontal
 * distance from the center of the slider.
 */
#include "ui/controls/SlidingInk.h"

#include <algorithm>
#include <cmath>

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(SlidingInk);

void SlidingInk::OnLateUpdate() {
    if (!slider || !texts) return;
    for (engine::Text* text : texts->FindComponentsBelow<engine::Text>()) Paint(*text);
}

void SlidingInk::Paint(engine::Text& text) {
    const float width = slider->GetSize().x;
    const engine::Rect box = engine::GetBounds(text.GetRect(), *slider);
    const float away = std::abs(box.GetCenter().x - slider->GetRect().GetCenter().x);
    // For a slider 100 wide, a text is fully inked up to 25 from the center, half at 50 and not at
    // all from 75.
    const float covered = width > 0 ? std::clamp(1.5f - 2 * away / width, 0.0f, 1.0f) : 0;
    text.SetColor(glm::mix(paper, ink, covered));
}

}  // namespace ui

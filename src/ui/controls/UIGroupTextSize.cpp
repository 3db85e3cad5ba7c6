/*
 * Levels the font size of a group of texts: one pass finds the minimum, a second applies it to
 * hidden texts too.
 */
#include "ui/controls/UIGroupTextSize.h"

#include <algorithm>
#include <cmath>

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UIGroupTextSize);

void UIGroupTextSize::UpdateSizeText() {
    float size = static_cast<float>(maxSize);
    for (const auto& text : texts) {
        engine::RebuildLayoutNow(text->GetRect());
        if (text->GetSceneObject().IsActiveInHierarchy()) size = std::min(size, text->GetFontSize());
    }
    // Rounds to a whole size; 17.6 becomes 18.
    size = std::nearbyint(size);
    for (const auto& text : texts) {
        text->SetFontSize(size);
        text->SetMaxSize(size);
    }
}

}  // namespace ui

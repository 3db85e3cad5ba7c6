/*
 * Sizes the content for its items and logs each new scroll position.
 */
#include "ui/lists/UISimpleList.h"

#include <fmt/format.h>

#include "engine/core/Log.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UISimpleList);

void UISimpleList::OnCreated() {
    UpdateSize();
    if (!scrollRect) return;
    scrollRect->valueChanged.Add(this, [](const glm::vec2& position) {
        engine::LogInfo(fmt::format("Position = ({:.2f}, {:.2f})", position.x, position.y));
    });
}

void UISimpleList::UpdateSize() {
    // 20 items of 100 make it 2000 high; the 0 leaves its width to the anchors.
    if (content) content->SetSizeDelta({0, itemSize * static_cast<float>(itemsCount)});
}

}  // namespace ui

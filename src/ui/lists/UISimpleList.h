#pragma once

#include "engine/scroll/ScrollView.h"

namespace ui {

// Adjusts the height of a list's content to a number of equal items, which the owner of the list creates.
class UISimpleList : public engine::RectComponent {
public:
    void OnCreated() override;

private:
    void UpdateSize();

    engine::Ref<engine::ScrollView> scrollRect;
    engine::Ref<engine::SceneObject> itemTemplate;
    engine::Ref<engine::RectTransform> content, viewport;
    int64_t itemsCount = 0;
    float itemSize = 100;

    ENGINE_CLASS(UISimpleList, (engine::RectComponent),
                 (scrollRect, itemTemplate, content, viewport, itemsCount, itemSize, UpdateSize))
};

}  // namespace ui

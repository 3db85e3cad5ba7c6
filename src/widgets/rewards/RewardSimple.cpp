/*
 * Shows or hides one amount in a row of rewards, fits its width to the content, and finds such an
 * item by its type.
 */
#include "widgets/rewards/RewardSimple.h"

#include "engine/layout/LayoutElement.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace widgets {

ENGINE_TYPE(RewardSimple);
ENGINE_TYPE(RewardSimpleContainer);

void RewardSimple::InitializeItem(bool active, const std::string& value) {
    if (active) text->SetText(value);
    content->SetActive(active);
    // The width is measured after this rebuild, so that it belongs to the new text. An inactive
    // item gets the width 0.
    engine::RebuildLayoutNow(GetRect());
    const float width = active ? engine::GetLayoutSize(*content, 0).preferred : 0;
    GetRect().SetSize(0, width);
    foundation::GetOrAddComponent<engine::LayoutElement>(GetSceneObject()).SetMinSize(0, width);
    if (emptyForLayoutGroup) emptyForLayoutGroup->SetActive(active);
}

RewardSimple* RewardSimpleContainer::GetItem(ItemTypeEnum type) const {
    for (const auto& item : list)
        if (item->ItemType() == type) return item.Get();
    return nullptr;
}

}  // namespace widgets

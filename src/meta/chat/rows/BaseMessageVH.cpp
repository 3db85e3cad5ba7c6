/*
 * Gives a plain row the height of its gap, or 0 if its model is no gap, and switches the content
 * of a row on and off.
 */
#include "meta/chat/rows/BaseMessageVH.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace meta {

ENGINE_TYPE(BaseMessageVH);

void BaseMessageVH::UpdateSize() {
    const auto* const gap = dynamic_cast<const net::SpacingMessageModel*>(model.get());
    GetRect().SetSize(1, gap ? gap->GetSpacing() : 0);
}

void BaseMessageVH::SetVisibleMyItemInList(bool isVisible) {
    // A row without a container has no content to hide, so nothing happens.
    if (container) foundation::SetActiveIfNot(&container->GetSceneObject(), isVisible);
}

}  // namespace meta

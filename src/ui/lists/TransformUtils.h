#pragma once

#include "engine/scene/SceneObject.h"

namespace ui::TransformUtils {

// Destroys all children at the end of the frame.
inline void RemoveChildren(const engine::SceneObject& container) {
    for (const auto& child : container.GetChildren()) engine::Destroy(child.get());
}

}  // namespace ui::TransformUtils

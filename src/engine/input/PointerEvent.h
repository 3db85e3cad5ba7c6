#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/scene/Camera.h"
#include "engine/scene/SceneObject.h"

namespace engine {

enum class PointerButton { Primary, Secondary, Middle };

// Something that lies under a pointer.
struct PointerHit {
    Ref<SceneObject> object;
    Ref<Camera> camera;  // through which it is seen; none for an overlay

    explicit operator bool() const { return bool(object); }
};

// What one finger or mouse button does. It is the same record from press to release, and handlers may change
// it. Positions are pixels of the screen from the lower left.
struct PointerEvent {
    int pointer = 0;  // fingers count from 0, as which the left mouse button appears, too
    PointerButton button = PointerButton::Primary;
    glm::vec2 position{0};
    glm::vec2 delta{0};  // since the last frame
    glm::vec2 pressPosition{0};
    glm::vec2 scrollDelta{0};

    // What lies on top under it.
    PointerHit hit = {};
    // Through which the pressed object is seen; none for an overlay.
    Ref<Camera> pressCamera = {};
    Ref<SceneObject> pressTarget = {};
    Ref<SceneObject> clickTarget = {};
    Ref<SceneObject> dragTarget = {};
    std::vector<Ref<SceneObject>> entered = {};  // what lies on top, and all above it in the tree

    bool isDragging = false;
    bool isEligibleForClick = false;
    // Whether the pointer has to move some way before a drag begins.
    bool useDragThreshold = true;
};

}  // namespace engine

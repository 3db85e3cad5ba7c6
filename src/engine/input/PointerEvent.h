#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/scene/Camera.h"
#include "engine/scene/SceneObject.h"

namespace engine {

enum class PointerButton { Primary, Secondary, Middle };

// An object under a pointer.
struct PointerHit {
    Ref<SceneObject> object;
    Ref<Camera> camera;  // shows the object; null for an overlay canvas

    explicit operator bool() const { return bool(object); }
};

// The state of a finger or mouse button. All handlers from press to release get the same object, and may
// change it. Positions are in pixels from the lower left of the screen.
struct PointerEvent {
    int pointer = 0;  // fingers from 0; mouse buttons: 0 is left, -1 right, -2 middle
    PointerButton button = PointerButton::Primary;
    glm::vec2 position{0};
    glm::vec2 delta{0};  // since the last frame; in OnBeginDrag(), since the press
    glm::vec2 pressPosition{0};
    glm::vec2 scrollDelta{0};

    // The topmost object under the pointer.
    PointerHit hit = {};
    // The camera that shows the pressed object, or null for an overlay.
    Ref<Camera> pressCamera = {};
    Ref<SceneObject> pressTarget = {};
    Ref<SceneObject> clickTarget = {};
    Ref<SceneObject> dragTarget = {};
    std::vector<Ref<SceneObject>> entered = {};  // the topmost object and all its ancestors

    bool isDragging = false;
    bool isEligibleForClick = false;
    // Whether the pointer has to move some way before a drag begins.
    bool useDragThreshold = true;
};

}  // namespace engine

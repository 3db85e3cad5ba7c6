#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/SceneObject.h"

// Small things that many components do to scene objects.
namespace foundation {

// Leaves the object alone when it is so already.
void SetActiveIfNot(engine::SceneObject* object, bool state);
void SetLayer(engine::SceneObject* object, uint8_t layer, bool includeChildren = true);

template <class T>
T& GetOrAddComponent(engine::SceneObject& object) {
    T* found = object.FindComponent<T>();
    return found ? *found : object.AddComponent<T>();
}

// Counter-clockwise.
glm::vec2 RotateVector(const glm::vec2& vector, float degrees);

// A finger is down, or a mouse button went down in this frame.
bool IsAnyTouchDetected();

}  // namespace foundation

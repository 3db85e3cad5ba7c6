#pragma once

#include <glm/vec2.hpp>

#include "engine/scene/SceneObject.h"

// Helpers for scene objects and input that many components use.
namespace foundation {

// Does nothing if the object is null or in that state already.
void SetActiveIfNot(engine::SceneObject* object, bool state);
void SetLayer(engine::SceneObject* object, uint8_t layer, bool includeChildren = true);

template <class T>
T& GetOrAddComponent(engine::SceneObject& object) {
    T* found = object.FindComponent<T>();
    return found ? *found : object.AddComponent<T>();
}

// Rotates the vector counter-clockwise.
glm::vec2 RotateVector(const glm::vec2& vector, float degrees);

// Whether a finger is down, or a mouse button was pressed in this frame.
bool IsAnyTouchDetected();

}  // namespace foundation

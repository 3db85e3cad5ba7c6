/*
 * Small stateless helpers that switch and layer scene objects, rotate vectors and poll the input;
 * the two that take an object pointer accept null.
 */
#include "foundation/SceneHelpers.h"

#include <algorithm>
#include <glm/gtx/rotate_vector.hpp>

#include "engine/Engine.h"
#include "engine/input/Input.h"

namespace foundation {

void SetActiveIfNot(engine::SceneObject* object, bool state) {
    if (object && object->IsActive() != state) object->SetActive(state);
}

void SetLayer(engine::SceneObject* object, uint8_t layer, bool includeChildren) {
    if (!object) return;
    object->layer = layer;
    if (!includeChildren) return;
    // Leaves includeChildren at its default of true, so the recursion reaches the whole subtree
    // and not only the direct children.
    for (const auto& child : object->GetChildren()) SetLayer(child.get(), layer);
}

glm::vec2 RotateVector(const glm::vec2& vector, float degrees) {
    return glm::rotate(vector, glm::radians(degrees));
}

bool IsAnyTouchDetected() {
    const engine::Input& input = engine::Engine::Get().input;
    return !input.GetTouches().empty() ||
           std::ranges::count(input.GetButtons(), engine::TouchPhase::Began, &engine::Touch::phase) > 0;
}

}  // namespace foundation

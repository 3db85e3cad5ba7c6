/*
 * Copies the main camera's rotation to the object, and keeps the sign of its x scale in step with
 * the mirrored flag.
 */
#include "engine/scene/Billboard.h"

#include <cmath>

#include "engine/scene/Camera.h"
#include "engine/scene/Light.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Billboard);
ENGINE_TYPE(Light);

void Billboard::SetMirrored(bool value) {
    isMirrored = value;
    Mirror();
}

void Billboard::Mirror() {
    glm::vec3 scale = GetTransform().GetLocalScale();
    // The absolute value keeps repeated calls from flipping back: 2 and -2 both give -2 if
    // mirrored.
    const float x = isMirrored ? -std::abs(scale.x) : std::abs(scale.x);
    if (scale.x == x) return;
    scale.x = x;
    GetTransform().SetLocalScale(scale);
}

void Billboard::OnFace() {
    if (const Camera* camera = Camera::GetMain())
        GetTransform().SetRotation(camera->GetTransform().GetRotation());
}

}  // namespace engine

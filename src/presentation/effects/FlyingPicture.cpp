/*
 * Gives a picture the camera's rotation, and then rolls it around the view axis until its top
 * points along the flight of its parent object.
 */
#include "presentation/effects/FlyingPicture.h"

#include <cmath>

#include "engine/scene/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(FlyingPicture);

void FlyingPicture::OnFace() {
    const engine::Camera* const camera = engine::Camera::GetMain();
    const engine::SceneObject* const shot = GetSceneObject().GetParent();
    if (!camera || !shot) return;
    const glm::quat facing = camera->GetTransform().GetRotation();
    const glm::vec3 flight = glm::conjugate(facing) * shot->GetTransform().GetForward();
    // The depth of the flight is ignored. A flight to the right, (1, 0), gives atan2 = 90 degrees,
    // and the roll of -90 degrees turns the top from up to right.
    GetTransform().SetRotation(facing * glm::angleAxis(-std::atan2(flight.x, flight.y), glm::vec3(0, 0, 1)));
}

}  // namespace presentation

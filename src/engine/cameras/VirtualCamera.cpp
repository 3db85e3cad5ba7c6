/*
 * Keeps the list of enabled virtual cameras and moves each camera's object after the transform it
 * follows. Enabling adds a camera at the end and disabling removes it without reordering the
 * others, which the choice between equal priorities relies on.
 */
#include "engine/cameras/VirtualCamera.h"

#include <algorithm>

#include "engine/scene/Transform.h"
#include "engine/scroll/Motion.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(VirtualCamera);

namespace {

std::vector<VirtualCamera*> enabledCameras;

}  // namespace

const std::vector<VirtualCamera*>& VirtualCamera::GetAll() { return enabledCameras; }

void VirtualCamera::OnEnabled() {
    enabledCameras.push_back(this);
    // Zero seconds puts the camera at its target at once, so it doesn't glide in from where it
    // stood when it was disabled.
    Follow(0);
}
void VirtualCamera::OnDisabled() { std::erase(enabledCameras, this); }

CameraPose VirtualCamera::GetPose() const {
    return {GetTransform().GetPosition(), GetTransform().GetRotation(), fieldOfView};
}

void VirtualCamera::Follow(float seconds) {
    if (!follow) return;
    const glm::vec3 wanted = follow->GetPosition() + offset;
    glm::vec3 place = GetTransform().GetPosition();
    if (secondsToCatchUp > 0 && seconds > 0) {
        for (int axis = 0; axis < 3; ++axis)
            place[axis] = SmoothDamp(place[axis], wanted[axis], speed[axis], secondsToCatchUp, seconds);
    } else {
        place = wanted;
        // A speed left from earlier damping would otherwise push the camera on when damping
        // resumes.
        speed = glm::vec3(0);
    }
    GetTransform().SetPosition(place);
}

}  // namespace engine

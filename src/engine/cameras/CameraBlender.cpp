/*
 * Moves the real camera to the virtual camera that wins by priority. On each aim step the virtual
 * cameras follow their targets first, then the winner is chosen, and a new winner starts a timed
 * blend from the last pose. Noise is added only when the pose is written to the transform, so it
 * never enters the pose that the next blend starts from.
 */
#include "engine/cameras/CameraBlender.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/scene/Camera.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(CameraBlender);

namespace {

VirtualCamera* FindFirst() {
    VirtualCamera* first = nullptr;
    // The list is in the order of enabling, so >= lets a later camera replace an equal one:
    // priorities 5, 7, 7 give the third.
    for (VirtualCamera* camera : VirtualCamera::GetAll())
        if (!first || camera->priority >= first->priority) first = camera;
    return first;
}

CameraPose Mix(const CameraPose& from, const CameraPose& to, float part) {
    return {glm::mix(from.position, to.position, part), glm::slerp(from.rotation, to.rotation, part),
            glm::mix(from.fieldOfView, to.fieldOfView, part)};
}

// Returns smooth noise from -1 to 1, which only depends on the time and shift.
float Noise(double time, float shift) {
    // The time is wrapped while it is still a double, because a float would lose the fractions of
    // a large time and the shake would stutter.
    const auto t = static_cast<float>(std::fmod(time, 1000.0)) * 11 + shift;
    // The three waves reach at most 1 + 0.6 + 0.4 = 2, so halving keeps the sum within -1 and 1.
    return (std::sin(t) + std::sin(t * 1.7f + 1.3f) * 0.6f + std::sin(t * 2.9f + shift) * 0.4f) / 2;
}

}  // namespace

const CameraBlend* CameraBlender::FindBlend(const VirtualCamera* to) const {
    const auto fits = [](const Ref<VirtualCamera>& wanted, const VirtualCamera* camera) {
        return !wanted || wanted == camera;
    };
    // "present" is still the camera being left here, so this must run before OnAim() replaces it.
    const auto found = std::ranges::find_if(blends, [&](const CameraBlend& blend) {
        return fits(blend.from, present.Get()) && fits(blend.to, to);
    });
    return found == blends.end() ? nullptr : &*found;
}

void CameraBlender::OnAim() {
    const Time& time = Engine::Get().time;
    for (VirtualCamera* camera : VirtualCamera::GetAll()) camera->Follow(time.frame);
    VirtualCamera* const wanted = FindFirst();
    auto* const camera = GetSceneObject().FindComponent<Camera>();
    if (!wanted || !camera) return;
    if (present != wanted) {
        const CameraBlend* const blend = last ? FindBlend(wanted) : nullptr;
        seconds = blend ? blend->seconds : 0;
        if (blend) ease = blend->ease;
        // If a blend is interrupted, this is the pose it had reached, so the next one goes on from
        // there without a jump.
        start = last.value_or(CameraPose{});
        passed = 0;
        present = wanted;
    }
    passed += time.frame;
    last = wanted->GetPose();
    // The target is the winner's current pose, so a blend ends on a moving camera without a jump.
    // With 0 seconds the test fails, which also avoids a division by zero. After 0.5 of 2 seconds,
    // the curve is evaluated at 0.25.
    if (passed < seconds) last = Mix(start, *last, Evaluate(ease, passed / seconds));

    constexpr float width = 0.019f;  // an amplitude of 8 moves the camera by up to 0.15 units on each axis
    const double moment = time.seconds * noiseFrequency;
    const glm::vec3 noise = noiseAmplitude * width * glm::vec3(Noise(moment, 0), Noise(moment, 5), 0);
    // Turning the noise by the rotation makes the shake run along the camera's own right and up
    // axes.
    GetTransform().SetPosition(last->position + last->rotation * noise);
    GetTransform().SetRotation(last->rotation);
    camera->fieldOfView = last->fieldOfView;
}

}  // namespace engine

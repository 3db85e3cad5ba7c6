/*
 * Samples how far each hero's picture is from the camera along z during a fixed range of steps,
 * and then finds the largest jolt. A hero who drifts at a constant speed counts as even, because
 * each change is compared with that hero's own mean change.
 */
#include "Evenness.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Camera.h"
#include "engine/scene/Transform.h"
#include "presentation/bodies/VisualFactorySystem.h"

namespace {

constexpr int32_t firstStep = 590, lastStep = 640;

// For the places 0, 1 and 3 the mean is 1.5, the changes are 1 and 2, and the result is 0.5. It
// needs two places, or it would divide by zero.
float FindWorst(const std::vector<float>& places) {
    const auto frames = static_cast<float>(places.size() - 1);
    const float mean = (places.back() - places.front()) / frames;
    float worst = 0;
    for (size_t i = 1; i < places.size(); i++)
        worst = std::max(worst, std::abs(places[i] - places[i - 1] - mean));
    return worst;
}

}  // namespace

void Evenness::Follow(battle::QuestGame& game, int32_t steps) {
    const engine::Camera* const camera = engine::Camera::GetMain();
    if (steps < firstStep || steps > lastStep || !camera) return;
    const auto factory = game.GetSystem<presentation::VisualFactorySystem>();
    for (const battle::EntityRef& hero : game.CurrentFrame->Heroes) {
        const auto visual = hero.IsValid() ? factory->GetVisual(hero) : nullptr;
        const engine::SceneObject* const body = visual ? visual->GetVisualBody() : nullptr;
        const engine::SceneObject* const picture = body ? body->FindChild("Picture") : nullptr;
        if (!picture) continue;
        places[hero.index].push_back(picture->GetTransform().GetPosition().z -
                                     camera->GetTransform().GetPosition().z);
    }
}

// Heroes with fewer than two samples are skipped. The result is 0 if nothing was measured, just as
// for perfectly even movement.
float Evenness::GetWorst() const {
    float worst = 0;
    for (const auto& [hero, way] : places)
        if (way.size() > 1) worst = std::max(worst, FindWorst(way));
    return worst;
}

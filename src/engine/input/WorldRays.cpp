/*
 * Tests rays against boxes and the ground. CastRay() goes through the hit boxes of the engine,
 * filters them by activity and layer, and lets each box measure its own distance. Distances count
 * in lengths of the ray's direction, so they are world units only if that has length 1.
 */
#include "engine/input/WorldRays.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/scene/ComponentLists.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(HitBox);

std::optional<float> HitBox::FindDistance(const Ray& ray) const {
    // The direction is converted without normalising it, so that distances along the ray stay the same.
    const glm::vec3 from = GetTransform().ToLocal(ray.origin);
    const glm::vec3 step = GetTransform().ToLocal(ray.origin + ray.direction) - from;
    // An object with a scale of 0 can't be hit.
    if (step == glm::vec3(0)) return std::nullopt;
    const glm::vec3 low = center - glm::abs(size) * 0.5f, high = center + glm::abs(size) * 0.5f;
    // The ray is inside the box between enter and leave, which each axis narrows. Starting at 0
    // ignores what lies behind the origin, and a ray that starts inside the box gets 0.
    float enter = 0, leave = INFINITY;
    for (int axis = 0; axis < 3; ++axis) {
        // A ray parallel to these two sides never crosses them, so it either misses or this axis
        // sets no limit. Dividing by 0 could give NaN here.
        if (step[axis] == 0) {
            if (from[axis] < low[axis] || from[axis] > high[axis]) return std::nullopt;
            continue;
        }
        // From z = -5 with a step of 1, a box from -0.5 to 0.5 gives 4.5 and 5.5. With a negative
        // step the two swap, hence the min and max below.
        const float a = (low[axis] - from[axis]) / step[axis], b = (high[axis] - from[axis]) / step[axis];
        enter = std::max(enter, std::min(a, b));
        leave = std::min(leave, std::max(a, b));
    }
    return enter <= leave ? std::optional(enter) : std::nullopt;
}

std::vector<RayHit> CastRay(const Ray& ray, LayerMask layers, float length) {
    constexpr size_t most = 8;
    std::vector<RayHit> hits;
    for (const HitBox* box : Engine::Get().components.Find<HitBox>()) {
        if (!box->IsActive() || !layers.Has(box->GetSceneObject().layer)) continue;
        const auto distance = box->FindDistance(ray);
        if (distance && *distance <= length) hits.push_back({&box->GetSceneObject(), *distance});
    }
    std::ranges::stable_sort(hits, {}, &RayHit::distance);
    // Cutting has to follow the sorting, or nearer boxes could be lost.
    if (hits.size() > most) hits.resize(most);
    return hits;
}

std::optional<glm::vec3> FindGroundPoint(const Ray& ray) {
    if (std::abs(ray.direction.y) < 1e-6f) return std::nullopt;
    const float distance = -ray.origin.y / ray.direction.y;
    return distance >= 0 ? std::optional(ray.At(distance)) : std::nullopt;
}

}  // namespace engine

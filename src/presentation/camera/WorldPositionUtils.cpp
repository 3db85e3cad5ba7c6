/*
 * Picks one hero out of a list, either by casting a ray through a screen point or by measuring the
 * distance to a world point. Both searches pass heroes through the same filter, so a dead one is
 * never picked. The result is an index, so it is valid only while the list keeps its order.
 */
#include "presentation/camera/WorldPositionUtils.h"

#include "battle/modes/Constants.h"
#include "engine/Engine.h"
#include "engine/input/WorldRays.h"
#include "engine/scene/Layers.h"
#include "engine/scene/SceneObject.h"
#include "presentation/Vectors.h"
#include "presentation/bodies/EntitySceneObject.h"
#include "presentation/camera/VirtualCameraManager.h"

namespace presentation::WorldPositionUtils {
namespace {

constexpr float nearEnough = 1.5f;

// Rejects a hero without a config first, so callers can dereference GetConfig() once this returns
// true.
bool Counts(battle::GameFrame& frame, const battle::EntityRef& hero, bool checkCanCast) {
    if (!frame.GetConfig(hero) || frame.GetGameEntity(hero)->HealthComponent.IsDead()) return false;
    battle::CastProblemType problem;
    return !checkCanCast || battle::Constants::CanCast(frame, hero, problem);
}

}  // namespace

std::optional<int32_t> TryGetTouchedHeroIndexByRaycast(const VirtualCameraManager& camera,
                                                       battle::GameFrame& frame, const glm::vec2& screenPoint,
                                                       const Heroes& heroes, bool checkCanCast) {
    const engine::LayerMask layers = engine::Engine::Get().layers.GetMask("Hero");
    // A hit on a hero who is filtered out doesn't end the search, so a later hit can still count.
    for (const engine::RayHit& hit : engine::CastRay(camera.GetRay(screenPoint), layers)) {
        const auto* body = hit.object->FindComponentAbove<EntitySceneObject>();
        if (!body || body->GetGuid().empty()) continue;
        for (int32_t i = 0; i < heroes.Count(); i++)
            if (Counts(frame, heroes[i], checkCanCast) &&
                frame.GetConfig(heroes[i])->GetGuid() == body->GetGuid())
                return i;
    }
    return std::nullopt;
}

std::optional<int32_t> TryGetHeroIndexByDistance(battle::GameFrame& frame, const glm::vec3& point,
                                                 const Heroes& heroes, bool checkCanCast) {
    std::optional<int32_t> nearest;
    float least = nearEnough * nearEnough;
    for (int32_t i = 0; i < heroes.Count(); i++) {
        if (!Counts(frame, heroes[i], checkCanCast)) continue;
        const glm::vec3 way = ToVector(frame.GetGameEntity(heroes[i])->GetPosition()) - point;
        // Height is ignored. Offsets of 1.2 in x and 0.5 in z give 1.44 + 0.25 = 1.69, which is
        // below the first limit of 1.5 * 1.5 = 2.25. On a tie the earlier hero stays.
        const float distance = way.x * way.x + way.z * way.z;
        if (distance >= least) continue;
        least = distance;
        nearest = i;
    }
    return nearest;
}

}  // namespace presentation::WorldPositionUtils

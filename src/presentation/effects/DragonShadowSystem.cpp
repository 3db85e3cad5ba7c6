/*
 * Finds the dragon boss nearest to the world's origin, then sends shadows over the squad while it
 * approaches. One shadow is held at a time, and the next flight waits until the present one is
 * complete. hasDragon gates the flights, and stays cleared once the squad has come close.
 */
#include "presentation/effects/DragonShadowSystem.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/levels/QuestInfo.h"
#include "engine/core/Random.h"
#include "presentation/Vectors.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {
namespace {

constexpr std::string_view DragonsNames[] = {"BlueDragon", "GreenDragon", "RedDragon"};

// The shadow appears while the distance between the dragon and the squad is between these two.
constexpr float farthest = 100;
constexpr float nearest = 30;

}  // namespace

void DragonShadowSystem::FindDragonBoss() {
    battle::FP least = battle::FP::MaxValue;
    for (const auto& unit : game->QuestInfo->entities) {
        const battle::FP distance = unit->position.Magnitude();
        if (!unit->IsBoss() || std::ranges::find(DragonsNames, unit->GetName()) == std::end(DragonsNames) ||
            distance >= least)
            continue;
        least = distance;
        dragonPosition = ToVector(unit->position);
        pictures = "mobs/enemy/" + unit->GetName();
        hasDragon = true;
    }
}

void DragonShadowSystem::Visualize() {
    // Comes before the checks below, so a finished shadow is released even during a pause.
    if (current && current->Complete()) ReleaseDragonShadow();
    if (!hasDragon || !game->GamePlaying || game->IsPaused() || game->IsComplete()) return;
    const glm::vec3 squad = ToVector(game->CurrentFrame->SquadPosition());
    const float distance = glm::distance(squad, dragonPosition);
    // At a distance of 120 nothing starts, at 60 a shadow may, and at 30 the flights end. A shadow
    // that is already flying still finishes.
    if (distance <= nearest) hasDragon = false;
    if (distance > farthest || !hasDragon || current) return;
    const auto& templates = resourcesStorageSystem->GetDragonShadows();
    const size_t next = pingPong ? 0 : 1;
    // Flips before the template is checked, so after an empty slot the next frame tries the other
    // one. The first flight uses index 1.
    pingPong = !pingPong;
    if (next >= templates.size() || !templates[next]) return;
    current = poolSystem->Fetch<DragonShadowEntity>(templates[next]->GetPoolName());
    if (!current) return;
    if (auto* const animator = current->GetSceneObject().FindComponent<engine::Animator>())
        animator->SetPictures(pictures);
    current->PlayAnimation(squad, engine::RandomFloat(5, 10));
}

void DragonShadowSystem::ReleaseDragonShadow() {
    poolSystem->Release(current.Get());
    current = {};
}

}  // namespace presentation

/*
 * Starts pooled effects and keeps a list of them, so that they can be ended early, one by one or
 * together. The Play overloads lead to Start, which fetches an effect by its pool name, places it,
 * starts its emission and adds it to currentList. StopImmediately and ForceStopAll take effects
 * off that list and release them to the pool.
 */
#include "presentation/effects/FXSystem.h"

#include <utility>

#include "engine/scene/Transform.h"
#include "foundation/CommonConstants.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

using foundation::CommonConstants::isFXEnabled;

FXEntity* FXSystem::Play(std::string_view name, const glm::vec3& position, engine::SceneObject* owner,
                         Placement placement) {
    return isFXEnabled ? Start(name, position, nullptr, owner, placement) : nullptr;
}

FXEntity* FXSystem::Play(std::string_view name, const glm::vec3& position, const glm::quat& rotation,
                         engine::SceneObject* owner, Placement placement) {
    return isFXEnabled ? Start(name, position, &rotation, owner, placement) : nullptr;
}

FXEntity* FXSystem::Play(const FXEntity* original, const glm::vec3& position, engine::SceneObject* owner,
                         Placement placement, bool ignore) {
    // Calls Start directly, because the overloads that take a name would test isFXEnabled again
    // and defeat "ignore".
    if (!original || !(isFXEnabled || ignore)) return nullptr;
    return Start(original->GetPoolName(), position, nullptr, owner, placement);
}

FXEntity* FXSystem::Play(const FXEntity* original, const glm::vec3& position, const glm::quat& rotation,
                         engine::SceneObject* owner, Placement placement) {
    return original ? Play(original->GetPoolName(), position, rotation, owner, placement) : nullptr;
}

FXEntity* FXSystem::Start(std::string_view name, const glm::vec3& position, const glm::quat* rotation,
                          engine::SceneObject* owner, Placement placement) {
    FXEntity* const effect = poolSystem.Fetch<FXEntity>(name);
    if (!effect) return nullptr;
    const bool isLocal = placement == Placement::Local;
    // A local position is passed on as an offset from the owner. A global effect gets its world
    // position after SetParent, and so does an effect without an owner, even with
    // Placement::Local.
    if (owner) effect->SetParent(owner, isLocal ? position : glm::vec3(0), isLocal);
    if (!owner || !isLocal) effect->GetTransform().SetPosition(position);
    if (rotation) effect->GetTransform().SetRotation(*rotation);
    effect->StartEmission();
    currentList.emplace_back(effect);
    return effect;
}

void FXSystem::StopImmediately(FXEntity* effect) {
    if (!effect) return;
    // Empty references are dropped in the same pass.
    std::erase_if(currentList, [&](const auto& running) { return !running || running == effect; });
    poolSystem.Release(effect);
}

void FXSystem::ForceStopAll() {
    // The list is emptied before the first release, so a change to currentList during a release
    // can't disturb this loop.
    for (const auto& effect : std::exchange(currentList, {})) poolSystem.Release(effect.Get());
}

}  // namespace presentation

/*
 * Hands the death of a body over to a figure from a pool. OnDeath fetches the figure, passes it
 * the body's pose, animator and renderer, then hides the body and clears its particles.
 * DeathComplete returns the figure when its animation has ended or when the body is released,
 * whichever comes first. OnFetch turns the renderer on again for the next use of the body, unless
 * bodies are switched off globally.
 */
#include "presentation/views/StateControllerGameEntityView.h"

#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "foundation/CommonConstants.h"
#include "presentation/bodies/SideGameEntityView.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(StateControllerGameEntityView);

void StateControllerGameEntityView::OnCreated() {
    PooledGameEntityView::OnCreated();
    skinnedMeshRenderer = GetSceneObject().FindComponentBelow<engine::SpriteRenderer>();
    animator = GetSceneObject().FindComponent<engine::Animator>();
    for (auto* system : GetSceneObject().FindComponentsBelow<engine::ParticleSystem>())
        systems.emplace_back(system);
}

void StateControllerGameEntityView::OnFetch() {
    if (skinnedMeshRenderer) skinnedMeshRenderer->SetEnabled(foundation::CommonConstants::isBodyVisible);
}

void StateControllerGameEntityView::OnDeath() {
    PoolSystem* const pools = poolEntity ? poolEntity->GetPools() : nullptr;
    // An inactive body was frozen. It has already been replaced by ice, and needs no other figure.
    if (currentDeathState || !deathState || !pools || !GetSceneObject().IsActiveInHierarchy()) return;
    auto* const figure = pools->Fetch<DeathStateEntity>(deathState->GetPoolName());
    if (!figure) return;
    // Stored before PlayDeath gets its callback, because DeathComplete finds the figure through
    // this handle.
    currentDeathState = figure;
    figure->GetTransform().SetPosition(GetTransform().GetPosition());
    figure->GetTransform().SetRotation(GetTransform().GetRotation());
    figure->GetTransform().SetLocalScale(GetTransform().GetLocalScale());
    const auto* const side = GetSceneObject().FindComponent<SideGameEntityView>();
    figure->SyncAnimator(animator.Get(), side ? side->GetWorn() : std::string());
    figure->SyncSkinnedMeshRenderer(skinnedMeshRenderer.Get());
    // Hidden only after the figure has been synchronized with the renderer.
    if (skinnedMeshRenderer) skinnedMeshRenderer->SetEnabled(false);
    figure->PlayDeath([this] { DeathComplete(); });
    ClearFx();
}

void StateControllerGameEntityView::ClearFx() {
    for (const auto& system : systems) {
        if (!system) continue;
        system->StopEmitting();
        system->Clear();
    }
}

void StateControllerGameEntityView::DeathComplete() {
    // Both the callback and OnRelease come here. The second call finds an empty handle and does
    // nothing.
    if (currentDeathState) currentDeathState->GetPools()->Release(currentDeathState.Get());
    currentDeathState = {};
}

}  // namespace presentation

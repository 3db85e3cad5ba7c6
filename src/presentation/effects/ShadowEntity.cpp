/*
 * Keeps a pooled sprite just above the position of its owner and fades its opacity. AttachShadow
 * sets the owner, OnLateUpdate then copies the owner's place and visibility, and Show and Hide
 * share one tween through FadeTo.
 */
#include "presentation/effects/ShadowEntity.h"

#include "engine/Engine.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/Tweens.h"
#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(ShadowEntity);

namespace {

constexpr glm::vec3 Offset(0, 0.01f, 0);
// About 0.61, the opacity at which Show ends.
constexpr float shadowAlpha = 155.0f / 255;

}  // namespace

void ShadowEntity::AttachShadow(engine::SceneObject& newOwner, const glm::vec3& scale) {
    owner = &newOwner;
    // Height is ignored: a scale of {2, 5, 3} becomes {2, 1, 3}.
    GetTransform().SetLocalScale({scale.x, 1, scale.z});
}

void ShadowEntity::SetAlpha(float value) {
    engine::Color color = meshRenderer->GetColor();
    color.w = value;
    meshRenderer->SetColor(color);
}

void ShadowEntity::FadeTo(float alpha, bool animate, float time) {
    // Stopped before the new value is set, or the old fade would overwrite it.
    tween.Kill();
    if (!meshRenderer) return;
    if (!animate) return SetAlpha(alpha);
    tween =
        engine::Engine::Get().tweens.To(this, &ShadowEntity::GetAlpha, &ShadowEntity::SetAlpha, alpha, time);
}

void ShadowEntity::Show(bool animate, float time) {
    if (meshRenderer) SetAlpha(0);
    FadeTo(shadowAlpha, animate, time);
}

void ShadowEntity::Hide(bool animate, float time) {
    FadeTo(0, animate, time);
    tween.SetEase(engine::Ease::InOutCubic);
}

void ShadowEntity::OnLateUpdate() {
    if (!owner) return;
    const engine::Transform& leader = owner->GetTransform();
    // Only the picture of a flying unit is raised, so its shadow stays on the ground.
    GetTransform().SetPosition(leader.GetPosition() + Offset);
    // Only the renderer is switched, so this method can turn it on again when the owner becomes
    // active.
    if (meshRenderer) meshRenderer->SetEnabled(owner->IsActiveInHierarchy());
}

void ShadowEntity::OnPoolFetch() {
    PoolEntity::OnPoolFetch();
    if (!meshRenderer) return;
    meshRenderer->SetEnabled(true);
    SetAlpha(1);
}

void ShadowEntity::OnPoolRelease() {
    PoolEntity::OnPoolRelease();
    owner = nullptr;
    // A fade left running would change the alpha for the next user of this pooled object.
    tween.Kill();
}

}  // namespace presentation

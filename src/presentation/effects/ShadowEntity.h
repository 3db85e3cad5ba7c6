/*
 * Declares a pooled shadow that follows one owner at a time. AttachShadow comes first, then Show
 * and Hide fade it, until the release to the pool drops the owner.
 */
#pragma once

#include "engine/scene/SpriteRenderer.h"
#include "engine/tweens/Tween.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// The dark spot on the ground below a unit.
class ShadowEntity : public PoolEntity {
public:
    void AttachShadow(engine::SceneObject& newOwner, const glm::vec3& scale);
    void Show(bool animate, float time);
    void Hide(bool animate, float time);

    void OnPoolFetch() override;
    void OnPoolRelease() override;
    void OnLateUpdate() override;

private:
    // Has no null check, because FadeTo tests the renderer before it starts the tween.
    float GetAlpha() const { return meshRenderer->GetColor().w; }
    void SetAlpha(float value);
    void FadeTo(float alpha, bool animate, float time);

    // While this is null, OnLateUpdate does nothing.
    engine::Ref<engine::SceneObject> owner;
    engine::Ref<engine::SpriteRenderer> meshRenderer;
    engine::Tween tween;

    ENGINE_CLASS(ShadowEntity, (PoolEntity), (meshRenderer))
};

}  // namespace presentation

#pragma once

#include <memory>

#include "engine/scene/SpriteRenderer.h"
#include "meta/heroes/FxHider.h"
#include "presentation/bodies/RandomAnimations.h"
#include "presentation/effects/FXEntity.h"

namespace meta {

// What belongs to one look of a hero on his own screens: how he moves, and what shines around him.
class StoreSkinResourseHelper : public engine::Component {
public:
    static constexpr float ALPHA_DISABLE = 0.7f;
    static constexpr auto SHADER_DISABLE = "Effects/DissolveWaiting.glsl";

    // Goes on with the pose of another look.
    void PlaySyncAnimation(StoreSkinResourseHelper& other);
    void AnimateUpgrade() { activeIdleComponent->AnimateUpgrade(); }
    void AnimateUnlock() { activeIdleComponent->AnimateUpgrade(); }

    void ShowSpecialFXEffect(float alpha, bool animated);
    void HideSpecialFXEntity();
    // Takes over one that runs already.
    void ReplaceSpecialFX(engine::SceneObject& effect);
    void ClearFXLink() { fx = nullptr; }
    engine::SceneObject* GetCurrentFX() const { return fx.Get(); }
    FxHider* GetFxHider() const { return fx ? fx->FindComponent<FxHider>() : nullptr; }
    // Both shine alike.
    bool HasSameFX(const StoreSkinResourseHelper& other) const {
        return specialFxEffect == other.specialFxEffect;
    }
    const engine::Ref<presentation::FXEntity>& GetUpdateBuffFXEntity() const { return updateBuffFxEffect; }

    engine::SpriteRenderer& GetFigure() const { return *figure; }

    // Copies for one figure: while it burns away, or comes. Without a look of its own it is like all others.
    static std::unique_ptr<engine::Material> GetMaterial(std::string_view type, int32_t index, bool isIn,
                                                         bool isDisable);
    static engine::Shader* ShaderDisable();

    void OnCreated() override { PlaceFigure(); }
    void OnDestroyed() override;

private:
    void PlaceFigure();

    engine::Ref<engine::SpriteRenderer> figure;
    engine::Ref<engine::SceneObject> specialFxEffect;  // a template
    engine::Ref<engine::Transform> socket;
    engine::Ref<presentation::FXEntity> updateBuffFxEffect;
    engine::Ref<presentation::ActiveIdleComponent> activeIdleComponent;
    engine::Ref<engine::SceneObject> fx;

    ENGINE_CLASS(StoreSkinResourseHelper, (engine::Component),
                 (figure, specialFxEffect, socket, updateBuffFxEffect, activeIdleComponent))
};

}  // namespace meta

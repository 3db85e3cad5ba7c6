#pragma once

#include <memory>

#include "engine/scene/SpriteRenderer.h"
#include "meta/heroes/FxHider.h"
#include "presentation/bodies/RandomAnimations.h"
#include "presentation/effects/FXEntity.h"

namespace meta {

// A skin of a hero as it is shown outside of battles, with its animation and its special effect.
class StoreSkinResourseHelper : public engine::Component {
public:
    static constexpr float ALPHA_DISABLE = 0.7f;
    static constexpr auto SHADER_DISABLE = "Effects/DissolveWaiting.glsl";

    // Takes over the pose of another skin.
    void PlaySyncAnimation(StoreSkinResourseHelper& other);
    void AnimateUpgrade() { activeIdleComponent->AnimateUpgrade(); }
    void AnimateUnlock() { activeIdleComponent->AnimateUpgrade(); }

    void ShowSpecialFXEffect(float alpha, bool animated);
    void HideSpecialFXEntity();
    // Takes over the running effect of another skin.
    void ReplaceSpecialFX(engine::SceneObject& effect);
    void ClearFXLink() { fx = nullptr; }
    engine::SceneObject* GetCurrentFX() const { return fx.Get(); }
    FxHider* GetFxHider() const { return fx ? fx->FindComponent<FxHider>() : nullptr; }
    // Whether both skins have the same special effect.
    bool HasSameFX(const StoreSkinResourseHelper& other) const {
        return specialFxEffect == other.specialFxEffect;
    }
    const engine::Ref<presentation::FXEntity>& GetUpdateBuffFXEntity() const { return updateBuffFxEffect; }

    engine::SpriteRenderer& GetFigure() const { return *figure; }

    // Returns a copy of the skin's material for burning in or out, or of the common material if it has none.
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

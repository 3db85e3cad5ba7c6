#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/graphics/Material.h"
#include "engine/scene/WorldRenderer.h"
#include "engine/tweens/Sequence.h"
#include "presentation/bodies/PooledGameEntityView.h"
#include "presentation/effects/FXEntity.h"
#include "presentation/effects/ShadowEntity.h"

namespace presentation {

// Changes how a body is drawn when it flashes, fades, freezes, darkens or burns away. Also holds the body's
// shadow and the effects attached to it.
class GraphicGameEntityView : public PooledGameEntityView, public IGameEntityViewDeath {
public:
    void EnableMeshRenderer(bool value);
    // With isFast, the shadow is a spot on the ground, otherwise it is cast by the light.
    void SetShadowType(bool isFast);
    void SetActivateShadow(bool active);
    void MakeTransparent(float alpha);
    ShadowEntity* CurrentShadow() const { return currentShadow.Get(); }
    void OnDeath() override { OnDeath(0); }
    void OnLateRegister() override;

    void OnCreated() override;

protected:
    void OnRegister() override;
    void OnFetch() override;
    void OnRelease() override;

private:
    using Materials = std::vector<std::unique_ptr<engine::Material>>;

    // A material that is drawn over the body, such as frost, and fades in and out.
    struct Cover {
        engine::Ref<engine::Material> original;
        Materials materials;
        engine::Sequence sequence;
    };

    void ClearAnimations();
    void ResetRenderers();

    bool TryInitializeMaterials(const engine::Ref<engine::Material>& original, Materials& materials) const;
    void AddCover(Cover& cover);
    void RemoveCover(Cover& cover);
    void InstantRemove(Cover& cover);

    void Hide(float time);
    void Show(float time);
    void InstantShow();
    void OnDeath(float startDelay);
    void EnableFastShadow();
    void EnableRuntimeShadow();
    void CastShadows(bool value);

    void OnFreezing(const battle::FreezingVisualEffectEvent& event);
    void OnShadow(const battle::ShadowVisualEffectEvent& event);
    void OnTransparent(const battle::TransparentVisualEffectEvent& event);
    void OnAppear(const battle::AppearVisualEffectEvent& event);
    void OnGameRestored(const battle::GameRestoredEvent&);
    void OnRevive(const battle::ReviveEvent&);
    void OnPlayFXLooped(const battle::PlayFXLoopedEvent& event);
    void OnPlayFXInstant(const battle::PlayFXInstantEvent& event);
    void OnGamePause(const battle::GamePauseEvent& event);
    void OnGameComplete(const battle::GameCompleteEvent&);
    void OnDeathShader(const battle::DeathShaderEffectEvent& event) { OnDeath(event.delay); }

    bool deathDisabled = false;
    // Whether the body flashes when its unit joins a running battle.
    bool flashes = true;
    glm::vec3 shadowBlopScale{1};
    // Seconds until a dead body starts to burn away, and for how long it burns.
    float delay = 1;
    float time = 2;
    engine::Ref<PoolEntity> shadowTemplate;
    engine::Ref<engine::Material> frostTemplateMaterial, shadowTemplateMaterial, transparentTemplateMaterial,
        deathTemplateMaterial;

    std::vector<engine::Ref<engine::WorldRenderer>> renderers;
    std::vector<engine::Ref<engine::Material>> sharedMaterials;
    Materials transparentMaterials, deathMaterials;
    Cover frost, darkness;
    engine::Sequence animationFlashSequence, animationTransparentSequence, deathSequence;
    std::map<std::string, Fetched<FXEntity>, std::less<>> dynamicFx;
    Fetched<ShadowEntity> currentShadow;
    bool fastShadow = false;
    Fetched<FXEntity> fxIce;
    // The number of effects that freeze the unit.
    int count = 0;

    ENGINE_CLASS(GraphicGameEntityView, (PooledGameEntityView, IGameEntityViewDeath),
                 (deathDisabled, flashes, shadowBlopScale, delay, time, shadowTemplate, frostTemplateMaterial,
                  shadowTemplateMaterial, transparentTemplateMaterial, deathTemplateMaterial))
};

}  // namespace presentation

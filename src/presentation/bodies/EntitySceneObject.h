#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/tweens/Tween.h"
#include "foundation/audio/ClipPreset.h"
#include "presentation/bodies/AnimatorComponent.h"
#include "presentation/bodies/GroundRing.h"
#include "presentation/effects/FXEntity.h"

namespace presentation {

class HitSystem;
class ResourcesStorageSystem;

enum class RangeViewMode { Show, Hide };
enum class RadiusViewMode { Green, Red, GreenPvp, RedPvp, Hide };

// The root view of every body. It holds the unit's configuration, places the body, and passes pauses and the
// death on to the other views. It must be the first view of its template: then it is the last to receive a
// death event, and deactivates the body only after the others have handled it.
class EntitySceneObject : public PooledGameEntityView {
public:
    const std::string& GetGuid() const;
    const std::shared_ptr<battle::EntityConfig>& GetEntityConfig() const { return entityConfig; }
    // Sets the configuration, and moves the body to the position in it.
    void SetEntityConfig(std::shared_ptr<battle::EntityConfig> config);

    // The position on the field before the battle, as stored in the configuration.
    battle::FPVector2 GetPosition() const;
    void SetPosition(const battle::FPVector2& value);
    void AnimatePosition(const battle::FPVector2& target, std::function<void()> complete = {});
    // Ends the movement at its target.
    void KillAnimatePosition() { positionTween.Kill(true); }

    RangeViewMode GetRangeViewMode() const { return rangeViewMode; }
    void SetRangeViewMode(RangeViewMode value);
    RadiusViewMode GetRadiusViewMode() const { return radiusViewMode; }
    void SetRadiusViewMode(RadiusViewMode value);
    void UpdateScanDistanceView(float radius);
    void DestroyScanDistanceView();

    PoolEntity* GetPoolEntity() const { return poolEntity.Get(); }

    void OnEntityDeathEventEvent(const battle::EntityDeathEvent& event);
    // Markers in animations call these two.
    void ReleaseView() { GetSceneObject().SetActive(false); }
    void Step();

    void OnCreated() override;
    void OnLateUpdate() override;
    void OnDisabled() override { positionTween.Kill(); }
    void OnDestroyed() override;

protected:
    void OnRegister() override;
    void OnFetch() override;
    void OnRelease() override;

private:
    void StopEffects();

    void OnBodyParameters(const battle::BodyParametersEvent&);
    void OnSetBodyActive(const battle::SetBodyActiveEvent& event) {
        GetSceneObject().SetActive(event.active);
    }
    void OnDestroyEvent(const battle::DestroyEvent&) { ReleaseView(); }
    void OnApplyImpulse(const battle::ApplyImpulseEvent& event);
    void OnHit(const battle::HitEvent&) { SendToGame(battle::ShowBossHpBarEvent{entityRef}); }
    void OnPlayLoopedFx(const battle::PlayLoopedFxByIdEvent& event);
    void OnPlayFx(const battle::PlayFxByIdEvent& event);
    void OnGamePause(const battle::GamePauseEvent& event);
    void OnPlaySoundPreset(const battle::PlaySoundPresetEvent& event);

    float GetHeightOfRings() const;

    glm::vec3 scale{1};
    RadiusViewMode radiusViewMode = RadiusViewMode::Hide;
    RangeViewMode rangeViewMode = RangeViewMode::Hide;
    std::shared_ptr<battle::EntityConfig> entityConfig;
    engine::Tween positionTween;
    // Whether the sound for the arrival of a boss was played.
    bool appeared = false;
    GroundRing rangeView;
    GroundRing radiusView;
    engine::Ref<engine::SceneObject> scanDistanceViewObject;
    engine::Ref<foundation::ClipPreset> step;
    engine::Ref<engine::SceneObject> heroRadius;
    engine::Ref<engine::SceneObject> attackArea;
    engine::Ref<AnimatorComponent> animatorComponent;
    std::vector<IGameEntityViewPause*> gameEntityViewPauses;
    std::vector<IGameEntityViewDeath*> gameEntityViewDeaths;
    std::map<std::string, Fetched<FXEntity>, std::less<>> createdFx;
    Fetched<FXEntity> stunFX;
    battle::Ptr<HitSystem> hitsSystem;
    battle::Ptr<ResourcesStorageSystem> resourcesStorageSystem;

    ENGINE_CLASS(EntitySceneObject, (PooledGameEntityView),
                 (scale, step, heroRadius, attackArea, ReleaseView, Step))
};

}  // namespace presentation

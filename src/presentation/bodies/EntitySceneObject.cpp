/*
 * Ties a pooled body to the configuration of a unit and shows what happens to that unit. The
 * configuration comes from SetEntityConfig or, failing that, from the battle's current frame in
 * OnRegister, and the methods for position and rings rely on it. Events then change the body's
 * scale, effects and sounds or switch it off. OnRelease clears the configuration, effects and view
 * modes for the next use.
 */
#include "presentation/bodies/EntitySceneObject.h"

#include <cmath>

#include "engine/scene/Transform.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/CommonConstants.h"
#include "foundation/SceneHelpers.h"
#include "presentation/PresentationEvents.h"
#include "presentation/Vectors.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/effects/HitSystem.h"
#include "presentation/effects/ResourcesStorageSystem.h"

namespace presentation {

ENGINE_TYPE(EntitySceneObject);

using battle::HeroUtils::IsGoldStaff;
using battle::HeroUtils::IsHealer;
using battle::HeroUtils::IsHero;
using battle::HeroUtils::IsSuccubChan;
namespace colors = foundation::CommonConstants;

namespace {

constexpr float moveTime = 0.35f;
constexpr float stunHeight = 0.3f;  // above the head
constexpr float ringScale = 1.1f;

// The Green modes use the constants named Blue. There is no default, so compilers can warn when a
// new mode has no case.
engine::Color ColorOf(RadiusViewMode mode) {
    switch (mode) {
        case RadiusViewMode::Green:
            return colors::RadiusBlueColor;
        case RadiusViewMode::Red:
            return colors::RadiusRedColor;
        case RadiusViewMode::GreenPvp:
            return colors::RadiusBluePvpColor;
        case RadiusViewMode::RedPvp:
            return colors::RadiusRedPvpColor;
        case RadiusViewMode::Hide:
            break;
    }
    return colors::HideColor;
}

}  // namespace

void EntitySceneObject::OnCreated() {
    PooledGameEntityView::OnCreated();
    animatorComponent = GetSceneObject().FindComponent<AnimatorComponent>();
    gameEntityViewPauses = FindOwnComponents<IGameEntityViewPause>(GetSceneObject());
    gameEntityViewDeaths = FindOwnComponents<IGameEntityViewDeath>(GetSceneObject());
}

void EntitySceneObject::OnDestroyed() {
    PooledGameEntityView::OnDestroyed();
    DestroyScanDistanceView();
}

void EntitySceneObject::OnFetch() { GetTransform().SetLocalScale(scale); }

void EntitySceneObject::OnRelease() {
    GetTransform().SetLocalScale(glm::vec3(1));
    StopEffects();
    rangeView.Destroy();
    radiusView.Destroy();
    // SetRangeViewMode and SetRadiusViewMode skip a mode that is already set. Without this reset,
    // the next unit's request for the same mode would be ignored although its ring is gone.
    rangeViewMode = RangeViewMode::Hide;
    radiusViewMode = RadiusViewMode::Hide;
    // OnRegister asks for a configuration only if this is null, so the next unit could otherwise
    // keep the old one.
    entityConfig = nullptr;
}

void EntitySceneObject::StopEffects() {
    EndFx(stunFX);
    for (auto& [name, effect] : createdFx) EndFx(effect);
    createdFx.clear();
}

void EntitySceneObject::OnRegister() {
    // Comes first, because the conditional subscriptions below read the configuration. One that
    // was set earlier is kept.
    if (!entityConfig) entityConfig = game->CurrentFrame->ShareConfig(entityRef);
    appeared = false;
    hitsSystem = game->GetSystem<HitSystem>();
    resourcesStorageSystem = game->GetSystem<ResourcesStorageSystem>();
    Subscribe<&EntitySceneObject::OnBodyParameters>(this);
    Subscribe<&EntitySceneObject::OnSetBodyActive>(this);
    Subscribe<&EntitySceneObject::OnEntityDeathEventEvent>(this);
    Subscribe<&EntitySceneObject::OnDestroyEvent>(this);
    Subscribe<&EntitySceneObject::OnApplyImpulse>(this);
    if (entityConfig->IsBoss()) Subscribe<&EntitySceneObject::OnHit>(this);
    if (IsHero(*entityConfig) || IsGoldStaff(*entityConfig)) {
        Subscribe<&EntitySceneObject::OnPlayLoopedFx>(this);
        Subscribe<&EntitySceneObject::OnPlayFx>(this);
    }
    // Subscribe to the battle, because a dead unit gets no events of its own, but may still be falling.
    if (!gameEntityViewPauses.empty()) SubscribeToGame<&EntitySceneObject::OnGamePause>(this);
    Subscribe<&EntitySceneObject::OnPlaySoundPreset>(this);
}

const std::string& EntitySceneObject::GetGuid() const {
    static const std::string none;
    return entityConfig ? entityConfig->GetGuid() : none;
}

void EntitySceneObject::SetEntityConfig(std::shared_ptr<battle::EntityConfig> config) {
    entityConfig = std::move(config);
    GetTransform().SetPosition(ToVector(entityConfig->position));
    // In a configuration, the components of a rotation are swapped: Y is the scene's x, and X is its z.
    const battle::FPVector2& rotation = entityConfig->rotation;
    // A rotation of (1, 0) gives (0, 0, 1), so the body looks along z. A zero vector has no
    // direction and leaves the rotation as it is.
    const glm::vec3 forward(rotation.Y.AsFloat(), 0, rotation.X.AsFloat());
    if (forward != glm::vec3(0)) GetTransform().SetRotation(engine::LookRotation(forward));
}

battle::FPVector2 EntitySceneObject::GetPosition() const { return entityConfig->position; }

void EntitySceneObject::SetPosition(const battle::FPVector2& value) {
    entityConfig->position = value;
    GetTransform().SetPosition(ToVector(value));
}

void EntitySceneObject::AnimatePosition(const battle::FPVector2& target, std::function<void()> complete) {
    positionTween.Kill();
    // The configuration gets the target at once, so GetPosition is ahead of the body until the
    // movement ends.
    entityConfig->position = target;
    positionTween = engine::TweenPosition(&GetTransform(), ToVector(target), moveTime);
    positionTween.OnComplete(this, [this, target, complete = std::move(complete)] {
        SetPosition(target);
        if (complete) complete();
    });
}

float EntitySceneObject::GetHeightOfRings() const {
    return 0.01f - entityConfig->GetFloatValue(battle::Parameter::y_offset, 0);
}

void EntitySceneObject::SetRangeViewMode(RangeViewMode value) {
    // The mode starts as Hide, so hiding a ring that was never shown returns here and creates
    // nothing.
    if (!GetSceneObject().IsActiveInHierarchy() || value == rangeViewMode) return;
    rangeViewMode = value;
    if (!rangeView.Exists()) {
        // The scale is set once, at creation, and just for units that pass IsHealer or
        // IsSuccubChan: a spell range of 6 gives 1.5.
        rangeView.Create(attackArea.Get(), GetSceneObject());
        if (!rangeView.Exists()) return;
        // The ring of a healer shows the range of its spell.
        if (IsHealer(*entityConfig) || IsSuccubChan(*entityConfig))
            rangeView.GetTransform().SetLocalScale(
                glm::vec3(entityConfig->GetSpellRangeFP().AsFloat() * 0.25f));
    }
    rangeView.FadeTo(value == RangeViewMode::Show ? colors::RangeColor : colors::HideColor);
}

void EntitySceneObject::SetRadiusViewMode(RadiusViewMode value) {
    if (!GetSceneObject().IsActiveInHierarchy() || value == radiusViewMode) return;
    radiusViewMode = value;
    if (!radiusView.Exists()) {
        radiusView.Create(heroRadius.Get(), GetSceneObject());
        if (!radiusView.Exists()) return;
        radiusView.GetTransform().SetLocalPosition({0, GetHeightOfRings(), 0});
        radiusView.GetTransform().SetLocalScale({ringScale, 1, ringScale});
    }
    radiusView.FadeTo(ColorOf(value));
}

void EntitySceneObject::UpdateScanDistanceView(float radius) {
    if (!heroRadius) return;
    if (!scanDistanceViewObject) {
        // Created without a parent, so it doesn't take over the body's scale, and OnLateUpdate has
        // to move it along.
        scanDistanceViewObject = &engine::Instantiate(heroRadius);
        scanDistanceViewObject->GetTransform().SetLocalPosition({0, GetHeightOfRings(), 0});
    }
    scanDistanceViewObject->GetTransform().SetLocalScale({radius, 1, radius});
}

void EntitySceneObject::DestroyScanDistanceView() {
    engine::Destroy(scanDistanceViewObject);
    scanDistanceViewObject = nullptr;
}

void EntitySceneObject::OnLateUpdate() {
    if (scanDistanceViewObject)
        scanDistanceViewObject->GetTransform().SetPosition(GetTransform().GetPosition());
}

void EntitySceneObject::Step() { Send(PlaySoundEvent{step, Mixers::FOOTSTEP}); }

void EntitySceneObject::OnEntityDeathEventEvent(const battle::EntityDeathEvent& event) {
    for (IGameEntityViewDeath* view : gameEntityViewDeaths) view->OnDeath();
    // Without hideVisual the body stays active until an animation marker, DestroyEvent or
    // SetBodyActiveEvent switches it off.
    if (event.hideVisual) ReleaseView();
}

void EntitySceneObject::OnBodyParameters(const battle::BodyParametersEvent&) {
    if (!entityConfig) return;
    // The cast comes before the division to keep fractions: a scale of 5 gives 0.25. It is added
    // to the template's scale, not to the current one, so repeated events don't add up.
    const float more = static_cast<float>(entityConfig->scale) / 20;
    GetTransform().SetLocalScale(scale + glm::vec3(more));
    if (animatorComponent) animatorComponent->Scale(more);
}

void EntitySceneObject::OnApplyImpulse(const battle::ApplyImpulseEvent& event) {
    if (event.impulse != battle::AnimImpulse::Stun) return;
    if (!event.flag) {
        EndFx(stunFX);
    } else if (!stunFX && hitsSystem) {
        // The height is rounded to a whole number before the margin is added: 1.6 becomes 2, and
        // the effect is placed at 2.3. A second stun adds no second effect.
        const float height = std::floor(entityConfig->GetHeightFP().AsFloat() + 0.5f) + stunHeight;
        stunFX =
            FxSystem().Play(hitsSystem->GetStunFx(), {0, height, 0}, &GetSceneObject(), Placement::Local);
    }
}

// Holds one looped effect per name: showing a held one again or hiding one that isn't held does
// nothing. An effect is remembered so that this method or StopEffects can end it.
void EntitySceneObject::OnPlayLoopedFx(const battle::PlayLoopedFxByIdEvent& event) {
    const std::string_view name = battle::EffectIdUtils::GetEffectIdName(event.id);
    const auto held = createdFx.find(name);
    if (!event.show) {
        if (held == createdFx.end()) return;
        EndFx(held->second);
        createdFx.erase(held);
    } else if (held == createdFx.end() && resourcesStorageSystem) {
        const FXEntity* original = resourcesStorageSystem->GetCommonFxById(name);
        if (FXEntity* effect = FxSystem().Play(original, {}, &GetSceneObject(), Placement::Local))
            createdFx.emplace(name, effect);
    }
}

void EntitySceneObject::OnPlayFx(const battle::PlayFxByIdEvent& event) {
    if (!resourcesStorageSystem) return;
    // This effect isn't stored in createdFx, so neither a hide event nor StopEffects ends it.
    FxSystem().Play(resourcesStorageSystem->GetCommonFxById(event.id), {}, &GetSceneObject(),
                    Placement::Local);
}

void EntitySceneObject::OnGamePause(const battle::GamePauseEvent& event) {
    for (IGameEntityViewPause* view : gameEntityViewPauses) view->OnGamePause(event.paused);
}

// The appeared flag is tested and set just for ids ending in "_Appear". The first such request
// finds false and goes on, and later ones return until OnRegister clears the flag. An id without a
// preset sends nothing.
void EntitySceneObject::OnPlaySoundPreset(const battle::PlaySoundPresetEvent& event) {
    if (!resourcesStorageSystem) return;
    // A boss requests this sound in several attacks, but it is played only once.
    if (event.id.ends_with("_Appear") && std::exchange(appeared, true)) return;
    if (const ClipPresetData* sound = resourcesStorageSystem->GetClipPresetById(event.id))
        Send(PlaySoundEvent{sound->preset, sound->mixer, sound->external});
}

}  // namespace presentation

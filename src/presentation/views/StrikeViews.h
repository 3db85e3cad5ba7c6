#pragma once

#include "presentation/PresentationEvents.h"
#include "presentation/bodies/AnimatorComponent.h"

// Views whose methods are called by markers in attack animations.
namespace presentation {

// Shows the arc of a weapon, once per attack.
class SlashManagerComponent : public GameEntityView, public IGameEntityViewDeath {
public:
    void PlaySlash(engine::AnimationEvent* marker);
    // Shows the arc even if this attack has already shown one.
    void PlayOgreSlash(engine::AnimationEvent* marker);
    void PlaySlashInCenter(engine::AnimationEvent* marker);
    void PlayGlobalSlash(engine::AnimationEvent* marker);
    void PlayDragonSlashInCenter(engine::AnimationEvent* marker);
    void OnDeath() override { Remove(); }

    void OnCreated() override { animator = GetSceneObject().FindComponent<AnimatorComponent>(); }

protected:
    void OnRegister() override;

private:
    // Whether the marker's animation has enough weight. While it is blended in or out, no arc is shown.
    bool IsWhole(const engine::AnimationEvent* marker) const;
    void PlayAtSocket(engine::AnimationEvent* marker);
    void OnApplyImpulse(const battle::ApplyImpulseEvent& event);
    void OnInterruptAttack(const battle::InterruptAttackEvent&) { Remove(); }
    // A frozen or stunned dragon stops breathing fire.
    void OnFreezing(const battle::FreezingVisualEffectEvent& event);
    void Remove();

    engine::Ref<FXEntity> slash;
    engine::Ref<engine::Transform> socket;
    bool attack = true;
    engine::Ref<AnimatorComponent> animator;
    Fetched<FXEntity> currentSlash;

    ENGINE_CLASS(SlashManagerComponent, (GameEntityView, IGameEntityViewDeath),
                 (slash, socket, PlaySlash, PlayOgreSlash, PlaySlashInCenter, PlayGlobalSlash,
                  PlayDragonSlashInCenter))
};

// Shakes the camera at a heavy attack.
class ShakeCameraComponent : public GameEntityView {
public:
    void PlayShakeCamera() {
        if (id == 0) PlayShakeEnemyCamera();
    }
    void PlayShakeEnemyCamera();

protected:
    void OnRegister() override { Subscribe<&ShakeCameraComponent::OnApplyImpulse>(this); }

private:
    void OnApplyImpulse(const battle::ApplyImpulseEvent& event) {
        attack = attack || event.impulse == battle::AnimImpulse::SpecialAttack;
    }

    bool attack = true;

    ENGINE_CLASS(ShakeCameraComponent, (GameEntityView), (PlayShakeCamera, PlayShakeEnemyCamera))
};

}  // namespace presentation

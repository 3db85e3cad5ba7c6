#pragma once

#include "presentation/PresentationEvents.h"
#include "presentation/bodies/AnimatorComponent.h"

// What the markers of blows call.
namespace presentation {

// The arc that a weapon draws, once for each attack.
class SlashManagerComponent : public GameEntityView, public IGameEntityViewDeath {
public:
    void PlaySlash(engine::AnimationEvent* marker);
    // Of a blow that draws several.
    void PlayOgreSlash(engine::AnimationEvent* marker);
    void PlaySlashInCenter(engine::AnimationEvent* marker);
    void PlayGlobalSlash(engine::AnimationEvent* marker);
    void PlayDragonSlashInCenter(engine::AnimationEvent* marker);
    void OnDeath() override { Remove(); }

    void OnCreated() override { animator = GetSceneObject().FindComponent<AnimatorComponent>(); }

protected:
    void OnRegister() override;

private:
    // A clip that is only being blended in or out shows none.
    bool IsWhole(const engine::AnimationEvent* marker) const;
    void PlayAtSocket(engine::AnimationEvent* marker);
    void OnApplyImpulse(const battle::ApplyImpulseEvent& event);
    void OnInterruptAttack(const battle::InterruptAttackEvent&) { Remove(); }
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

// Lets the camera shake with a heavy blow.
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

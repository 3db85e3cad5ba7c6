#pragma once

#include "foundation/audio/ClipPreset.h"
#include "presentation/PresentationEvents.h"
#include "presentation/bodies/AnimatorComponent.h"

namespace presentation {

// Returns how far a unit has to turn to its target: 0 if the target is straight ahead, -1 or 1 if it is at
// least "angle" degrees to the left or right.
float GetLookValue(const glm::vec3& forward, const glm::vec3& toTarget, float angle);

// Turns a hero's picture to the enemy that it fights.
class LookGameEntityView : public GameEntityView {
public:
    void OnCreated() override { animatorComponent = GetSceneObject().FindComponent<AnimatorComponent>(); }

protected:
    void OnRegister() override;

private:
    void OnTurn(const battle::TurnEvent& event);
    void OnStopTurn(const battle::StopTurnEvent&);

    float lastValue = 0;
    engine::Ref<AnimatorComponent> animatorComponent;

    ENGINE_CLASS(LookGameEntityView, (GameEntityView))
};

// Turns the arbalester, and plays the sounds and effects of its attacks.
class ArbalesterGameEntityView : public PooledGameEntityView {
public:
    void OnCreated() override;

protected:
    void OnRegister() override;
    void OnRelease() override { EndFx(spellEffect); }

private:
    void OnShoot(const battle::ShootEvent&) { Send(PlaySoundEvent{attack, Mixers::ATTACK}); }
    void OnDamageSound(const battle::DamageSoundEvent& event);
    void OnSpecialEffect(const battle::SpecialEffectEvent& event);
    void OnArbalesterTurn(const battle::ArbalesterTurnEvent& event);
    void OnGameRestored(const battle::GameRestoredEvent&);

    engine::Ref<foundation::ClipPreset> attack, specialDamageClip, specialOnClip, specialOffClip;
    engine::Ref<FXEntity> specialFx;
    engine::Ref<AnimatorComponent> animatorComponent;
    bool specialEffectStarted = false;
    Fetched<FXEntity> spellEffect;
    engine::Tween turnBack;

    ENGINE_CLASS(ArbalesterGameEntityView, (PooledGameEntityView),
                 (attack, specialDamageClip, specialOnClip, specialOffClip, specialFx))
};

}  // namespace presentation

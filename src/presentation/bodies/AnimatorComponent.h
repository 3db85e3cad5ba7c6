#pragma once

#include <vector>

#include "engine/animation/Animator.h"
#include "engine/tweens/Tween.h"
#include "presentation/bodies/PooledGameEntityView.h"

namespace presentation {

// Animates a body by the events of its unit. Parameters that its state machine doesn't have are ignored.
class AnimatorComponent : public PooledGameEntityView, public IGameEntityViewPause {
public:
    // newState is one of AnimState.
    void Play(int32_t newState);
    void Play(battle::AnimImpulse impulse, bool flag);
    void StartMove() { Play(battle::AnimState::GetRunState()); }
    void StopMove() { Play(battle::AnimState::GetIdleState()); }
    void Combat(bool value);
    void Scale(float value);
    void SetHasSnowball(bool value);
    void LookAt(float value) { targetRotationValue = value; }
    float GetLookValue() const { return targetRotationValue; }
    void InterruptAttack();
    // Pauses and resumes the animator. It runs again after as many calls with true as with false.
    void SetEnabled(bool value);
    void SetBool(int parameter, bool value);
    // Stay mode is for units that stand still. Their attacks are played on a separate layer.
    void EnableStayMode() { SetStayMode(true); }
    void DisableStayMode() { SetStayMode(false); }
    bool IsStayLayer() const { return stayLayer; }
    // The state of the current attack or spell, with the tag "Attack" or "Cast". Empty if there is none.
    engine::AnimatorState GetBlow() const;

    void OnGamePause(bool paused) override;

    void OnCreated() override;
    void OnUpdate() override;

protected:
    void OnRegister() override;
    void OnFetch() override;
    void OnRelease() override;

private:
    void Reset();
    void SetStayMode(bool value);

    void OnPlayState(const battle::PlayStateEvent& event) { Play(event.state); }
    void OnPlayStateByTime(const battle::PlayStateByTimeEvent& event);
    void OnApplyImpulse(const battle::ApplyImpulseEvent& event);
    void OnMove(const battle::MoveEvent& event);
    void OnEnableAnimator(const battle::EnableAnimatorEvent& event) { SetEnabled(event.enable); }
    void OnGameComplete(const battle::GameCompleteEvent&);
    void OnPlayAnimation(const battle::PlayAnimationEvent& event);
    void OnSetValue(const battle::SetValueEvent& event);
    void OnHit(const battle::HitEvent&) { Play(battle::AnimImpulse::Hit, true); }
    void OnInterruptAttack(const battle::InterruptAttackEvent&) { InterruptAttack(); }
    void OnChangeSpeed(const battle::ChangeSpeedEvent& event);
    void OnPlayRotation(const battle::PlayRotationAnimationEvent& event);
    void OnPrepareAppear(const battle::PrepareAppearAnimationEvent&);
    void OnAppear(const battle::AppearAnimationEvent&);
    void OnGoldAmount(const battle::GoldAmountAnimationEvent& event);
    void OnChangeDeathIndex(const battle::ChangeDeathIndexEvent& event);

    // The body gets a random state machine each time it is taken from its pool.
    std::vector<engine::Ref<engine::StateMachine>> animators;
    engine::Ref<engine::Animator> animator;
    int32_t state = -1;
    float targetRotationValue = 0;
    int rotatorLayerIndex = -1;
    int stayAttackLayerIndex = -1;
    std::vector<float> animatorSpeed;
    engine::Tween laterState;
    bool stayLayer = false;

    ENGINE_CLASS(AnimatorComponent, (PooledGameEntityView, IGameEntityViewPause), (animators))
};

}  // namespace presentation

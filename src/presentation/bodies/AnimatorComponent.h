#pragma once

#include <vector>

#include "engine/animation/Animator.h"
#include "engine/tweens/Tween.h"
#include "presentation/bodies/PooledGameEntityView.h"

namespace presentation {

// Moves a body as the battle says. Machines differ in their parameters: what one doesn't have is left out.
class AnimatorComponent : public PooledGameEntityView, public IGameEntityViewPause {
public:
    // One of AnimState.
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
    // Switched off it stands still, as often as it was switched off.
    void SetEnabled(bool value);
    void SetBool(int parameter, bool value);
    // Attacks are shown on a layer of their own while the unit stands.
    void EnableStayMode() { SetStayMode(true); }
    void DisableStayMode() { SetStayMode(false); }
    bool IsStayLayer() const { return stayLayer; }
    // The blow or spell that is seen, with the tag "Attack" or "Cast". Empty when there is none.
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

    // Each use of the body takes any of them.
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

/*
 * Translates battle events and direct calls into parameters, triggers and layer weights of an
 * animator. OnCreated finds the animator, OnFetch prepares a body taken from the pool, and
 * OnRegister subscribes to events and starts the idle state. Several handlers end in one of the
 * two Play methods, for lasting states and for impulses. Both use the field state: once it holds
 * the win state, impulses are ignored.
 */
#include "presentation/bodies/AnimatorComponent.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/core/Names.h"
#include "engine/core/Random.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/CommonConstants.h"

namespace presentation {

ENGINE_TYPE(AnimatorComponent);

using battle::AnimImpulse;
using engine::GetNameId;
using foundation::CommonConstants::isAnimatorEnabled;

namespace {

const int stateKey = GetNameId("State"), stunKey = GetNameId("Stun"),
          hasSnowballKey = GetNameId("HasSnowboll"), jumpKey = GetNameId("Jump"),
          attackKey = GetNameId("Attack"), summonKey = GetNameId("Summon"),
          knockbackKey = GetNameId("Knockback"), backwardKey = GetNameId("Backward"),
          robKey = GetNameId("Rob"), specialAttackKey = GetNameId("SpecialAttack"),
          splashAttackKey = GetNameId("SplashAttack"), activeIdleKey = GetNameId("ActiveIdle"),
          hitKey = GetNameId("Hit"), stopKey = GetNameId("Stop"), lookKey = GetNameId("Look"),
          rangeAttackKey = GetNameId("RangeAttack"), interruptKey = GetNameId("Interrupt"),
          scaleKey = GetNameId("Scale"), combatKey = GetNameId("Combat"), rotationKey = GetNameId("Rotation"),
          sideKey = GetNameId("Side"), attackIndexKey = GetNameId("AttackIndex"),
          deathIndexKey = GetNameId("DeathIndex"), landingKey = GetNameId("Landing"),
          appearKey = GetNameId("Appear"), prepareLandingKey = GetNameId("PrepareLanding"),
          prepareAppearKey = GetNameId("PrepareAppear"), runMultiplayerKey = GetNameId("RunMultiplayer"),
          goldAmountKey = GetNameId("GoldAmount"), chargeKey = GetNameId("Charge");

// Converts the battle's number of a parameter to the animator's. They only differ for specialAttack.
int KeyOf(int parameter) {
    return parameter == battle::SetValueEvent::specialAttack ? specialAttackKey : parameter;
}

struct Reaction {
    AnimImpulse impulse;
    int parameter;
    // True for a parameter that keeps the flag of the event, false for a trigger that is fired once.
    bool isHeld;
};
// Copies the keys above, so it must stay below them: within one source file, such globals are
// initialised in the order of their definition. Attack and AttackLong share attackKey, once as a
// trigger and once as a held flag.
const Reaction reactions[] = {
    {AnimImpulse::Attack, attackKey, false},
    {AnimImpulse::RangeAttack, rangeAttackKey, false},
    {AnimImpulse::AttackLong, attackKey, true},
    {AnimImpulse::SpecialAttack, specialAttackKey, false},
    {AnimImpulse::SplashAttack, splashAttackKey, false},
    {AnimImpulse::ActiveIdle, activeIdleKey, false},
    {AnimImpulse::Hit, hitKey, false},
    {AnimImpulse::Rob, robKey, false},
    {AnimImpulse::Knockback, knockbackKey, true},
    {AnimImpulse::Stop, stopKey, false},
    {AnimImpulse::Summon, summonKey, false},
    {AnimImpulse::Jump, jumpKey, false},
    {AnimImpulse::Backward, backwardKey, true},
    {AnimImpulse::Stun, stunKey, true},
    {AnimImpulse::Charge, chargeKey, false},
};

}  // namespace

void AnimatorComponent::OnCreated() {
    PooledGameEntityView::OnCreated();
    animator = GetSceneObject().FindComponent<engine::Animator>();
    if (!animator) return;
    // The layers are looked up just once, although OnFetch can swap the state machine. The
    // machines in animators must therefore keep them at the same indices.
    rotatorLayerIndex = animator->FindLayer("Rotator");
    stayAttackLayerIndex = animator->FindLayer("StayAttackLayer");
    Reset();
}

void AnimatorComponent::Reset() {
    // A delayed state that is still waiting would otherwise reach the body after its reset,
    // perhaps in its next use.
    laterState.Kill();
    animator->speed = 1;
    targetRotationValue = 0;
    animator->ResetParameters();
    if (stayAttackLayerIndex > 0) animator->SetWeight(stayAttackLayerIndex, 0);
    stayLayer = false;
    animator->Set(goldAmountKey, 1);
    animator->Set(hasSnowballKey, 1);
    Play(battle::AnimState::GetIdleState());
    // Forget the idle state that was just sent, so that the next request for it, as in OnRegister,
    // isn't skipped as a repetition.
    state = -1;
}

void AnimatorComponent::OnFetch() {
    if (!animator) return;
    if (!animators.empty())
        animator->SetMachine(animators[engine::RandomInt(0, static_cast<int>(animators.size()))].Get());
    // Speeds saved by pauses in the body's last use must not be restored in this one.
    animatorSpeed.clear();
    animator->SetEnabled(isAnimatorEnabled);
    Reset();
    // Skip the first second, in which the body would visibly change to its idle pose.
    animator->Advance(1);
}

void AnimatorComponent::OnRelease() {
    if (animator) Reset();
}

void AnimatorComponent::OnRegister() {
    Subscribe<&AnimatorComponent::OnPlayState>(this);
    Subscribe<&AnimatorComponent::OnPlayStateByTime>(this);
    Subscribe<&AnimatorComponent::OnApplyImpulse>(this);
    Subscribe<&AnimatorComponent::OnMove>(this);
    Subscribe<&AnimatorComponent::OnEnableAnimator>(this);
    Subscribe<&AnimatorComponent::OnGameComplete>(this);
    Subscribe<&AnimatorComponent::OnPlayAnimation>(this);
    Subscribe<&AnimatorComponent::OnSetValue>(this);
    Subscribe<&AnimatorComponent::OnHit>(this);
    Subscribe<&AnimatorComponent::OnInterruptAttack>(this);
    Subscribe<&AnimatorComponent::OnChangeSpeed>(this);
    Subscribe<&AnimatorComponent::OnPlayRotation>(this);
    Subscribe<&AnimatorComponent::OnPrepareAppear>(this);
    Subscribe<&AnimatorComponent::OnAppear>(this);
    Subscribe<&AnimatorComponent::OnGoldAmount>(this);
    Subscribe<&AnimatorComponent::OnChangeDeathIndex>(this);
    Play(battle::AnimState::GetIdleState());
    Combat(true);
    if (animator) animator->SetEnabled(isAnimatorEnabled);
}

void AnimatorComponent::Play(int32_t newState) {
    if (!animator || newState == state) return;
    state = newState;
    if (state == battle::AnimState::GetWinState()) {
        // An attack or spell that is still requested could otherwise pull the body out of its win
        // state.
        animator->Take(attackKey);
        animator->Take(specialAttackKey);
    }
    animator->Set(stateKey, static_cast<float>(state));
}

// The flag counts for held parameters only: Stun with false ends the stun, while a trigger such as
// Jump is fired whatever the flag is.
void AnimatorComponent::Play(AnimImpulse impulse, bool flag) {
    if (!animator || state == battle::AnimState::GetWinState()) return;
    if (impulse == AnimImpulse::Upgrade) return animator->Fade("Upgrade", 0.2f);
    // A state machine without this parameter shows a normal attack instead, so the impulse is
    // replaced before the search.
    if (impulse == AnimImpulse::Rob && !animator->Has(robKey)) impulse = AnimImpulse::Attack;
    const auto reaction = std::ranges::find(reactions, impulse, &Reaction::impulse);
    if (reaction == std::end(reactions)) return;
    if (reaction->isHeld) {
        animator->Set(reaction->parameter, flag);
    } else {
        animator->Fire(reaction->parameter);
    }
}

void AnimatorComponent::Combat(bool value) {
    if (animator) animator->Set(combatKey, value);
}

void AnimatorComponent::Scale(float value) {
    if (animator) animator->Set(scaleKey, value);
}

void AnimatorComponent::SetHasSnowball(bool value) {
    if (animator) animator->Set(hasSnowballKey, value);
}

void AnimatorComponent::InterruptAttack() {
    if (animator) animator->Fire(interruptKey);
}

void AnimatorComponent::SetBool(int parameter, bool value) {
    if (animator) animator->Set(KeyOf(parameter), value);
}

// Keeps a stack of speeds, so that pauses can overlap. At a speed of 1.5, two calls with false
// store 1.5 and then 0. The first call with true gives back 0, so the animator still stands, and
// the second gives back 1.5. With an empty stack, true sets 1.
void AnimatorComponent::SetEnabled(bool value) {
    if (!animator) return;
    if (!value) {
        animatorSpeed.push_back(std::exchange(animator->speed, 0));
    } else if (animatorSpeed.empty()) {
        animator->speed = 1;
    } else {
        animator->speed = animatorSpeed.back();
        animatorSpeed.pop_back();
    }
}

// Resumes the animators of frozen units and ends held spells, because no later step will do so.
void AnimatorComponent::OnGameComplete(const battle::GameCompleteEvent&) {
    // With the stack empty, a resume that arrives later sets the speed to 1 instead of bringing
    // back a stored 0.
    animatorSpeed.clear();
    if (!animator) return;
    animator->speed = 1;
    animator->Take(specialAttackKey);
}

// Uses the same stack as EnableAnimatorEvent, so the end of a pause doesn't wake a unit that is
// frozen as well.
void AnimatorComponent::OnGamePause(bool paused) {
    if (isAnimatorEnabled) SetEnabled(!paused);
}

void AnimatorComponent::SetStayMode(bool value) {
    // Index 0 is the base layer, which must keep its weight. An index above 0 also proves that
    // OnCreated found an animator.
    if (stayAttackLayerIndex <= 0) return;
    stayLayer = value;
    animator->SetWeight(stayAttackLayerIndex, value);
}

engine::AnimatorState AnimatorComponent::GetBlow() const {
    // In stay mode the separate layer is asked first and the base layer second. Otherwise both
    // entries are 0.
    for (const int layer : {stayLayer ? stayAttackLayerIndex : 0, 0}) {
        const engine::AnimatorState shown = animator ? animator->GetState(layer) : engine::AnimatorState();
        if (shown.tag == "Attack" || shown.tag == "Cast") return shown;
    }
    return {};
}

void AnimatorComponent::OnUpdate() {
    if (!animator) return;
    animator->Set(lookKey, targetRotationValue);
    if (rotatorLayerIndex <= 0) return;
    const float wanted = animator->GetState().tag == "Idle" ? 1.0f : 0.0f;
    const float weight = animator->GetWeight(rotatorLayerIndex);
    // Each frame covers a share of the remaining distance. A frame of 0.02 gives 0.3, so from 0
    // towards 1 the weight goes to 0.3, then 0.51. The clamp stops frames above 1/15 from
    // overshooting.
    const float share = std::clamp(engine::Engine::Get().time.frame * 15, 0.0f, 1.0f);
    animator->SetWeight(rotatorLayerIndex, weight + (wanted - weight) * share);
}

void AnimatorComponent::OnPlayStateByTime(const battle::PlayStateByTimeEvent& event) {
    laterState = engine::CallLater(this, event.time, [this, next = event.state] { Play(next); });
}

void AnimatorComponent::OnApplyImpulse(const battle::ApplyImpulseEvent& event) {
    // The variant is set before the impulse, so that it is already in place when the animator
    // starts the attack.
    if (animator && event.index != battle::ApplyImpulseEvent::noVariant)
        animator->Set(attackIndexKey, static_cast<float>(event.index));
    Play(event.impulse, event.flag);
}

// Movement only switches between idle and run. In another state, such as winning, the event
// changes neither the state nor the stay mode.
void AnimatorComponent::OnMove(const battle::MoveEvent& event) {
    using namespace battle::AnimState;
    if (event.move && state == GetIdleState()) {
        StartMove();
        DisableStayMode();
    } else if (!event.move && state == GetRunState()) {
        StopMove();
        EnableStayMode();
    }
}

void AnimatorComponent::OnPlayAnimation(const battle::PlayAnimationEvent& event) {
    if (animator && animator->IsActive()) animator->Fade(event.state, 0.1f);
}

void AnimatorComponent::OnSetValue(const battle::SetValueEvent& event) {
    // The value is set first, so that the time skipped by Advance is already played with it.
    SetBool(event.key, event.boolValue);
    if (animator && event.update > 0) animator->Advance(battle::Seconds(event.update));
}

void AnimatorComponent::OnChangeSpeed(const battle::ChangeSpeedEvent& event) {
    if (animator) animator->Set(runMultiplayerKey, event.modificator);
}

void AnimatorComponent::OnPlayRotation(const battle::PlayRotationAnimationEvent& event) {
    if (!animator || !animator->Has(rotationKey) || !animator->Has(sideKey)) return;
    animator->Set(sideKey, static_cast<float>(event.side));
    animator->Fire(rotationKey);
}

void AnimatorComponent::OnPrepareAppear(const battle::PrepareAppearAnimationEvent&) {
    // A state machine with a parameter for landing gets that trigger, others the one for
    // appearing.
    if (animator) animator->Fire(animator->Has(prepareLandingKey) ? prepareLandingKey : prepareAppearKey);
}

void AnimatorComponent::OnAppear(const battle::AppearAnimationEvent&) {
    if (animator) animator->Fire(animator->Has(landingKey) ? landingKey : appearKey);
}

void AnimatorComponent::OnGoldAmount(const battle::GoldAmountAnimationEvent& event) {
    if (animator) animator->Set(goldAmountKey, event.percent);
}

void AnimatorComponent::OnChangeDeathIndex(const battle::ChangeDeathIndexEvent& event) {
    if (animator) animator->Set(deathIndexKey, static_cast<float>(event.deathIndex));
}

}  // namespace presentation

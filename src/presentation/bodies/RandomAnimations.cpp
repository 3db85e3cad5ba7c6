/*
 * Chooses random animations by writing an index into an animator's parameters. The state
 * behaviours do so when their state is entered, or for idles after a delay within it.
 * ActiveIdleComponent instead runs its own timer in seconds, and can hand its pose and timer to
 * another body's component. Idles need both of their animator parameters, which is checked
 * beforehand and remembered in canUseAnimator.
 */
#include "presentation/bodies/RandomAnimations.h"

#include "engine/Engine.h"
#include "engine/core/Names.h"
#include "engine/core/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(ActiveIdleRunner);
ENGINE_TYPE(AttackIndexRandomizer);
ENGINE_TYPE(DeathRandomizer);
ENGINE_TYPE(ActiveIdleComponent);

using engine::GetNameId;

namespace {

const int activeIdleType = GetNameId("ActiveIdleType"), activeIdle = GetNameId("ActiveIdle"),
          upgrade = GetNameId("upgrade"), unlock = GetNameId("unlock"),
          attackIndex = GetNameId("AttackIndex"), deathIndex = GetNameId("DeathIndex");

bool HasIdles(const engine::Animator& animator) {
    return animator.Has(activeIdleType) && animator.Has(activeIdle);
}

void PlayAny(engine::Animator& animator, int count) {
    // The type is set before the trigger fires, so that the transition finds the new choice.
    animator.Set(activeIdleType, static_cast<float>(engine::RandomInt(0, count)));
    animator.Fire(activeIdle);
}

}  // namespace

void ActiveIdleRunner::OnEnter(engine::Animator& animator, int) {
    if (maxTime == 0) return;
    currentTime = engine::RandomFloat(minTime, maxTime);
    canUseAnimator = HasIdles(animator);
    isStarted = false;
}

void ActiveIdleRunner::OnUpdate(engine::Animator& animator, int layer) {
    // The state's time counts in clip lengths: with a drawn delay of 2.5, the idle starts halfway
    // through the third pass. isStarted keeps it from firing again in later frames.
    if (maxTime == 0 || !canUseAnimator || isStarted || animator.GetState(layer).time < currentTime) return;
    PlayAny(animator, maxAnimations);
    isStarted = true;
}

void AttackIndexRandomizer::OnEnter(engine::Animator& animator, int) {
    animator.Set(attackIndex, static_cast<float>(engine::RandomInt(0, maxAnimations)));
}

void DeathRandomizer::OnEnter(engine::Animator& animator, int) {
    animator.Set(deathIndex, static_cast<float>(engine::RandomInt(0, maxAnimations)));
}

void ActiveIdleComponent::OnStart() { canUseAnimator = animator && HasIdles(*animator); }

void ActiveIdleComponent::AnimateUpgrade() {
    if (animator) animator->Fire(upgrade);
}

void ActiveIdleComponent::AnimateUnlock() {
    if (animator) animator->Fire(unlock);
}

void ActiveIdleComponent::OnUpdate() {
    // The timer stands still in other states, so the time spent in them doesn't count towards the
    // wait.
    if (!canUseAnimator || !animator || animator->GetState().name != "IdleStore") return;
    timer += engine::Engine::Get().time.frame;
    if (timer < currentTime) return;
    PlayAny(*animator, maxAnimations);
    currentTime = engine::RandomFloat(0, maxTime);
    timer = 0;
}

void ActiveIdleComponent::PlaySyncAnimation(ActiveIdleComponent& other) {
    currentTime = other.currentTime;
    timer = other.timer;
    // Comes before the check, so the other body stops its idles even if an animator is absent.
    other.canUseAnimator = false;
    if (!animator || !other.animator) return;
    for (const int parameter : {activeIdleType, activeIdle, upgrade, unlock})
        animator->Set(parameter, other.animator->Get(parameter));
    for (int layer = 0; layer < other.animator->GetLayerCount(); layer++) {
        const engine::AnimatorState state = other.animator->GetState(layer);
        if (layer < animator->GetLayerCount()) animator->Play(state.name, layer, state.time);
    }
}

}  // namespace presentation

/*
 * Turns battle events into look values for an animator, and for the arbalester also into sounds
 * and a spell effect. GetLookValue reduces a direction to a number from -1 to 1, which both views
 * pass to AnimatorComponent::LookAt. OnCreated has to find the animator before a turn can show,
 * and the turn handlers do nothing without one. The hero's view eases back a little with each stop
 * event, while the arbalester's view runs one tween back to 0.
 */
#include "presentation/views/heroes/AimingGameEntityView.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/Engine.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"

namespace presentation {

ENGINE_TYPE(LookGameEntityView);
ENGINE_TYPE(ArbalesterGameEntityView);

namespace {

constexpr float turnBackTime = 0.35f;

// Part of the remaining way to cover in this frame: at 0.02 seconds and speed 15 it is 0.3. The
// upper limit of 1 keeps a long frame from overshooting the goal.
float Share(float speed) { return std::clamp(engine::Engine::Get().time.frame * speed, 0.0f, 1.0f); }

}  // namespace

float GetLookValue(const glm::vec3& forward, const glm::vec3& toTarget, float angle) {
    const float lengths = glm::length(forward) * glm::length(toTarget);
    if (lengths < 1e-5f) return 0;
    // Rounding can push the cosine slightly past 1, where acos gives NaN, hence the clamp.
    const float turn = std::acos(std::clamp(glm::dot(forward, toTarget) / lengths, -1.0f, 1.0f));
    // The sign comes from the ground plane alone. With forward (0,0,1) and a target towards
    // (1,0,1) it is +1, the turn is 45 degrees, and an angle of 90 gives 0.5. A target exactly
    // behind counts as +1.
    const float side = forward.z * toTarget.x - forward.x * toTarget.z >= 0 ? 1.0f : -1.0f;
    if (turn < 1e-4f) return 0;
    return angle > 0 ? side * std::min(glm::degrees(turn) / angle, 1.0f) : side;
}

void LookGameEntityView::OnRegister() {
    Subscribe<&LookGameEntityView::OnTurn>(this);
    Subscribe<&LookGameEntityView::OnStopTurn>(this);
    lastValue = 0;
}

void LookGameEntityView::OnTurn(const battle::TurnEvent& event) {
    battle::GameFrame& frame = *game->CurrentFrame;
    if (!animatorComponent || !frame.GetConfig(event.entityRef) || !frame.GetConfig(event.targetRef)) return;
    const battle::GameEntity& unit = *frame.GetGameEntity(event.entityRef);
    const glm::vec3 way = ToVector(frame.GetGameEntity(event.targetRef)->GetPosition() - unit.GetPosition());
    const float value = GetLookValue(ToVector(unit.GetForward()), way, event.angle);
    // Melee turns are smoothed over successive events: from 0 towards 1 at a share of 0.3,
    // lastValue becomes 0.3 and then 0.51. Other attack types take the new value at once.
    if (event.attackType == battle::AttackType::Melee) {
        lastValue += (value - lastValue) * Share(15);
        animatorComponent->LookAt(lastValue);
    } else {
        animatorComponent->LookAt(value);
    }
}

void LookGameEntityView::OnStopTurn(const battle::StopTurnEvent&) {
    // Starts from the animator's own value, so it also works after an unsmoothed turn. A 0.02
    // second frame takes off a tenth, such as 0.8 to 0.72.
    if (animatorComponent) animatorComponent->LookAt(animatorComponent->GetLookValue() * (1 - Share(5)));
}

void ArbalesterGameEntityView::OnCreated() {
    PooledGameEntityView::OnCreated();
    animatorComponent = GetSceneObject().FindComponent<AnimatorComponent>();
}

void ArbalesterGameEntityView::OnRegister() {
    Subscribe<&ArbalesterGameEntityView::OnShoot>(this);
    Subscribe<&ArbalesterGameEntityView::OnDamageSound>(this);
    Subscribe<&ArbalesterGameEntityView::OnSpecialEffect>(this);
    Subscribe<&ArbalesterGameEntityView::OnArbalesterTurn>(this);
    Subscribe<&ArbalesterGameEntityView::OnGameRestored>(this);
}

void ArbalesterGameEntityView::OnDamageSound(const battle::DamageSoundEvent& event) {
    if (event.damageBlock.GetDamageCount() > 0 &&
        event.damageBlock.GetDamage(0).damageType == battle::DamageType::Special)
        Send(PlaySoundEvent{specialDamageClip, Mixers::HIT});
}

// Ends the previous effect first, so a repeated start doesn't leave two running. The flag outlives
// the effect itself and tells OnGameRestored whether to play it again.
void ArbalesterGameEntityView::OnSpecialEffect(const battle::SpecialEffectEvent& event) {
    EndFx(spellEffect);
    specialEffectStarted = event.show;
    if (event.show) spellEffect = PlayFx(specialFx);
    Send(PlaySoundEvent{event.show ? specialOnClip : specialOffClip, Mixers::SPELL_ATTACK});
}

void ArbalesterGameEntityView::OnGameRestored(const battle::GameRestoredEvent&) {
    if (spellEffect || !specialEffectStarted) return;
    spellEffect = PlayFx(specialFx);
    if (spellEffect) spellEffect->Simulate(1);
}

void ArbalesterGameEntityView::OnArbalesterTurn(const battle::ArbalesterTurnEvent& event) {
    if (!animatorComponent || !GetSceneObject().IsActiveInHierarchy()) return;
    if (event.turn) {
        // A turn back that is still running would keep writing its own look values over the new
        // aim.
        turnBack.Kill();
        animatorComponent->Play(battle::AnimImpulse::AttackLong, true);
        animatorComponent->LookAt(
            GetLookValue(ToVector(event.Forward),
                         ToVector(event.TargetPosition) - ToVector(event.EntityPosition), event.angle));
    } else if (!turnBack.IsActive()) {
        turnBack =
            engine::TweenValue(this, animatorComponent->GetLookValue(), 0, turnBackTime, [this](float value) {
                animatorComponent->LookAt(value);
            }).SetEase(engine::Ease::Linear);
        turnBack.OnComplete(this,
                            [this] { animatorComponent->Play(battle::AnimImpulse::AttackLong, false); });
    }
}

}  // namespace presentation

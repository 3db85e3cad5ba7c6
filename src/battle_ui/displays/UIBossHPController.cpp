/*
 * Subscribes to global events while enabled and turns them into a boss's health bar, a robbery
 * countdown and a warning text. Init picks the boss and resets the display, and the handlers then
 * compare each event's entity with that boss before they change anything. Health is read from the
 * current frame, not from the event. The countdown and the warning each have a tween of their own,
 * and both are paused with the game and killed on disabling.
 */
#include "battle_ui/displays/UIBossHPController.h"

#include <fmt/format.h>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

using battle::FP;

namespace battle_ui {

ENGINE_TYPE(UIBossHPController);

namespace {

constexpr float large = 1.4f, seconds = 0.3f;  // new texts appear large, and shrink

// The boss of a clan has the largest possible health, with which the division would overflow.
FP GetShare(const battle::HealthComponent& health) {
    return health.MaxHealthAmount == FP::MaxValue ? FP::_1 : health.GetHpNormalized();
}

}  // namespace

void UIBossHPController::OnEnabled() {
    UIControl::OnEnabled();
    hub.Add<&UIBossHPController::CharacterDamageHandler>(globalEvents->CharacterDamaged, this);
    hub.Add<&UIBossHPController::DangerNotification>(globalEvents->DangerNotification, this);
    hub.Add<&UIBossHPController::GoldRunnerAttackTime>(globalEvents->GoldRunnerAttackTime, this);
    hub.Add<&UIBossHPController::Pause>(globalEvents->GamePaused, this);
}

void UIBossHPController::OnDisabled() {
    hub.Clear();
    sequence.Kill();
    sequenceDanger.Kill();
    UIControl::OnDisabled();
}

void UIBossHPController::Init(const battle::EntityRef& boss, const std::string& name) {
    entityBossRef = boss;
    bossAvatar->Populate({.name = name});
    // With zero stored here, a first reading of 0 counts as unchanged and shows nothing.
    lastTime = 0;
    timerRect->GetSceneObject().SetActive(false);
    WarnOfRobbery(false);
    ShowHealth();
}

void UIBossHPController::ShowHealth() {
    const auto boss = questGame->CurrentFrame->GetGameEntity(entityBossRef);
    const FP share = GetShare(boss->HealthComponent);
    bossProgress->SetProgress(share.AsFloat());
    bossProgress->GetText()->SetText(fmt::format("{}%", (share * 100).AsInt()));
    // Cleared after the bar is drawn, so the killing hit still appears, while later damage events
    // fail the IsValid check.
    if (boss->HealthComponent.IsDead()) entityBossRef = {};
}

void UIBossHPController::CharacterDamageHandler(battle::DamageBlock damageBlock) {
    if (entityBossRef.IsValid() && damageBlock.targetRef == entityBossRef) ShowHealth();
}

void UIBossHPController::GoldRunnerAttackTime(battle::EntityRef boss, float secondsLeft) {
    if (boss != entityBossRef) return;
    constexpr int32_t soon = 10;
    if (!HasGold()) return;
    // The cast drops the fraction, so 10.9 is shown as 10 and is already red.
    const auto time = static_cast<int32_t>(secondsLeft);
    // Readings of 9.8 and 9.3 both give 9. The second one stops here, so the pulse starts once per
    // shown second.
    if (time == lastTime) return;
    lastTime = time;
    if (time < 0) return;
    // Zero doesn't open a hidden timer, but one that is already open still gets its text and its
    // last pulse.
    if (time > 0) foundation::SetActiveIfNot(&timerRect->GetSceneObject(), true);
    const bool isSoon = time <= soon;
    foundation::SetActiveIfNot(&timerWhiteText->GetSceneObject(), !isSoon);
    foundation::SetActiveIfNot(&timerRedText->GetSceneObject(), isSoon);
    (isSoon ? timerRedText : timerWhiteText)->SetText(std::to_string(time));
    if (isSoon) Pulse(time == 0);
}

void UIBossHPController::Pulse(bool isLast) {
    sequence.Kill();
    const auto pulse = engine::MakeSequence()
                           .Append(engine::TweenScale(timerRect, 1, seconds).From(glm::vec3(large)))
                           .Join(engine::TweenAlpha(timerRedText, 1, seconds).From(0));
    // The last pulse shrinks for 0.3 seconds and holds for 0.7, so the zero disappears after one
    // second.
    if (isLast)
        pulse.AppendInterval(0.7f).AppendCallback(this,
                                                  [this] { timerRect->GetSceneObject().SetActive(false); });
    sequence = pulse;
}

void UIBossHPController::DangerNotification(battle::EntityRef boss, bool flag) {
    if (boss == entityBossRef) WarnOfRobbery(flag);
}

void UIBossHPController::WarnOfRobbery(bool flag) {
    engine::SceneObject& label = dangerText->GetSceneObject();
    // A repeated flag must not restart the animation. Without gold the warning can't be turned on,
    // but it can still be turned off.
    if (flag == label.IsActive() || (flag && !HasGold())) return;
    sequenceDanger.Kill();
    label.SetActive(flag);
    if (!flag) return;
    // The warning takes the place of the countdown, which comes back with the next new second
    // above zero.
    timerRect->GetSceneObject().SetActive(false);
    const engine::Ref transform = &dangerText->GetTransform();
    sequenceDanger = engine::MakeSequence()
                         .Append(engine::TweenScale(transform, 1, seconds).From(glm::vec3(large)))
                         .Join(engine::TweenAlpha(dangerText, 1, seconds).From(0));
    // Once the text has shrunk to its normal size, the same field takes over an endless swing
    // between 1 and 1.1. Kill and Pause therefore reach whichever of the two is running.
    sequenceDanger.OnComplete(this, [this, transform] {
        sequenceDanger =
            engine::TweenScale(transform, 1.1f, seconds).SetLoops(-1, engine::LoopType::BackAndForth);
    });
}

void UIBossHPController::Pause(bool paused) {
    // The hiding of the timer is part of the sequence, so it waits during a pause too.
    for (const engine::Tween& tween : {sequence, sequenceDanger}) paused ? tween.Pause() : tween.Play();
}

}  // namespace battle_ui

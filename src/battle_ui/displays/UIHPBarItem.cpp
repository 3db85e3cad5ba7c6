/*
 * Runs one health bar from its assignment to a unit until its return to the pool. Initialize sets
 * the health before the hit, Show sets the new share and starts the fade and the timer, and each
 * update then moves the fills and the position. Hide fades out before the owner releases the bar,
 * and clearing the unit in Release marks it as free.
 */
#include "battle_ui/displays/UIHPBarItem.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "battle_ui/displays/UIHPBarControl.h"
#include "engine/Time.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "presentation/Vectors.h"
#include "presentation/bodies/SocketsContainer.h"
#include "presentation/bodies/VisualFactorySystem.h"

using battle::FP;

namespace battle_ui {

ENGINE_TYPE(UIHPBarItem);

namespace {

// The speed of a red bar, as a multiple of the change per second. It catches up after a single frame.
constexpr float kAnimationMoveTime = 5;
constexpr float kAnimationTime = 0.2f;
constexpr float weak = 0.5f;
constexpr float dying = 0.2f;
constexpr float beatTime = 0.6f;
constexpr float swelling = 0.3f;
constexpr glm::vec3 above(0, 1, 0);

// A missing link anywhere in this chain gives null, and Follow then falls back to the unit's own
// position and height.
engine::Transform* FindSocket(battle::QuestGame& game, const battle::EntityRef& unit) {
    const auto factory = game.GetSystem<presentation::VisualFactorySystem>();
    const auto visual = factory ? factory->GetVisual(unit) : nullptr;
    const engine::SceneObject* body = visual ? visual->GetVisualBody() : nullptr;
    const auto* sockets = body ? body->FindComponent<presentation::SocketsContainer>() : nullptr;
    return sockets ? &sockets->GetHitSocket() : nullptr;
}

}  // namespace

void UIHPBarItem::Initialize(UIHPBarControl& control, const battle::EntityRef& unit, FP damage) {
    owner = &control;
    entityRef = unit;
    const auto& health = control.GetGame().CurrentFrame->GetGameEntity(unit)->HealthComponent;
    // Adding the damage back restores the earlier share: a unit with 60 of 100 left after losing
    // 40 starts at 1. Show then lowers it to 0.6, and the red bar can trail.
    progress = ((health.HealthAmount() + damage) / health.MaxHealthAmount).AsFloat();
    target = FindSocket(control.GetGame(), unit);
    // The bar is made transparent before it is activated, so it can fade in once its rows and
    // place are set.
    canvasGroup->SetAlpha(0);
    GetSceneObject().SetActive(true);
    UpdateRows(false);
    Follow();
}

void UIHPBarItem::Show(FP share, bool healing) {
    hideTimer.Start();
    progress = share.AsFloat();
    ChooseColor();
    // Both colours jump together after healing, so that no red trail suggests a loss.
    if (healing) UpdateRows(false);
    // This also stops a fade-out that is under way, whose end would release the bar.
    fadeAnimation.Kill();
    fadeAnimation = engine::TweenAlpha(canvasGroup, 1, kAnimationTime);
}

void UIHPBarItem::Hide() {
    fadeAnimation.Kill();
    // The unit is kept during the fade, so a hit in that time finds this bar again instead of
    // fetching a second one.
    fadeAnimation = engine::TweenAlpha(canvasGroup, 0, kAnimationTime).OnComplete(this, [this] {
        owner->Unregister(*this);
    });
}

void UIHPBarItem::Release() {
    fadeAnimation.Kill();
    entityRef = {};
    GetSceneObject().SetActive(false);
}

void UIHPBarItem::ChooseColor() {
    const auto unit = owner->GetGame().CurrentFrame->GetGameEntity(entityRef);
    const bool isOwn = unit && unit->AgentController.controllerID == battle::AgentType::Player;
    // Just the first row changes colour, since the others are visible only above 100%. A share of
    // exactly 0.5 already counts as weak.
    greenBars[0]->SetColor(!isOwn ? enemyColor : progress <= weak ? weakColor : ownColor);
    isDying = isOwn && progress <= dying;
}

void UIHPBarItem::Beat() {
    if (!owner->GetGame().IsPaused()) beat = std::fmod(beat + engine::Engine::Get().time.frame, beatTime);
    // The negative half of the sine is cut off, so the bar swells for 0.3 seconds and rests for
    // 0.3. The peak at 0.15 seconds gives a scale of 1.3. A unit that isn't dying gets a scale of
    // 1.
    const float share =
        isDying ? std::max(std::sin(2 * std::numbers::pi_v<float> * beat / beatTime), 0.0f) : 0;
    GetTransform().SetLocalScale(glm::vec3(1 + swelling * share));
}

void UIHPBarItem::UpdateRows(bool isTrailing) {
    const float step = std::min(kAnimationMoveTime * engine::Engine::Get().time.frame, 1.0f);
    for (int32_t row = 0; row < rowCount; row++) {
        // A progress of 2.4 fills the rows with 1, 1 and 0.4. With 0.7, the second and third rows
        // come out negative and are hidden.
        const float amount = std::min(progress - static_cast<float>(row), 1.0f);
        foundation::SetActiveIfNot(rows[row].Get(), amount > 0);
        if (amount <= 0) continue;
        // This must be read before the green bar is set below. If green drops from 1 to 0.6 in a
        // frame of 0.02 seconds, the step is 0.1 and red shows 0.96. In the next frame green
        // already holds 0.6, so red does too.
        const float last = greenBars[row]->GetFillAmount();
        redBars[row]->SetFillAmount(isTrailing ? last + (amount - last) * step : amount);
        greenBars[row]->SetFillAmount(amount);
    }
}

void UIHPBarItem::OnUpdate() {
    UpdateRows(true);
    if (!entityRef.IsValid()) return;
    Beat();
    HideInTime();
    Follow();
}

void UIHPBarItem::HideInTime() {
    if (!hideTimer.IsTimeout()) return;
    battle::GameFrame& frame = *owner->GetGame().CurrentFrame;
    const auto config = frame.GetConfig(entityRef);
    // A hero at half health or less restarts the timer, so the bar is checked again after each
    // timeout until the hero recovers.
    if (config && battle::HeroUtils::IsHero(*config) &&
        frame.GetGameEntity(entityRef)->HealthComponent.GetHpNormalized() <= FP(weak))
        return hideTimer.Start();
    // The timer is stopped so that later updates don't start the fade again.
    hideTimer.Stop();
    Hide();
}

void UIHPBarItem::Follow() {
    // The socket is preferred because it moves with the visible body. If the unit has neither a
    // socket nor an entity, the bar stays where it was.
    if (target) return owner->Place(*this, target->GetPosition() + above);
    const auto unit = owner->GetGame().CurrentFrame->GetGameEntity(entityRef);
    if (unit)
        owner->Place(*this, presentation::ToVector(unit->TransformComponent.position) +
                                above * unit->TransformComponent.Height.AsFloat());
}

}  // namespace battle_ui

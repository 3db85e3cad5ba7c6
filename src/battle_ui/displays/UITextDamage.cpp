/*
 * Animates one number around a fixed base position, targetPosition. Show sets the base and resets
 * the timers, Move and MoveTo shift the base, and OnUpdate waits for the delay, then plays the
 * curves and hides the number. Hiding deactivates the object, which marks it as free for the pool
 * that owns it.
 */
#include "battle_ui/displays/UITextDamage.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/Time.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(UITextDamage);

void UITextDamage::Show(const std::string& text, const engine::Transform& target, const engine::Color& color,
                        const glm::vec2& offset, float newDuration, float delay) {
    targetPosition = target.GetPosition() + glm::vec3(offset, 0);
    duration = newDuration;
    timeLeftToWait = delay;
    elapsed = 0;
    isLastShown = false;
    isPaused = false;
    label->SetText(text);
    label->SetColor(color);
    const float scale = GetSceneObject().GetParent()->GetTransform().GetLocalScale().x;
    // The size includes a gap to the next number.
    size = (label->Measure() + glm::vec2(label->GetFontSize() / 2, 0)) * scale * curves.curveS.Evaluate(0.5f);
    GetSceneObject().SetActive(true);
    UpdatePosition(0);
    // UpdatePosition has just set the opacity from curveA, so it must be cleared afterwards to
    // keep the number invisible during the delay.
    SetAlpha(0);
    FaceCamera();
}

glm::vec3 UITextDamage::GetUp() const { return camera->GetTransform().GetRotation() * glm::vec3(0, 1, 0); }

void UITextDamage::Move(const glm::vec2& sizes) {
    const glm::vec2 way = sizes * size;
    targetPosition += glm::vec3(way.x, 0, 0) + GetUp() * way.y;
    UpdatePosition(0);
    SetAlpha(0);
}

void UITextDamage::MoveTo(const UITextDamage& other) {
    targetPosition = other.targetPosition;
    Move({0, 0});
}

// Compares base positions, not animated ones, so the result doesn't depend on how far each number
// has risen. Widths of 1 and 0.6 overlap when the centers are less than 0.8 apart, provided the
// heights overlap too.
bool UITextDamage::Covers(const UITextDamage& other) const {
    const glm::vec3 way = other.targetPosition - targetPosition;
    const glm::vec2 room = (size + other.size) * 0.5f;
    return std::abs(way.x) < room.x && std::abs(glm::dot(way, GetUp())) < room.y;
}

// Rotates only about the x axis, so that numbers beside the middle don't lean.
void UITextDamage::FaceCamera() {
    const glm::vec3 way = GetTransform().GetPosition() - camera->GetTransform().GetPosition();
    // With the camera 10 above and 10 in front of the number along z, way is (0, -10, 10) and the
    // angle is 45 degrees.
    GetTransform().SetRotation(glm::angleAxis(std::atan2(-way.y, way.z), glm::vec3(1, 0, 0)));
}

void UITextDamage::OnUpdate() {
    // When the player leaves the battle, the camera is destroyed before the numbers.
    if (!camera) return Hide();
    // Checked before the timers, so a pause stops both the delay and the animation.
    if (isPaused) return;
    const float seconds = engine::Engine::Get().time.frame;
    if (timeLeftToWait > 0) {
        timeLeftToWait -= seconds;
        return;
    }
    // The frame with progress 1 stays visible until the next update, even if a long frame skipped
    // most of the animation.
    if (isLastShown) return Hide();
    const float progress = std::min(elapsed / duration, 1.0f);
    UpdatePosition(progress);
    isLastShown = progress == 1;
    elapsed += seconds;
}

void UITextDamage::UpdatePosition(float progress) {
    SetAlpha(curves.curveA.Evaluate(progress));
    GetTransform().SetPosition(targetPosition + glm::vec3(curves.curveX.Evaluate(progress) * scaleX, 0, 0) +
                               GetUp() * (curves.curveY.Evaluate(progress) * scaleY));
    GetTransform().SetLocalScale(glm::vec3(curves.curveS.Evaluate(progress)));
}

void UITextDamage::SetAlpha(float alpha) {
    label->SetAlpha(alpha);
    if (labelAdd) labelAdd->SetAlpha(alpha);
}

void UITextDamage::Hide() {
    SetAlpha(0);
    GetSceneObject().SetActive(false);
}

}  // namespace battle_ui

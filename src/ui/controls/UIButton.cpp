/*
 * Handles the primary pointer button: a press shrinks the target, a release springs it back, and a
 * click goes to OnPress(), which plays the sound and raises the events if the button is active and
 * interactable. What the canvas groups allow is cached in groupsAllowInteraction, which is
 * refreshed on enabling and by OnCanvasGroupChanged().
 */
#include "ui/controls/UIButton.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UIButton);

namespace {

// Whether no CanvasGroup around the button blocks clicks. Disabled groups can block them, too.
bool DoGroupsAllowInteraction(const engine::SceneObject& object) {
    for (const engine::SceneObject* level = &object; level; level = level->GetParent()) {
        bool isLast = false;
        for (const auto& component : level->GetComponents()) {
            const auto* group = engine::As<engine::CanvasGroup>(component.get());
            if (!group) continue;
            if (!group->IsInteractable()) return false;
            isLast |= group->IgnoresParentGroups();
        }
        // Checked after the inner loop, so that the other groups on this object still count.
        if (isLast) break;
    }
    return true;
}

bool IsPrimary(const engine::PointerEvent& event) { return event.button == engine::PointerButton::Primary; }

}  // namespace

void UIButton::SetClickSound(foundation::UISoundPlayer* player, foundation::ClipPreset* clip) {
    soundPlayer = player;
    clickClip = clip;
}

void UIButton::SetWaiterActive(bool isActive) {
    if (waiter) waiter->SetActive(isActive);
}

void UIButton::OnCreated() {
    if (!targetTransform) targetTransform = &GetRect();
    // Only the y scale is kept, and a release applies it to all three axes.
    initScale = targetTransform->GetLocalScale().y;
}

void UIButton::OnPointerDown(engine::PointerEvent& event) {
    if (!IsPrimary(event)) return;
    if (targetTransform) {
        // Keeps the quotients below from exceeding 1 if the target is smaller than downSize. With
        // an initScale of 1 and a downSize of 5, a target of 100 by 50 is scaled to 0.95 and 0.9.
        const glm::vec2 size = glm::max(targetTransform->GetSize(), downSize);
        ScaleTo({initScale - downSize / size.x, initScale - downSize / size.y, 1}, timeDown, easyDown);
    }
    m_OnButtonDown();
}

void UIButton::OnPointerUp(engine::PointerEvent& event) {
    if (!IsPrimary(event)) return;
    if (targetTransform) ScaleTo(glm::vec3(initScale), timeUp, easyUp);
    m_OnButtonUp();
}

// Completes a running tween first, so that the scale doesn't drift.
void UIButton::ScaleTo(const glm::vec3& scale, float seconds, engine::Ease ease) {
    scaleTweener.Kill(true);
    scaleTweener = engine::TweenScale(targetTransform, scale, seconds).SetEase(ease);
}

void UIButton::OnPointerClick(engine::PointerEvent& event) {
    if (IsPrimary(event)) OnPress();
}

void UIButton::OnPress() {
    if (!IsActive() || !IsInteractable()) return;
    if (soundPlayer && clickClip) soundPlayer->Play(clickClip.Get());
    m_OnClick();
    eventClick(*this);
}

void UIButton::OnCanvasGroupChanged() {
    const bool allowed = DoGroupsAllowInteraction(GetSceneObject());
    // The new value is stored before the hook runs, so an override of InternalEvaluateState()
    // already sees it in IsInteractable().
    if (std::exchange(groupsAllowInteraction, allowed) != allowed) InternalEvaluateState(false);
}

}  // namespace ui

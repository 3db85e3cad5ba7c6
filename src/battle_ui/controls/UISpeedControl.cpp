/*
 * Opens and closes a list of speeds while the battle is paused. Show() and Hide() each build one
 * sequence that resizes the background and staggers the animations of the buttons. Animate() keeps
 * it in transition, and the next opening or closing completes it first. A choice goes to
 * UIReplayControl, whose SpeedChanged event makes UpdateButtons() hand the remaining speeds to the
 * buttons again.
 */
#include "battle_ui/controls/UISpeedControl.h"

#include <algorithm>

#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/RectTransformExtension.h"

using engine::Ease;
using ui::FlowTooltip;

namespace battle_ui {

ENGINE_TYPE(UISpeedButton);
ENGINE_TYPE(UISpeedControl);

namespace {

// X8 is not listed, even where GetSpeedCount() returns 5.
constexpr int listed = UIReplayControl::userWithoutAdsSpeeds;
constexpr float small = 0.7f;

}  // namespace

void UISpeedButton::UpdateView(int newSpeed, bool locked) {
    speed = newSpeed;
    isLocked = locked;
    text->SetText(UIReplayControl::speeds[speed].label);
    lockImage->SetActive(locked);
    // Kept for Show(), which fades up to this value and not to full opacity.
    alpha = locked ? 0.7f : 1;
    group->SetAlpha(alpha);
}

void UISpeedButton::ChangeSpeed() {
    if (!isLocked) return control->Choose(speed);
    if (engine::Engine::Get().localization.Translate(FlowTooltip::SPEED_BUTTON_LOCK))
        FlowTooltip::ShowHint(FlowTooltip::SPEED_BUTTON_LOCK);
}

engine::Sequence UISpeedButton::Show() {
    constexpr float seconds = 0.3f;
    GetSceneObject().SetActive(true);
    const auto fade = engine::TweenAlpha(group, alpha, seconds).From(0);
    fade.OnComplete(this, [this] { button->SetInteractable(true); });
    return engine::MakeSequence()
        .Append(engine::TweenScale(&GetTransform(), 1, seconds).From(glm::vec3(small)).SetEase(Ease::OutBack))
        .Join(fade);
}

engine::Sequence UISpeedButton::Hide() {
    constexpr float seconds = 0.1f;
    // Switched off at once, so that a button can't be clicked while it shrinks away. Show()
    // switches it on again after its fade.
    button->SetInteractable(false);
    const auto fade = engine::TweenAlpha(group, 0, seconds);
    fade.OnComplete(this, [this] { GetSceneObject().SetActive(false); });
    return engine::MakeSequence()
        .Append(engine::TweenScale(&GetTransform(), small, seconds).SetEase(Ease::InBack))
        .Join(fade);
}

void UISpeedControl::OnEnabled() { hub.Add<&UISpeedControl::UpdateButtons>(globalEvents->gamePrepare, this); }

void UISpeedControl::OnStart() {
    const float width = GetRect().GetSize().x;
    // With a width of 100, the open list is 110 wide and 125 * 4 - 15 = 485 high.
    sizeShow = {width + 10, (width + 25) * listed - 15};
    sizeHide = glm::vec2(width + 10);
    replayControl->SpeedChanged.Add<&UISpeedControl::UpdateButtons>(this);
    UpdateButtons();
}

void UISpeedControl::OnDestroyed() {
    transition.Kill();
    if (replayControl) replayControl->SpeedChanged.Remove<&UISpeedControl::UpdateButtons>(this);
}

// The buttons show all speeds but the selected one.
void UISpeedControl::UpdateButtons() {
    // With 3 unlocked speeds and X1 selected, three buttons get 1/2, X2 and a locked X4. The check
    // against buttons.size() matters when X8 is selected, since all four listed speeds qualify
    // then.
    const int count = replayControl->GetSpeedCount();
    size_t button = 0;
    for (int speed = 0; speed < listed && button < buttons.size(); speed++)
        if (speed != replayControl->GetSpeed()) buttons[button++]->UpdateView(speed, speed >= count);
}

void UISpeedControl::Choose(int speed) {
    replayControl->SetSpeed(speed);
    // Saves the index that SetSpeed() has clamped, so it has to come second.
    replayControl->SaveSpeedChanging();
    Hide();
}

void UISpeedControl::Animate(const engine::Sequence& next) {
    transition = next;
    transition.SetUnscaledTime();
}

void UISpeedControl::Show() {
    game->SetPaused(true);
    isShowed = true;
    transition.Complete();
    auto opening = engine::MakeSequence().Append(
        engine::TweenSizeDelta(back, sizeShow, 0.6f).From(sizeHide).SetEase(Ease::OutQuint));
    // Three buttons start after 0.075, 0.15 and 0.225 seconds. The last one ends at 0.525, before
    // the background is done at 0.6.
    for (size_t i = 0; i < buttons.size(); i++)
        opening.Insert(0.075f * static_cast<float>(i + 1), buttons[i]->Show());
    Animate(opening);
}

void UISpeedControl::Hide() {
    if (game->IsPaused()) game->SetPaused(false);
    isShowed = false;
    transition.Complete();
    auto closing = engine::MakeSequence().AppendInterval(0.1f).Append(
        engine::TweenSizeDelta(back, sizeHide, 0.2f).SetEase(Ease::OutQuint));
    // The buttons leave in reverse order from the start, while the background waits 0.1 seconds.
    float at = 0;
    for (auto button = buttons.rbegin(); button != buttons.rend(); ++button, at += 0.015f)
        closing.Insert(at, (*button)->Hide());
    Animate(closing);
}

void UISpeedControl::OnUpdate() {
    const auto& touches = engine::Engine::Get().input.GetTouches();
    // Only the start of the first touch counts, so dragging out of the list doesn't close it.
    if (!isShowed || touches.empty() || touches[0].phase != engine::TouchPhase::Began) return;
    const engine::Camera* camera = ui::RectTransformExtension::FindCamera(GetSceneObject());
    if (!ui::RectTransformExtension::GetScreenRect(*back, camera).Contains(touches[0].position)) Hide();
}

}  // namespace battle_ui

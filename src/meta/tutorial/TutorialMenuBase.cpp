/*
 * Guides the player through a tutorial step by combining a message, a hand that points at a
 * target, a touch lock and a back screen with a hole. The hand and the hole keep references to
 * their targets and work out the position anew, so both follow a target that moves. A completed
 * message ends the locks and hooks that wait for it, and a touch that misses the target reveals
 * the hole, which PrepareBack must have set before. HideAll ends all of these together.
 */
#include "meta/tutorial/TutorialMenuBase.h"

#include <algorithm>
#include <limits>
#include <stdexcept>

#include "engine/canvas/Canvas.h"
#include "engine/input/ScreenPoints.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "net/account/Account.h"
#include "net/chests/ChestsManager.h"
#include "net/tutorial/TutorialManager.h"
#include "ui/controls/ControlFaderBase.h"
#include "ui/controls/FullScreenPanels.h"
#include "widgets/rewards/UIChestPanel.h"

using ui::RectTransformExtension::FindCamera;

namespace meta {

ENGINE_TYPE(TutorialMenuBase);

TutorialMenuBase& TutorialMenuBase::MakeByName(std::string_view name, engine::Parent parent) {
    const auto path = "Prefabs/" + std::string(name);
    const auto* const original = engine::Engine::Get().resources.Load<TutorialMenuBase>(path);
    // The result is a reference, so a missing template can't be reported as null. Load only asks
    // for the base class, so the cast in Make relies on the template carrying the class it is
    // named after.
    if (!original) throw std::runtime_error("There is no template " + path);
    return engine::Instantiate(original, parent);
}

// ---- Lifecycle.

void TutorialMenuBase::OnStart() {
    constexpr float mostShift = 30;
    if (bottomShiftedContainer) {
        // The shift grows with the canvas but stops at 30 units: with a height of 1000, a share of
        // 0.02 gives 20, while 0.05 would give 50 and is cut to 30.
        const float height = GetSceneObject().FindComponentAbove<engine::Canvas>()->GetRect().GetSize().y;
        bottomShiftedContainer->SetOffsetMin(
            {0, std::min(height * ui::SafeAreaRect::BottomShiftCorner(), mostShift)});
    }
    if (lockScreen && backWithHole) lockScreen->onMissClick.Set<&TutorialMenuBase::HandleMissClick>(this);
}

void TutorialMenuBase::OnEnabled() {
    GetSceneObject().SetSiblingIndex(std::numeric_limits<size_t>::max());
    HideMessages();
    handControl->SetActive(false);
    lockScreen->GetSceneObject().SetActive(false);
    // OnDisabled removes this again, so a disabled overlay isn't told about new steps.
    net::TutorialManager::eventStateChanged.Add<&TutorialMenuBase::OnTutorialStateChanged>(this);
}

void TutorialMenuBase::OnDisabled() {
    net::TutorialManager::eventStateChanged.Remove<&TutorialMenuBase::OnTutorialStateChanged>(this);
}

void TutorialMenuBase::OnUpdate() {
    // The hook is emptied before it runs, so it fires once and its action may hook the next touch.
    // While hookIsLocked is set, touches don't count.
    if (hookTouchAction && !hookIsLocked && foundation::IsAnyTouchDetected())
        std::exchange(hookTouchAction, {})();
    // Comes after the hook, so a target that its action has just set or cleared already counts in
    // this frame.
    UpdateHandPosition();
}

void TutorialMenuBase::HideAll() {
    HideMessages();
    HideHand();
    // End the locks that wait for the message to be complete, because it is hidden now.
    lockScreen->Unlock();
    // Has to go together with hookIsLocked: with the flag cleared and the action kept, the next
    // touch would run a step that is already hidden.
    hookTouchAction.Clear();
    hookIsLocked = false;
    lockScreen->GetSceneObject().SetActive(false);
    HideBack(false);
}

// ---- The hand.

void TutorialMenuBase::ShowHandOnTransform(engine::RectTransform& target, float delay) {
    handTargetTransform = &target;
    ShowHand(delay);
    // Places the hand right away instead of at the next update, so it doesn't start at the
    // previous target.
    UpdateHandPosition();
}

void TutorialMenuBase::ShowHand(float delay) {
    handControl->GetSceneObject().FindComponent<ui::ControlFaderBase>()->showDelay = delay;
    handControl->Show();
}

void TutorialMenuBase::UpdateHandPosition() {
    // Without a target the hand stays where it is, which also lets a derived class position it
    // through PlaceHand without being overruled in each frame.
    if (!handTargetTransform) return;
    const engine::Rect target = ui::RectTransformExtension::GetScreenRect(
        *handTargetTransform, FindCamera(handTargetTransform->GetSceneObject()));
    // Point at the end of a wide button, so that its label stays readable.
    constexpr float fromEnd = 0.6f, fromMiddle = 0.2f;
    // A button of 300 x 100 shifts the hand by 150 - 60 = 90 to the side and by 20 vertically. For
    // a square of 100 the first value would be -10, so it becomes 0 and the hand stays centered.
    const glm::vec2 size = target.GetSize();
    PlaceHand(target.GetCenter(), {std::max(size.x / 2 - fromEnd * size.y, 0.0f), fromMiddle * size.y});
}

// The hand reaches in from below, or from above at the bottom of the screen, leaning towards the middle.
void TutorialMenuBase::PlaceHand(const glm::vec2& screenPoint, const glm::vec2& beside) {
    constexpr float room = 0.15f, mostTurn = 80;
    const engine::Camera* const camera = FindCamera(GetSceneObject());
    const auto target = engine::ScreenPointToLocal(GetRect(), screenPoint, camera);
    if (!target) return;
    const engine::Rect screen = GetRect().GetRect();
    // The position as a fraction of the overlay, from 0 at the left and bottom to 1. Below 0.15 in
    // height the hand comes from above.
    const glm::vec2 share = (*target - screen.GetPosition()) / screen.GetSize();
    const bool isFromAbove = share.y < room;
    // The shift is in screen pixels, so it is added before the conversion to local coordinates.
    // Vertically it goes towards the side that the hand comes from.
    const glm::vec2 pressed = screenPoint + glm::vec2(beside.x, isFromAbove ? beside.y : -beside.y);
    // Ranges from -40 degrees at the left edge to 40 at the right. At a quarter of the width it is
    // -20, which turns the hand by 20 from below or by 160 from above.
    const float turn = (share.x - 0.5f) * mostTurn;
    handControl->GetRect().SetLocalPosition(
        {engine::ScreenPointToLocal(GetRect(), pressed, camera).value_or(*target), 0});
    handControl->GetRect().SetLocalRotation(
        engine::RotationFromAngles({0, 0, isFromAbove ? 180 + turn : -turn}));
}

void TutorialMenuBase::HideHand() {
    handControl->Hide(false);
    handTargetTransform = nullptr;
}

// ---- The lock.

void TutorialMenuBase::EnableLock(engine::SceneObject* target, engine::RectTransform& button,
                                  engine::Event<> action, bool hasTouchLockWaitingForMessage,
                                  engine::Event<> predAction) {
    lockScreen->EnableLock(target, button, std::move(action), hasTouchLockWaitingForMessage,
                           std::move(predAction));
}

void TutorialMenuBase::EnableLock(engine::Event<> action, bool hasTouchLockWaitingForMessage,
                                  engine::Event<> predAction) {
    lockScreen->EnableLock(std::move(action), hasTouchLockWaitingForMessage, std::move(predAction));
}

void TutorialMenuBase::EnableLock() { lockScreen->EnableLock(); }

// Relies on a message that calls UnlockTouchRedirectAfterMessageShown on completion. Until then
// the active lock screen holds touches back and the action waits; HideAll drops both.
void TutorialMenuBase::HookTouch(engine::Event<> action) {
    hookTouchAction = std::move(action);
    lockScreen->GetSceneObject().SetActive(true);
    hookIsLocked = true;
}

void TutorialMenuBase::UnlockTouchRedirectAfterMessageShown(TutorialMessage& message) {
    message.AllAnimationsHaveCompleted.Remove<&TutorialMenuBase::UnlockTouchRedirectAfterMessageShown>(this);
    lockScreen->Unlock();
    // Only a hook gives up the lock screen here. A lock made by EnableLock stays active and merely
    // stops ignoring taps.
    if (std::exchange(hookIsLocked, false)) lockScreen->GetSceneObject().SetActive(false);
}

// ---- The back screen.

engine::Rect TutorialMenuBase::MakeSquare(const engine::Rect& rect) {
    // The longer side wins, so the square covers the whole source: 200 x 100 at (0, 0) becomes 200
    // x 200 at (0, -50).
    const float side = std::max(rect.width, rect.height);
    return {rect.GetCenter().x - side / 2, rect.GetCenter().y - side / 2, side, side};
}

void TutorialMenuBase::PrepareBack(engine::RectTransform& source, float, bool isSquare) {
    if (!backWithHole) return;
    const engine::Ref camera(FindCamera(source.GetSceneObject()));
    // Once the source is destroyed, keep its last position.
    backWithHole->SetFollowRect(
        [source = engine::Ref(&source), camera, isSquare, last = engine::Rect()]() mutable {
            // Stores the rectangle before it is squared, so the same value serves both shapes.
            if (source) last = ui::RectTransformExtension::GetScreenRect(*source, camera.Get());
            return isSquare ? MakeSquare(last) : last;
        });
}

void TutorialMenuBase::ShowBack(float delay, bool animated, bool isShowMissClick) {
    // The reaction to a wrong tap comes before the checks below, so it happens on each miss, even
    // if the back screen is already visible or has nothing to follow.
    if (isShowMissClick) {
        actionMissClick();
        handControl->ShowMissclickFX();
    }
    if (!backWithHole || !backWithHole->IsFollowing()) return;
    backWithHole->GetSceneObject().SetActive(true);
    // Repeated misses must not restart a fade that is running or already done.
    if (backTween.IsActive() || backCanvasGroup->GetAlpha() != 0 ||
        !backWithHole->GetSceneObject().IsActiveInHierarchy())
        return;
    if (!animated) return backCanvasGroup->SetAlpha(1);
    backTween = engine::TweenAlpha(backCanvasGroup, 1, 1).SetEase(engine::Ease::Linear).SetDelay(delay);
}

void TutorialMenuBase::HideBack(bool animated) {
    if (!backWithHole) return;
    // A fade still in progress would otherwise keep changing the alpha against the new one.
    backTween.Kill();
    backWithHole->SetFollowRect(nullptr);
    const auto end = [this] {
        backWithHole->GetSceneObject().SetActive(false);
        // ShowBack starts only from an alpha of 0, so without this the back screen couldn't fade
        // in again.
        backCanvasGroup->SetAlpha(0);
    };
    if (!animated) return end();
    backTween = engine::TweenAlpha(backCanvasGroup, 0, 0.4f).OnComplete(this, end);
}

// ---- Messages.

TutorialMessage* TutorialMenuBase::Present(engine::SceneObject& message, float delay) {
    message.FindComponent<ui::ControlFaderBase>()->showDelay = delay;
    message.FindComponent<ui::UIControl>()->Show();
    return message.FindComponent<TutorialMessage>();
}

void TutorialMenuBase::ShowMessage(std::string_view name, float delay, bool isWithLock) {
    const auto found = std::ranges::find_if(messages, [&](const auto& one) { return one->name == name; });
    // An unknown name takes no lock either, since no completion would ever release it.
    if (found == messages.end()) return;
    TutorialMessage* const message = Present(**found, delay);
    if (!message) return;
    if (isWithLock) lockScreen->Lock();
    // Added even without isWithLock, because a hook or a lock from EnableLock may be waiting for
    // this message too.
    message->AllAnimationsHaveCompleted.Add<&TutorialMenuBase::UnlockTouchRedirectAfterMessageShown>(this);
}

void TutorialMenuBase::ShowMessage(int index, float delay, bool autoUnlockTouchAfter) {
    // With three messages, -1 and 3 are ignored. The signed size keeps -1 from being compared as a
    // huge number.
    if (index < 0 || index >= std::ssize(messages)) return;
    TutorialMessage* const message = Present(*messages[index], delay);
    if (message && autoUnlockTouchAfter)
        message->AllAnimationsHaveCompleted.Add<&TutorialMenuBase::UnlockTouchRedirectAfterMessageShown>(
            this);
}

void TutorialMenuBase::HideMessages() {
    for (const auto& message : messages) message->SetActive(false);
}

// ---- The star chest.

void TutorialMenuBase::ShowHandOnChest(engine::Event<> action, float delay,
                                       bool hasTouchLockWaitingForMessage) {
    const auto panel = widgets::UIChestPanel::activeChestPanel;
    engine::RectTransform& button = panel->ChestButton();
    ShowHandOnTransform(button, delay);
    // Drops the subscription of an earlier call, so that opening the chest doesn't run the old
    // action as well.
    panel->CompletedOpen.Remove(chestOpened);
    chestOpened = panel->CompletedOpen.Add(this, [this, panel, action = std::move(action)] {
        panel->CompletedOpen.Remove(chestOpened);
        action();
    });
    // The lock gets no action of its own: the tap goes to the chest's button, and the step
    // continues only when the panel reports that the chest is open.
    EnableLock(&button.GetSceneObject(), button, {}, hasTouchLockWaitingForMessage);
    PrepareBack(button, 0, true);
}

bool TutorialMenuBase::CheckChest() {
    const net::Account& account = *net::Account::Instance;
    const auto* const chest = account.chestsManager->GetInfo(foundation::ChestTypeEnum::StarGray);
    // Having exactly the price is enough: 10 stars pay for a chest that costs 10, while 9 don't.
    // Missing chest data counts as not affordable.
    if (chest && account.starsController.Real() >= chest->Price.Value) return true;
    // Happens before the return, so on false the caller has no step left to show.
    net::TutorialManager::SkipTutorial();
    return false;
}

}  // namespace meta

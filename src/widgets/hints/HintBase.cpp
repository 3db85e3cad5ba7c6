/*
 * Opens a bubble beside an anchor, keeps it on the screen and closes it again. Place() replaces
 * the previous bubble and converts the anchor to canvas coordinates, from which Fit() then picks a
 * side. Taps can close the bubble only once ShowCompleteEvent has led to OnShown(), whereas
 * leaving the page closes it regardless. The current bubble and its page are shared by all hints.
 */
#include "widgets/hints/HintBase.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "ui/controls/BubblePlace.h"
#include "ui/controls/KeyController.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/controls/RectUtils.h"
#include "ui/graphics/UIHitBox.h"

namespace widgets {

ENGINE_TYPE(HintBase);

namespace {

// The page on which the current bubble was opened. Leaving it closes the bubble.
engine::Handle page;

}  // namespace

void HintBase::Clear() {
    if (currentBubble) currentBubble->CloseHint();
}

void HintBase::Initialize(const engine::Rect& anchor, bool isAnyTouchSkip) {
    Place(anchor, isAnyTouchSkip);
    Fit();
}

void HintBase::Place(const engine::Rect& anchor, bool isAnyTouchSkip) {
    const engine::SceneObject& object = GetSceneObject();
    isAnyTouchSkipEnabled = isAnyTouchSkip;
    if (isAnyTouchSkip) {
        const auto* const found = object.FindComponentBelow<ui::UIHitBox>(engine::Look::InactiveToo);
        if (!hitBox && found) hitBox = &found->GetSceneObject();
        // With the hit box off, a tap also reaches what lies under the bubble.
        foundation::SetActiveIfNot(hitBox.Get(), false);
    }
    if (!uiControl) uiControl = object.FindComponentBelow<ui::UIControl>(engine::Look::InactiveToo);
    uiControl->ShowCompleteEvent.Add<&HintBase::ShowCompleteHandler>(this);
    // This must come before SetCurrent(), or the new bubble would close itself.
    Clear();
    SetCurrent();
    page = ui::GetPage();
    ui::KeyController::RegisterFirst<&HintBase::CloseHint>(ui::KeyController::escape, this);
    const auto* const camera = ui::RectTransformExtension::FindCamera(object);
    anchorRect = ui::RectUtils::ScreenRect2LocalRect(GetRect(), anchor, camera);
    // A pivot in the upper half means that the bubble hangs down from its anchor.
    isBelow = bubbleRect->GetPivot().y > 0.5f;
}

void HintBase::Fit(float middle) {
    // The minimum distance of the arrow from both sides of the bubble.
    constexpr float PADDING = 80;
    const engine::Rect room = ui::GetBubbleRoom(GetRect());
    const glm::vec2 size = bubbleRect->GetSize();
    const bool fitsAbove = anchorRect.GetTop() + size.y <= room.GetTop();
    const bool fitsBelow = anchorRect.y - size.y >= room.y;
    // If the bubble fits on both sides or on neither, the template decides.
    const bool goesBelow = fitsAbove == fitsBelow ? isBelow : fitsBelow;
    const glm::vec2 point(anchorRect.GetCenter().x, goesBelow ? anchorRect.y : anchorRect.GetTop());
    // The x value is the anchor's place within the bubble. With point.x 200, middle 0 and a width
    // of 800 it is 0.75, so the left edge is at -400 and the middle at 0.
    const glm::vec2 wanted((point.x - middle) / size.x + 0.5f, goesBelow ? 1 : 0);
    const glm::vec2 arrow = ui::PlaceBubble(GetRect(), *bubbleRect, point, wanted, 0, PADDING);
    if (!tooltipImage) return;
    using enum ui::BubbleFrame::Direction;
    tooltipImage->SetArrowPosition(goesBelow ? up : down);
    tooltipImage->SetArrowAbsolutePosition(arrow.x);
}

void HintBase::CloseHint() {
    currentBubble = nullptr;
    engine::DestroyNow(&GetSceneObject());
}

void HintBase::ShowCompleteHandler(ui::UIControl& control) {
    control.ShowCompleteEvent.Remove<&HintBase::ShowCompleteHandler>(this);
    OnShown();
}

void HintBase::OnPointerDown(engine::PointerEvent&) {
    if (isAllowedToHide) CloseHint();
}

void HintBase::OnUpdate() {
    const bool isLeft = page != ui::GetPage();
    if (isLeft || (isAllowedToHide && isAnyTouchSkipEnabled && foundation::IsAnyTouchDetected())) CloseHint();
}

}  // namespace widgets

#include "widgets/hints/HintBase.h"

#include <algorithm>

#include "engine/input/ScreenPoints.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/graphics/UIHitBox.h"

namespace widgets {

ENGINE_TYPE(HintBase);

void HintBase::Clear() {
    if (currentBubble) currentBubble->CloseHint();
}

void HintBase::Initialize(const glm::vec2& screenPos, bool isAnyTouchSkip) {
    // The arrow stays so far from both sides.
    constexpr float PADDING = 80;
    Place(screenPos, isAnyTouchSkip);
    const float nearest = PADDING / bubbleRect->GetSize().x;
    PointAt(std::clamp(FindArrow(), nearest, 1 - nearest));
}

void HintBase::Place(const glm::vec2& screenPos, bool isAnyTouchSkip) {
    const engine::SceneObject& object = GetSceneObject();
    isAnyTouchSkipEnabled = isAnyTouchSkip;
    if (isAnyTouchSkip) {
        const auto* const found = object.FindComponentBelow<ui::UIHitBox>(engine::Look::InactiveToo);
        if (!hitBox && found) hitBox = &found->GetSceneObject();
        foundation::SetActiveIfNot(hitBox.Get(), false);
    }
    if (!uiControl) uiControl = object.FindComponentBelow<ui::UIControl>(engine::Look::InactiveToo);
    uiControl->ShowCompleteEvent.Add<&HintBase::ShowCompleteHandler>(this);
    Clear();
    SetCurrent();
    const auto* const camera = ui::RectTransformExtension::FindCamera(object);
    localPosition = engine::ScreenPointToLocal(GetRect(), screenPos, camera).value_or(glm::vec2(0));
}

void HintBase::PointAt(float fraction) {
    bubbleRect->SetPivot({fraction, bubbleRect->GetPivot().y});
    if (tooltipImage) tooltipImage->SetArrowAbsolutePosition(fraction);
    bubbleRect->SetLocalPosition({localPosition, 0});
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
    if (isAllowedToHide && isAnyTouchSkipEnabled && foundation::IsAnyTouchDetected()) CloseHint();
}

}  // namespace widgets

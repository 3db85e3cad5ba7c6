/*
 * Opens, measures, places and closes a bubble. Init() makes it the current one, SetSize() fits the
 * frame to the content, and SetBubble() chooses a side of the target and hands a screen point to
 * SetViewBubbleAndAttachToPivot(), which leaves the final position to PlaceBubble(). SetSize() has
 * to come before SetBubble(), because the frame's size decides where the bubble fits. Taps, the
 * back key and a change of page end in CloseHint().
 */
#include "ui/controls/BubbleBase.h"

#include <algorithm>

#include "engine/canvas/Canvas.h"
#include "engine/input/ScreenPoints.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "ui/controls/BubblePlace.h"
#include "ui/controls/KeyController.h"
#include "ui/graphics/UIHitBox.h"

namespace ui {

ENGINE_TYPE(BubbleBase);

namespace {

using engine::Look;
using engine::Rect;
using RectTransformExtension::GetScreenRectWithPadding;
using Direction = BubbleFrame::Direction;

// The result of GetPage() when the current bubble was opened.
engine::Handle page;

// The extent of a rectangle on one axis.
struct Span {
    Span(const Rect& rect, int axis) : low(rect.GetPosition()[axis]), high(low + rect.GetSize()[axis]) {}

    // Has to be declared before high, because the constructor computes high from it.
    float low;
    float high;
};

}  // namespace

// The two ByEdge presets make the arrow point at the target's edge; ByEdgeAndCenterView also
// centers the bubble in its area, as AligmentByCenter does. None and Base give the same result:
// the arrow points at the target's middle, and the bubble follows the target.
BubbleBase::Settings::Settings(Preset preset, engine::RectTransform* area, engine::RectTransform* target,
                               bool isAnyTouchSkipEnabled)
    : target(target),
      area(area),
      isAttachToCenterTarget(preset != Preset::ByEdge && preset != Preset::ByEdgeAndCenterView),
      isTryAligmentBubbleByCenterView(preset == Preset::AligmentByCenter ||
                                      preset == Preset::ByEdgeAndCenterView),
      isAnyTouchSkipEnabled(isAnyTouchSkipEnabled) {}

void BubbleBase::Clear() {
    if (currentBubble) engine::Destroy(&currentBubble->GetSceneObject());
    currentBubble = nullptr;
}

void BubbleBase::Init(bool isAnyTouch) {
    isAnyTouchSkipEnabled = isAnyTouch;
    const engine::SceneObject& object = GetSceneObject();
    if (isAnyTouch) {
        const auto* found = object.FindComponentBelow<UIHitBox>(Look::InactiveToo);
        if (!hitBox && found) hitBox = &found->GetSceneObject();
        // Without its hit box the bubble doesn't take the touch there; OnUpdate() detects it
        // instead.
        foundation::SetActiveIfNot(hitBox.Get(), false);
    }
    // Has to come before currentBubble is set, or it would destroy this bubble.
    Clear();
    if (!uiControl) uiControl = object.FindComponentBelow<UIControl>(Look::InactiveToo);
    // Until this event arrives, isAllowedToHide stays false, so a tap can't close a bubble that is
    // still appearing.
    uiControl->ShowCompleteEvent.Add<&BubbleBase::ShowCompleteHandler>(this);
    currentBubble = this;
    page = GetPage();
    // The back key must not close a bubble that locks the screen: the code that opened it does.
    if (!lockScreen) KeyController::RegisterFirst<&BubbleBase::CloseHint>(KeyController::escape, this);
}

void BubbleBase::SetSize() {
    engine::RectTransform& frame = GetFrame();
    engine::RebuildLayoutNow(frame);
    glm::vec2 around(0);
    if (tooltipImage) {
        // Set the arrow before measuring: the border is wider on the side with the arrow.
        tooltipImage->SetArrowPosition(settings.axis == Axis::Horizontal ? Direction::right : Direction::up);
        const engine::Padding padding = group ? group->GetPadding() : engine::Padding();
        const engine::RectTransform& inside = *tooltipImage->offsetsContainer;
        // The offsets give the border: a minimum of (20, 20) and a maximum of (-20, -30) add 40 to
        // the width and 50 to the height.
        around = inside.GetOffsetMin() - inside.GetOffsetMax() +
                 glm::vec2(padding.right - padding.left, padding.top - padding.bottom);
    }
    // The container's size is read next, so its layout must be up to date.
    engine::RebuildLayoutNow(*bubbleContainer);
    frame.SetSizeDelta(around + bubbleContainer->GetSize());
    if (groupText) groupText->UpdateSizeText();
}

// Without an area, areaPadding has no effect.
Rect BubbleBase::FindArea() const {
    return settings.area ? GetScreenRectWithPadding(*settings.area, settings.areaPadding) : GetSafeScreen();
}

// Returns the sides of the target on which the bubble fits. The side with more room comes first.
std::vector<BubbleBase::Edge> BubbleBase::SearchEdgeToAttach() const {
    const int axis = static_cast<int>(settings.axis);
    const Span area(FindArea(), axis),
        target(GetScreenRectWithPadding(*settings.target, settings.targetPadding), axis);
    const Span bubble(GetScreenRectWithPadding(GetFrame()), axis);
    const float size = bubble.high - bubble.low;
    // The room left beside the target once the bubble is there; a negative value means that it
    // doesn't fit. With an area from 0 to 1000, a target from 600 to 700 and a bubble of 250,
    // roomMax is 50 and roomMin is 350, so both sides fit and the lower one comes first.
    const float roomMax = area.high - target.high - size, roomMin = target.low - area.low - size;
    const Edge max = axis == 0 ? Edge::Right : Edge::Top, min = axis == 0 ? Edge::Left : Edge::Bottom;
    std::vector<Edge> edges;
    if (roomMax >= 0) edges.push_back(max);
    if (roomMin >= 0) edges.insert(roomMin > roomMax ? edges.begin() : edges.end(), min);
    return edges;
}

// Returns the middle of the visible part of the target.
glm::vec2 BubbleBase::ClampPointTargetInScreen() const {
    const int axis = static_cast<int>(settings.axis);
    const Rect rect = GetScreenRectWithPadding(*settings.target, settings.targetPadding);
    const Span area(FindArea(), axis), target(rect, axis);
    glm::vec2 point = rect.GetCenter();
    // Cuts the target to the area on the settings' axis only. With an area from 0 to 1000, a
    // target from 900 to 1200 gives 950 and not 1050.
    point[axis] = (std::max(target.low, area.low) + std::min(target.high, area.high)) / 2;
    return point;
}

void BubbleBase::SetBubble() {
    const std::vector<Edge> edges = SearchEdgeToAttach();
    glm::vec2 point = ClampPointTargetInScreen();
    // If the bubble fits on neither side, this edge still sets the arrow's direction, and the
    // point stays in the middle of the target.
    Edge edge = settings.preferEdgeAttach;
    if (!edges.empty()) {
        // The preferred edge wins wherever the bubble fits there, even if the other side has more
        // room.
        if (std::ranges::find(edges, edge) == edges.end()) edge = edges[0];
        if (!settings.isAttachToCenterTarget)
            point = RectTransformExtension::GetPositionCenterEdgeOnScreen(*settings.target, edge,
                                                                          settings.targetPadding);
    }
    // The direction of the arrow for each Edge.
    constexpr Direction directions[] = {Direction::right, Direction::left, Direction::down, Direction::up};
    SetViewBubbleAndAttachToPivot(point, directions[static_cast<size_t>(edge)]);
}

// Converts the point to canvas space and works out the arrow's place in the bubble as a fraction
// on both axes. If the conversion fails, the bubble points at the canvas's origin.
void BubbleBase::SetViewBubbleAndAttachToPivot(const glm::vec2& point, Direction direction) {
    const auto* camera = RectTransformExtension::FindCamera(GetSceneObject());
    const glm::vec2 local = engine::ScreenPointToLocal(GetRect(), point, camera).value_or(glm::vec2(0));
    engine::RectTransform& frame = GetFrame();
    // Calculate() reads this position, so it has to be set first. PlaceBubble() replaces it later.
    frame.SetLocalPosition({local, 0});
    // The axis on which the arrow can slide: x if it is on the upper or lower side, otherwise y.
    const int along = direction == Direction::up || direction == Direction::down ? 0 : 1;
    // Across that axis the arrow lies on the border itself. For up, y is 1, the bubble's upper
    // side, so the bubble hangs below the point.
    glm::vec2 arrow(direction == Direction::up || direction == Direction::right ? 1 : 0);
    arrow[along] = Calculate(along);
    if (tooltipImage) tooltipImage->SetArrowPosition(direction);
    const float least = tooltipImage ? tooltipImage->GetLeastOffset(along) : 0;
    arrow = PlaceBubble(GetRect(), frame, local, arrow, along, std::max(settings.arrowOffset, least));
    if (tooltipImage) tooltipImage->SetArrowAbsolutePosition(arrow[along]);
}

float BubbleBase::Calculate(int along) const {
    const Span screen(GetScreenRectWithPadding(GetRect()), along), area(FindArea(), along);
    // Converts pixels to canvas units: a canvas 960 units high on a screen of 1920 pixels gives
    // 0.5.
    const float side = GetRect().GetSize()[along], unit = side / (screen.high - screen.low);
    // The local position counts from the canvas's middle, but the area counts from its lower or
    // left edge. Adding half the side makes them comparable.
    const float point = GetFrame().GetLocalPosition()[along] + side / 2;
    const float low = area.low * unit, high = area.high * unit;
    if (settings.isFillingArea) return (point - low) / (high - low);
    // The settings center the bubble in its area or, as far as the area allows, on the target.
    const float size = GetFrame().GetSize()[along];
    // With an area from 0 to 1000, a bubble of 400 and a point at 900, the bubble would start at
    // 700, is moved back to 600, and gets its arrow at (900 - 600) / 400 = 0.75. Centered in the
    // area it starts at 300, and the result is 1.5; PlaceBubble() brings such values back into
    // range.
    const float start = settings.isTryAligmentBubbleByCenterView
                            ? (low + high - size) / 2
                            : std::max(std::min(point - size / 2, high - size), low);
    return (point - start) / size;
}

void BubbleBase::CloseHint() {
    // Reset before the event, so that a handler can open another bubble: its Init() then finds
    // nothing to destroy, and the new currentBubble isn't overwritten here.
    currentBubble = nullptr;
    BubbleHideEvent();
    engine::Destroy(&GetSceneObject());
}

void BubbleBase::ShowCompleteHandler(UIControl& control) {
    control.ShowCompleteEvent.Remove<&BubbleBase::ShowCompleteHandler>(this);
    isAllowedToHide = true;
}

void BubbleBase::OnPointerDown(engine::PointerEvent&) {
    const bool isLocked = lockScreen && lockScreen->IsLocked();
    if (isAllowedToHide && !blockHide && !isLocked) CloseHint();
}

void BubbleBase::OnUpdate() {
    // The bubble closes when the page changes, unless the code that opened it handles BubbleHideEvent.
    const bool isLeft = page != GetPage() && !BubbleHideEvent;
    // A change of page closes even a bubble that is still appearing; a touch has to wait until it
    // is fully shown.
    if (isLeft || (isAllowedToHide && isAnyTouchSkipEnabled && foundation::IsAnyTouchDetected())) CloseHint();
}

}  // namespace ui

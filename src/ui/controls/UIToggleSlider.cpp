/*
 * Keeps a highlight over the selected button of a group, and an optional integer setting in step
 * with the selection. Clicks, resizes and enabling all end in SetSlider(), which measures the
 * button and hands over to SlideTo() or JumpTo(). Changes of the setting come back through
 * SetSelectedIndex(), which only stores the index, so writing the setting can't start another
 * slide.
 */
#include "ui/controls/UIToggleSlider.h"

#include <algorithm>

#include "engine/routines/Routines.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UIToggleSlider);
ENGINE_TYPE(UIToggleSliderItem);

void UIToggleSlider::SetSlider(int index, bool animated, bool raiseEvent) {
    if (arrayUIButton.empty()) return;
    SelectedIndex = std::clamp(index, 0, static_cast<int>(arrayUIButton.size()) - 1);
    // The button's position is read below, so pending layout changes have to be applied first.
    if (group) engine::RebuildLayoutNow(group->GetRect());
    tween.Kill();
    const UIButton& button = *arrayUIButton[SelectedIndex];
    const engine::RectTransform& target = button.targetTransform ? *button.targetTransform : button.GetRect();
    // Anchored positions are relative to the anchors. Without the same anchors, the target's
    // position would put the highlight elsewhere.
    sliderRect->SetAnchorMin(target.GetAnchorMin());
    sliderRect->SetAnchorMax(target.GetAnchorMax());
    // Stays empty for a button without a UIToggleSliderItem, and the highlight then keeps its
    // width.
    std::optional<float> width;
    if (const auto* item = button.GetSceneObject().FindComponent<UIToggleSliderItem>())
        width = item->GetPrefferedWidth();
    if (animated) {
        SlideTo(target, width, index);
    } else {
        JumpTo(target, width);
        if (data) data->SetValue(index);
    }
    if (raiseEvent) OnValueChanged(SelectedIndex);
}

void UIToggleSlider::SlideTo(const engine::RectTransform& target, std::optional<float> width, int index) {
    const int axis = type == Type::Horizontal ? 0 : 1;
    const auto slide = engine::MakeSequence().Append(
        engine::TweenAnchoredPosition(sliderRect, axis, target.GetAnchoredPosition()[axis], duration)
            .SetEase(ease));
    if (width)
        slide.Join(engine::TweenSizeDelta(sliderRect, {*width, sliderRect->GetSizeDelta().y}, duration)
                       .SetEase(ease));
    tween = slide.OnComplete(this, [this, index] {
        if (data) data->SetValue(index);
    });
}

void UIToggleSlider::JumpTo(const engine::RectTransform& target, std::optional<float> width) {
    sliderRect->SetAnchoredPosition(target.GetAnchoredPosition());
    if (width) sliderRect->SetSize(0, *width);
}

void UIToggleSlider::SetData(foundation::IntParam* value) {
    const bool isBound = GetSceneObject().IsActiveInHierarchy();
    // The old setting must be unsubscribed before data is overwritten. While the object is
    // inactive, the pointer is only stored, and OnEnabled() subscribes later.
    if (isBound) ClearData();
    data = value;
    if (isBound) InitData();
}

void UIToggleSlider::InitData() {
    if (!data) return;
    data->EventValueChanged.Add<&UIToggleSlider::SetSelectedIndex>(this);
    SelectedIndex = data->Value();
}

void UIToggleSlider::ClearData() {
    if (data) data->EventValueChanged.Remove<&UIToggleSlider::SetSelectedIndex>(this);
}

void UIToggleSlider::OnEnabled() {
    ClearData();
    InitData();
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        co_await engine::NextFrame();  // the layout is settled then
        Place();
        for (const auto& button : arrayUIButton) {
            // OnDisabled() leaves the click handlers in place, so without this each enabling would
            // add another one.
            button->eventClick.Remove<&UIToggleSlider::OnClick>(this);
            button->eventClick.Add<&UIToggleSlider::OnClick>(this);
        }
    });
}

void UIToggleSlider::OnDestroyed() {
    for (const auto& button : arrayUIButton)
        if (button) button->eventClick.Remove<&UIToggleSlider::OnClick>(this);
    tween.Kill();
}

void UIToggleSlider::OnRectSizeChanged() {
    if (IsActive()) Place();
}

void UIToggleSlider::OnClick(UIButton& button) {
    const auto clicked = std::ranges::find(arrayUIButton, &button, &engine::Ref<UIButton>::Get);
    const int index = static_cast<int>(clicked - arrayUIButton.begin());
    // SelectedIndex changes when a slide starts, so a second click on the same button doesn't
    // restart it.
    if (index != SelectedIndex) SetSlider(index, true, true);
}

void UIToggleSlider::Place() {
    if (arrayUIButton.empty()) return;
    if (group) engine::RebuildLayoutNow(group->GetRect());
    sliderRect->SetSizeDelta({arrayUIButton[0]->GetRect().GetSizeDelta().x, sliderRect->GetSizeDelta().y});
    SetSlider(SelectedIndex, false, false);
}

float UIToggleSliderItem::GetPrefferedWidth() const {
    const auto* element = engine::As<engine::ILayoutElement>(targetLayout.Get());
    // With a preferred width of 80, a spacing of 20 and limits of 50 and 90, the sum of 100 is cut
    // to 90. minWidth must not exceed maxWidth, as std::clamp requires.
    return element ? std::clamp(element->GetPreferredSize(0) + spacing, minWidth, maxWidth) : maxWidth;
}

}  // namespace ui

#pragma once

#include "engine/layout/LinearLayoutGroup.h"
#include "foundation/settings/BaseParam.h"
#include "ui/controls/UIButton.h"

namespace ui {

// Several buttons of which one is chosen: a highlight slides to it.
class UIToggleSlider : public engine::RectComponent {
public:
    enum class Type { Horizontal, Vertical };
    BOOST_DESCRIBE_NESTED_ENUM(Type, Horizontal, Vertical)

    // Raised with the new index, even while the highlight is still moving there.
    engine::Event<int> OnValueChanged;

    // Selects a button, clamping the index. The setting gets the unclamped index when the highlight arrives.
    void SetSlider(int index, bool animated, bool raiseEvent);
    int GetSelectedIndex() const { return SelectedIndex; }
    // The highlight only moves there when the slider is next enabled or resized.
    void SetSelectedIndex(int value) { SelectedIndex = value; }

    // The setting has to outlive the slider.
    foundation::IntParam* GetData() const { return data; }
    void SetData(foundation::IntParam* value);

    void OnEnabled() override;
    void OnDisabled() override { ClearData(); }
    void OnDestroyed() override;
    void OnRectSizeChanged() override;

private:
    void InitData();
    void ClearData();
    void OnClick(UIButton& button);
    // Moves the highlight to the selected button, and makes it as wide as a button.
    void Place();
    void SlideTo(const engine::RectTransform& target, std::optional<float> width, int index);
    void JumpTo(const engine::RectTransform& target, std::optional<float> width);

    Type type = Type::Horizontal;
    float duration = 0.2f;
    engine::Ease ease = engine::Ease::InOutCubic;
    std::vector<engine::Ref<UIButton>> arrayUIButton;
    engine::Ref<engine::LinearLayoutGroup> group;
    engine::Ref<engine::RectTransform> sliderRect;
    int SelectedIndex = 0;
    engine::Tween tween;
    foundation::IntParam* data = nullptr;

    ENGINE_CLASS(UIToggleSlider, (engine::RectComponent),
                 (type, duration, ease, arrayUIButton, group, sliderRect, SelectedIndex))
};

// Says how wide the highlight is on a button.
class UIToggleSliderItem : public engine::Component {
public:
    float GetPrefferedWidth() const;

private:
    // Usually the label. Its preferred width plus the spacing is the width of the highlight.
    engine::Ref<engine::Component> targetLayout;
    float minWidth = 0;
    float maxWidth = 0;
    float spacing = 0;

    ENGINE_CLASS(UIToggleSliderItem, (engine::Component), (targetLayout, minWidth, maxWidth, spacing))
};

}  // namespace ui

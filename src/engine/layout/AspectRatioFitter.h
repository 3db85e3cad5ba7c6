#pragma once

#include "engine/canvas/RectTransform.h"

namespace engine {

enum class AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent };
BOOST_DESCRIBE_ENUM(AspectMode, None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent)

// Keeps its rectangle's width and height in proportion. That
// holds at once, also inside the call that changes a size.
class AspectRatioFitter : public Component {
public:
    static constexpr bool needsRect = true;

    AspectMode GetMode() const { return mode; }
    void SetMode(AspectMode value);
    // Width by height.
    float GetRatio() const { return ratio; }
    void SetRatio(float value);

    void OnEnabled() override { Fit(); }
    void OnParentChanged() override { Fit(); }
    void OnRectSizeChanged() override { Fit(); }
    void FieldsSet() override;

private:
    void Fit();
    void FitToParent(RectTransform& rect) const;

    AspectMode mode = AspectMode::None;
    float ratio = 1;

    ENGINE_CLASS(AspectRatioFitter, (Component), (mode, ratio, SetRatio))
};

}  // namespace engine

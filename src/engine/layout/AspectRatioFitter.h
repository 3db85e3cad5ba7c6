#pragma once

#include "engine/canvas/RectComponent.h"

namespace engine {

enum class AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent };
BOOST_DESCRIBE_ENUM(AspectMode, None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent)

// Keeps the proportions of its rectangle. A size with other proportions is corrected immediately.
class AspectRatioFitter : public RectComponent {
public:
    AspectMode GetMode() const { return mode; }
    void SetMode(AspectMode value);
    // Width divided by height.
    float GetRatio() const { return ratio; }
    void SetRatio(float value);

    void OnEnabled() override { Fit(); }
    void OnParentChanged() override { Fit(); }
    void OnRectSizeChanged() override { Fit(); }

private:
    void OnFieldsLoaded() override { Fit(); }
    void Fit();
    void FitToParent(RectTransform& rect) const;

    AspectMode mode = AspectMode::None;
    float ratio = 1;

    ENGINE_CLASS(AspectRatioFitter, (RectComponent), (mode, ratio, SetRatio))
};

}  // namespace engine

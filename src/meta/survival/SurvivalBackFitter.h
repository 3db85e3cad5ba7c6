#pragma once

#include "engine/layout/AspectRatioFitter.h"

namespace meta {

// Keeps the aspect ratio of the survival background, and scales childTransform to the same size.
class SurvivalBackFitter : public engine::AspectRatioFitter {
public:
    void OnEnabled() override;
    void OnParentChanged() override;
    void OnRectSizeChanged() override;

private:
    void ScaleChild();

    engine::Ref<engine::RectTransform> childTransform;

    ENGINE_CLASS(SurvivalBackFitter, (engine::AspectRatioFitter), (childTransform))
};

}  // namespace meta

#pragma once

#include "engine/layout/AspectRatioFitter.h"

namespace meta {

// Keeps the background of the survival runs in proportion, and stretches one child to all of it.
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

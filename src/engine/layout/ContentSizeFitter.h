/*
 * Declares a component that fits each axis by its own mode. The setters only store the mode and,
 * through Change(), queue a layout update if the value is new and the component is active. The
 * size itself changes later, when that update calls SetLayout().
 */
#pragma once

#include "engine/layout/LayoutComponent.h"

namespace engine {

enum class FitMode { Unconstrained, MinSize, PreferredSize };
BOOST_DESCRIBE_ENUM(FitMode, Unconstrained, MinSize, PreferredSize)

// Resizes its object to the minimum or preferred size of its content.
class ContentSizeFitter : public LayoutComponent, public ILayoutSelfController {
public:
    FitMode GetHorizontalFit() const { return horizontalFit; }
    FitMode GetVerticalFit() const { return verticalFit; }
    void SetHorizontalFit(FitMode value) { Change(horizontalFit, value); }
    void SetVerticalFit(FitMode value) { Change(verticalFit, value); }

    void SetLayout(int axis) override;

private:
    FitMode horizontalFit = FitMode::Unconstrained;
    FitMode verticalFit = FitMode::Unconstrained;

    ENGINE_CLASS(ContentSizeFitter, (LayoutComponent, ILayoutSelfController), (horizontalFit, verticalFit))
};

}  // namespace engine

#pragma once

#include "engine/canvas/RectComponent.h"

namespace widgets {

// Belongs on the content of a list: makes the dialog around it high enough to show all rows, within limits.
class GrowingDialog : public engine::RectComponent {
public:
    void OnEnabled() override { Grow(); }
    void OnRectSizeChanged() override { Grow(); }

private:
    void Grow();

    float least = 0;
    float most = 0;

    ENGINE_CLASS(GrowingDialog, (engine::RectComponent), (least, most))
};

}  // namespace widgets

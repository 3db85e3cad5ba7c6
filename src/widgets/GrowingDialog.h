#pragma once

#include "engine/canvas/RectComponent.h"

namespace widgets {

// On a list's rows: the dialog above becomes so high that all of them are seen, within limits.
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

#pragma once

#include "engine/canvas/Graphic.h"

namespace ui {

// An invisible graphic that receives touches.
class UIHitBox : public engine::MaskableGraphic {
protected:
    void FillMesh(engine::Mesh& mesh) override { mesh.Clear(); }

    ENGINE_CLASS(UIHitBox, (engine::MaskableGraphic))
};

// A hit box that covers its parent, and extends beyond a parent that is too small for a finger.
class FingerHitBox : public UIHitBox {
public:
    void OnCreated() override { Fit(); }
    void OnRectSizeChanged() override;

private:
    void Fit();

    float minSize = 150;

    ENGINE_CLASS(FingerHitBox, (UIHitBox), (minSize))
};

}  // namespace ui

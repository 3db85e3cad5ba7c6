#pragma once

#include "engine/canvas/Graphic.h"

namespace ui {

// Takes touches over its rectangle and is never seen.
class UIHitBox : public engine::MaskableGraphic {
protected:
    void FillMesh(engine::Mesh& mesh) override { mesh.Clear(); }

    ENGINE_CLASS(UIHitBox, (engine::MaskableGraphic))
};

}  // namespace ui

#pragma once

#include "engine/canvas/Image.h"

namespace ui {

// An image whose material may lay a pattern over it: second coordinates run across its width.
class Image2UV : public engine::Image {
protected:
    void FillMesh(engine::Mesh& mesh) override;

private:
    float repeatCount = 1;  // of the pattern
    // Of a whole picture: the pattern keeps its proportions. A sliced one always does.
    bool useAspectRation = true;

    ENGINE_CLASS(Image2UV, (engine::Image), (repeatCount, useAspectRation))
};

}  // namespace ui

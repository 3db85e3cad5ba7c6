#pragma once

#include "engine/canvas/Image.h"

namespace ui {

// An image with a second set of texture coordinates, with which its material can draw a pattern over it.
class Image2UV : public engine::Image {
protected:
    void FillMesh(engine::Mesh& mesh) override;

private:
    float repeatCount = 1;  // how often the pattern repeats
    // Whether the pattern keeps its proportions on a simple image. On a sliced image it always does.
    bool useAspectRation = true;

    ENGINE_CLASS(Image2UV, (engine::Image), (repeatCount, useAspectRation))
};

}  // namespace ui

#pragma once

#include "engine/canvas/Image.h"

namespace ui {

// The filling of a bar: a sliced picture that is cut off at the fill amount. Its caps are cut, never
// squeezed.
class SlicedFilledImage : public engine::Image {
public:
    void OnCreated() override { SetType(engine::ImageType::Sliced); }

protected:
    void FillMesh(engine::Mesh& mesh) override;

private:
    // How often a pattern of the material fits into the width. Only used by images without borders.
    float repeatCount = 1;
    bool useAspectRation = true;

    ENGINE_CLASS(SlicedFilledImage, (engine::Image), (repeatCount, useAspectRation))
};

}  // namespace ui

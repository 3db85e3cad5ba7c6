/*
 * Hands the image's shape, with the pattern's settings added, to the builder for sliced bars.
 * Without a sprite the base class fills the mesh.
 */
#include "ui/graphics/SlicedFilledImage.h"

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(SlicedFilledImage);

void SlicedFilledImage::FillMesh(engine::Mesh& mesh) {
    if (!GetShownSprite()) return Image::FillMesh(mesh);
    engine::ImageShape shape = GetShape();
    shape.secondUv = {.repeat = repeatCount, .keepsAspect = useAspectRation};
    engine::BuildSlicedBar(mesh, shape);
}

}  // namespace ui

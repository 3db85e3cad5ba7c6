/*
 * Adds the pattern's settings to the image shape and hands it to the simple or sliced builder.
 * Without a sprite, or with another image type, the base class builds the mesh without a second
 * set of coordinates.
 */
#include "ui/graphics/Image2UV.h"

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(Image2UV);

void Image2UV::FillMesh(engine::Mesh& mesh) {
    const engine::ImageType type = GetImageType();
    if (!GetShownSprite() || (type != engine::ImageType::Simple && type != engine::ImageType::Sliced))
        return Image::FillMesh(mesh);
    engine::ImageShape shape = GetShape();
    shape.secondUv = {.repeat = repeatCount, .keepsAspect = useAspectRation};
    type == engine::ImageType::Simple ? engine::BuildSimpleImage(mesh, shape)
                                      : engine::BuildSlicedImage(mesh, shape);
}

}  // namespace ui

#pragma once

#include <optional>

#include "engine/graphics/Mesh.h"
#include "engine/graphics/Sprite.h"

namespace engine {

enum class FillMethod { Horizontal, Vertical, Radial90, Radial180, Radial360 };

// How an image stretches its sprite. MapToSprite() needs this to find the pixel under a point.
enum class ImageLayout { Whole, Sliced, Tiled };

// A second set of texture coordinates: 0 to "repeat" across the width, at the same rate along the height.
struct SecondUv {
    float repeat = 1;
    bool keepsAspect = true;  // if false, the height goes from 0 to "repeat", too; only for simple images
};

// An image to build a mesh of. Without a sprite the texture coordinates are 0.
struct ImageShape {
    const Sprite* sprite = nullptr;
    Rect rect = {};
    glm::vec2 pivot{0.5f, 0.5f};  // the point that stays in place when the aspect is preserved
    Color8 color{255, 255, 255, 255};
    float pixelsPerUnit = 1;  // pixels of the sprite for each unit of the rect
    bool preservesAspect = false;
    bool fillsCenter = true;

    FillMethod fillMethod = FillMethod::Radial360;
    int fillOrigin = 0;  // the side, corner or quarter where the filling starts
    float fillAmount = 1;
    bool isClockwise = true;

    std::optional<SecondUv> secondUv = {};  // for simple and sliced images
};

// The Build functions replace the content of the mesh.
void BuildSimpleImage(Mesh& mesh, const ImageShape& shape);
// Corners keep their size, the parts between them stretch.
void BuildSlicedImage(Mesh& mesh, const ImageShape& shape);
// Corners keep their size, the parts between them repeat.
void BuildTiledImage(Mesh& mesh, const ImageShape& shape);
// Builds only the part of the image that the fill fields select.
void BuildFilledImage(Mesh& mesh, const ImageShape& shape);
// Builds the left part of a sliced image, up to the fill amount. The ends are cut off, never squeezed.
void BuildSlicedBar(Mesh& mesh, const ImageShape& shape);
// Builds a sprite for the world, with its pivot at the origin and in the scale of its pixelsPerUnit.
void BuildSprite(Mesh& mesh, const Sprite& sprite, Color8 color, bool isFlipped = false);

void AddQuad(Mesh& mesh, const glm::vec2& low, const glm::vec2& high, Color8 color, const glm::vec2& uvLow,
             const glm::vec2& uvHigh, const glm::vec2& secondLow = glm::vec2(0),
             const glm::vec2& secondHigh = glm::vec2(0));

// Shrinks opposite borders in proportion when they are together larger than the rect.
glm::vec4 GetAdjustedBorders(glm::vec4 border, const Rect& rect);
// Returns the edges of a simple or filled image: left, bottom, right, top.
glm::vec4 GetDrawingDimensions(const ImageShape& shape);
// Converts a point relative to the rect's lower left corner to pixels of the sprite.
glm::vec2 MapToSprite(const ImageShape& shape, ImageLayout layout, const glm::vec2& point);
// Returns the sprite's opacity at a point relative to the rect. Throws when its texture can't be read.
float ReadOpacity(const ImageShape& shape, ImageLayout layout, const glm::vec2& point);

}  // namespace engine

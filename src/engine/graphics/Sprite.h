#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include "engine/graphics/Texture.h"

namespace engine {

// A part of a texture that is drawn as one picture. Edges are given as left, bottom, right, top.
class Sprite : public Asset {
public:
    Sprite() = default;
    // Makes a sprite of the whole texture.
    explicit Sprite(Texture& texture, const glm::vec4& border = glm::vec4(0));

    // The texture coordinates of the edges; zeros without a texture.
    glm::vec4 GetOuterUv() const;
    // The texture coordinates of the part inside the borders.
    glm::vec4 GetInnerUv() const;
    // The size in pixels at which only the borders are left.
    glm::vec2 GetMinSize() const { return {border.x + border.z, border.y + border.w}; }
    bool HasBorder() const { return border != glm::vec4(0); }

    Ref<Texture> texture;
    Rect rect;                    // pixels, including the transparent edges that packing cuts off
    glm::vec4 border{0};          // pixels that keep their size when the picture is stretched
    glm::vec2 pivot{0.5f, 0.5f};  // fractions of the rect
    float pixelsPerUnit = 100;
    Rect textureRect;     // pixels of the texture that the sprite covers, without the cut edges
    glm::vec4 margin{0};  // widths of the cut edges, in pixels

private:
    void OnFieldsLoaded() override;

    ENGINE_CLASS(Sprite, (Asset), (texture, border, pivot, pixelsPerUnit))
};

// A component that shows a sprite.
class ISpriteHolder {
public:
    virtual ~ISpriteHolder() = default;
    virtual Sprite* GetSprite() const = 0;
    virtual void SetSprite(Sprite* value) = 0;
};

}  // namespace engine

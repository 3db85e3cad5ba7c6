/*
 * Converts a sprite's pixel rectangles into texture coordinates, and gives a sprite loaded from
 * its own fields the whole texture as its rectangles.
 */
#include "engine/graphics/Sprite.h"

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Sprite);

namespace {

glm::vec4 ToUv(const Texture& texture, float left, float bottom, float right, float top) {
    const auto width = static_cast<float>(texture.GetWidth());
    const auto height = static_cast<float>(texture.GetHeight());
    return {left / width, bottom / height, right / width, top / height};
}

}  // namespace

Sprite::Sprite(Texture& texture, const glm::vec4& border)
    : texture(&texture),
      rect{0, 0, static_cast<float>(texture.GetWidth()), static_cast<float>(texture.GetHeight())},
      border(border),
      textureRect(rect) {}

glm::vec4 Sprite::GetOuterUv() const {
    if (!texture) return glm::vec4(0);
    return ToUv(*texture, textureRect.x, textureRect.y, textureRect.GetRight(), textureRect.GetTop());
}

glm::vec4 Sprite::GetInnerUv() const {
    if (!texture) return glm::vec4(0);
    // The borders are measured from the full rect, but textureRect already lacks the cut edges.
    // With a border of 10 and a margin of 4, only 6 pixels remain to go inwards.
    const glm::vec4 edge = border - margin;
    return ToUv(*texture, textureRect.x + edge.x, textureRect.y + edge.y, textureRect.GetRight() - edge.z,
                textureRect.GetTop() - edge.w);
}

void Sprite::OnFieldsLoaded() {
    // The rects are not among the loaded fields, so they are derived here.
    if (texture) rect = textureRect = Sprite(*texture).rect;
}

}  // namespace engine

#pragma once

#include "engine/canvas/Graphic.h"
#include "ui/controls/RectTransformExtension.h"

namespace ui {

// Darkens its rectangle except for a hole with soft edges. The texture is the upper left quarter of the hole:
// its lower right corner is in the middle of the hole, its upper and left edges are fully dark.
class BackWithHole : public engine::MaskableGraphic {
public:
    engine::Texture* GetTexture() const { return texture.Get(); }
    void SetTexture(engine::Texture* value);
    void HoleSizeFromTexture();

    // The position is in pixels on the screen.
    void SetHolePosition(const glm::vec2& screenPosition);
    // Moves the hole to the middle of the rectangle, and makes it twice as large as the rectangle.
    void SetHoleRect(const engine::Rect& screenRect);
    // Lets the hole follow a rectangle. With null the hole stays where it is.
    void SetFollowRect(ScreenRectProvider value);
    bool IsFollowing() const { return followRect != nullptr; }

    engine::Texture* GetMainTexture() const override;
    void OnCreated() override { HoleSizeFromTexture(); }
    void OnLateUpdate() override { UpdateFollow(); }

protected:
    void FillMesh(engine::Mesh& mesh) override;

private:
    void SetHole(const glm::vec2& position, const glm::vec2& size);
    void UpdateFollow();

    engine::Ref<engine::Texture> texture;
    float gradientRadius = 200;  // how wide the soft edge is
    float textEdge = 0.5f;       // the share of the texture that the hole's inside takes
    glm::vec2 holePosition{0};   // from the middle of the rectangle to that of the hole
    glm::vec2 holeSize{0};       // from the middle to the soft edge
    ScreenRectProvider followRect;

    ENGINE_CLASS(BackWithHole, (engine::MaskableGraphic),
                 (texture, gradientRadius, textEdge, holePosition, holeSize))
};

}  // namespace ui

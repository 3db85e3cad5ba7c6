#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/graphics/ImageMesh.h"
#include "engine/layout/LayoutRebuilder.h"

namespace engine {

enum class ImageType { Simple, Sliced, Tiled, Filled };
BOOST_DESCRIBE_ENUM(ImageType, Simple, Sliced, Tiled, Filled)
BOOST_DESCRIBE_ENUM(FillMethod, Horizontal, Vertical, Radial90, Radial180, Radial360)

// A sprite that fills the rectangle, or a plain color if no sprite is set.
class Image : public MaskableGraphic, public ILayoutElement, public ISpriteHolder {
public:
    Sprite* GetSprite() const override { return sprite.Get(); }
    void SetSprite(Sprite* value) override;
    // Sets a sprite that is shown instead of the normal one; null removes it.
    void SetOverrideSprite(Sprite* value);
    Sprite* GetShownSprite() const { return overrideSprite ? overrideSprite.Get() : sprite.Get(); }
    ImageType GetImageType() const { return type; }
    void SetType(ImageType value);
    void SetFillAmount(float value);
    float GetFillAmount() const { return fillAmount; }
    // Makes the rectangle as large as the sprite.
    void SetNativeSize();

    Texture* GetMainTexture() const override;
    // Touches go through the picture where it is less opaque than leastHitAlpha.
    bool IsHit(const glm::vec2& localPoint) const override;
    float GetPreferredSize(int axis) const override;

protected:
    void FillMesh(Mesh& mesh) override;
    // Everything that the mesh depends on, except for the ImageType.
    ImageShape GetShape() const;

private:
    float GetPixelsPerUnit() const;
    void Show(Ref<Sprite>& place, Sprite* value);

    Ref<Sprite> sprite;
    Ref<Sprite> overrideSprite;
    ImageType type = ImageType::Simple;
    bool preserveAspect = false;
    bool fillCenter = true;
    float pixelsPerUnitMultiplier = 1;
    FillMethod fillMethod = FillMethod::Radial360;
    int fillOrigin = 0;
    float fillAmount = 1;
    bool fillClockwise = true;
    float leastHitAlpha = 0;

    ENGINE_CLASS(Image, (MaskableGraphic, ILayoutElement, ISpriteHolder),
                 (sprite, type, preserveAspect, fillCenter, pixelsPerUnitMultiplier, fillMethod, fillOrigin,
                  fillAmount, fillClockwise, leastHitAlpha, SetFillAmount, SetNativeSize))
};

}  // namespace engine

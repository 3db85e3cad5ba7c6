#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/graphics/Sprite.h"

namespace ui {

// A sliced frame with an arrow on one side. The arrow is the middle of the sprite's edge, and can be anywhere
// along that side.
class BubbleFrame : public engine::MaskableGraphic {
public:
    // The side with the arrow.
    enum class Direction { up, down, right, left };
    BOOST_DESCRIBE_NESTED_ENUM(Direction, up, down, right, left)
    // The point from which the position of the arrow is measured.
    enum class ArrowPositionAlignment { Min, Middle, Max };
    BOOST_DESCRIBE_NESTED_ENUM(ArrowPositionAlignment, Min, Middle, Max)
    // The unit of the arrow's position: Absolute is a fraction of the side, Points are units of the canvas.
    enum class ArrowPositionType { Absolute, Points };
    BOOST_DESCRIBE_NESTED_ENUM(ArrowPositionType, Absolute, Points)

    void SetPositionType(ArrowPositionType value);
    float GetArrowAbsolutePosition() const { return arrowCorrection; }
    // From 0 to 1.
    void SetArrowAbsolutePosition(float value);
    // Returns the minimum distance from the ends of a side (0: x, 1: y) at which the arrow covers no corner.
    float GetLeastOffset(int along) const {
        return GetHalfArrowSize() + (mainSprite ? mainSprite->border[along] : 0);
    }

    engine::Texture* GetMainTexture() const override;

protected:
    void FillMesh(engine::Mesh& mesh) override;
    virtual float GetHalfArrowSize() const { return halfArrowSize; }

    engine::Ref<engine::Sprite> mainSprite;
    Direction arrowPosition = Direction::up;

private:
    // Returns the position of the arrow from the low end of a side with this length.
    float GetArrowShift(float side) const;

    float halfArrowSize = 10;
    ArrowPositionAlignment arrowAlignment = ArrowPositionAlignment::Min;
    ArrowPositionType positionType = ArrowPositionType::Absolute;
    float arrowCorrection = 0.5f;

    ENGINE_CLASS(BubbleFrame, (engine::MaskableGraphic),
                 (mainSprite, arrowPosition, halfArrowSize, arrowAlignment, positionType, arrowCorrection))
};

// A BubbleFrame with a sprite for each direction of the arrow. Its content stays inside the sprite's borders.
class BubbleImage : public BubbleFrame {
public:
    void SetArrowPosition(Direction value);

    engine::Ref<engine::RectTransform> offsetsContainer;

private:
    engine::Ref<engine::Sprite> upSprite, downSprite, leftSprite, rightSprite;

    ENGINE_CLASS(BubbleImage, (BubbleFrame),
                 (offsetsContainer, upSprite, downSprite, leftSprite, rightSprite))
};

// A BubbleImage that can hide its arrow.
class TooltipImage : public BubbleImage {
public:
    void SetVisibleArrow(bool value);

protected:
    float GetHalfArrowSize() const override { return isVisibleArrow ? BubbleFrame::GetHalfArrowSize() : 0; }

private:
    bool isVisibleArrow = true;

    ENGINE_CLASS(TooltipImage, (BubbleImage), (isVisibleArrow))
};

}  // namespace ui

#pragma once

#include <vector>

#include "engine/canvas/Image.h"

// Images that draw a whole frame from a part of it.
namespace ui {

// The sprite is the upper left corner of the frame. Its left and upper borders apply to all sides.
class ImageFromCorner : public engine::Image {
public:
    void OnCreated() override { SetType(engine::ImageType::Sliced); }

protected:
    void FillMesh(engine::Mesh& mesh) override;
    virtual void FillFrame(engine::Mesh& mesh, const engine::ImageShape& shape) const;

    ENGINE_CLASS(ImageFromCorner, (engine::Image))
};

// The sprite is the left half of the frame.
class ImageFromHalf : public ImageFromCorner {
protected:
    void FillFrame(engine::Mesh& mesh, const engine::ImageShape& shape) const override;

    ENGINE_CLASS(ImageFromHalf, (ImageFromCorner))
};

// Gives an image one of several pictures.
class ImageFromArray : public engine::Component {
public:
    // Clamps the index. Returns null if there are no sprites.
    engine::Sprite* GetSprite(int spriteIndex) const;
    void SetSprite(int spriteIndex);

private:
    engine::Ref<engine::Image> image;
    std::vector<engine::Ref<engine::Sprite>> sprites;

    ENGINE_CLASS(ImageFromArray, (engine::Component), (image, sprites, SetSprite))
};

}  // namespace ui

#pragma once

#include "engine/canvas/Graphic.h"

namespace engine {

// A texture, or a part of one, that fills the rectangle.
class RawImage : public MaskableGraphic {
public:
    Texture* GetTexture() const { return texture.Get(); }
    void SetTexture(Texture* value);
    // The visible part of the texture, from 0 to 1. A repeating texture continues beyond that range.
    const Rect& GetUvRect() const { return uvRect; }
    void SetUvRect(const Rect& value);
    // Makes the rectangle as large as the part that is shown, in pixels of the texture.
    void SetNativeSize();

    Texture* GetMainTexture() const override;

protected:
    void FillMesh(Mesh& mesh) override;

private:
    Ref<Texture> texture;
    Rect uvRect{0, 0, 1, 1};

    ENGINE_CLASS(RawImage, (MaskableGraphic), (texture, uvRect, SetNativeSize))
};

}  // namespace engine

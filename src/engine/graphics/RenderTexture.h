#pragma once

#include "engine/graphics/Texture.h"

namespace engine {

// A texture that is drawn into; GraphicsDevice::SetTarget chooses it.
class RenderTexture : public Texture {
public:
    RenderTexture(int width, int height) : Texture(OnlyInDriver{}, width, height) {}
};

}  // namespace engine

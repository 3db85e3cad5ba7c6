#pragma once

#include <cstdint>
#include <vector>

#include "engine/graphics/Picture.h"
#include "engine/graphics/Rect.h"
#include "engine/resources/Asset.h"

namespace engine {

enum class TextureFormat {
    Color,
    Coverage,  // one channel: white, with this opacity
};

// A picture to draw with. It knows nothing of the graphics driver, which makes a copy of its own when it
// first draws with it, and again after a change.
class Texture : public Asset {
public:
    explicit Texture(const Picture& picture);
    // Colors as in a picture.
    Texture(int width, int height, std::vector<uint8_t> colors);
    Texture(int width, int height, TextureFormat format);

    int GetWidth() const { return width; }
    int GetHeight() const { return height; }

    // Changes a part of the picture; the rows of the bytes lie from the bottom up, without gaps.
    void Write(const PixelRect& place, const uint8_t* source);

    // What lies only in the driver's memory can't be read.
    bool IsReadable() const { return !bytes.empty(); }
    // Between the four nearest pixels; (0, 0) is the lower left corner. Throws when it can't be read.
    Color ReadBilinear(float u, float v) const;

    const std::vector<uint8_t>& GetBytes() const { return bytes; }

    // To be set before the first drawing.
    bool isRepeating = false;  // instead of going on with the last pixel
    bool isSmooth = true;      // mixes neighbouring pixels
    // Keeps copies of a half and a quarter, for pictures that are drawn much smaller than they are.
    bool isScaledDown = false;

protected:
    struct OnlyInDriver {};
    Texture(OnlyInDriver, int width, int height);

private:
    friend class GraphicsDevice;

    Color ReadPixel(int x, int y) const;

    int width;
    int height;
    TextureFormat format;
    std::vector<uint8_t> bytes;
    // Rows that the driver has not seen yet.
    mutable int changedFrom = 0;
    mutable int changedTo = 0;

    ENGINE_CLASS(Texture, (Asset), (isRepeating, isSmooth, isScaledDown))
};

// Reads a file that holds a picture.
MakeAsset ReadTexture(const std::string& name, std::string bytes);

// One white pixel.
Texture& GetWhiteTexture();

}  // namespace engine

#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <vector>

#include "engine/core/Ref.h"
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
    // Writes all pixels as the driver takes them, colors multiplied by their opacity. It runs on any thread.
    using ReadPixels = std::function<void(std::span<uint8_t> pixels)>;

    explicit Texture(const Picture& picture);
    // One that lies in a file is read when it is first drawn with, unless its pixels are there already. It
    // keeps nothing once the driver has its copy, and is read again when that is gone.
    Texture(int width, int height, ReadPixels read, std::vector<uint8_t> pixels = {});
    Texture(int width, int height, TextureFormat format);

    int GetWidth() const { return width; }
    int GetHeight() const { return height; }

    // Changes a part of the picture; the rows of the bytes lie from the bottom up, without gaps. Not for one
    // in a file.
    void Write(const PixelRect& place, const uint8_t* source);

    // What lies only in the driver's memory can't be read.
    bool IsReadable() const { return !bytes.empty() || read; }
    // Between the four nearest pixels; (0, 0) is the lower left corner. Throws when it can't be read.
    float ReadOpacity(float u, float v) const;

    // What it holds itself.
    size_t CountBytes() const override { return bytes.size() + opacities.size(); }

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
    friend class KeptTextures;
    friend class TextureReader;

    size_t CountPixelBytes() const;
    uint8_t ReadPixel(int x, int y) const;

    int width;
    int height;
    TextureFormat format;
    mutable std::vector<uint8_t> bytes;
    ReadPixels read;
    // Of one in a file, once somebody has asked for them.
    mutable std::vector<uint8_t> opacities;
    // Rows that the driver has not seen yet.
    mutable int changedFrom = 0;
    mutable int changedTo = 0;
    // How many lists keep it, and whether the last one has just let it go.
    mutable int keepers = 0;
    mutable bool isLetGo = false;

    ENGINE_CLASS(Texture, (Asset), (isRepeating, isSmooth, isScaledDown))
};

// Textures that will be seen soon: the driver keeps its copies of them as long as this list exists.
// Afterwards those go that nobody sees.
class KeptTextures {
public:
    KeptTextures() = default;
    KeptTextures(const KeptTextures&) = delete;
    ~KeptTextures() { Clear(); }

    // False for one that the list has.
    bool Add(const Texture& texture);
    void Swap(KeptTextures& other) { textures.swap(other.textures); }
    void Clear();

private:
    std::vector<Ref<const Texture>> textures;
};

// Reads a file that holds a picture.
MakeAsset ReadTexture(const PackedFile& file);

// One white pixel.
Texture& GetWhiteTexture();

}  // namespace engine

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
    Coverage,  // one channel with the opacity; the color is white
};

// A picture to draw with. It knows nothing of the graphics driver: GraphicsDevice uploads it when it is first
// drawn with, and again after a change.
class Texture : public Asset {
public:
    // Writes all pixels in the driver's format, colors multiplied by their opacity. Called on any thread.
    using ReadPixels = std::function<void(std::span<uint8_t> pixels)>;

    explicit Texture(const Picture& picture);
    // Makes a texture from a file. "read" is called when the texture is first drawn, unless "pixels" already
    // holds the picture. The pixels are freed after the upload, and read again if the uploaded copy is gone.
    Texture(int width, int height, ReadPixels read, std::vector<uint8_t> pixels = {});
    Texture(int width, int height, TextureFormat format);

    int GetWidth() const { return width; }
    int GetHeight() const { return height; }

    // Replaces a part of the picture. The rows of the source lie from the bottom up, without gaps. Throws for
    // a texture from a file.
    void Write(const PixelRect& place, const uint8_t* source);

    // Whether the pixels can be read. Those of a render texture exist only in the driver's memory.
    bool IsReadable() const { return !bytes.empty() || read; }
    // Interpolates between four pixels; (0, 0) is the lower left corner. Throws when they can't be read.
    float ReadOpacity(float u, float v) const;

    // The memory of the texture itself, without the uploaded copy.
    size_t CountBytes() const override { return bytes.size() + opacities.size(); }

    // These three have to be set before the first drawing.
    bool isRepeating = false;  // instead of continuing with the last pixel
    bool isSmooth = true;      // interpolates between neighbouring pixels
    // Makes mipmaps of half and a quarter of the size, for pictures that are drawn much smaller.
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
    // The opacities of a texture from a file, read when ReadOpacity() is first called.
    mutable std::vector<uint8_t> opacities;
    // The range of rows that have changed since the last upload.
    mutable int changedFrom = 0;
    mutable int changedTo = 0;
    // How many KeptTextures hold the texture. When the last one releases it, isLetGo is set to free it early.
    mutable int keepers = 0;
    mutable bool isLetGo = false;

    ENGINE_CLASS(Texture, (Asset), (isRepeating, isSmooth, isScaledDown))
};

// Textures that will be seen soon. As long as this list exists, they stay uploaded; afterwards those that the
// last frame didn't use are freed.
class KeptTextures {
public:
    KeptTextures() = default;
    KeptTextures(const KeptTextures&) = delete;
    ~KeptTextures() { Clear(); }

    // Returns false when the list has the texture already.
    bool Add(const Texture& texture);
    void Swap(KeptTextures& other) { textures.swap(other.textures); }
    void Clear();

private:
    std::vector<Ref<const Texture>> textures;
};

MakeAsset ReadTexture(const PackedFile& file);

// A texture of one white pixel.
Texture& GetWhiteTexture();

}  // namespace engine

/*
 * Holds the pixels of textures in memory, or a function that reads them again from a file, and
 * answers questions about their opacity. Colors are multiplied by their opacity on each way in, so
 * bytes has the form that is uploaded. ReadTexture() prepares the data and returns a function that
 * makes the texture from it. Write() collects the changed rows in one range, and KeptTextures
 * counts how many lists hold a texture.
 */
#include "engine/graphics/Texture.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>

#include "base/collections/LargeMemory.h"
#include "base/files/Files.h"
#include "engine/graphics/PackedPicture.h"
#include "engine/graphics/PictureBytes.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Texture);

namespace {

size_t GetPixelSize(TextureFormat format) { return format == TextureFormat::Color ? 4 : 1; }

// Maps a pixel outside the texture to one inside. With a size of 4, pixel -1 becomes 3 when
// repeating, since (-1 % 4 + 4) % 4 = 3, and 0 otherwise. The size must be positive.
int Place(int pixel, int size, bool isRepeating) {
    return isRepeating ? (pixel % size + size) % size : std::clamp(pixel, 0, size - 1);
}

std::vector<uint8_t> ToBytes(const Picture& picture) {
    const auto* first = reinterpret_cast<const uint8_t*>(picture.GetPixels().data());
    return {first, first + picture.GetPixels().size() * sizeof(Color8)};
}

void ReadPacked(const std::string& path, std::span<uint8_t> pixels) {
    // The buffer is reused, because allocating it takes longer than reading. It has room to spare, because
    // packing may enlarge a picture a little.
    thread_local base::LargeMemory packed;
    // A picture of 1048576 bytes gets 1048576 + 16384 + 1024 bytes. The buffer only grows, and
    // each thread has its own, so parallel reads don't disturb each other.
    const size_t most = pixels.size() + pixels.size() / 64 + 1024;
    if (packed.GetBytes().size() < most) packed = base::LargeMemory(most);
    PackedPicture::Read(base::ReadFile(path, packed.GetBytes())).Unpack(pixels);
}

PictureBytes DecodeTexture(const std::string& file) {
    PictureBytes picture = DecodePictureBytes(file);
    MultiplyByOpacity(picture.colors);
    return picture;
}

}  // namespace

Texture::Texture(const Picture& picture) : Texture(OnlyInDriver{}, picture.GetWidth(), picture.GetHeight()) {
    bytes = ToBytes(picture);
    MultiplyByOpacity(bytes);
}

Texture::Texture(int width, int height, ReadPixels read, std::vector<uint8_t> pixels)
    : Texture(OnlyInDriver{}, width, height) {
    this->read = std::move(read);
    bytes = std::move(pixels);
}

Texture::Texture(int width, int height, TextureFormat format) : Texture(OnlyInDriver{}, width, height) {
    this->format = format;
    // The format has to be set before this, because it decides the bytes per pixel. The new pixels
    // are all zero.
    bytes.resize(CountPixelBytes());
}

Texture::Texture(OnlyInDriver, int width, int height)
    : width(width), height(height), format(TextureFormat::Color) {
    if (width <= 0 || height <= 0) throw std::invalid_argument("A texture can't have this size");
}

// The multiplication starts with a size_t, so the whole product is computed in that type and not
// in int.
size_t Texture::CountPixelBytes() const { return GetPixelSize(format) * width * height; }

void Texture::Write(const PixelRect& place, const uint8_t* source) {
    // Subtracting from the size instead of adding to the place avoids an overflow of int with huge
    // values.
    if (bytes.empty() || read || place.x < 0 || place.y < 0 || place.width < 0 || place.height < 0 ||
        place.width > width - place.x || place.height > height - place.y)
        throw std::out_of_range("This part does not lie in the texture");
    // An empty part at the upper right corner would index past the end of the bytes, and it must
    // not mark rows as changed.
    if (place.width == 0 || place.height == 0) return;
    const size_t pixel = GetPixelSize(format);
    const size_t row = pixel * place.width;
    for (int y = 0; y < place.height; ++y) {
        const size_t target = (static_cast<size_t>(place.y + y) * width + place.x) * pixel;
        std::memcpy(&bytes[target], source + row * y, row);
        if (format == TextureFormat::Color) MultiplyByOpacity(std::span(&bytes[target], row));
    }
    // Equal ends mean that no change is pending. Otherwise the range grows to cover both parts:
    // rows 2 to 5 and then 10 to 12 give 2 to 12, where the end is not included.
    if (changedFrom == changedTo) {
        changedFrom = place.y;
        changedTo = place.y + place.height;
    } else {
        changedFrom = std::min(changedFrom, place.y);
        changedTo = std::max(changedTo, place.y + place.height);
    }
}

uint8_t Texture::ReadPixel(int x, int y) const {
    const size_t pixel =
        static_cast<size_t>(Place(y, height, isRepeating)) * width + Place(x, width, isRepeating);
    // These hold one byte per pixel and come first, because the bytes of a texture from a file may
    // be gone by now.
    if (!opacities.empty()) return opacities[pixel];
    return format == TextureFormat::Coverage ? bytes[pixel] : bytes[pixel * 4 + 3];
}

float Texture::ReadOpacity(float u, float v) const {
    if (!IsReadable()) throw std::logic_error("The texture can't be read");
    // Runs once for a texture from a file; later calls use the stored opacities. Pixels that are
    // still in memory spare reading the file. Such textures always have four bytes per pixel, with
    // the opacity last.
    if (read && opacities.empty()) {
        std::vector<uint8_t> pixels = bytes;
        if (pixels.empty()) {
            pixels.resize(CountPixelBytes());
            read(pixels);
        }
        opacities.resize(static_cast<size_t>(width) * height);
        for (size_t i = 0; i < opacities.size(); ++i) opacities[i] = pixels[i * 4 + 3];
    }
    // Pixel centers lie at halves. With a width of 4, u = 0.5 gives x = 1.5, which is halfway
    // between pixels 1 and 2. The clamp keeps the later conversion to int in range.
    const float x = std::clamp(u, -1e3f, 1e3f) * static_cast<float>(width) - 0.5f;
    const float y = std::clamp(v, -1e3f, 1e3f) * static_cast<float>(height) - 0.5f;
    const int left = static_cast<int>(std::floor(x));
    const int bottom = static_cast<int>(std::floor(y));
    const auto readRow = [&](int row) {
        return std::lerp(static_cast<float>(ReadPixel(left, row)),
                         static_cast<float>(ReadPixel(left + 1, row)), x - std::floor(x));
    };
    return std::lerp(readRow(bottom), readRow(bottom + 1), y - std::floor(y)) / 255;
}

bool KeptTextures::Add(const Texture& texture) {
    // A list counts a texture once, so that Clear() takes back exactly what was added.
    if (std::ranges::find(textures, &texture) != textures.end()) return false;
    textures.emplace_back(&texture);
    ++texture.keepers;
    return true;
}

void KeptTextures::Clear() {
    // The list is emptied first, so a second Clear(), such as the one in the destructor, doesn't
    // lower the counts again.
    for (const auto& texture : std::exchange(textures, {}))
        if (texture && --texture->keepers == 0) texture->isLetGo = true;
}

// Reads only the header of a packed picture. Any other picture has to be decoded for its size, and keeps its
// pixels until it is first drawn.
MakeAsset ReadTexture(const PackedFile& file) {
    PictureBytes picture;
    Texture::ReadPixels read;
    if (file.path.ends_with(packedEnding)) {
        const PackedPicture head = PackedPicture::Read(base::ReadFile(file.path, PackedPicture::headSize));
        picture = {head.width, head.height, {}};
        read = [path = file.path](auto pixels) { ReadPacked(path, pixels); };
    } else {
        picture = DecodeTexture(file.read());
        read = [read = file.read](auto pixels) {
            const std::vector<uint8_t> colors = DecodeTexture(read()).colors;
            // The target was sized when the file was first decoded. Without this check, a file
            // that has grown since would be copied past its end.
            if (colors.size() != pixels.size()) throw std::runtime_error("The picture has another size now");
            std::ranges::copy(colors, pixels.begin());
        };
    }
    // The function gives its pixels and its reader away to the texture, so it is good for one
    // call.
    return [picture = std::move(picture), read = std::move(read)]() mutable {
        auto texture = std::make_unique<Texture>(picture.width, picture.height, std::move(read),
                                                 std::move(picture.colors));
        texture->isScaledDown = true;
        return texture;
    };
}

Texture& GetWhiteTexture() {
    static Texture texture(Picture(1, 1, {255, 255, 255, 255}));
    return texture;
}

}  // namespace engine

#include "engine/graphics/Texture.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <glm/common.hpp>
#include <stdexcept>

#include "engine/graphics/PictureBytes.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Texture);

namespace {

size_t GetPixelSize(TextureFormat format) { return format == TextureFormat::Color ? 4 : 1; }

int Place(int pixel, int size, bool isRepeating) {
    return isRepeating ? (pixel % size + size) % size : std::clamp(pixel, 0, size - 1);
}

std::vector<uint8_t> ToBytes(const Picture& picture) {
    const auto* first = reinterpret_cast<const uint8_t*>(picture.GetPixels().data());
    return {first, first + picture.GetPixels().size() * sizeof(Color8)};
}

}  // namespace

Texture::Texture(const Picture& picture)
    : Texture(picture.GetWidth(), picture.GetHeight(), ToBytes(picture)) {}

Texture::Texture(int width, int height, std::vector<uint8_t> colors)
    : Texture(OnlyInDriver{}, width, height) {
    if (colors.size() != GetPixelSize(format) * width * height)
        throw std::invalid_argument("A texture needs the bytes of all its pixels");
    bytes = std::move(colors);
}

Texture::Texture(int width, int height, TextureFormat format) : Texture(OnlyInDriver{}, width, height) {
    this->format = format;
    bytes.resize(GetPixelSize(format) * width * height);
}

Texture::Texture(OnlyInDriver, int width, int height)
    : width(width), height(height), format(TextureFormat::Color) {
    if (width <= 0 || height <= 0) throw std::invalid_argument("A texture can't have this size");
}

void Texture::Write(const PixelRect& place, const uint8_t* source) {
    if (!IsReadable() || place.x < 0 || place.y < 0 || place.width < 0 || place.height < 0 ||
        place.width > width - place.x || place.height > height - place.y)
        throw std::out_of_range("This part does not lie in the texture");
    if (place.width == 0 || place.height == 0) return;
    const size_t pixel = GetPixelSize(format);
    const size_t row = pixel * place.width;
    for (int y = 0; y < place.height; ++y) {
        const size_t target = static_cast<size_t>(place.y + y) * width + place.x;
        std::memcpy(&bytes[target * pixel], source + row * y, row);
    }
    if (changedFrom == changedTo) {
        changedFrom = place.y;
        changedTo = place.y + place.height;
    } else {
        changedFrom = std::min(changedFrom, place.y);
        changedTo = std::max(changedTo, place.y + place.height);
    }
}

Color Texture::ReadPixel(int x, int y) const {
    const size_t pixel =
        static_cast<size_t>(Place(y, height, isRepeating)) * width + Place(x, width, isRepeating);
    if (format == TextureFormat::Coverage) return {1, 1, 1, static_cast<float>(bytes[pixel]) / 255.0f};
    const uint8_t* channels = &bytes[pixel * 4];
    return ToColor({channels[0], channels[1], channels[2], channels[3]});
}

Color Texture::ReadBilinear(float u, float v) const {
    if (!IsReadable()) throw std::logic_error("The texture can't be read");
    const float x = std::clamp(u, -1e3f, 1e3f) * static_cast<float>(width) - 0.5f;
    const float y = std::clamp(v, -1e3f, 1e3f) * static_cast<float>(height) - 0.5f;
    const int left = static_cast<int>(std::floor(x));
    const int bottom = static_cast<int>(std::floor(y));
    const Color low = glm::mix(ReadPixel(left, bottom), ReadPixel(left + 1, bottom), x - std::floor(x));
    const Color high =
        glm::mix(ReadPixel(left, bottom + 1), ReadPixel(left + 1, bottom + 1), x - std::floor(x));
    return glm::mix(low, high, y - std::floor(y));
}

MakeAsset ReadTexture(const std::string& /*name*/, std::string bytes) {
    return [picture = DecodePictureBytes(bytes)]() mutable {
        auto texture = std::make_unique<Texture>(picture.width, picture.height, std::move(picture.colors));
        texture->isScaledDown = true;
        return texture;
    };
}

Texture& GetWhiteTexture() {
    static Texture texture(Picture(1, 1, {255, 255, 255, 255}));
    return texture;
}

}  // namespace engine

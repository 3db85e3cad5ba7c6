#include "engine/graphics/Picture.h"

#include <SDL_image.h>

#include <cstring>
#include <limits>
#include <memory>
#include <stdexcept>

namespace engine {

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

constexpr int maxSide = 16384;

Picture FromFile(SDL_RWops* file, const std::string& what) {
    // Pictures are decoded on several threads, and the first one would do this unguarded.
    [[maybe_unused]] static const int formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    const Surface loaded(file ? IMG_Load_RW(file, 1) : nullptr, SDL_FreeSurface);
    if (!loaded) throw std::runtime_error("Can't read the picture " + what + ": " + SDL_GetError());
    if (loaded->w > maxSide || loaded->h > maxSide)
        throw std::runtime_error("The picture " + what + " is too large");
    const Surface surface(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!surface) throw std::runtime_error("Can't convert the picture " + what + ": " + SDL_GetError());

    Picture picture(surface->w, surface->h);
    for (int y = 0; y < surface->h; ++y) {
        const auto* row =
            static_cast<const char*>(surface->pixels) + static_cast<ptrdiff_t>(y) * surface->pitch;
        std::memcpy(&picture.At(0, surface->h - 1 - y), row,
                    sizeof(Color8) * static_cast<size_t>(surface->w));
    }
    return picture;
}

}  // namespace

Picture::Picture(int width, int height, Color8 color) : width(width), height(height) {
    if (width <= 0 || height <= 0 || width > maxSide || height > maxSide)
        throw std::invalid_argument("A picture can't have this size");
    pixels.resize(static_cast<size_t>(width) * height, color);
}

Picture Picture::Decode(std::string_view bytes) {
    if (bytes.empty() || bytes.size() > static_cast<size_t>(std::numeric_limits<int>::max()))
        throw std::runtime_error("No picture has this length");
    return FromFile(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), "in memory");
}

Picture Picture::Load(const std::string& path) { return FromFile(SDL_RWFromFile(path.c_str(), "rb"), path); }

void Picture::SavePng(const std::string& path) const {
    const Surface surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    if (!surface) throw std::runtime_error(std::string("Can't make a picture: ") + SDL_GetError());
    for (int y = 0; y < height; ++y) {
        auto* row = static_cast<char*>(surface->pixels) + static_cast<ptrdiff_t>(y) * surface->pitch;
        std::memcpy(row, &pixels[static_cast<size_t>(height - 1 - y) * width],
                    sizeof(Color8) * static_cast<size_t>(width));
    }
    if (IMG_SavePNG(surface.get(), path.c_str()) != 0)
        throw std::runtime_error("Can't write the picture " + path + ": " + SDL_GetError());
}

}  // namespace engine

#include "engine/graphics/Picture.h"

#include <SDL_image.h>
#include <fmt/format.h>

#include <cstring>
#include <memory>
#include <stdexcept>

#include "base/files/Files.h"
#include "engine/graphics/PictureBytes.h"
#include "engine/graphics/WebPicture.h"

namespace engine {

namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

constexpr int maxSide = 16384;
constexpr int maxWebSide = 1024;
constexpr int64_t maxPixels = 1 << 26;

void CheckSize(int64_t width, int64_t height, int longest) {
    if (width <= 0 || height <= 0 || width > longest || height > longest || width * height > maxPixels)
        throw std::runtime_error(fmt::format("A picture can't have {} x {} pixels", width, height));
}

int64_t ReadNumber(std::string_view bytes, size_t at, size_t length) {
    if (at + length > bytes.size()) throw std::runtime_error("The picture is cut short");
    int64_t number = 0;
    for (const char byte : bytes.substr(at, length)) number = number << 8 | static_cast<uint8_t>(byte);
    return number;
}

// Throws when the file ends too soon, because the decoder would wait for the rest for ever.
void CheckPng(std::string_view bytes, int longest) {
    CheckSize(ReadNumber(bytes, 16, 4), ReadNumber(bytes, 20, 4), longest);
    constexpr size_t frame = 12;  // the size of a chunk without its data: length, name and checksum
    for (size_t at = 8, next = 0;; at = next) {
        next = at + frame + static_cast<size_t>(ReadNumber(bytes, at, 4));
        if (next > bytes.size()) throw std::runtime_error("The picture is cut short");
        if (bytes.substr(at + 4, 4) == "IEND") return;
    }
}

// Checks the size of a JPEG. It stands in the first frame segment, after any number of other segments.
void CheckJpeg(std::string_view bytes, int longest) {
    for (size_t at = 2;; at += 2 + static_cast<size_t>(ReadNumber(bytes, at + 2, 2))) {
        const int64_t mark = ReadNumber(bytes, at, 2);
        const bool isFrame =
            mark >= 0xFFC0 && mark <= 0xFFCF && mark != 0xFFC4 && mark != 0xFFC8 && mark != 0xFFCC;
        if (isFrame) return CheckSize(ReadNumber(bytes, at + 7, 2), ReadNumber(bytes, at + 5, 2), longest);
        if (mark >> 8 != 0xFF) throw std::runtime_error("The picture is damaged");
    }
}

// Checks the size first, because a few bytes can ask for gigabytes. Returns the decoding function.
auto FindDecoder(std::string_view bytes, int longest = maxSide) -> SDL_Surface* (*)(SDL_RWops*) {
    if (bytes.starts_with("\x89PNG\r\n\x1A\n")) {
        CheckPng(bytes, longest);
        return &IMG_LoadPNG_RW;
    }
    if (bytes.starts_with("\xFF\xD8\xFF")) {
        CheckJpeg(bytes, longest);
        return &IMG_LoadJPG_RW;
    }
    throw std::runtime_error("The picture is neither a PNG nor a JPEG");
}

Surface DecodeSurface(std::string_view bytes) {
    const auto decode = FindDecoder(bytes);
    // SDL_image would initialise itself when it is first used, which isn't safe on several threads.
    [[maybe_unused]] static const int formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    using File = std::unique_ptr<SDL_RWops, decltype(&SDL_FreeRW)>;
    const File file(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), SDL_FreeRW);
    Surface surface(file ? decode(file.get()) : nullptr, SDL_FreeSurface);
    if (!surface) throw std::runtime_error(std::string("The picture can't be decoded: ") + SDL_GetError());
    // Most atlases have this format already, and are too large to be converted needlessly.
    if (surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface) throw std::runtime_error(std::string("The picture can't be converted: ") + SDL_GetError());
    return surface;
}

// Copies the rows from the bottom up, without clearing the memory first: atlases have tens of megabytes.
template <class Pixel>
std::vector<Pixel> TakeRows(const SDL_Surface& surface) {
    const size_t length = sizeof(Color8) / sizeof(Pixel) * static_cast<size_t>(surface.w);
    std::vector<Pixel> pixels;
    pixels.reserve(length * static_cast<size_t>(surface.h));
    for (int y = surface.h; y-- > 0;) {
        const auto* row =
            static_cast<const uint8_t*>(surface.pixels) + static_cast<ptrdiff_t>(y) * surface.pitch;
        const auto* first = reinterpret_cast<const Pixel*>(row);
        pixels.insert(pixels.end(), first, first + length);
    }
    return pixels;
}

}  // namespace

Picture::Picture(int width, int height, Color8 color) : width(width), height(height) {
    if (width <= 0 || height <= 0 || width > maxSide || height > maxSide)
        throw std::invalid_argument("A picture can't have this size");
    pixels.resize(static_cast<size_t>(width) * height, color);
}

Picture Picture::Decode(std::string_view bytes) {
    const Surface surface = DecodeSurface(bytes);
    Picture picture;
    picture.width = surface->w;
    picture.height = surface->h;
    picture.pixels = TakeRows<Color8>(*surface);
    return picture;
}

Picture DecodeWebPicture(std::string_view bytes) {
    FindDecoder(bytes, maxWebSide);
    return Picture::Decode(bytes);
}

PictureBytes DecodePictureBytes(std::string_view bytes) {
    const Surface surface = DecodeSurface(bytes);
    return {surface->w, surface->h, TakeRows<uint8_t>(*surface)};
}

Picture Picture::Load(const std::string& path) {
    const std::string bytes = base::ReadFile(path);
    try {
        return Decode(bytes);
    } catch (const std::exception& error) {
        throw std::runtime_error(path + ": " + error.what());
    }
}

void Picture::SavePng(const std::string& path) const {
    const Surface surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    if (!surface) throw std::runtime_error(std::string("Can't make a picture: ") + SDL_GetError());
    for (int y = 0; y < height; ++y) {
        auto* row = static_cast<char*>(surface->pixels) + static_cast<ptrdiff_t>(y) * surface->pitch;
        std::memcpy(row, &pixels[static_cast<size_t>(height - 1 - y) * width],
                    sizeof(Color8) * static_cast<size_t>(width));
    }
    // Encodes into memory first, because SDL doesn't report a full disk.
    std::string bytes;
    SDL_RWops file{};
    file.hidden.unknown.data1 = &bytes;
    file.write = [](SDL_RWops* to, const void* data, size_t size, size_t count) {
        static_cast<std::string*>(to->hidden.unknown.data1)
            ->append(static_cast<const char*>(data), size * count);
        return count;
    };
    if (IMG_SavePNG_RW(surface.get(), &file, 0) != 0)
        throw std::runtime_error(std::string("Can't encode a picture: ") + SDL_GetError());
    base::WriteFile(path, bytes);
}

}  // namespace engine

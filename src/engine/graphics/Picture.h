#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Color.h"

namespace engine {

// Pixels in memory. The rows lie from the bottom up, as in textures.
class Picture {
public:
    Picture() = default;
    Picture(int width, int height, Color8 color = {});

    // Reads a PNG or a JPEG. Throws std::runtime_error for anything else, and for too large pictures.
    static Picture Decode(std::string_view bytes);
    static Picture Load(const std::string& path);
    // Throws std::runtime_error when the file can't be written.
    void SavePng(const std::string& path) const;

    int GetWidth() const { return width; }
    int GetHeight() const { return height; }
    Color8& At(int x, int y) { return pixels[static_cast<size_t>(y) * width + x]; }
    Color8 At(int x, int y) const { return pixels[static_cast<size_t>(y) * width + x]; }
    std::vector<Color8>& GetPixels() { return pixels; }
    const std::vector<Color8>& GetPixels() const { return pixels; }

    bool operator==(const Picture&) const = default;

private:
    int width = 0;
    int height = 0;
    std::vector<Color8> pixels;
};

}  // namespace engine

#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A picture as the build packs it, compressed to between a tenth and a half of its size. It unpacks directly
// into what the driver takes: colors are multiplied by their opacity, so that transparent pixels don't bleed
// into their neighbours when they are mixed, and the rows lie from the bottom up.
struct PackedPicture {
    int width = 0, height = 0;
    std::string_view content = {};  // the compressed pixels; empty when only the header was read

    static constexpr size_t headSize = 12;
    // These two throw std::runtime_error when the bytes are damaged, or aren't a packed picture.
    static PackedPicture Read(std::string_view bytes);
    // Needs four bytes for each pixel.
    void Unpack(std::span<uint8_t> colors) const;
};

// The ending of packed files, which follows the whole name of the picture.
inline constexpr std::string_view packedEnding = ".packed";

// The colors must not be multiplied by their opacity yet.
std::string PackPicture(int width, int height, std::vector<uint8_t> colors);

void MultiplyByOpacity(std::span<uint8_t> colors);

}  // namespace engine

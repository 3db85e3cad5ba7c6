#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A picture packed by the build, at a tenth to a half of its size. The unpacked pixels are ready for upload:
// rows from the bottom up, and colors multiplied by their opacity, because transparent pixels would otherwise
// bleed into their neighbours.
struct PackedPicture {
    int width = 0, height = 0;
    std::string_view content = {};  // the compressed pixels; empty when only the header was read

    static constexpr size_t headSize = 12;
    // These two throw std::runtime_error when the bytes are damaged, or aren't a packed picture.
    static PackedPicture Read(std::string_view bytes);
    // "colors" must have exactly four bytes for each pixel.
    void Unpack(std::span<uint8_t> colors) const;
};

// The ending of packed files: "Title.png" becomes "Title.png.packed".
inline constexpr std::string_view packedEnding = ".packed";

// The colors must not be multiplied by their opacity yet.
std::string PackPicture(int width, int height, std::vector<uint8_t> colors);

void MultiplyByOpacity(std::span<uint8_t> colors);

}  // namespace engine

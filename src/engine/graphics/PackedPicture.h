#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A picture as the build packs it: a tenth to a half of its size, and unpacked at once into what the driver
// takes. Colors are multiplied by their opacity, so that transparent pixels don't bleed into their neighbours
// when they are mixed. The rows lie from the bottom up.
struct PackedPicture {
    int width = 0, height = 0;
    std::string_view content = {};  // of the bytes; empty when there was only the head

    static constexpr size_t headSize = 12;
    // These throw std::runtime_error when the bytes hold something else, or are damaged.
    static PackedPicture Read(std::string_view bytes);
    // Into memory for four bytes a pixel.
    void Unpack(std::span<uint8_t> colors) const;
};

// Their files end so, behind the name of the picture.
inline constexpr std::string_view packedEnding = ".packed";

// Of colors that are not multiplied yet.
std::string PackPicture(int width, int height, std::vector<uint8_t> colors);

void MultiplyByOpacity(std::span<uint8_t> colors);

}  // namespace engine

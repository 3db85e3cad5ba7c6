#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace engine {

// A picture's colors as plain bytes, as textures keep them. The rows lie from the bottom up.
struct PictureBytes {
    int width = 0;
    int height = 0;
    std::vector<uint8_t> colors;
};

// Reads a PNG or a JPEG. Throws std::runtime_error for anything else, and for too large pictures.
PictureBytes DecodePictureBytes(std::string_view bytes);

}  // namespace engine

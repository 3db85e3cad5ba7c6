/*
 * Packs pictures of four bytes per pixel with zstd and reads them back. Packed bytes hold a mark,
 * the width and height, then the compressed colors, already multiplied by their opacity. Read()
 * checks only the head; Unpack() does the decompression into memory that the caller provides.
 */
#include "engine/graphics/PackedPicture.h"

#include <zstd.h>

#include <cstring>
#include <stdexcept>

namespace engine {

namespace {

constexpr char packedMark[] = {'P', 'i', 'c', '1'};
// Higher levels gain little, and take ten times as long.
constexpr int packingLevel = 9;
constexpr uint32_t longestSide = 16384;

// Divides the product by 255 with rounding, using only shifts: 100 and 128 give 12928, then (12928
// + 50) >> 8 = 50. Multiplying by 255 changes nothing.
uint8_t MultiplyChannel(uint8_t a, uint8_t b) {
    const int product = a * b + 128;
    return static_cast<uint8_t>((product + (product >> 8)) >> 8);
}

}  // namespace

void MultiplyByOpacity(std::span<uint8_t> colors) {
    for (size_t i = 0; i < colors.size(); i += 4)
        for (size_t channel = 0; channel < 3; ++channel)
            colors[i + channel] = MultiplyChannel(colors[i + channel], colors[i + 3]);
}

PackedPicture PackedPicture::Read(std::string_view bytes) {
    uint32_t size[2] = {};
    const bool isPacked =
        bytes.size() >= headSize && std::memcmp(bytes.data(), packedMark, sizeof(packedMark)) == 0;
    // Without the mark both sides stay 0, so the check below rejects such bytes too. The limit
    // keeps the unpacked colors within 16384 * 16384 * 4 bytes, which is 1 GiB.
    if (isPacked) std::memcpy(size, bytes.data() + sizeof(packedMark), sizeof(size));
    for (const uint32_t side : size)
        if (side == 0 || side > longestSide) throw std::runtime_error("The file is no packed picture");
    return {static_cast<int>(size[0]), static_cast<int>(size[1]), bytes.substr(headSize)};
}

void PackedPicture::Unpack(std::span<uint8_t> colors) const {
    // zstd reports errors as huge sizes, so this one comparison catches both failures and pictures
    // that are too short.
    if (colors.size() != static_cast<size_t>(width) * height * 4 ||
        ZSTD_decompress(colors.data(), colors.size(), content.data(), content.size()) != colors.size())
        throw std::runtime_error("The packed picture is damaged");
}

std::string PackPicture(int width, int height, std::vector<uint8_t> colors) {
    MultiplyByOpacity(colors);
    const uint32_t size[] = {static_cast<uint32_t>(width), static_cast<uint32_t>(height)};
    // Reserves room for the worst case; the string is cut to the real size after packing.
    std::string bytes(PackedPicture::headSize + ZSTD_compressBound(colors.size()), '\0');
    std::memcpy(bytes.data(), packedMark, sizeof(packedMark));
    std::memcpy(bytes.data() + sizeof(packedMark), size, sizeof(size));
    const size_t packed =
        ZSTD_compress(bytes.data() + PackedPicture::headSize, bytes.size() - PackedPicture::headSize,
                      colors.data(), colors.size(), packingLevel);
    if (ZSTD_isError(packed)) throw std::runtime_error("The picture can't be packed");
    bytes.resize(PackedPicture::headSize + packed);
    return bytes;
}

}  // namespace engine

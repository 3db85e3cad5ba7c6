#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace art {

struct Pixel {
    uint8_t r = 0, g = 0, b = 0, a = 0;
    auto operator<=>(const Pixel&) const = default;
};

// From the top left, x to the right and y down.
struct Rect {
    int x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;
};

struct Picture {
    Picture() = default;
    Picture(int width, int height) : width(width), height(height), pixels(size_t(width) * size_t(height)) {}

    Pixel& At(int x, int y) { return pixels[size_t(y) * size_t(width) + size_t(x)]; }
    const Pixel& At(int x, int y) const { return pixels[size_t(y) * size_t(width) + size_t(x)]; }

    auto operator<=>(const Picture&) const = default;

    int width = 0;
    int height = 0;
    std::vector<Pixel> pixels;
};

// None when the file is missing or no PNG.
std::optional<Picture> ReadPng(const std::string& path);
// None when the file is missing or no JPEG.
std::optional<Picture> ReadJpeg(const std::string& path);
void WritePng(const std::string& path, const Picture& picture);

// What is left without the empty edges. One pixel of an empty picture.
Rect VisibleRect(const Picture& picture);

// The part of the picture with so many pixels around it as the picture has there; beyond the
// picture its outermost ones go on. Invisible pixels take the color of their neighbours,
// which a smoothing sampler mixes in.
Picture CutOut(const Picture& picture, const Rect& part, int margin);

// Removes the dark, half-transparent shadow that is painted under a unit.
void CutShadow(Picture& picture);

// Lets through what is below, the more the darker a pixel is.
void CutBlack(Picture& picture);

// Lays a picture over another one of its size.
Picture LayOver(const Picture& below, const Picture& above);
// Lays a picture over the middle of another one. What reaches beyond that is lost.
Picture LayInMiddle(const Picture& below, const Picture& above);

// A square with the point in its upper middle, where a face belongs. It stays inside the picture.
Picture CutBust(const Picture& picture, int x, int y, int size);

// The middle of a picture that is wider.
Picture CutSides(const Picture& picture, int width);

// Lets a picture fade out towards each side that cuts through it.
void SoftenSides(Picture& picture);

// Shrinks a picture that is larger than size x size.
Picture Fit(const Picture& picture, int size);
// Shrinks a picture that is higher.
Picture FitHeight(const Picture& picture, int height);

// Tips the picture over to the left around the point foot pixels below its center. That point stays foot
// pixels below the center of the result, which is larger.
Picture TipOver(const Picture& picture, int degrees, int foot);

// The picture twice, like the dark fields of a chessboard.
Picture Scatter(const Picture& picture);

// Lays six-sided tiles out to a picture that goes on at its opposite sides.
Picture LayTiles(const std::vector<Picture>& tiles);

}  // namespace art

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

// In pixels from the upper left corner.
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

// Returns nothing if the file is missing or isn't a PNG.
std::optional<Picture> ReadPng(const std::string& path);
// Returns nothing if the file is missing or isn't a JPEG.
std::optional<Picture> ReadJpeg(const std::string& path);
void WritePng(const std::string& path, const Picture& picture);

// Returns the area of a picture without empty edges, or a single pixel if the picture is empty.
Rect VisibleRect(const Picture& picture);

// Returns a part of the picture with a margin of the pixels around it, repeating the outermost ones where the
// picture ends. Invisible pixels get the color of their neighbours, because texture filtering mixes it in.
Picture CutOut(const Picture& picture, const Rect& part, int margin);

// Removes the dark, half-transparent shadow that is painted under a unit.
void CutShadow(Picture& picture);

// Makes black transparent, and dark pixels partly so.
void CutBlack(Picture& picture);

// Lays a picture over another one of its size.
Picture LayOver(const Picture& below, const Picture& above);
// Lays a picture over the middle of another one, and cuts off what doesn't fit.
Picture LayInMiddle(const Picture& below, const Picture& above);

// Returns a square part of the picture, with the point in its upper middle, where a face belongs.
Picture CutBust(const Picture& picture, int x, int y, int size);

// Cuts a wider picture to this width, the same on both sides.
Picture CutSides(const Picture& picture, int width);

// Lets a picture fade out towards each side that cuts through it.
void SoftenSides(Picture& picture);

// Shrinks a picture that is larger than size x size.
Picture Fit(const Picture& picture, int size);
// Shrinks a picture that is higher than "height".
Picture FitHeight(const Picture& picture, int height);

// Rotates the picture to the left around its foot, the point "foot" pixels below its center. The result is
// larger, with the foot at the same distance below its center.
Picture TipOver(const Picture& picture, int degrees, int foot);

// Returns a chessboard pattern of two by two squares, with the picture on two opposite ones.
Picture Scatter(const Picture& picture);

// Joins hexagonal tiles into a picture that can be repeated in all directions.
Picture LayTiles(const std::vector<Picture>& tiles);

}  // namespace art

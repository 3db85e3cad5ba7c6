/*
 * Reads, writes and edits pictures held as rows of RGBA pixels from the top. PNG files go through
 * libpng and JPEG files through SDL_image, and both end in the same layout. The editing functions
 * either change a picture in place or return a new one, and several build on shared helpers:
 * ColorMix averages colors for blending and shrinking, CutOut does the cropping, and Shrink does
 * the scaling. Failed reads give an empty optional, while a failed write throws.
 */
#include "Picture.h"

#include <SDL_image.h>
#include <png.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <memory>
#include <numbers>
#include <stdexcept>

namespace art {
namespace {

// A weighted mean of colors, in which invisible pixels don't count.
struct ColorMix {
    // Colors are weighted by opacity too, but "total" counts the plain weight, so that Result can
    // average the opacity over everything added. An opaque red pixel and an invisible one of equal
    // weight give pure red with opacity 128, not a darker red.
    void Add(const Pixel& pixel, double weight) {
        const double visible = weight * pixel.a;
        r += visible * pixel.r, g += visible * pixel.g, b += visible * pixel.b, a += visible;
        total += weight;
    }

    Pixel Result() const {
        if (a <= 0) return {};
        const auto round = [](double value) { return uint8_t(std::lround(value)); };
        return {round(r / a), round(g / a), round(b / a), round(a / total)};
    }

    double r = 0, g = 0, b = 0, a = 0, total = 0;
};

// Gives invisible pixels the mean color of their visible neighbours while they stay invisible.
// Otherwise texture filtering, which blends neighbouring pixels, could bring a wrong color into
// the edges. Reading from a copy keeps the colors from spreading further than one pixel.
void SpreadColors(Picture& picture) {
    const Picture source = picture;
    for (int y = 0; y < source.height; ++y) {
        for (int x = 0; x < source.width; ++x) {
            if (source.At(x, y).a) continue;
            ColorMix mix;
            for (int v = std::max(0, y - 1); v <= std::min(source.height - 1, y + 1); ++v)
                for (int u = std::max(0, x - 1); u <= std::min(source.width - 1, x + 1); ++u)
                    mix.Add(source.At(u, v), 1);
            picture.At(x, y) = mix.Result();
            picture.At(x, y).a = 0;
        }
    }
}

// libpng reports errors by longjmp(), which skips destructors, so this function mustn't own anything.
bool Decode(png_structp png, png_infop info, std::FILE* file) {
    // An error in any libpng call below jumps back here through Fail, and setjmp() then returns a
    // value other than 0.
    if (setjmp(png_jmpbuf(png))) return false;
    png_init_io(png, file);
    // Files without transparency get an opacity of 255. Together with the transformations below,
    // each pixel has four bytes, which ReadPng relies on when it copies whole rows.
    png_set_add_alpha(png, 255, PNG_FILLER_AFTER);
    png_read_png(png, info, PNG_TRANSFORM_EXPAND | PNG_TRANSFORM_STRIP_16 | PNG_TRANSFORM_GRAY_TO_RGB,
                 nullptr);
    return true;
}

bool Encode(png_structp png, png_infop info, std::FILE* file, const Picture& picture) {
    if (setjmp(png_jmpbuf(png))) return false;
    png_init_io(png, file);
    // Writing without compression is faster.
    png_set_compression_level(png, 0);
    png_set_filter(png, PNG_FILTER_TYPE_BASE, PNG_FILTER_NONE);
    png_set_IHDR(png, info, uint32_t(picture.width), uint32_t(picture.height), 8, PNG_COLOR_TYPE_RGBA,
                 PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    png_write_info(png, info);
    for (int y = 0; y < picture.height; ++y)
        png_write_row(png, reinterpret_cast<png_const_bytep>(&picture.pixels[size_t(y) * picture.width]));
    png_write_end(png, info);
    // Flushing shows a failure such as a full disk here, since the result of fclose() is ignored
    // later.
    return std::fflush(file) == 0;
}

// Called by libpng for an error. Otherwise libpng would end the program.
void Fail(png_structp png, png_const_charp) { png_longjmp(png, 1); }
void Ignore(png_structp, png_const_charp) {}

}  // namespace

// Doesn't use libpng's simplified interface, because that changes the colors of files with a gamma value.
std::optional<Picture> ReadPng(const std::string& path) {
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(path.c_str(), "rb"), &std::fclose);
    if (!file) return {};
    png_structp png = png_create_read_struct(PNG_LIBPNG_VER_STRING, nullptr, &Fail, &Ignore);
    png_infop info = png_create_info_struct(png);
    std::optional<Picture> picture;
    if (Decode(png, info, file.get())) {
        picture.emplace(int(png_get_image_width(png, info)), int(png_get_image_height(png, info)));
        // The rows belong to libpng and are freed with its structures, so they must be copied
        // before those are destroyed.
        png_bytepp rows = png_get_rows(png, info);
        for (int y = 0; y < picture->height; ++y)
            std::memcpy(&picture->At(0, y), rows[y], size_t(picture->width) * sizeof(Pixel));
    }
    png_destroy_read_struct(&png, &info, nullptr);
    return picture;
}

std::optional<Picture> ReadJpeg(const std::string& path) {
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    SDL_RWops* const file = SDL_RWFromFile(path.c_str(), "rb");
    const Surface decoded(file ? IMG_LoadJPG_RW(file) : nullptr, &SDL_FreeSurface);
    // The file is needed only for decoding and is closed here whether or not that worked.
    if (file) SDL_RWclose(file);
    const Surface pixels(
        decoded ? SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
        &SDL_FreeSurface);
    if (!pixels) return {};
    Picture picture(pixels->w, pixels->h);
    // Copies row by row, because a surface may have padding after each row, which its pitch
    // includes.
    for (int y = 0; y < picture.height; ++y)
        std::memcpy(&picture.At(0, y), static_cast<const char*>(pixels->pixels) + y * pixels->pitch,
                    size_t(picture.width) * sizeof(Pixel));
    return picture;
}

void WritePng(const std::string& path, const Picture& picture) {
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(path.c_str(), "wb"), &std::fclose);
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, &Fail, &Ignore);
    png_infop info = png_create_info_struct(png);
    const bool isWritten = file && Encode(png, info, file.get(), picture);
    // Must come before the throw, since no destructor frees these structures.
    png_destroy_write_struct(&png, &info);
    if (!isWritten) throw std::runtime_error("Can't write " + path);
}

Rect VisibleRect(const Picture& picture) {
    // The right and bottom limits lie one past the last visible pixel: visible columns 3 to 5 give
    // left 3, right 6 and width 3.
    int left = picture.width, top = picture.height, right = 0, bottom = 0;
    for (int y = 0; y < picture.height; ++y) {
        for (int x = 0; x < picture.width; ++x) {
            if (!picture.At(x, y).a) continue;
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    }
    // Without visible pixels, one pixel is returned, so that the rectangle is never empty.
    if (right == 0) return {0, 0, 1, 1};
    return {left, top, right - left, bottom - top};
}

// The margin shows what surrounds the part in the picture. Beyond the picture's sides, clamping
// repeats the outermost pixels.
Picture CutOut(const Picture& picture, const Rect& part, int margin) {
    Picture result(part.width + 2 * margin, part.height + 2 * margin);
    for (int y = 0; y < result.height; ++y) {
        for (int x = 0; x < result.width; ++x) {
            result.At(x, y) = picture.At(std::clamp(part.x + x - margin, 0, picture.width - 1),
                                         std::clamp(part.y + y - margin, 0, picture.height - 1));
        }
    }
    SpreadColors(result);
    return result;
}

void CutShadow(Picture& picture) {
    constexpr int darkest = 60, densest = 170;
    // Both limits must hold, so that opaque dark outlines and bright translucent parts stay.
    for (Pixel& pixel : picture.pixels)
        if (pixel.a <= densest && std::max({pixel.r, pixel.g, pixel.b}) <= darkest) pixel = {};
}

void CutBlack(Picture& picture) {
    // Pixels of this brightness and above stay opaque.
    constexpr int light = 36;
    for (Pixel& pixel : picture.pixels) {
        const int brightness = std::max({pixel.r, pixel.g, pixel.b});
        // Black becomes invisible and darker pixels fade in proportion: an opaque pixel of
        // brightness 18 gets 255 * 18 / 36 = 127.
        pixel.a = uint8_t(pixel.a * std::min(brightness, light) / light);
    }
}

// Both pictures must have the same size, because pixels are matched by index.
Picture LayOver(const Picture& below, const Picture& above) {
    Picture result = below;
    for (size_t i = 0; i < result.pixels.size(); ++i) {
        const double opacity = above.pixels[i].a / 255.0;
        ColorMix mix;
        mix.Add(above.pixels[i], 1);
        mix.Add(below.pixels[i], 1 - opacity);
        const Pixel mixed = mix.Result();
        // The opacity is computed apart, because the mix only averages it. Two layers of opacity
        // 128 cover 192 together, while their mean is 128.
        const double covered = opacity + (1 - opacity) * below.pixels[i].a / 255.0;
        result.pixels[i] = {mixed.r, mixed.g, mixed.b, uint8_t(std::lround(255 * covered))};
    }
    return result;
}

Picture LayInMiddle(const Picture& below, const Picture& above) {
    Picture placed(below.width, below.height);
    const int left = (below.width - above.width) / 2, top = (below.height - above.height) / 2;
    // The limits clip what hangs over. If "above" is 14 wide and "below" 10, left is -2 and
    // columns 2 to 11 are used.
    for (int y = std::max(0, -top); y < std::min(above.height, below.height - top); ++y)
        for (int x = std::max(0, -left); x < std::min(above.width, below.width - left); ++x)
            placed.At(left + x, top + y) = above.At(x, y);
    return LayOver(below, placed);
}

Picture CutBust(const Picture& picture, int x, int y, int size) {
    // Keeps the square within the picture; otherwise the upper limits of the clamps below could be
    // negative.
    size = std::min({size, picture.width, picture.height});
    const int left = std::clamp(x - size / 2, 0, picture.width - size);
    // The point lies two fifths down the square, unless a side of the picture shifts it: y = 200
    // and size 100 give top 160.
    const int top = std::clamp(y - size * 2 / 5, 0, picture.height - size);
    return CutOut(picture, {left, top, size, size}, 0);
}

Picture CutSides(const Picture& picture, int width) {
    if (picture.width <= width) return picture;
    return CutOut(picture, {(picture.width - width) / 2, 0, width, picture.height}, 0);
}

namespace {

// Each new pixel averages the square of "step" pixels on a side that it covers. It never enlarges:
// a step of 1 or less returns the picture as it is.
Picture Shrink(const Picture& picture, double step) {
    if (step <= 1) return picture;
    Picture result(std::max(1, int(picture.width / step)), std::max(1, int(picture.height / step)));
    for (int y = 0; y < result.height; ++y) {
        for (int x = 0; x < result.width; ++x) {
            const double left = x * step, right = std::min((x + 1) * step, double(picture.width));
            const double top = y * step, bottom = std::min((y + 1) * step, double(picture.height));
            ColorMix mix;
            for (int v = int(top); v < bottom; ++v) {
                // Pixels partly covered count by their share. With a step of 2.5, the first new
                // pixel takes rows 0 and 1 fully and row 2 by half.
                const double height = std::min(bottom, v + 1.0) - std::max(top, double(v));
                for (int u = int(left); u < right; ++u) {
                    const double width = std::min(right, u + 1.0) - std::max(left, double(u));
                    mix.Add(picture.At(u, v), width * height);
                }
            }
            result.At(x, y) = mix.Result();
        }
    }
    return result;
}

}  // namespace

// The longer side becomes "size": 300 by 200 fitted to 100 has step 3 and gives 100 by 66.
Picture Fit(const Picture& picture, int size) {
    return Shrink(picture, double(std::max(picture.width, picture.height)) / size);
}

void SoftenSides(Picture& picture) {
    // A transparent wing that reaches the side counts as cut off, but a finger or a blade doesn't.
    constexpr double leastCut = 0.08, softened = 0.12;
    constexpr uint8_t seen = 31;
    const int width = int(softened * picture.width);
    for (const bool isLeft : {true, false}) {
        // Counts columns inwards from either side, so that the same steps serve both.
        const auto column = [&](int x) { return isLeft ? x : picture.width - 1 - x; };
        int cut = 0;
        for (int y = 0; y < picture.height; ++y) cut += picture.At(column(0), y).a > seen;
        if (cut < leastCut * picture.height) continue;
        for (int x = 0; x < width; ++x) {
            // A smooth curve from 0 at the side to 1 inside. Over 12 columns, the outermost keeps
            // about 0.5% of its opacity and the innermost about 99.5%.
            const double share = (x + 0.5) / width, kept = share * share * (3 - 2 * share);
            for (int y = 0; y < picture.height; ++y) {
                uint8_t& opacity = picture.At(column(x), y).a;
                opacity = uint8_t(std::lround(kept * opacity));
            }
        }
    }
}

// Only the height is bounded; the width follows in proportion.
Picture FitHeight(const Picture& picture, int height) {
    return Shrink(picture, double(picture.height) / height);
}

// Turns the picture around a point "foot" pixels below its middle, which stays as far below the
// middle of the result. Positive angles tip the top to the left.
Picture TipOver(const Picture& picture, int degrees, int foot) {
    const double angle = degrees * std::numbers::pi / 180, sine = std::sin(angle), cosine = std::cos(angle);
    // A figure that lies on the ground is seen at a slant, so it looks flatter.
    const double flatness = 1 - 0.35 * sine * sine;
    // Wide enough for the far corners at any angle.
    const double farthest = std::hypot(picture.width / 2.0, picture.height / 2.0 + std::abs(foot));
    const int reach = int(farthest) + 1 + std::abs(foot);
    Picture result(2 * reach, 2 * reach);
    for (int y = 0; y < result.height; ++y) {
        for (int x = 0; x < result.width; ++x) {
            // The distance from the foot to the middle of the pixel. Colors aren't interpolated, because
            // these pictures need sharp pixels.
            const double right = x + 0.5 - reach, down = (y + 0.5 - reach - foot) / flatness;
            // Goes backwards from each result pixel to its source, which leaves no holes. At 90
            // degrees, a pixel 10 to the left of the foot shows what stood 10 above it.
            const int u = int(std::floor(picture.width / 2.0 + cosine * right - sine * down));
            const int v = int(std::floor(picture.height / 2.0 + foot + sine * right + cosine * down));
            const bool inside = u >= 0 && v >= 0 && u < picture.width && v < picture.height;
            if (inside) result.At(x, y) = picture.At(u, v);
        }
    }
    return result;
}

// Puts one copy in the upper left quarter and one in the lower right, so that the copies are
// staggered when the result repeats.
Picture Scatter(const Picture& picture) {
    Picture result(2 * picture.width, 2 * picture.height);
    for (int y = 0; y < picture.height; ++y) {
        std::copy_n(&picture.At(0, y), picture.width, &result.At(0, y));
        std::copy_n(&picture.At(0, y), picture.width, &result.At(picture.width, picture.height + y));
    }
    return result;
}

Picture LayTiles(const std::vector<Picture>& tiles) {
    // Hexagons reach a quarter of their width into the next column. Every second column is half a tile lower.
    constexpr int columns = 4, rows = 3;
    // The first tile sets the grid, so there must be at least one, and all should share its size.
    const int across = tiles.front().width * 3 / 4, down = tiles.front().height;
    Picture result(columns * across, rows * down);
    for (int column = 0; column < columns; ++column) {
        for (int row = 0; row < rows; ++row) {
            // Mixes the tiles without chance, so the result is the same each time. With 7 tiles,
            // column 0 gets 0, 3, 6 and column 1 gets 5, 1, 4.
            const Picture& tile = tiles[size_t(column * 5 + row * 3) % tiles.size()];
            const int left = column * across, top = row * down + column % 2 * down / 2;
            for (int y = 0; y < tile.height; ++y) {
                for (int x = 0; x < tile.width; ++x) {
                    // The more opaque pixel is taken, because some tiles are thin at their edges.
                    Pixel& pixel = result.At((left + x) % result.width, (top + y) % result.height);
                    if (tile.At(x, y).a > pixel.a) pixel = tile.At(x, y);
                }
            }
        }
    }
    for (Pixel& pixel : result.pixels) pixel.a = 255;
    return result;
}

}  // namespace art

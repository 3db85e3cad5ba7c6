/*
 * Turns a short UTF-8 text into one RGBA picture and scales such pictures into squares. Load()
 * opens the face with FreeType and wraps it for HarfBuzz. Draw() lets HarfBuzz reduce the
 * characters to a glyph, has FreeType load its bitmap, and converts the pixels. Although Draw() is
 * const, it reuses the buffer and the face's glyph slot, so calls on the same font must not
 * overlap in several threads.
 */
#include "engine/text/ColorFont.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ft.h>
#include <hb.h>

#include <algorithm>
#include <cmath>

namespace engine {

// The font's objects of FreeType and HarfBuzz. The FT_Library has to be freed last.
struct ColorFont::File {
    // Also runs when Load() gives up halfway, with the later pointers still null. The shaper holds
    // its own reference to the face, so it is released before the library too.
    ~File() {
        hb_buffer_destroy(buffer);
        hb_font_destroy(shaper);
        FT_Done_Face(face);
        FT_Done_FreeType(library);
    }

    FT_Library library = nullptr;
    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    hb_buffer_t* buffer = nullptr;
};

ColorFont::ColorFont(std::unique_ptr<File> file) : file(std::move(file)) {}
// Defined here because the unique_ptr needs the complete type File to delete it.
ColorFont::~ColorFont() = default;

std::unique_ptr<ColorFont> ColorFont::Load(const std::string& path) {
    auto file = std::make_unique<File>();
    if (FT_Init_FreeType(&file->library) != 0) return nullptr;
    if (FT_New_Face(file->library, path.c_str(), 0, &file->face) != 0) return nullptr;
    // Selects the first embedded bitmap size, and fails for a font without any. This has to
    // precede the creation of the shaper, which takes its scale from the face.
    if (!FT_HAS_COLOR(file->face) || FT_Select_Size(file->face, 0) != 0) return nullptr;
    file->shaper = hb_ft_font_create_referenced(file->face);
    file->buffer = hb_buffer_create();
    return std::unique_ptr<ColorFont>(new ColorFont(std::move(file)));
}

ColorFont::Glyph ColorFont::Draw(std::string_view utf8) const {
    hb_buffer_t* const buffer = file->buffer;
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf8(buffer, utf8.data(), int(utf8.size()), 0, int(utf8.size()));
    // Clearing the buffer also reset script, direction and language, which shaping needs.
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(file->shaper, buffer, nullptr, 0);
    unsigned count = 0;
    // After shaping, "codepoint" holds a glyph index, no longer a character.
    const hb_glyph_info_t* const glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    // A sequence of characters that the font lacks becomes several glyphs, or glyph 0.
    if (count != 1 || glyphs[0].codepoint == 0) return {};
    if (FT_Load_Glyph(file->face, glyphs[0].codepoint, FT_LOAD_COLOR) != 0) return {};
    const FT_Bitmap& bitmap = file->face->glyph->bitmap;
    if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return {};

    Glyph glyph{int(bitmap.width), int(bitmap.rows), {}};
    glyph.colors.reserve(size_t(glyph.width) * glyph.height * 4);
    for (int y = glyph.height - 1; y >= 0; --y) {
        // The pitch is the distance between rows in bytes, which may include padding.
        const uint8_t* pixel = bitmap.buffer + ptrdiff_t(y) * bitmap.pitch;
        for (int x = 0; x < glyph.width; ++x, pixel += 4) {
            const int alpha = pixel[3];
            // FreeType has multiplied the colors by their opacity, which is undone here.
            const auto whole = [alpha](int value) {
                // For example, a stored 64 at opacity 128 becomes 64 * 255 / 128 = 127. Opacity 0
                // would divide by zero.
                return uint8_t(alpha > 0 ? std::min(value * 255 / alpha, 255) : 0);
            };
            // FreeType's order is blue, green, red, opacity.
            glyph.colors.insert(glyph.colors.end(),
                                {whole(pixel[2]), whole(pixel[1]), whole(pixel[0]), uint8_t(alpha)});
        }
    }
    return glyph;
}

std::vector<uint8_t> FitIntoSquare(const ColorFont::Glyph& glyph, int size) {
    std::vector<uint8_t> result(size_t(size) * size * 4);
    const int longest = std::max(glyph.width, glyph.height);
    if (longest == 0) return result;
    // Each pixel is the mean of the pixels that it covers, weighted by area and opacity.
    const float step = float(longest) / float(size);
    // The square's corner in the picture's coordinates, negative along the shorter side. A picture
    // of 100 x 60 in a square of 50 has step 2 and below = -20, so rows 0 to 9 and 40 to 49 stay
    // transparent.
    const float left = float(glyph.width - longest) / 2, below = float(glyph.height - longest) / 2;
    const auto share = [step](float from, int at) {
        // The length that the interval from "from" to "from + step" shares with source pixel "at",
        // or 0 if they don't meet.
        return std::max(std::min(from + step, float(at + 1)) - std::max(from, float(at)), 0.0f);
    };
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const float fromX = left + float(x) * step, fromY = below + float(y) * step;
            float colors[3] = {}, opacity = 0;
            for (int v = std::max(int(fromY), 0); v < std::min(int(std::ceil(fromY + step)), glyph.height);
                 ++v) {
                for (int u = std::max(int(fromX), 0); u < std::min(int(std::ceil(fromX + step)), glyph.width);
                     ++u) {
                    const uint8_t* const pixel = &glyph.colors[(size_t(v) * glyph.width + u) * 4];
                    // Weighting by opacity keeps the meaningless colors of transparent pixels from
                    // tinting the edges.
                    const float part = share(fromX, u) * share(fromY, v) * float(pixel[3]);
                    for (int i = 0; i < 3; ++i) colors[i] += part * float(pixel[i]);
                    opacity += part;
                }
            }
            // Nothing visible is covered. The result is already zero, and the division below would
            // fail.
            if (opacity <= 0) continue;
            uint8_t* const pixel = &result[(size_t(y) * size + x) * 4];
            for (int i = 0; i < 3; ++i) pixel[i] = uint8_t(std::lround(colors[i] / opacity));
            // Divides by the whole area, including what lies outside the picture, so a pixel half
            // covered by opaque ones gets 128.
            pixel[3] = uint8_t(std::lround(opacity / (step * step)));
        }
    }
    return result;
}

}  // namespace engine

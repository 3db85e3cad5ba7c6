/*
 * Measures how deep pixels lie inside a font's symbols, using FreeType's distance field renderer.
 * The constructor opens the font, Measure renders a glyph and copies its distances into a
 * DepthMap, and At reads between them. If the font can't be opened, the face stays null and
 * Measure returns empty maps.
 */
#include "SymbolFont.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_MODULE_H

#include <algorithm>
#include <cmath>

namespace art {
namespace {

// How far from the outline depths are measured, in pixels.
constexpr int reach = 16;

}  // namespace

// Needs a map that isn't empty, or the upper limits of the clamps would be below 0. Depths belong
// to pixel middles, so an x of 2 lies halfway between columns 1 and 2.
double DepthMap::At(double x, double y) const {
    x = std::clamp(x - 0.5, 0.0, width - 1.0);
    y = std::clamp(y - 0.5, 0.0, height - 1.0);
    const int left = int(x), top = int(y);
    const auto at = [this](int u, int v) {
        return double(depths[size_t(std::min(v, height - 1) * width + std::min(u, width - 1))]);
    };
    return std::lerp(std::lerp(at(left, top), at(left + 1, top), x - left),
                     std::lerp(at(left, top + 1), at(left + 1, top + 1), x - left), y - top);
}

SymbolFont::SymbolFont(const std::string& path) {
    FT_Library opened = nullptr;
    if (path.empty() || FT_Init_FreeType(&opened)) return;
    library.reset(opened, &FT_Done_FreeType);
    // Measure scales by the same reach, so both must change together.
    FT_Property_Set(opened, "sdf", "spread", &reach);
    FT_Face found = nullptr;
    // The face has to be destroyed before the library, so its deleter holds a reference to the library.
    if (!FT_New_Face(opened, path.c_str(), 0, &found))
        face.reset(found, [library = library](FT_Face old) { FT_Done_Face(old); });
}

DepthMap SymbolFont::Measure(const std::string& symbol, int size) const {
    const FT_UInt glyph = face ? FT_Get_Name_Index(face.get(), symbol.c_str()) : 0;
    if (!glyph || FT_Set_Pixel_Sizes(face.get(), 0, FT_UInt(size)) ||
        FT_Load_Glyph(face.get(), glyph, FT_LOAD_NO_HINTING) ||
        FT_Render_Glyph(face->glyph, FT_RENDER_MODE_SDF))
        return {};
    // The next glyph loaded overwrites this bitmap, so its values are copied.
    const FT_Bitmap& bitmap = face->glyph->bitmap;
    DepthMap map{int(bitmap.width), int(bitmap.rows), {}};
    // Rows start "pitch" bytes apart. A byte of 128 is on the outline, and 192 is 8 pixels inside.
    for (int y = 0; y < map.height; ++y)
        for (int x = 0; x < map.width; ++x)
            map.depths.push_back((float(bitmap.buffer[y * bitmap.pitch + x]) - 128) / 128 * reach);
    return map;
}

}  // namespace art

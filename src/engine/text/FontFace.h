#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/DistanceField.h"

struct hb_font_t;

namespace engine {

// The bounding box of a glyph, in ems from its origin on the baseline, y up.
struct GlyphBox {
    float left = 0, bottom = 0, right = 0, top = 0;

    bool IsEmpty() const { return left >= right || bottom >= top; }
};

// Measures of a font's lines in ems, y up: the descender is negative.
struct FontMetrics {
    float ascender = 0.8f, descender = -0.2f, lineGap = 0;
    // The underline's upper edge.
    float underline = -0.1f, underlineThickness = 0.05f;
};

// A font file. Glyph 0 is shown for letters that the font lacks.
class FontFace {
public:
    // Null when the file can't be read or holds no font with outlines.
    static std::shared_ptr<const FontFace> Load(const std::string& path);
    static std::shared_ptr<const FontFace> Decode(std::string_view bytes);
    ~FontFace();

    // Unique among all faces of this process.
    uint32_t GetId() const { return id; }
    const std::string& GetFamilyName() const { return familyName; }
    const FontMetrics& GetMetrics() const { return metrics; }
    // The number of font units in an em.
    float GetUnitsPerEm() const { return unitsPerEm; }

    uint32_t GlyphOf(char32_t character) const;
    GlyphBox BoxOf(uint32_t glyph) const;
    // The outline, scaled so that an em is emPixels long; empty for blanks.
    std::vector<OutlineEdge> OutlineOf(uint32_t glyph, float emPixels) const;

    hb_font_t* GetShaper() const;

private:
    struct File;

    explicit FontFace(std::unique_ptr<File> file);
    static std::shared_ptr<const FontFace> Open(std::unique_ptr<File> file);

    std::unique_ptr<File> file;
    uint32_t id;
    std::string familyName;
    FontMetrics metrics;
    float unitsPerEm;
};

}  // namespace engine

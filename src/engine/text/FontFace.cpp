/*
 * Opens a font's bytes with two libraries: HarfBuzz gives glyph numbers, boxes, line metrics and
 * the shaper, and FreeType gives the family name, the OS/2 table and the outlines. Load() and
 * Decode() put the bytes into a blob, Open() sets up both libraries on it and refuses fonts that
 * one of them can't use, and the constructor then reads the metrics. Values arrive in font units
 * and are divided by unitsPerEm, so that callers get ems. OutlineOf() scales to pixels instead and
 * lets the Flattener turn curves into short lines.
 */
#include "engine/text/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_TRUETYPE_TABLES_H
#include <hb-ot.h>
#include <hb.h>

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

// The release function is a template argument, so the deleter holds no data and needs no value
// when a pointer is made.
template <auto Release>
struct Releaser {
    template <class T>
    void operator()(T* object) const {
        Release(object);
    }
};

using Blob = std::unique_ptr<hb_blob_t, Releaser<hb_blob_destroy>>;
using Face = std::unique_ptr<hb_face_t, Releaser<hb_face_destroy>>;
using Shaping = std::unique_ptr<hb_font_t, Releaser<hb_font_destroy>>;
using Library = std::unique_ptr<FT_LibraryRec_, Releaser<FT_Done_FreeType>>;
using Outlines = std::unique_ptr<FT_FaceRec_, Releaser<FT_Done_Face>>;

// Collects an outline as straight edges.
class Flattener {
public:
    Flattener(std::vector<OutlineEdge>& edges, float scale) : edges(edges), scale(scale) {}

    // FreeType takes plain function pointers, so the lambdas capture nothing and get this object
    // back through the last argument. They return 0, because another value would stop the walk.
    // The zeroed shift and delta leave the coordinates as they are.
    void Trace(FT_Outline& outline) {
        FT_Outline_Funcs steps{};
        steps.move_to = [](const FT_Vector* to, void* self) { return Of(self).Move(to); };
        steps.line_to = [](const FT_Vector* to, void* self) { return Of(self).Line(Of(self).Scaled(to)); };
        steps.conic_to = [](const FT_Vector* by, const FT_Vector* to, void* self) {
            // The cubic control points lie two thirds of the way from each end to the quadratic
            // one. For a curve from (0, 0) by (3, 3) to (6, 0) they are (2, 2) and (4, 2).
            const Point at = Of(self).at, control = Of(self).Scaled(by), end = Of(self).Scaled(to);
            // Converts the quadratic curve to a cubic one.
            return Of(self).Curve(Between(at, control, 2 / 3.f), Between(end, control, 2 / 3.f), end);
        };
        steps.cubic_to = [](const FT_Vector* by, const FT_Vector* by2, const FT_Vector* to, void* self) {
            return Of(self).Curve(Of(self).Scaled(by), Of(self).Scaled(by2), Of(self).Scaled(to));
        };
        FT_Outline_Decompose(&outline, &steps, this);
    }

private:
    struct Point {
        float x, y;
    };

    static Flattener& Of(void* self) { return *static_cast<Flattener*>(self); }
    static Point Between(Point a, Point b, float part) {
        return {a.x + (b.x - a.x) * part, a.y + (b.y - a.y) * part};
    }
    Point Scaled(const FT_Vector* v) const {
        return {static_cast<float>(v->x) * scale, static_cast<float>(v->y) * scale};
    }

    // Starts a contour without adding an edge. FreeType itself closes a contour with a line or
    // curve back to its start, so nothing has to be closed here.
    int Move(const FT_Vector* to) {
        at = Scaled(to);
        return 0;
    }

    // Edges without length are dropped, such as the closing line of a contour that already ended
    // at its start.
    int Line(Point to) {
        if (to.x != at.x || to.y != at.y) edges.push_back({at.x, at.y, to.x, to.y});
        at = to;
        return 0;
    }

    int Curve(Point control, Point control2, Point end) {
        const Point start = at;
        // The path along the control points is at least as long as the curve, so the number of
        // steps is rather too high than too low.
        const float length = std::hypot(control.x - start.x, control.y - start.y) +
                             std::hypot(control2.x - control.x, control2.y - control.y) +
                             std::hypot(end.x - control2.x, end.y - control2.y);
        // About one step for 3 pixels: a length of 30 gives 12 steps, and a length of 60 would
        // give 22 but is held at 16.
        const int steps = std::clamp(static_cast<int>(length / 3) + 2, 2, 16);
        // Finds the points by repeated interpolation. The last point is left to Line(end), so that
        // the curve ends exactly where the next edge begins, without a rounding error.
        for (int i = 1; i < steps; ++i) {
            const float t = static_cast<float>(i) / static_cast<float>(steps);
            const Point a = Between(start, control, t), b = Between(control, control2, t);
            const Point c = Between(control2, end, t);
            Line(Between(Between(a, b, t), Between(b, c, t), t));
        }
        return Line(end);
    }

    std::vector<OutlineEdge>& edges;
    float scale;
    Point at{};
};

}  // namespace

// Later members use the earlier ones, so they are destroyed first.
struct FontFace::File {
    // FreeType doesn't copy this memory, so it must outlive the outlines.
    Blob bytes;
    Face face;
    Shaping shaping;
    Library library;
    Outlines outlines;
};

std::shared_ptr<const FontFace> FontFace::Load(const std::string& path) {
    auto file = std::make_unique<File>();
    file->bytes.reset(hb_blob_create_from_file_or_fail(path.c_str()));
    return file->bytes ? Open(std::move(file)) : nullptr;
}

// The blob copies the bytes, so the caller may release them after this call.
std::shared_ptr<const FontFace> FontFace::Decode(std::string_view bytes) {
    auto file = std::make_unique<File>();
    file->bytes.reset(hb_blob_create(bytes.data(), static_cast<unsigned>(bytes.size()),
                                     HB_MEMORY_MODE_DUPLICATE, nullptr, nullptr));
    return Open(std::move(file));
}

// Whatever is opened goes into the file at once, so that an early return releases it. Both
// libraries open face 0, the first one of a collection, so that their glyph numbers agree.
std::shared_ptr<const FontFace> FontFace::Open(std::unique_ptr<File> file) {
    unsigned size = 0;
    const char* data = hb_blob_get_data(file->bytes.get(), &size);
    FT_Library library = nullptr;
    if (FT_Init_FreeType(&library) != 0) return nullptr;
    file->library.reset(library);
    FT_Face outlines = nullptr;
    if (FT_New_Memory_Face(library, reinterpret_cast<const FT_Byte*>(data), size, 0, &outlines) != 0)
        return nullptr;
    file->outlines.reset(outlines);
    // A font that has just bitmaps is refused, since OutlineOf() would find nothing in it.
    if (!FT_IS_SCALABLE(outlines)) return nullptr;

    // HarfBuzz gives an empty face rather than null for bytes it can't read, so the glyph count is
    // what shows a failure.
    file->face.reset(hb_face_create(file->bytes.get(), 0));
    if (hb_face_get_glyph_count(file->face.get()) == 0) return nullptr;
    // A new HarfBuzz font is scaled to its units per em, so positions come in font units. The
    // divisions by unitsPerEm rely on this.
    file->shaping.reset(hb_font_create(file->face.get()));
    // The constructor is private, so std::make_shared can't call it.
    return std::shared_ptr<const FontFace>(new FontFace(std::move(file)));
}

FontFace::FontFace(std::unique_ptr<File> opened) : file(std::move(opened)) {
    static uint32_t lastId = 0;
    // Ids start at 1. GlyphAtlas uses them as the upper half of its keys.
    id = ++lastId;
    const FT_Face outlines = file->outlines.get();
    if (outlines->family_name) familyName = outlines->family_name;

    hb_font_t* font = file->shaping.get();
    unitsPerEm = static_cast<float>(hb_face_get_upem(file->face.get()));
    const auto ems = [&](hb_position_t units) { return static_cast<float>(units) / unitsPerEm; };
    hb_font_extents_t line{};
    // If the font has no such metrics, the defaults of FontMetrics stay.
    if (hb_font_get_h_extents(font, &line)) {
        metrics.ascender = ems(line.ascender);
        metrics.descender = ems(line.descender);
        metrics.lineGap = ems(line.line_gap);
    }
    // A font has two sets of line metrics, and its versions differ in which one applies. If both sets have
    // the same height, the one with the larger gap is used, so that texts look the same with each version.
    const auto* other = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(outlines, FT_SFNT_OS2));
    // For example, 800, -200 and gap 0 make a height of 1000, as do 750, -150 and gap 100. The
    // second set has the larger gap and is used.
    if (other && other->sTypoLineGap > line.line_gap &&
        other->sTypoAscender - other->sTypoDescender + other->sTypoLineGap ==
            line.ascender - line.descender + line.line_gap) {
        metrics.ascender = ems(other->sTypoAscender);
        metrics.descender = ems(other->sTypoDescender);
        metrics.lineGap = ems(other->sTypoLineGap);
    }
    hb_position_t value = 0;
    if (hb_ot_metrics_get_position(font, HB_OT_METRICS_TAG_UNDERLINE_OFFSET, &value))
        metrics.underline = ems(value);
    // A thickness of 0 would make the underline vanish, so the default stays.
    if (hb_ot_metrics_get_position(font, HB_OT_METRICS_TAG_UNDERLINE_SIZE, &value) && value > 0)
        metrics.underlineThickness = ems(value);
}

FontFace::~FontFace() = default;

uint32_t FontFace::GlyphOf(char32_t character) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(file->shaping.get(), character, &glyph) ? glyph : 0;
}

// An empty box is returned if HarfBuzz has no extents for the glyph. With 1000 units per em, a top
// of 700 and a height of -710 give a bottom of -0.01.
GlyphBox FontFace::BoxOf(uint32_t glyph) const {
    hb_glyph_extents_t box{};
    if (!hb_font_get_glyph_extents(file->shaping.get(), glyph, &box)) return {};
    const auto ems = [&](hb_position_t units) { return static_cast<float>(units) / unitsPerEm; };
    // The box's height is negative: it is measured down from the top.
    return {ems(box.x_bearing), ems(box.y_bearing + box.height), ems(box.x_bearing + box.width),
            ems(box.y_bearing)};
}

// The outline is loaded into a slot that belongs to the FreeType face, and the next load
// overwrites it. The edges are therefore copied out here, and calls for the same face mustn't
// overlap. The units stay unscaled until the Flattener: 64 pixels for 1000 units make a factor of
// 0.064.
std::vector<OutlineEdge> FontFace::OutlineOf(uint32_t glyph, float emPixels) const {
    std::vector<OutlineEdge> edges;
    const FT_Face face = file->outlines.get();
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE) != 0 || face->glyph->format != FT_GLYPH_FORMAT_OUTLINE)
        return edges;
    Flattener(edges, emPixels / unitsPerEm).Trace(face->glyph->outline);
    return edges;
}

hb_font_t* FontFace::GetShaper() const { return file->shaping.get(); }

}  // namespace engine

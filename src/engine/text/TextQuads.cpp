/*
 * Turns an arranged layout into rectangles, walking line by line and cluster by cluster up to the
 * revealed count. Each cluster's glyphs become quads at once, while its underline is held back in
 * the writer so that neighbouring letters can extend it. The held underline is appended when a
 * letter can't extend it or the line ends. The layout must have been arranged before, since the
 * positions come from its last arrangement.
 */
#include "engine/text/TextQuads.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr float boldThickness = thickenedBy * GlyphAtlas::emPixels / (2 * GlyphAtlas::spread);

// Multiplies two channels as if 255 were 1, rounding to nearest: 128 and 128 give 64, and 255
// leaves the other value unchanged.
uint8_t Multiplied(uint8_t a, uint8_t b) { return static_cast<uint8_t>((a * b + 127) / 255); }

class QuadWriter {
public:
    QuadWriter(const TextLayout& layout, Color8 color, const TextReveal& reveal, GlyphAtlas& atlas,
               std::vector<TextQuad>& quads)
        : layout(layout), text(layout.GetText()), color(color), reveal(reveal), atlas(atlas), quads(quads) {}

    void Write() {
        for (const TextLine& line : layout.GetLines()) {
            for (uint32_t i = line.firstCluster; i < line.endCluster; ++i) {
                const uint32_t visible = text.rich.written[text.clusters[i].firstCharacter].visible;
                // This ends only the current line. With reveal.visible at 3, a cluster counted 3
                // is drawn and one counted 4 stops here.
                if (visible > reveal.visible) break;
                // The last revealed letter gets lastAlpha only while more of the text is still to
                // come. Once the count reaches the text's total, it is fully drawn.
                const bool isLast = visible == reveal.visible && visible < text.rich.written.back().visible;
                WriteCluster(line, i, isLast ? reveal.lastAlpha : uint8_t{255});
            }
            // Needed after an early break too, or the line's pending underline would be carried
            // into the next line.
            EndUnderline();
        }
    }

private:
    void WriteCluster(const TextLine& line, uint32_t index, uint8_t alpha) {
        const TextCluster& cluster = text.clusters[index];
        const TextStyle& style = text.StyleOf(cluster);
        const float size = text.SizeOf(cluster, layout.GetFontSize());
        const float advance = text.AdvanceOf(cluster, layout.GetFontSize());
        // A letter stands in the middle of a cell of fixed width.
        const float x = layout.LeftOf(index) + (advance - cluster.advance * size) / 2;

        Color8 drawn = style.color.value_or(color);
        // A color from the style replaces the text's color but still takes on its alpha, so fading
        // the text fades colored letters too. Without a style color, that alpha is already in
        // "drawn" and must not be multiplied in twice.
        if (style.color) drawn.a = Multiplied(drawn.a, color.a);
        drawn.a = Multiplied(drawn.a, alpha);
        // The glyphs end where the next cluster's begin, so the text needs one more cluster after
        // the last one drawn.
        for (uint32_t i = cluster.firstGlyph; i < text.clusters[index + 1].firstGlyph; ++i)
            WriteGlyph(text.glyphs[i], x, line.baseline, size, drawn);
        if (style.underline && advance > 0) Underline(line, layout.LeftOf(index), advance, size, drawn);
    }

    void WriteGlyph(const ShapedGlyph& glyph, float x, float baseline, float size, Color8 drawn) {
        const auto areaOf = [&](const GlyphBox& box) {
            const float left = x + glyph.x * size, bottom = baseline + glyph.y * size;
            return Rect{left + box.left * size, bottom + box.bottom * size, (box.right - box.left) * size,
                        (box.top - box.bottom) * size};
        };
        if (glyph.face == ShapedText::spriteFace) {
            const TextSprite& sprite = text.sprites[glyph.glyph];
            // The sprite's uv is ordered left, bottom, right, top, so this order makes v0 the top
            // and v1 the bottom. White keeps the picture's own colors, and only the alpha follows
            // the text.
            quads.push_back({areaOf(sprite.box), sprite.uv.x, sprite.uv.w, sprite.uv.z, sprite.uv.y,
                             Color8{255, 255, 255, drawn.a}, glyph.glyph, TextQuad::Kind::Sprite, 0});
            return;
        }
        const AtlasGlyph& picture = atlas.Find(text.font->GetFace(glyph.face), glyph.glyph);
        if (picture.box.IsEmpty() || size <= 0) return;
        quads.push_back({areaOf(picture.box), picture.u0, picture.v0, picture.u1, picture.v1, drawn,
                         picture.page, TextQuad::Kind::Letter, glyph.thicken ? boldThickness : 0});
    }

    // Underlines a letter. Letters side by side share one line.
    void Underline(const TextLine& line, float left, float width, float size, Color8 drawn) {
        // Clipping to the line's letters leaves trailing blanks without an underline.
        float right = std::min(left + width, line.right);
        left = std::max(left, line.left);
        if (left >= right) return;
        const FontMetrics& metrics = text.font->GetMetrics();
        const float height = 4 * metrics.underlineThickness * size;
        // Five eighths of the height lie below the font's underline position. With a position of
        // -0.1, a thickness of 0.05 and size 40, the height is 8 and the quad reaches from 9 to 1
        // below the baseline.
        const float bottom = line.baseline + metrics.underline * size - height * 0.625f;
        // The next letter may touch either end, as clusters needn't follow each other from left to
        // right. At size 36, a gap below 0.36 still counts as touching.
        const bool continues = underlining && underline.color == drawn && underline.area.y == bottom &&
                               (std::abs(underline.area.GetRight() - left) < 0.01f * size ||
                                std::abs(underline.area.x - right) < 0.01f * size);
        if (continues) {
            // The right edge has to be read before x moves, because it depends on x and the width.
            right = std::max(underline.area.GetRight(), right);
            underline.area.x = std::min(underline.area.x, left);
            underline.area.width = right - underline.area.x;
            return;
        }
        EndUnderline();
        const AtlasGlyph& picture = atlas.GetLine();
        underline = {{left, bottom, right - left, height},
                     picture.u0,
                     picture.v0,
                     picture.u1,
                     picture.v1,
                     drawn,
                     picture.page,
                     TextQuad::Kind::Underline,
                     0};
        underlining = true;
    }

    void EndUnderline() {
        if (underlining) quads.push_back(underline);
        underlining = false;
    }

    const TextLayout& layout;
    const ShapedText& text;
    Color8 color;
    TextReveal reveal;
    GlyphAtlas& atlas;
    std::vector<TextQuad>& quads;
    TextQuad underline{};
    bool underlining = false;
};

}  // namespace

void AppendTextQuads(const TextLayout& layout, Color8 color, const TextReveal& reveal, GlyphAtlas& atlas,
                     std::vector<TextQuad>& quads) {
    QuadWriter(layout, color, reveal, atlas, quads).Write();
}

}  // namespace engine

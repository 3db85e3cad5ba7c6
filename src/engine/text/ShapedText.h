#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/text/Font.h"
#include "engine/text/RichText.h"
#include "engine/text/TextSprites.h"

namespace engine {

// How much a letter is thickened on each side when there is no bold face, in ems.
inline constexpr float thickenedBy = 0.02f;

// A picture of a letter or a part of one. Lengths are in ems.
struct ShapedGlyph {
    uint32_t glyph;
    // The index of the font's face. With spriteFace, "glyph" is an index into the text's sprites instead.
    uint16_t face;
    bool thicken;
    // From the cluster's left end and the baseline.
    float x, y;
};

// Characters that are drawn and moved as one: mostly a single letter.
struct TextCluster {
    uint32_t firstCharacter;
    uint32_t firstGlyph;
    // Index into the text's runs.
    uint32_t run;
    // In ems, as the font has it.
    float advance;
    // The levels of bidirectional text; odd ones are read from right to left.
    uint8_t level, paragraphLevel;
    bool isBlank, endsLine, canBreakBefore;

    bool IsRightToLeft() const { return level & 1; }
};

// A text that is shaped, but not yet cut into lines. The costly shaping is the same for all font sizes.
struct ShapedText {
    static constexpr uint16_t spriteFace = 0xFFFF;

    std::shared_ptr<const Font> font;
    RichText rich;
    // In reading order. The last one only marks the end of the text.
    std::vector<TextCluster> clusters;
    std::vector<ShapedGlyph> glyphs;
    std::vector<TextSprite> sprites;

    size_t GetClusterCount() const { return clusters.empty() ? 0 : clusters.size() - 1; }
    const TextStyle& StyleOf(const TextCluster& cluster) const { return rich.runs[cluster.run].style; }
    float SizeOf(const TextCluster& cluster, float fontSize) const {
        return StyleOf(cluster).size.At(fontSize);
    }
    float AdvanceOf(const TextCluster& cluster, float fontSize) const;
};

// Sprites come from the first sheet that has them; sheets may be null.
ShapedText ShapeText(RichText text, std::shared_ptr<const Font> font,
                     std::span<const TextSprites* const> sheets = {});

}  // namespace engine

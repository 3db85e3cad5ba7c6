#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>
#include <glm/vec2.hpp>
#include <limits>
#include <vector>

#include "engine/graphics/Rect.h"
#include "engine/text/ShapedText.h"

namespace engine {

enum class TextAlignment { Left, Center, Right };
enum class TextAnchor { Top, Middle, Bottom };
BOOST_DESCRIBE_ENUM(TextAlignment, Left, Center, Right)
BOOST_DESCRIBE_ENUM(TextAnchor, Top, Middle, Bottom)

struct TextSettings {
    float size = 36;
    // Uses the largest size from minSize to maxSize at which the text fits without splitting a word.
    bool autoSize = false;
    float minSize = 18, maxSize = 72;
    TextAlignment alignment = TextAlignment::Left;
    TextAnchor anchor = TextAnchor::Top;
    bool wrap = true;
    // A factor on the font's own line height.
    float lineSpacing = 1;
    // Kept free inside the area.
    float marginLeft = 0, marginTop = 0, marginRight = 0, marginBottom = 0;

    bool operator==(const TextSettings&) const = default;
};

struct TextLine {
    // The line's clusters, with trailing blanks and the line end.
    uint32_t firstCluster, endCluster;
    // The edges of the line's letters, without trailing blanks.
    float left, right;
    float baseline;
    // Above and below the baseline, both positive.
    float ascent, descent;

    float GetWidth() const { return right - left; }
};

// A place between two characters, where typed text would go.
struct TextCaret {
    float x = 0, bottom = 0, top = 0;
    size_t line = 0;
};

// A text cut into lines and put into its area. Characters are counted in code points without tags.
class TextLayout {
public:
    static constexpr float unlimited = std::numeric_limits<float>::infinity();

    void SetText(ShapedText text);
    const ShapedText& GetText() const { return text; }

    // The size that the text takes within this width and height, without margins. Doesn't change the layout.
    glm::vec2 Measure(const TextSettings& with, float width = unlimited, float height = unlimited) const;

    void Arrange(const TextSettings& newSettings, const Rect& area);

    // The functions below refer to the last call of Arrange().
    float GetFontSize() const { return fontSize; }
    const std::vector<TextLine>& GetLines() const { return lines; }
    // The box around the letters of all lines.
    Rect GetBounds() const;
    size_t FirstCharacterOf(size_t line) const;
    // The line's first character in the text as written, tags included.
    size_t FirstWrittenCharacterOf(size_t line) const;
    // Where a cluster's left end lies.
    float LeftOf(size_t cluster) const { return lefts[cluster]; }

    TextCaret CaretAt(size_t character) const;
    // The index of the character whose caret is nearest to a point.
    size_t CharacterAt(float x, float y) const;
    // Index into the text's links, or -1.
    int LinkAt(float x, float y) const;

private:
    struct Cut;

    Cut CutLines(const TextSettings& with, float size, float width) const;
    Cut Settle(const TextSettings& with, float width, float height) const;
    TextLine LineOf(uint32_t first, uint32_t end, float size) const;
    std::vector<uint32_t> ListAsSeen(uint32_t first, uint32_t end) const;
    void PlaceClusters(const TextLine& line);
    size_t LineAt(float y) const;
    size_t ClusterOf(size_t character) const;

    ShapedText text;
    // From the last call of Arrange(); "inner" is the area without its margins.
    TextSettings settings;
    Rect inner;
    float fontSize = 0;
    std::vector<TextLine> lines;
    std::vector<float> lefts;
};

}  // namespace engine

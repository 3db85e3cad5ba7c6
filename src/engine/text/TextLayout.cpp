/*
 * Breaks shaped clusters into lines, chooses the font size, places everything in a rectangle and
 * then answers questions about carets, hits and links. SetText() drops the old lines, and
 * Arrange() must follow before positions are asked for. Measure() runs the same line breaking but
 * stores nothing. Y grows upwards, so baselines fall from line to line. The list of clusters has
 * one more entry than GetClusterCount(), which is read for the start of the next cluster and for
 * an empty last line.
 */
#include "engine/text/TextLayout.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/text/TextCharacters.h"

namespace engine {

namespace {

// A text that gets exactly the width that it asked for mustn't wrap because of rounding errors.
constexpr float tolerance = 0.02f;
constexpr float sizeStep = 0.5f;

float AlignedLeft(TextAlignment alignment, const Rect& area, float width) {
    switch (alignment) {
        case TextAlignment::Left:
            return area.x;
        case TextAlignment::Center:
            return area.x + (area.width - width) / 2;
        case TextAlignment::Right:
            return area.GetRight() - width;
    }
    return area.x;
}

float AnchoredTop(TextAnchor anchor, const Rect& area, float height) {
    switch (anchor) {
        case TextAnchor::Top:
            return area.GetTop();
        case TextAnchor::Middle:
            // For an area from 0 to 100 and a text 40 high, the top is at 70, which leaves 30
            // above and below.
            return area.y + (area.height + height) / 2;
        case TextAnchor::Bottom:
            return area.y + height;
    }
    return area.GetTop();
}

}  // namespace

// Lines with their widths and baselines, from (0, 0) downwards.
struct TextLayout::Cut {
    std::vector<TextLine> lines;
    float fontSize = 0;
    glm::vec2 size{0};
    // Set when a line had to end inside a word. Such a cut never counts as fitting, so auto size
    // goes on to smaller sizes.
    bool splitsWord = false;

    // The top of the first line is at 0. With an ascent of 8, a descent of 2, no gap and a spacing
    // of 1.5, the first two baselines are -8 and -23. The spacing scales the distance between
    // baselines, but doesn't move the first line.
    void Add(TextLine line, float gap, float spacing) {
        line.baseline = -line.ascent;
        if (!lines.empty()) {
            const TextLine& above = lines.back();
            line.baseline = above.baseline - (above.descent + gap + line.ascent) * spacing;
        }
        size.x = std::max(size.x, line.right);
        lines.push_back(line);
    }

    bool Fits(float width, float height) const {
        return !splitsWord && size.x <= width + tolerance && size.y <= height + tolerance;
    }
};

void TextLayout::SetText(ShapedText newText) {
    text = std::move(newText);
    lines.clear();
    lefts.clear();
}

glm::vec2 TextLayout::Measure(const TextSettings& with, float width, float height) const {
    return Settle(with, width, height).size;
}

void TextLayout::Arrange(const TextSettings& newSettings, const Rect& area) {
    settings = newSettings;
    inner = {area.x + settings.marginLeft, area.y + settings.marginBottom,
             area.width - settings.marginLeft - settings.marginRight,
             area.height - settings.marginBottom - settings.marginTop};
    Cut cut = Settle(settings, inner.width, inner.height);
    fontSize = cut.fontSize;
    lines = std::move(cut.lines);
    lefts.resize(text.GetClusterCount());
    const float top = AnchoredTop(settings.anchor, inner, cut.size.y);
    for (TextLine& line : lines) {
        // Until here, the right edge holds the width, and the baseline is relative to the top of
        // the text.
        const float width = line.right;
        line.left = AlignedLeft(settings.alignment, inner, width);
        line.right = line.left + width;
        line.baseline += top;
        PlaceClusters(line);
    }
}

TextLayout::Cut TextLayout::Settle(const TextSettings& with, float width, float height) const {
    if (!with.autoSize) return CutLines(with, with.size, width);
    Cut best = CutLines(with, with.maxSize, width);
    if (best.Fits(width, height) || with.minSize >= with.maxSize) return best;

    // The smallest size is taken even if it doesn't fit. From here on, low is the step of the best
    // cut, and high is a step that is too large. From 18 to 72 there are 108 steps of 0.5, so the
    // first try is step 54, a size of 45.
    best = CutLines(with, with.minSize, width);
    int low = 0;
    int high = static_cast<int>(std::ceil((with.maxSize - with.minSize) / sizeStep));
    while (high - low > 1) {
        const int middle = (low + high) / 2;
        Cut cut = CutLines(with, with.minSize + static_cast<float>(middle) * sizeStep, width);
        if (cut.Fits(width, height)) {
            best = std::move(cut);
            low = middle;
        } else {
            high = middle;
        }
    }
    return best;
}

TextLayout::Cut TextLayout::CutLines(const TextSettings& with, float size, float width) const {
    Cut cut;
    cut.fontSize = size;
    const auto count = static_cast<uint32_t>(text.GetClusterCount());
    const float limit = with.wrap ? width + tolerance : unlimited;
    const auto end = [&](uint32_t first, uint32_t last) {
        cut.Add(LineOf(first, last, size), text.font->GetMetrics().lineGap * size, with.lineSpacing);
    };

    uint32_t first = 0, lastBreak = 0;
    float used = 0;
    for (uint32_t i = 0; i < count; ++i) {
        const TextCluster& cluster = text.clusters[i];
        // Noted before the width is checked, so that the cluster that is too much can itself start
        // the next line.
        if (cluster.canBreakBefore) lastBreak = i;
        used += text.AdvanceOf(cluster, size);
        if (cluster.endsLine) {
            end(first, i + 1);
            first = i + 1;
            used = 0;
        } else if (used > limit && !cluster.isBlank && i > first) {
            // Blanks may hang over the edge, and a line gets at least one cluster, so the loop
            // always advances. Without a possible break inside the line, the word is split at this
            // cluster.
            const bool splits = lastBreak <= first;
            cut.splitsWord |= splits;
            const uint32_t next = splits ? i : lastBreak;
            end(first, next);
            first = next;
            // Goes back to measure the clusters that move to the next line. With "aa bbb", 10 for
            // each cluster and a limit of 45, the second b is too much. The line ends before the
            // first b, and counting starts there again.
            i = next - 1;
            used = 0;
        }
    }
    // An empty text has no line. A line end at the end of a text adds an empty line.
    if (count > 0) end(first, count);
    if (!cut.lines.empty()) cut.size.y = cut.lines.back().descent - cut.lines.back().baseline;
    return cut;
}

TextLine TextLayout::LineOf(uint32_t first, uint32_t end, float size) const {
    TextLine line{};
    line.firstCluster = first;
    line.endCluster = end;
    float width = 0, largest = 0;
    for (uint32_t i = first; i < end; ++i) {
        const TextCluster& cluster = text.clusters[i];
        width += text.AdvanceOf(cluster, size);
        // Trailing blanks don't add to the width, so alignment and fitting ignore them.
        if (!cluster.isBlank) line.right = width;
        largest = std::max(largest, text.SizeOf(cluster, size));
    }
    // An empty line takes its height from the cluster at its place, which after a final line end
    // is the extra one.
    if (first == end) largest = text.SizeOf(text.clusters[first], size);
    line.ascent = text.font->GetMetrics().ascender * largest;
    line.descent = -text.font->GetMetrics().descender * largest;
    return line;
}

// Lists clusters from left to right, by reversing each stretch that is read the other way.
std::vector<uint32_t> TextLayout::ListAsSeen(uint32_t first, uint32_t end) const {
    std::vector<uint32_t> order(end - first);
    std::iota(order.begin(), order.end(), first);
    uint8_t highest = 0;
    for (const uint32_t cluster : order) highest = std::max(highest, text.clusters[cluster].level);
    // Goes from the innermost level outwards, so nested stretches are turned twice. Levels 0 0 1 1
    // 2 2 give the order 0 1 2 3 5 4 and then 0 1 4 5 3 2: the inner pair reads from left to right
    // again.
    for (uint8_t level = highest; level > 0; --level) {
        const auto isInner = [&](uint32_t cluster) { return text.clusters[cluster].level >= level; };
        for (auto from = order.begin(); from != order.end();) {
            from = std::find_if(from, order.end(), isInner);
            const auto to = std::find_if_not(from, order.end(), isInner);
            std::reverse(from, to);
            from = to;
        }
    }
    return order;
}

// Places the line's clusters side by side, from left to right.
void TextLayout::PlaceClusters(const TextLine& line) {
    const auto begin = text.clusters.begin() + line.firstCluster,
               end = text.clusters.begin() + line.endCluster;
    if (begin == end) return;
    const uint8_t base = begin->paragraphLevel;
    const auto place = [&](uint32_t cluster, float& x) {
        lefts[cluster] = x;
        x += text.AdvanceOf(text.clusters[cluster], fontSize);
    };
    float x = line.left;
    if (base == 0 && std::all_of(begin, end, [](const TextCluster& cluster) { return cluster.level == 0; })) {
        for (uint32_t i = line.firstCluster; i < line.endCluster; ++i) place(i, x);
        return;
    }

    // Trailing blanks follow the last letter in the paragraph's direction. The alignment ignores them.
    uint32_t lettersEnd = line.endCluster;
    while (lettersEnd > line.firstCluster && text.clusters[lettersEnd - 1].isBlank) --lettersEnd;
    for (const uint32_t cluster : ListAsSeen(line.firstCluster, lettersEnd)) place(cluster, x);
    // In a right-to-left paragraph, the blanks go left from the line's edge: with the edge at 100,
    // a blank 10 wide is placed at 90.
    float left = line.left;
    for (uint32_t i = lettersEnd; i < line.endCluster; ++i)
        if (base & 1)
            lefts[i] = left -= text.AdvanceOf(text.clusters[i], fontSize);
        else
            place(i, x);
}

Rect TextLayout::GetBounds() const {
    if (lines.empty()) return {inner.x, inner.GetTop(), 0, 0};
    float left = lines[0].left, right = lines[0].right;
    for (const TextLine& line : lines) {
        left = std::min(left, line.left);
        right = std::max(right, line.right);
    }
    const float bottom = lines.back().baseline - lines.back().descent;
    return {left, bottom, right - left, lines[0].baseline + lines[0].ascent - bottom};
}

size_t TextLayout::FirstCharacterOf(size_t line) const {
    return text.clusters[lines[line].firstCluster].firstCharacter;
}

size_t TextLayout::FirstWrittenCharacterOf(size_t line) const {
    return text.rich.written[FirstCharacterOf(line)].place;
}

size_t TextLayout::ClusterOf(size_t character) const {
    // Finds the first cluster that starts after the character and takes the one before it. With
    // starts at 0, 1 and 3, character 2 belongs to the second cluster.
    const auto after = std::upper_bound(
        text.clusters.begin(), text.clusters.end() - 1, character,
        [](size_t value, const TextCluster& cluster) { return value < cluster.firstCharacter; });
    return static_cast<size_t>(after - text.clusters.begin()) - 1;
}

TextCaret TextLayout::CaretAt(size_t character) const {
    if (lines.empty()) {
        const float height =
            (text.font->GetMetrics().ascender - text.font->GetMetrics().descender) * fontSize;
        const float top = AnchoredTop(settings.anchor, inner, height);
        return {AlignedLeft(settings.alignment, inner, 0), top - height, top, 0};
    }
    const size_t total = text.rich.characters.size();
    const bool atEnd = character >= total;
    const size_t index = ClusterOf(std::min(character, total - 1));
    const TextCluster& cluster = text.clusters[index];
    const auto after =
        std::upper_bound(lines.begin(), lines.end(), index,
                         [](size_t value, const TextLine& line) { return value < line.firstCluster; });
    size_t line = static_cast<size_t>(after - lines.begin()) - 1;
    float x;
    // After a final line end, the caret belongs to the empty last line, which has no cluster by
    // which the search could find it.
    if (atEnd && cluster.endsLine) {
        line = lines.size() - 1;
        x = lines[line].left;
    } else {
        const float width = text.AdvanceOf(cluster, fontSize);
        // A caret may stand inside a ligature. Each of its characters then gets an equal part of the width.
        const float passed =
            static_cast<float>(std::min(character, total) - cluster.firstCharacter) /
            static_cast<float>(text.clusters[index + 1].firstCharacter - cluster.firstCharacter);
        // In right-to-left text, the caret starts at the right edge: in a ligature 30 wide with
        // three characters, the second one is at 20.
        x = lefts[index] + width * (cluster.IsRightToLeft() ? 1 - passed : passed);
    }
    return {x, lines[line].baseline - lines[line].descent, lines[line].baseline + lines[line].ascent, line};
}

// A point above the text gets the first line, and one below it the last. There must be at least
// one line.
size_t TextLayout::LineAt(float y) const {
    const auto below = std::find_if(lines.begin(), lines.end(),
                                    [y](const TextLine& line) { return y >= line.baseline - line.descent; });
    return below == lines.end() ? lines.size() - 1 : static_cast<size_t>(below - lines.begin());
}

size_t TextLayout::CharacterAt(float x, float y) const {
    if (lines.empty()) return 0;
    const TextLine& line = lines[LineAt(y)];
    const bool isLast = &line == &lines.back();
    size_t nearest = text.clusters[line.firstCluster].firstCharacter;
    float distance = unlimited;
    const auto consider = [&](size_t character, float edge) {
        if (std::abs(edge - x) < distance) {
            distance = std::abs(edge - x);
            nearest = character;
        }
    };
    for (uint32_t i = line.firstCluster; i < line.endCluster; ++i) {
        const TextCluster& cluster = text.clusters[i];
        const size_t first = cluster.firstCharacter, next = text.clusters[i + 1].firstCharacter;
        const float width = text.AdvanceOf(cluster, fontSize);
        // Only the starts of letters are offered, so a click can't put the caret between a letter
        // and its mark.
        for (size_t at = first; at < next; at = LetterEnd(text.rich.characters, at)) {
            const float passed = width * static_cast<float>(at - first) / static_cast<float>(next - first);
            consider(at, lefts[i] + (cluster.IsRightToLeft() ? width - passed : passed));
        }
        // On other lines, this place is the start of the next line, and CaretAt() would show the
        // caret there.
        if (isLast && i + 1 == line.endCluster)
            consider(next, lefts[i] + (cluster.IsRightToLeft() ? 0 : width));
    }
    return nearest;
}

int TextLayout::LinkAt(float x, float y) const {
    for (const TextLine& line : lines) {
        // The upper edge is excluded, so lines that touch don't both match.
        if (y < line.baseline - line.descent || y >= line.baseline + line.ascent) continue;
        for (uint32_t i = line.firstCluster; i < line.endCluster; ++i) {
            const int link = text.StyleOf(text.clusters[i]).link;
            if (link >= 0 && x >= lefts[i] && x < lefts[i] + text.AdvanceOf(text.clusters[i], fontSize))
                return link;
        }
    }
    return -1;
}

}  // namespace engine

/*
 * Packs distance fields of glyphs onto texture pages and draws them later than it hands out their
 * places. Find() looks a glyph up by face and number, and for a new one it reserves a place and
 * queues the drawing. Draw() and DrawAll() work through that queue in order, rendering into a
 * shared buffer and copying it to the page. Until then the place is valid, but its picture isn't
 * there yet.
 */
#include "engine/text/GlyphAtlas.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {

// Keeps a picture's edge out of its neighbour when the texture is filtered.
constexpr int gap = 1;

float Fraction(int pixels) { return static_cast<float>(pixels) / GlyphAtlas::pageSize; }

}  // namespace

// Draws a bar 16 pixels high into the middle of 64 rows. Its ends lie 32 pixels out, far beyond
// the 4 columns, so they don't affect the distances. This first Reserve() also creates page 0.
GlyphAtlas::GlyphAtlas() {
    constexpr int width = 4, height = 8 * spread;
    const Place place = Reserve(width, height);
    const float top = spread, bottom = -spread, far = 4 * spread;
    const OutlineEdge edges[] = {{-far, bottom, far, bottom},
                                 {far, bottom, far, top},
                                 {far, top, -far, top},
                                 {-far, top, -far, bottom}};
    drawn.resize(width * height);
    DrawDistanceField(edges, spread, {drawn.data(), width, width, height, 0, 4 * spread});
    pages[0].texture->Write({place.x, place.y, width, height}, drawn.data());
    // Both sides use the middle column, so stretching the line repeats the same pixels.
    line.u0 = line.u1 = Fraction(place.x + width / 2);
    line.v0 = Fraction(place.y);
    line.v1 = Fraction(place.y + height);
}

const AtlasGlyph& GlyphAtlas::Find(const std::shared_ptr<const FontFace>& face, uint32_t glyph) {
    // Face 3 and glyph 5 make the key 0x300000005. References to the map's elements stay valid
    // when it grows.
    const auto [found, isNew] = glyphs.try_emplace(uint64_t{face->GetId()} << 32 | glyph);
    AtlasGlyph& result = found->second;
    if (!isNew) return result;

    const GlyphBox ink = face->BoxOf(glyph);
    // Blanks, and glyphs too large for a page, stay in the map with an empty box, so they aren't
    // measured again.
    if (ink.IsEmpty()) return result;
    // Rounds outwards to whole pixels and adds the spread: a left edge of 0.05 em is 3.2 pixels,
    // which gives 3 - 8 = -5.
    const int left = static_cast<int>(std::floor(ink.left * emPixels)) - spread;
    const int bottom = static_cast<int>(std::floor(ink.bottom * emPixels)) - spread;
    const int right = static_cast<int>(std::ceil(ink.right * emPixels)) + spread;
    const int top = static_cast<int>(std::ceil(ink.top * emPixels)) + spread;
    const int width = right - left, height = top - bottom;
    if (width > pageSize || height > pageSize) return result;

    const Place place = Reserve(width, height);
    result.page = static_cast<uint16_t>(place.page);
    result.u0 = Fraction(place.x);
    result.v0 = Fraction(place.y);
    result.u1 = Fraction(place.x + width);
    result.v1 = Fraction(place.y + height);
    const auto ems = [](int pixels) { return static_cast<float>(pixels) / emPixels; };
    result.box = {ems(left), ems(bottom), ems(right), ems(top)};
    waiting.push_back({face, glyph, place, width, height, left, top});
    return result;
}

bool GlyphAtlas::Draw(std::chrono::microseconds budget) {
    const auto end = std::chrono::steady_clock::now() + budget;
    while (!waiting.empty() && std::chrono::steady_clock::now() < end) DrawNext();
    return waiting.empty();
}

void GlyphAtlas::DrawAll() {
    while (!waiting.empty()) DrawNext();
}

// Takes the first shelf that fits, then a new shelf below the last, then the next page. Neither
// side may exceed pageSize, or no page would ever do.
GlyphAtlas::Place GlyphAtlas::Reserve(int width, int height) {
    for (size_t i = 0;; ++i) {
        if (i == pages.size())
            pages.push_back({std::make_unique<Texture>(pageSize, pageSize, TextureFormat::Coverage), {}});
        Page& page = pages[i];
        for (Shelf& shelf : page.shelves) {
            // Low pictures mustn't waste high shelves: a height of 40 accepts shelves from 40 to
            // 54.
            const bool fits = height <= shelf.height && shelf.height <= height * 5 / 4 + 4;
            if (fits && shelf.used + width <= pageSize)
                return {i, std::exchange(shelf.used, shelf.used + width + gap), shelf.top};
        }
        const int top = page.shelves.empty() ? 0 : page.shelves.back().top + page.shelves.back().height + gap;
        if (top + height > pageSize) continue;
        // Rounded up, so that letters of nearly the same height can share the shelf.
        page.shelves.push_back({top, std::min((height + 7) / 8 * 8, pageSize - top), width + gap});
        return {i, 0, top};
    }
}

void GlyphAtlas::DrawNext() {
    const Waiting next = std::move(waiting.front());
    waiting.pop_front();
    const auto width = static_cast<size_t>(next.width);
    drawn.resize(width * static_cast<size_t>(next.height));
    DrawDistanceField(next.face->OutlineOf(next.glyph, emPixels), spread,
                      {drawn.data(), width, next.width, next.height, static_cast<float>(next.left),
                       static_cast<float>(next.top)});
    pages[next.place.page].texture->Write({next.place.x, next.place.y, next.width, next.height},
                                          drawn.data());
}

}  // namespace engine

#pragma once

#include <chrono>
#include <cstdint>
#include <deque>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/text/FontFace.h"

namespace engine {

// The place of a letter's picture in the atlas. Letters are stored upside down: (u0, v0) is the upper left.
struct AtlasGlyph {
    uint16_t page = 0;
    float u0 = 0, v0 = 0, u1 = 0, v1 = 0;
    // The area of the picture around the letter's origin, in ems; empty for blanks.
    GlyphBox box;
};

// Distance fields of letters on square textures. Any number of faces may share an atlas. Find() reserves a
// place for a new letter, so that meshes can use it immediately. Draw() fills the place later.
class GlyphAtlas {
public:
    static constexpr int pageSize = 2048;
    static constexpr int emPixels = 64;
    // Distances are known up to this many pixels from an outline.
    static constexpr int spread = 8;
    // New letters may take 2 ms of a live frame. The budget is smaller, because the last letter exceeds it.
    static constexpr std::chrono::microseconds frameBudget{1000};

    GlyphAtlas();

    const AtlasGlyph& Find(const std::shared_ptr<const FontFace>& face, uint32_t glyph);
    // A horizontal line that can be stretched to any length. Its picture is four times as high as the line,
    // so that a thin line can't fall between two rows of pixels.
    const AtlasGlyph& GetLine() const { return line; }

    // Draws queued letters until the time is up. Returns whether all are drawn.
    bool Draw(std::chrono::microseconds budget = frameBudget);
    // Draws all queued letters, for pictures that must be complete.
    void DrawAll();

    size_t GetPageCount() const { return pages.size(); }
    Texture& GetTexture(size_t page) const { return *pages[page].texture; }

private:
    // A row of pictures of about the same height.
    struct Shelf {
        int top, height, used;
    };
    struct Page {
        std::unique_ptr<Texture> texture;
        std::vector<Shelf> shelves;
    };
    struct Place {
        size_t page;
        int x, y;
    };
    struct Waiting {
        std::shared_ptr<const FontFace> face;
        uint32_t glyph;
        Place place;
        int width, height, left, top;
    };

    Place Reserve(int width, int height);
    void DrawNext();

    std::vector<Page> pages;
    std::unordered_map<uint64_t, AtlasGlyph> glyphs;
    std::deque<Waiting> waiting;
    AtlasGlyph line;
    std::vector<uint8_t> drawn;
};

}  // namespace engine

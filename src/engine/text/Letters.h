#pragma once

#include "engine/text/FontFamily.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextSprites.h"

namespace engine {

// The atlas of letters that all texts share, and their default font and sprites.
class Letters {
public:
    Ref<FontFamily> font;
    // The sprites of all texts, searched after a text's own sheet.
    Ref<TextSprites> sprites;
    // Whether each frame waits until all its letters are drawn, for tests and for pictures that are kept.
    // Otherwise a new letter may appear a few frames late, so that none holds up the game.
    bool areComplete = false;

    const std::shared_ptr<const Font>& GetFont();
    GlyphAtlas& GetAtlas();

    // Updates texts after a sheet of sprites has changed. Called before the canvases are updated.
    void FollowSprites();
    // Draws new letters into the atlas, all of them or as many as a frame has time for.
    void Draw(bool all = false);

private:
    std::unique_ptr<GlyphAtlas> atlas;
    std::shared_ptr<const Font> systemFont;
    uint32_t seenSprites = 0;
};

}  // namespace engine

#pragma once

#include "engine/text/FontFamily.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextSprites.h"

namespace engine {

// What all texts share: the pictures of their letters, and what they take when they name nothing themselves.
class Letters {
public:
    Ref<FontFamily> font;
    // Is searched after a text's own sheet.
    Ref<TextSprites> sprites;
    // Each picture waits for all its letters: for tests, and for pictures that are kept. Otherwise a new
    // letter may be seen some frames late, and none holds up the game.
    bool areComplete = false;

    const std::shared_ptr<const Font>& GetFont();
    GlyphAtlas& GetAtlas();

    // Before the canvases are updated: texts whose sheets have changed are made again.
    void FollowSprites();
    // Before a picture.
    void Draw(bool all = false);

private:
    std::unique_ptr<GlyphAtlas> atlas;
    std::shared_ptr<const Font> systemFont;
    uint32_t seenSprites = 0;
};

}  // namespace engine

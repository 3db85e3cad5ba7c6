/*
 * Creates the default font and the letter atlas on first use, and hands sprite changes and drawing
 * on to the texts and the atlas.
 */
#include "engine/text/Letters.h"

#include <utility>

#include "engine/Engine.h"
#include "engine/scene/ComponentLists.h"
#include "engine/text/Text.h"

namespace engine {

const std::shared_ptr<const Font>& Letters::GetFont() {
    if (font) return font->GetFont();
    if (!systemFont) systemFont = std::make_shared<const Font>();
    return systemFont;
}

GlyphAtlas& Letters::GetAtlas() {
    if (!atlas) atlas = std::make_unique<GlyphAtlas>();
    return *atlas;
}

void Letters::FollowSprites() {
    // The exchange stores the new revision during the comparison, so several changes between two
    // calls cost one pass.
    if (std::exchange(seenSprites, TextSprites::GetRevision()) == TextSprites::GetRevision()) return;
    for (Text* text : Engine::Get().components.Find<Text>()) text->FollowSprites();
}

void Letters::Draw(bool all) {
    if (!atlas) return;
    if (all || areComplete)
        atlas->DrawAll();
    else
        atlas->Draw();
}

}  // namespace engine

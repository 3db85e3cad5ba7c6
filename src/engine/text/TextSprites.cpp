/*
 * Finds sprites by name, first in the sheet itself and then depth first through its fallbacks, and
 * converts the match from its own units to ems. Changes to any sheet raise one shared revision
 * number.
 */
#include "engine/text/TextSprites.h"

#include <algorithm>

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(TextSprites);

void TextSprites::Add(std::string name, Sprite& sprite) {
    sprites[std::move(name)] = &sprite;
    ++revision;
}

void TextSprites::AddFallback(TextSprites& sheet) {
    // A sheet already listed is left in its place, and the revision stays the same.
    if (std::ranges::find(fallbacks, Ref<TextSprites>(&sheet)) != fallbacks.end()) return;
    fallbacks.emplace_back(&sheet);
    ++revision;
}

void TextSprites::RemoveFallback(TextSprites& sheet) {
    if (std::erase(fallbacks, Ref<TextSprites>(&sheet)) > 0) ++revision;
}

std::optional<TextSprite> TextSprites::Find(std::string_view name, int depth) const {
    // Limits the search, because sheets may be fallbacks of each other.
    constexpr int deepest = 4;
    const auto found = sprites.find(name);
    // A name whose reference is empty counts as missing, so the fallbacks are still searched.
    if (found != sprites.end() && found->second) return Place(*found->second);
    if (depth < deepest)
        for (const auto& sheet : fallbacks)
            if (auto sprite = sheet ? sheet->Find(name, depth + 1) : std::nullopt) return sprite;
    return std::nullopt;
}

TextSprite TextSprites::Place(const Sprite& sprite) const {
    // A sprite 64 wide and 32 high, at a height of 1.1, advances by 2.2 ems. Margins shrink the
    // box but not the advance.
    const float scale = sprite.rect.height > 0 ? height / sprite.rect.height : 0;
    const glm::vec4 margin = sprite.margin * scale;
    const float width = sprite.rect.width * scale;
    return {sprite.texture,
            sprite.GetOuterUv(),
            {margin.x, bottom + margin.y, width - margin.z, bottom + height - margin.w},
            width};
}

}  // namespace engine

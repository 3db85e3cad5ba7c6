#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Sprite.h"
#include "engine/resources/Asset.h"
#include "engine/text/FontFace.h"

namespace engine {

// A picture that stands in a text like a letter.
struct TextSprite {
    Ref<Texture> texture;
    // Left, bottom, right and top in the texture.
    glm::vec4 uv{0, 0, 1, 1};
    // The picture's box and its width in the line, in ems.
    GlyphBox box;
    float advance = 1;
};

// The sprites that texts may contain, by name: <sprite name=Gold>. A sprite whose name is a single letter
// replaces that letter in all texts. Sprites may be added while texts are shown.
class TextSprites : public Asset {
public:
    void Add(std::string name, Sprite& sprite);
    // Adds a sheet that is searched when this one lacks a sprite.
    void AddFallback(TextSprites& sheet);
    void RemoveFallback(TextSprites& sheet);
    const std::vector<Ref<TextSprites>>& GetFallbacks() const { return fallbacks; }

    std::optional<TextSprite> Find(std::string_view name) const { return Find(name, 0); }

    // A number that changes whenever any sheet does.
    static uint32_t GetRevision() { return revision; }

private:
    std::optional<TextSprite> Find(std::string_view name, int depth) const;
    TextSprite Place(const Sprite& sprite) const;
    void OnFieldsLoaded() override { ++revision; }

    static inline uint32_t revision = 0;

    std::map<std::string, Ref<Sprite>, std::less<>> sprites;
    std::vector<Ref<TextSprites>> fallbacks;
    // The height of the sprites, and how far their lower edge lies above the baseline, in ems.
    float height = 1.1f;
    float bottom = -0.2f;

    ENGINE_CLASS(TextSprites, (Asset), (sprites, fallbacks, height, bottom))
};

}  // namespace engine

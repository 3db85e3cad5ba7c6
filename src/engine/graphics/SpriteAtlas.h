#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Sprite.h"

namespace engine {

// Pictures to be shown one after the other.
class SpriteAnimation : public Object {
public:
    std::vector<Ref<Sprite>> frames;
    float rate = 10;  // frames a second
    bool loop = true;
};

// Sprites and animations by name, packed into a few textures. A sprite "ally/Knight" of the atlas "heroes" is
// the resource "heroes/ally/Knight".
class SpriteAtlas : public Asset {
public:
    // These two describe the content of the file. Positions are pixels from the lower left.
    struct PackedSprite {
        int page = 0;
        glm::vec4 rect{0};    // x, y, width, height in the page
        glm::vec4 margin{0};  // left, bottom, right, top
        glm::vec2 size{0};    // with the margin
        glm::vec2 pivot{0.5f, 0.5f};
        glm::vec4 border{0};
        float pixelsPerUnit = 100;
    };
    struct PackedAnimation {
        float rate = 10;
        bool loop = true;
        std::vector<std::string> frames;  // names of sprites
    };

    Sprite& Add(std::string name, std::unique_ptr<Sprite> sprite);
    // These two return null when there is no such name.
    Sprite* Find(std::string_view name) const;
    SpriteAnimation* FindAnimation(std::string_view name) const;

    Object* FindPart(std::string_view name) const override;
    std::vector<std::string_view> ListParts() const override;

private:
    void OnFieldsLoaded() override;
    std::unique_ptr<Sprite> MakeSprite(const std::string& name, const PackedSprite& packed) const;

    std::map<std::string, std::unique_ptr<Sprite>, std::less<>> made;
    std::map<std::string, std::unique_ptr<SpriteAnimation>, std::less<>> madeAnimations;
    // The content of the file. OnFieldsLoaded() makes the final sprites and animations from it.
    std::vector<Ref<Texture>> pages;
    std::map<std::string, PackedSprite> sprites;
    std::map<std::string, PackedAnimation> animations;

    ENGINE_CLASS(SpriteAtlas, (Asset), (pages, sprites, animations))
};

BOOST_DESCRIBE_STRUCT(SpriteAtlas::PackedSprite, (), (page, rect, margin, size, pivot, border, pixelsPerUnit))
BOOST_DESCRIBE_STRUCT(SpriteAtlas::PackedAnimation, (), (rate, loop, frames))

}  // namespace engine

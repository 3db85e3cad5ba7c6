/*
 * Turns the loaded description of an atlas into finished sprites and animations, and looks them up
 * by name. OnFieldsLoaded() empties the packed maps and fills the maps that the lookups read.
 * Sprites have to be made first, because animations find their frames among them. A bad rectangle
 * or an unknown frame name ends loading with an exception.
 */
#include "engine/graphics/SpriteAtlas.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(SpriteAtlas);

namespace {

template <class Map>
auto* FindIn(const Map& map, std::string_view name) {
    const auto found = map.find(name);
    return found == map.end() ? nullptr : found->second.get();
}

}  // namespace

Sprite& SpriteAtlas::Add(std::string name, std::unique_ptr<Sprite> sprite) {
    // A sprite that already has this name is destroyed and replaced. The new one must not be null,
    // because it is dereferenced for the result.
    auto& place = made[std::move(name)];
    place = std::move(sprite);
    return *place;
}

Sprite* SpriteAtlas::Find(std::string_view name) const { return FindIn(made, name); }
SpriteAnimation* SpriteAtlas::FindAnimation(std::string_view name) const {
    return FindIn(madeAnimations, name);
}

Object* SpriteAtlas::FindPart(std::string_view name) const {
    // A sprite hides an animation of the same name, though ListParts() lists both.
    if (Sprite* sprite = Find(name)) return sprite;
    return FindAnimation(name);
}

std::vector<std::string_view> SpriteAtlas::ListParts() const {
    std::vector<std::string_view> names;
    for (const auto& [name, sprite] : made) names.push_back(name);
    for (const auto& [name, animation] : madeAnimations) names.push_back(name);
    return names;
}

void SpriteAtlas::OnFieldsLoaded() {
    // The exchange leaves the member empty, while the loop keeps the old map alive until it ends.
    for (const auto& [name, packed] : std::exchange(sprites, {})) Add(name, MakeSprite(name, packed));
    for (const auto& [name, packed] : std::exchange(animations, {})) {
        auto animation = std::make_unique<SpriteAnimation>();
        animation->rate = packed.rate;
        animation->loop = packed.loop;
        for (const std::string& frame : packed.frames) {
            Sprite* sprite = Find(frame);
            if (!sprite)
                throw std::runtime_error(
                    fmt::format("{}: the animation {} has no sprite {}", GetName(), name, frame));
            animation->frames.push_back(sprite);
        }
        madeAnimations[name] = std::move(animation);
    }
}

std::unique_ptr<Sprite> SpriteAtlas::MakeSprite(const std::string& name, const PackedSprite& packed) const {
    const glm::vec4& place = packed.rect;
    Texture* page = packed.page >= 0 && packed.page < static_cast<int>(pages.size())
                        ? pages[static_cast<size_t>(packed.page)].Get()
                        : nullptr;
    // The comparisons are negated as a whole so that NaN, which fails each of them, is refused
    // too.
    if (!page || !(place.x >= 0 && place.y >= 0 && place.z >= 0 && place.w >= 0) ||
        place.x + place.z > static_cast<float>(page->GetWidth()) ||
        place.y + place.w > static_cast<float>(page->GetHeight()))
        throw std::runtime_error(fmt::format("{}: the sprite {} lies outside its page", GetName(), name));
    auto sprite = std::make_unique<Sprite>();
    sprite->texture = page;
    sprite->textureRect = {place.x, place.y, place.z, place.w};
    sprite->margin = packed.margin;
    // Goes back from the packed part to the full picture: with x at 40 and a left margin of 3, the
    // rect starts at 37. The packed size already includes the margins.
    sprite->rect = {place.x - packed.margin.x, place.y - packed.margin.y, packed.size.x, packed.size.y};
    sprite->pivot = packed.pivot;
    sprite->border = packed.border;
    sprite->pixelsPerUnit = packed.pixelsPerUnit;
    return sprite;
}

}  // namespace engine

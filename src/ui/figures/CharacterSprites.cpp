#include "ui/figures/CharacterSprites.h"

#include "base/text/EnumNames.h"

namespace ui::CharacterSprites {

engine::Sprite* GetHeroSprite(std::string_view characterType, const engine::SpriteAtlas& atlas) {
    return atlas.Find(characterType);
}

engine::Sprite* GetHeroSprite(const engine::SpriteAtlas& atlas, battle::HeroClassEnum heroType,
                              std::string skin) {
    if (skin.empty()) return atlas.Find(base::EnumName(heroType));
    // The names of portraits leave out the number of the first skin, "_0".
    for (size_t at = skin.find("_0"); at != skin.npos; at = skin.find("_0", at)) skin.erase(at, 2);
    return atlas.Find(skin);
}

}  // namespace ui::CharacterSprites

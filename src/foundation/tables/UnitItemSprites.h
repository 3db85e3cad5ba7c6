#pragma once

#include <string_view>
#include <vector>

#include "engine/graphics/Material.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/SpriteAtlas.h"
#include "engine/resources/Asset.h"

namespace foundation {

// The art of the heroes' cards: portraits, spells, and frames by the quality of a hero's spell.
class UnitItemSprites : public engine::Asset {
public:
    struct FrameData {
        engine::Sprite* border = nullptr;
        engine::Sprite* corner = nullptr;
        engine::Material* fx = nullptr;
    };
    FrameData GetFrameData(int abilityPower) const;
    engine::Sprite* GetUnitIcon(std::string_view unitName) const;
    engine::Sprite* GetUnitAbilityIcon(std::string_view unitName) const;

private:
    engine::Ref<engine::SpriteAtlas> spriteAtlas;
    // These lists have an entry for each quality.
    std::vector<engine::Ref<engine::Sprite>> cardBordersSprites;
    std::vector<engine::Ref<engine::Sprite>> cardCornerStuffSprites;
    std::vector<engine::Ref<engine::Material>> fxMaterials;

    ENGINE_CLASS(UnitItemSprites, (engine::Asset),
                 (spriteAtlas, cardBordersSprites, cardCornerStuffSprites, fxMaterials))
};

}  // namespace foundation

/*
 * Picks card frames by the quality of an ability and finds unit icons by name in one atlas.
 */
#include "foundation/tables/UnitItemSprites.h"

#include <algorithm>

#include "battle/modes/Constants.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(UnitItemSprites);

namespace {

// Qualities beyond the end of the list get its last entry.
template <class T>
T* Pick(const std::vector<engine::Ref<T>>& choices, size_t quality) {
    // With 3 choices, quality 5 gives index min(5, 2) = 2. The empty check has to come first,
    // because size() - 1 would wrap around for an empty list.
    return choices.empty() ? nullptr : choices[std::min(quality, choices.size() - 1)].Get();
}

}  // namespace

UnitItemSprites::FrameData UnitItemSprites::GetFrameData(int abilityPower) const {
    const auto quality = static_cast<size_t>(battle::Constants::GetAbilityQuality(abilityPower));
    return {Pick(cardBordersSprites, quality), Pick(cardCornerStuffSprites, quality),
            Pick(fxMaterials, quality)};
}

engine::Sprite* UnitItemSprites::GetUnitIcon(std::string_view unitName) const {
    return spriteAtlas ? engine::As<engine::Sprite>(spriteAtlas->FindPart(unitName)) : nullptr;
}

engine::Sprite* UnitItemSprites::GetUnitAbilityIcon(std::string_view unitName) const {
    // The icon of "Knight" is looked up as "AbilityKnight".
    return GetUnitIcon("Ability" + std::string(unitName));
}

}  // namespace foundation

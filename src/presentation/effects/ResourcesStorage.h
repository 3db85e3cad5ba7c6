#pragma once

#include <string>
#include <vector>

#include "engine/resources/Asset.h"
#include "presentation/PresentationEvents.h"
#include "presentation/effects/FXEntity.h"
#include "presentation/effects/PuddleSceneObject.h"

namespace presentation {

// The effect of a hit, and the names of the skins or characters whose attacks cause it.
struct HitSource {
    engine::Ref<FXEntity> Hit;
    std::vector<std::string> Keys;
};

struct FxAbilityData {
    engine::Ref<FXEntity> Fx;
    battle::GlobalAbilityEnum Ability = battle::GlobalAbilityEnum::None;
};

struct FxCommonData {
    engine::Ref<FXEntity> Fx;
    std::string id;
};

struct ClipPresetData {
    engine::Ref<foundation::ClipPreset> preset;
    std::string id;
    Mixers mixer = Mixers::OTHER;
    bool external = false;
};

BOOST_DESCRIBE_STRUCT(HitSource, (), (Hit, Keys))
BOOST_DESCRIBE_STRUCT(FxAbilityData, (), (Fx, Ability))
BOOST_DESCRIBE_STRUCT(FxCommonData, (), (Fx, id))
BOOST_DESCRIBE_STRUCT(ClipPresetData, (), (preset, id, mixer, external))

// The effects and sounds that belong to no single body.
class ResourcesStorage : public engine::Asset {
public:
    static constexpr const char* StoragePath = "RefsStorage";

    engine::Ref<FXEntity> FxStrike;
    engine::Ref<FXEntity> FxConfetti;
    engine::Ref<PuddleSceneObject> PuddleEffect;
    engine::Ref<FXEntity> fxStun;
    engine::Ref<FXEntity> fxHeal;
    std::vector<FxAbilityData> fx;
    // Indexed by the quality of the ability.
    std::vector<engine::Ref<FXEntity>> spellReadyFX;
    std::vector<HitSource> HitsStorage;
    std::vector<HitSource> SpellHitsStorage;
    std::vector<engine::Ref<PoolEntity>> dragonShadowEntities;
    std::vector<FxCommonData> commonFx;
    std::vector<ClipPresetData> commonSoundPresets;

    ENGINE_CLASS(ResourcesStorage, (engine::Asset),
                 (FxStrike, FxConfetti, PuddleEffect, fxStun, fxHeal, fx, spellReadyFX, HitsStorage,
                  SpellHitsStorage, dragonShadowEntities, commonFx, commonSoundPresets))
};

}  // namespace presentation

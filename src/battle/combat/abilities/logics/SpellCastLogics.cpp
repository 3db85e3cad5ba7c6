#include "battle/combat/abilities/logics/SpellCastLogics.h"

#include "battle/combat/abilities/logics/ArbalesterSpellCastLogic.h"
#include "battle/combat/abilities/logics/AreaSpellCastLogic.h"
#include "battle/combat/abilities/logics/HealerSpellCastLogic.h"
#include "battle/combat/abilities/logics/KnightSpellCastLogic.h"
#include "battle/combat/abilities/logics/RogueSpellCastLogic.h"
#include "battle/world/EntityConfig.h"

namespace battle {
namespace {

// Makes a logic with whatever its constructors take.
template <class... Argument>
std::unique_ptr<BaseSpellCastLogic> Make(SpellCastLogicType type, const Argument&... arguments) {
    switch (type) {
        case SpellCastLogicType::ArcherAxemanSpellCastLogic:
            return std::make_unique<ArcherAxemanSpellCastLogic>(arguments...);
        case SpellCastLogicType::ArbalesterSpellCastLogic:
            return std::make_unique<ArbalesterSpellCastLogic>(arguments...);
        case SpellCastLogicType::FireMageSpellCastLogic:
            return std::make_unique<FireMageSpellCastLogic>(arguments...);
        case SpellCastLogicType::FrostMageSpellCastLogic:
            return std::make_unique<FrostMageSpellCastLogic>(arguments...);
        case SpellCastLogicType::HealerSpellCastLogic:
            return std::make_unique<HealerSpellCastLogic>(arguments...);
        case SpellCastLogicType::KnightSpellCastLogic:
            return std::make_unique<KnightSpellCastLogic>(arguments...);
        case SpellCastLogicType::RogueSpellCastLogic:
            return std::make_unique<RogueSpellCastLogic>(arguments...);
    }
    return nullptr;
}

SpellCastLogicType TypeOf(HeroClassEnum heroClass) {
    switch (heroClass) {
        case HeroClassEnum::Knight:
            return SpellCastLogicType::KnightSpellCastLogic;
        case HeroClassEnum::Rogue:
            return SpellCastLogicType::RogueSpellCastLogic;
        case HeroClassEnum::Healer:
            return SpellCastLogicType::HealerSpellCastLogic;
        case HeroClassEnum::Arbalester:
            return SpellCastLogicType::ArbalesterSpellCastLogic;
        case HeroClassEnum::Fire_Mage:
            return SpellCastLogicType::FireMageSpellCastLogic;
        case HeroClassEnum::Frost_Mage:
            return SpellCastLogicType::FrostMageSpellCastLogic;
        case HeroClassEnum::Archer:
        case HeroClassEnum::Axeman:
            return SpellCastLogicType::ArcherAxemanSpellCastLogic;
        default:
            return {};
    }
}

}  // namespace

std::unique_ptr<BaseSpellCastLogic> CreateSpellCastLogic(const EntityRef& hero, const EntityConfig& config,
                                                         AgentType side) {
    return Make(TypeOf(config.HeroClass()), hero, config, side);
}

std::unique_ptr<BaseSpellCastLogic> CreateSpellCastLogic(SpellCastLogicType type) { return Make(type); }

}  // namespace battle

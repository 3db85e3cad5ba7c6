/*
 * Picks the spell-cast logic that fits a hero's class. Both public functions end in Make, which
 * turns a RegisteredType into an object: one gets the type from the hero's config by way of
 * TypeOf, the other takes it as given and builds the object without arguments. A new logic
 * therefore needs a case in Make for both, and one in TypeOf for its class.
 */
#include "battle/combat/abilities/logics/SpellCastLogics.h"

#include "battle/characters/EntityConfig.h"
#include "battle/combat/abilities/logics/ArbalesterSpellCastLogic.h"
#include "battle/combat/abilities/logics/AreaSpellCastLogic.h"
#include "battle/combat/abilities/logics/HealerSpellCastLogic.h"
#include "battle/combat/abilities/logics/KnightSpellCastLogic.h"
#include "battle/combat/abilities/logics/RogueSpellCastLogic.h"

namespace battle {
namespace {

// Makes a logic of this type and passes the arguments to its constructor.
template <class... Argument>
std::unique_ptr<BaseSpellCastLogic> Make(RegisteredType type, const Argument&... arguments) {
    // Every case is compiled for each set of arguments, so each class needs a constructor without
    // arguments as well as one that takes the hero, config and side.
    switch (type) {
        case RegisteredType::ArcherAxemanSpellCastLogic:
            return std::make_unique<ArcherAxemanSpellCastLogic>(arguments...);
        case RegisteredType::ArbalesterSpellCastLogic:
            return std::make_unique<ArbalesterSpellCastLogic>(arguments...);
        case RegisteredType::FireMageSpellCastLogic:
            return std::make_unique<FireMageSpellCastLogic>(arguments...);
        case RegisteredType::FrostMageSpellCastLogic:
            return std::make_unique<FrostMageSpellCastLogic>(arguments...);
        case RegisteredType::HealerSpellCastLogic:
            return std::make_unique<HealerSpellCastLogic>(arguments...);
        case RegisteredType::KnightSpellCastLogic:
            return std::make_unique<KnightSpellCastLogic>(arguments...);
        case RegisteredType::RogueSpellCastLogic:
            return std::make_unique<RogueSpellCastLogic>(arguments...);
        default:
            return nullptr;
    }
}

RegisteredType TypeOf(HeroClassEnum heroClass) {
    switch (heroClass) {
        case HeroClassEnum::Knight:
            return RegisteredType::KnightSpellCastLogic;
        case HeroClassEnum::Rogue:
            return RegisteredType::RogueSpellCastLogic;
        case HeroClassEnum::Healer:
            return RegisteredType::HealerSpellCastLogic;
        case HeroClassEnum::Arbalester:
            return RegisteredType::ArbalesterSpellCastLogic;
        case HeroClassEnum::Fire_Mage:
            return RegisteredType::FireMageSpellCastLogic;
        case HeroClassEnum::Frost_Mage:
            return RegisteredType::FrostMageSpellCastLogic;
        // Two classes share one logic, so the type alone doesn't tell an Archer from an Axeman.
        case HeroClassEnum::Archer:
        case HeroClassEnum::Axeman:
            return RegisteredType::ArcherAxemanSpellCastLogic;
        default:
            // The zero value has no case in Make, so other units get null instead of a logic.
            return {};
    }
}

}  // namespace

std::unique_ptr<BaseSpellCastLogic> CreateSpellCastLogic(const EntityRef& hero, const EntityConfig& config,
                                                         AgentType side) {
    return Make(TypeOf(config.HeroClass()), hero, config, side);
}

// The argument pack is empty here, so the object comes from its default constructor.
std::unique_ptr<BaseSpellCastLogic> CreateSpellCastLogic(RegisteredType type) { return Make(type); }

}  // namespace battle

/*
 * Chooses and creates the action that ends a unit's life. A table links configuration flags to
 * functions that create actions, and the first flag that is set decides. The frost death bypasses
 * the table.
 */
#include "battle/ai/death/DeathActionFactory.h"

#include "battle/ai/death/DeathAction.h"
#include "battle/ai/death/DeathColdDamageEffectAction.h"
#include "battle/ai/death/DeathFireDamageEffectAction.h"
#include "battle/ai/death/DeathFreezingDamageEffectAction.h"
#include "battle/ai/death/FrostDeathAction.h"
#include "battle/ai/death/SpawnDamagePuddleDeath.h"
#include "battle/ai/death/SuicideDeathAction.h"
#include "battle/world/GameFrame.h"

namespace battle::DeathActionFactory {
namespace {

// One instance per death class gives all of them the same signature, so that their addresses fit
// into the table.
template <class Death>
std::shared_ptr<BaseAction> Make(GameFrame& frame, const EntityRef& entityRef) {
    return frame.MakeAction<Death>(entityRef);
}

struct Kind {
    Parameter key;
    std::shared_ptr<BaseAction> (*make)(GameFrame&, const EntityRef&);
};

// The parameters that choose a special death. If a configuration sets several, the first counts.
constexpr Kind kinds[] = {
    {Parameter::suicide, &Make<SuicideDeathAction>},
    {Parameter::suicide_fire_damage_effect, &Make<DeathFireDamageEffectAction>},
    {Parameter::death_cold_damage_effect, &Make<DeathColdDamageEffectAction>},
    {Parameter::death_freezing_damage_effect, &Make<DeathFreezingDamageEffectAction>},
    {Parameter::fire_puddle_effect, &Make<SpawnDamagePuddleDeath>},
};

}  // namespace

std::shared_ptr<BaseAction> FetchDeathAction(GameFrame& frame, const EntityRef& entityRef) {
    const EntityConfig& config = *frame.GetConfig(entityRef);
    for (const Kind& kind : kinds) {
        // A unit with both suicide and fire_puddle_effect gets SuicideDeathAction and leaves no
        // puddle, so the order of the table matters.
        if (config.GetBoolValue(kind.key, false)) return kind.make(frame, entityRef);
    }
    return Make<DeathAction>(frame, entityRef);
}

// Ignores the flags, so a unit with suicide set doesn't explode when it dies this way.
std::shared_ptr<BaseAction> FetchFrostDeathAction(GameFrame& frame, const EntityRef& entityRef) {
    return Make<FrostDeathAction>(frame, entityRef);
}

}  // namespace battle::DeathActionFactory

#pragma once

#include <string>

#include "base/collections/OrderedMap.h"
#include "base/serialization/Archive.h"
#include "battle/stepping/EcsSystems.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/Subscriptions.h"
#include "battle/world/DamageBlock.h"

namespace battle {

class QuestGame;

// Records the damage and healing that heroes do.
class CombatLogSystem : public IEcsSystem,
                        public IEcsInitializeSystem,
                        public IEcsDeactivateSystem,
                        public base::SerializableState {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void Inject(Injector& inject) override;

    void Initialize() override;
    void Deactivate() override;

    FP ClanBossDamageAmount;

protected:
    void State(base::Archive& ar) override;

private:
    void WriteEntryToLog(const DamageSentEvent& event);

    Ptr<QuestGame> game;
    // The total damage that the heroes have done.
    FP expAmount;
    // Every hit and heal, by the id of the hero's configuration.
    base::OrderedMap<std::string, FastList<DamageBlock>> heroesDamage;
    Subscriptions subscriptions;
};

}  // namespace battle

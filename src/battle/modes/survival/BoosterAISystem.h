#pragma once

#include "base/serialization/Archive.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/world/Ptr.h"

namespace battle {

class BoostersSystem;
class QuestGame;
class SmartSpellCastSystem;

// Uses the offered booster automatically while the player's spells are cast automatically.
class BoosterAISystem : public IEcsSystem,
                        public IEcsInitializeSystem,
                        public IEcsSimulateSystem,
                        public base::SerializableState {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 14); }
    void Inject(Injector& inject) override;
    void Initialize() override;
    void Simulate(GameFrame& frame) override;

    bool AutoCast = true;

protected:
    // Hashes of the battle's state leave out AutoCast, because this system only sends commands.
    void State(base::Archive& ar) override {
        if (!ar.WantsStateOnly()) ar(AutoCast);
    }

private:
    Ptr<BoostersSystem> boostersSystem;
    Ptr<SmartSpellCastSystem> smartSpellCastSystem;
    Ptr<QuestGame> game;
};

}  // namespace battle

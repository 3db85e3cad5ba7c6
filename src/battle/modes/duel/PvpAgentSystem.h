#pragma once

#include "battle/characters/Configs.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/world/AgentController.h"
#include "math/Area.h"

namespace battle {

// Brings both squads of a duel onto the field.
class PvpAgentSystem : public IEcsSystem, public IEcsPlayGameSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Low); }
    void PlayGame(GameFrame& frame) override;

private:
    static void PlaceHeroes(GameFrame& frame, const AgentController& controller, const Configs& squad,
                            const math::Area& area);
};

}  // namespace battle

#pragma once

#include <string>
#include <vector>

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// Sends out units as long as it stands.
class AI_portal : public BehaviourTreeNode {
public:
    AI_portal(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;
    bool CanInterrupt() override { return false; }

protected:
    void State(base::Archive& ar) override;

private:
    struct SpawnData {
        int32_t spawnPeriod;
        std::string spawnEntity;
    };

    // Returns the name of the unit to send now, and sets "period" to the wait before the next one.
    std::string_view GetSpawnEntity();
    void Spawn(std::string_view name);

    // The index in "data" of the only unit to send. Any other number sends all of them in turn.
    int32_t spawnType;
    std::vector<SpawnData> data;
    int32_t period = 0;
    int32_t currentTime = 0;
    int32_t iterator = -1;
};

}  // namespace battle

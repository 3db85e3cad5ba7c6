#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

// Opens a battle of the account as the menus do, up to the arrangement of the squad, with the host's screens
// and tutorials. It has to come before "Scenes/Battles" in its scene, which needs its services.
class HostedBattle : public engine::Component {
public:
    void OnCreated() override;
    void OnStart() override;
    void OnDestroyed() override;

private:
    std::string level, questId;
    // Ids of the heroes whom the player has unlocked. If empty, the account stays as it is.
    std::vector<std::string> heroes;

    ENGINE_CLASS(HostedBattle, (engine::Component), (level, questId, heroes))
};

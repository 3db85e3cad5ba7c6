#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

// Opens a battle as the menus do, with its tutorial, up to the arrangement of the squad. In the scene it has
// to come before "Scenes/Battles", which needs the services registered here.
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

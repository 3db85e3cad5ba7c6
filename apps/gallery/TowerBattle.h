#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

// Opens a battle for a tower of the account, as the map does, with the heroes that the player has by then. It
// stands before "Scenes/Battles" in its scene.
class TowerBattle : public engine::Component {
public:
    void OnCreated() override;
    void OnStart() override;
    void OnDestroyed() override;

private:
    // The quest's id.
    std::string tower;
    std::vector<std::string> heroes;

    ENGINE_CLASS(TowerBattle, (engine::Component), (tower, heroes))
};

#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

// Opens a battle of the account's as menus do, up to its arrangement: the host shows its screen, and
// tutorials theirs. It stands before "Scenes/Battles" in its scene.
class HostedBattle : public engine::Component {
public:
    void OnCreated() override;
    void OnStart() override;
    void OnDestroyed() override;

private:
    std::string level, questId;
    // Whom the player has by then; all without names.
    std::vector<std::string> heroes;

    ENGINE_CLASS(HostedBattle, (engine::Component), (level, questId, heroes))
};

#pragma once

#include <string>

#include "engine/scene/Component.h"

// Gives the row on its object a player whom the account knows.
class PlayerOf : public engine::Component {
public:
    void OnStart() override;
    void Open();

private:
    std::string id;

    ENGINE_CLASS(PlayerOf, (engine::Component), (id, Open))
};

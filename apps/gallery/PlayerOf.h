#pragma once

#include <string>

#include "engine/scene/Component.h"

// Shows one of the players whom the account knows in the row of its object.
class PlayerOf : public engine::Component {
public:
    void OnStart() override;
    void Open();

private:
    std::string id;

    ENGINE_CLASS(PlayerOf, (engine::Component), (id, Open))
};

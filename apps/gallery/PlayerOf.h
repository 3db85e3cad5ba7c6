#pragma once

#include <string>

#include "engine/scene/Component.h"

// Shows a player in the row of its object. The account has to contain the profile with this id.
class PlayerOf : public engine::Component {
public:
    void OnStart() override;
    void Open();

private:
    std::string id;

    ENGINE_CLASS(PlayerOf, (engine::Component), (id, Open))
};

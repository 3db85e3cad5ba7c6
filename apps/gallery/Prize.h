#pragma once

#include "meta/rankings/RewardView.h"

// Gives the tile on its object a prize. A claim brings so much gold.
class Prize : public engine::Component {
public:
    void OnStart() override;
    void Claim();

private:
    std::string kind;  // by its name; empty for none
    int count = 1;
    foundation::ChestTypeEnum chest{};

    ENGINE_CLASS(Prize, (engine::Component), (kind, count, chest, Claim))
};

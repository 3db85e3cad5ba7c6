#pragma once

#include "meta/rankings/RewardView.h"

// Shows a prize on the tile of its object. Claim() pays "count" gold.
class Prize : public engine::Component {
public:
    void OnStart() override;
    void Claim();

private:
    std::string kind;  // as Reward::Name() returns it; empty for no prize
    int count = 1;
    foundation::ChestTypeEnum chest{};

    ENGINE_CLASS(Prize, (engine::Component), (kind, count, chest, Claim))
};

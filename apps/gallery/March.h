#pragma once

#include "engine/scene/Component.h"

// Simulates a survival run for the banners beside the road, with a distance that grows forever.
class March : public engine::Component {
public:
    void OnStart() override;

private:
    int distance = 1240;
    int place = 7;

    ENGINE_CLASS(March, (engine::Component), (distance, place))
};

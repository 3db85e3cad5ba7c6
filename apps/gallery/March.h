#pragma once

#include "engine/scene/Component.h"

// Fills the banners beside the road of a survival run. The distance grows forever.
class March : public engine::Component {
public:
    void OnStart() override;

private:
    int distance = 1240;
    int place = 7;

    ENGINE_CLASS(March, (engine::Component), (distance, place))
};

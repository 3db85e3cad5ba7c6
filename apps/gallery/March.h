#pragma once

#include "engine/scene/Component.h"

// The squad goes on and on, and the banners tell how far.
class March : public engine::Component {
public:
    void OnStart() override;

private:
    int distance = 1240;
    int place = 7;

    ENGINE_CLASS(March, (engine::Component), (distance, place))
};

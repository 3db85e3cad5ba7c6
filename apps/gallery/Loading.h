#pragma once

#include "engine/scene/Component.h"

// Shows the loading screen with a simulated progress, again and again, with changing pictures.
class Loading : public engine::Component {
public:
    void OnStart() override;

private:
    ENGINE_CLASS(Loading, (engine::Component))
};

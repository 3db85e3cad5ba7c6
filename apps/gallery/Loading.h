#pragma once

#include "engine/scene/Component.h"

// Shows the loading screen, as if something were loaded in steps of different length, and then the next
// picture.
class Loading : public engine::Component {
public:
    void OnStart() override;

private:
    ENGINE_CLASS(Loading, (engine::Component))
};

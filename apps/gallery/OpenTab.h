#pragma once

#include "engine/scene/Component.h"

// Opens one of the tabs below its object. In the game the main screen does so.
class OpenTab : public engine::Component {
public:
    void OnStart() override;

private:
    int tab = 0;

    ENGINE_CLASS(OpenTab, (engine::Component), (tab))
};

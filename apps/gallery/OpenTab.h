#pragma once

#include "engine/scene/Component.h"

// Chooses one of the tabs below, as somebody would whom the gallery lacks.
class OpenTab : public engine::Component {
public:
    void OnStart() override;

private:
    int tab = 0;

    ENGINE_CLASS(OpenTab, (engine::Component), (tab))
};

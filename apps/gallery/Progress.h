#pragma once

#include "engine/scene/Component.h"

// A player who has come so far on the campaign's map, and looks at one of its towers.
class Progress : public engine::Component {
public:
    void OnStart() override;

private:
    int open = 1;
    // The last one, if it is none.
    int at = 0;
    // The last one is won, too.
    bool isDone = false;
    // So many of the last ones have coins.
    int coins = 0;

    ENGINE_CLASS(Progress, (engine::Component), (open, at, isDone, coins))
};

#pragma once

#include "engine/scene/Component.h"

// Opens the campaign's towers up to the number "open", and scrolls the map to one of them.
class Progress : public engine::Component {
public:
    void OnStart() override;

private:
    int open = 1;
    // The tower that the map shows; 0 for the last open one.
    int at = 0;
    // Whether the last open tower is won, too.
    bool isDone = false;
    // How many towers before the last open one have coins.
    int coins = 0;

    ENGINE_CLASS(Progress, (engine::Component), (open, at, isDone, coins))
};

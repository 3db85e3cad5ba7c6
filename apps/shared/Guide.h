#pragma once

#include "Script.h"

namespace engine {
class RectComponent;
}

// Follows the tutorial's overlays: the position at which a hand points, the way along which a card moves, and
// a lock that waits for any tap.
class Guide : public IGuide {
public:
    std::optional<Gesture> Look() override;
    bool LetsThrough(const engine::SceneObject& object) const override;

private:
    // Returns the way of the card when it has come to rest at another position, otherwise nothing.
    std::optional<Gesture> WatchCard();

    std::optional<Gesture> way;
};

#pragma once

#include "Script.h"

namespace engine {
class RectComponent;
}

// Finds out what the tutorial asks for: a tap at its hand, the drag that a card shows, or a tap anywhere.
class Guide : public IGuide {
public:
    std::optional<Gesture> Look() override;
    bool LetsThrough(const engine::SceneObject& object) const override;

private:
    // Returns the way of the moving card once it has stopped, otherwise nothing.
    std::optional<Gesture> WatchCard();

    std::optional<Gesture> way;
};

#pragma once

#include "Script.h"

namespace engine {
class RectComponent;
}

// What the tutorial's overlays show: where their hand points, the way their card goes, and a lock that waits
// for any touch.
class Guide : public IGuide {
public:
    std::optional<Gesture> Look() override;
    bool LetsThrough(const engine::SceneObject& object) const override;

private:
    // None until it has come to rest somewhere else.
    std::optional<Gesture> WatchCard();

    std::optional<Gesture> way;
};

#pragma once

#include "engine/canvas/RectTransform.h"

namespace engine {

// A component that needs a rectangle: the transform of its object becomes a RectTransform.
class RectComponent : public Component {
public:
    static constexpr bool needsRect = true;

    RectTransform& GetRect() const { return static_cast<RectTransform&>(GetTransform()); }

protected:
    RectComponent() = default;

private:
    ENGINE_CLASS(RectComponent, (Component))
};

}  // namespace engine

#pragma once

#include "engine/canvas/RectTransform.h"

namespace engine {

// A component of something that has a rectangle: it makes its object's transform one.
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

#pragma once

#include "engine/scene/Component.h"

namespace presentation {

// Turns the flat picture of a shot towards the camera, its upper end ahead.
class FlyingPicture : public engine::Component {
public:
    void OnFace() override;

    ENGINE_CLASS(FlyingPicture, (engine::Component))
};

}  // namespace presentation

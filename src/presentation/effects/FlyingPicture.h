#pragma once

#include "engine/scene/Component.h"

namespace presentation {

// Turns the flat picture of a shot towards the camera, with its upper end in the direction of flight.
class FlyingPicture : public engine::Component {
public:
    void OnFace() override;

    ENGINE_CLASS(FlyingPicture, (engine::Component))
};

}  // namespace presentation

#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Gives its object the rotation of the main camera, so that the object and all children face the camera.
class Billboard : public Component {
public:
    // Whether left and right are swapped, by a negative x scale.
    bool IsMirrored() const { return isMirrored; }
    void SetMirrored(bool value);

    void OnEnabled() override { OnFace(); }
    void OnFace() override;

private:
    void OnFieldsLoaded() override { Mirror(); }
    void Mirror();

    bool isMirrored = false;

    ENGINE_CLASS(Billboard, (Component), (isMirrored, SetMirrored))
};

}  // namespace engine

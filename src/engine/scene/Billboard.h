#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Rotates its object, and everything below it, so that it is parallel to the picture of the main camera.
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

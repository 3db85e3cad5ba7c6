#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Really turns its object parallel to the main camera's picture, with all that hangs below it.
class Billboard : public Component {
public:
    // Left and right change places, by the x scale.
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

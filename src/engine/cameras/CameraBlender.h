#pragma once

#include <optional>
#include <vector>

#include "engine/cameras/VirtualCamera.h"
#include "engine/tweens/Ease.h"

namespace engine {

// How the real camera moves from one virtual camera to another. Null stands for any camera.
struct CameraBlend {
    Ref<VirtualCamera> from;
    Ref<VirtualCamera> to;
    float seconds = 0;
    Ease ease = Ease::InOutSine;
};

// Moves the Camera on its object to the enabled virtual camera with the highest priority; of equal ones, the
// last one enabled wins. Runs in OnAim(), so that other code can still move the camera afterwards.
class CameraBlender : public Component {
public:
    // The first blend that matches both cameras is used.
    void SetBlends(std::vector<CameraBlend> value) { blends = std::move(value); }

    // How far and how fast the camera shakes. An amplitude of 0 stops it immediately.
    float noiseAmplitude = 0;
    float noiseFrequency = 1;

    VirtualCamera* GetPresent() const { return present.Get(); }

    // When the blender is enabled again, the camera jumps to its new pose instead of blending.
    void OnEnabled() override { last.reset(); }
    void OnAim() override;

private:
    const CameraBlend* FindBlend(const VirtualCamera* to) const;

    std::vector<CameraBlend> blends;
    Ref<VirtualCamera> present;
    std::optional<CameraPose> last;  // last pose of the camera, without the noise
    CameraPose start;                // pose at the start of the running blend
    float passed = 0;
    float seconds = 0;
    Ease ease = Ease::Linear;

    ENGINE_CLASS(CameraBlender, (Component), (blends, noiseAmplitude, noiseFrequency))
};

BOOST_DESCRIBE_STRUCT(CameraBlend, (), (from, to, seconds, ease))

}  // namespace engine

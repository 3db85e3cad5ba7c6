#pragma once

#include <optional>
#include <vector>

#include "engine/cameras/VirtualCamera.h"
#include "engine/tweens/Ease.h"

namespace engine {

// How the real camera goes from one virtual camera to another; none stands for any.
struct CameraBlend {
    Ref<VirtualCamera> from;
    Ref<VirtualCamera> to;
    float seconds = 0;
    Ease ease = Ease::InOutSine;
};

// Lies on a Camera and moves it, in its own place in the frame only: code in between may move the camera,
// too. It looks from the enabled virtual camera of the highest priority, of equal ones from the latest.
class CameraBlender : public Component {
public:
    // The first one that fits counts.
    void SetBlends(std::vector<CameraBlend> value) { blends = std::move(value); }

    // The camera shakes: how far and how fast. 0 is still at once.
    float noiseAmplitude = 0;
    float noiseFrequency = 1;

    VirtualCamera* GetPresent() const { return present.Get(); }

    // Comes back without a flight from where it was.
    void OnEnabled() override { last.reset(); }
    void OnAim() override;

private:
    const CameraBlend* FindBlend(const VirtualCamera* to) const;

    std::vector<CameraBlend> blends;
    Ref<VirtualCamera> present;
    std::optional<CameraPose> last;  // as it put the camera, without the noise
    CameraPose start;                // of the running blend
    float passed = 0;
    float seconds = 0;
    Ease ease = Ease::Linear;

    ENGINE_CLASS(CameraBlender, (Component), (blends, noiseAmplitude, noiseFrequency))
};

BOOST_DESCRIBE_STRUCT(CameraBlend, (), (from, to, seconds, ease))

}  // namespace engine

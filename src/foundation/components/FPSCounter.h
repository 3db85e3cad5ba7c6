#pragma once

#include <limits>

#include "engine/scene/Component.h"
#include "engine/text/Text.h"

namespace foundation {

// Shows the frame rate every half second, even while the game is paused.
class FPSCounter : public engine::Component {
public:
    void Reset();
    void ResetProbingData();

    // Measured over the last half second. Times are in seconds.
    float FrameTime = 0, MinFrameTime = 0, MaxFrameTime = 0, FrameTimeFlutuation = 0;
    float FrameRate = 0, MinFrameRate = 0, MaxFrameRate = 0, FrameRateFlutuation = 0;

    void OnEnabled() override { Reset(); }
    void OnUpdate() override { UpdateFPS(); }

private:
    void UpdateFPS();
    void Compute();
    void Show() const;

    double accumulatedTime = 0;
    int accumulatedFrames = 0;
    double lastUpdateTime = 0;
    engine::Ref<engine::Text> currFPSText, minFPSText, maxFPSText, flutuationFPSText;

    ENGINE_CLASS(FPSCounter, (engine::Component), (currFPSText, minFPSText, maxFPSText, flutuationFPSText))
};

}  // namespace foundation

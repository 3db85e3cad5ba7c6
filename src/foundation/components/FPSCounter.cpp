/*
 * Each update adds one frame to the running totals and extremes. Once half a second of real time
 * has passed, Compute turns them into rates, Show writes them to the labels, and Reset starts the
 * next interval. Compute relies on this order, because it divides by a frame count that is at
 * least one just after a frame was added.
 */
#include "foundation/components/FPSCounter.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(FPSCounter);

namespace {

constexpr double UpdateInterval = 0.5;
constexpr float MinTime = 1e-9f;

}  // namespace

void FPSCounter::Reset() {
    ResetProbingData();
    lastUpdateTime = engine::Engine::Get().time.realSeconds;
}

void FPSCounter::ResetProbingData() {
    // The extremes start at the opposite ends of the float range, so the first frame replaces
    // both.
    accumulatedTime = 0;
    accumulatedFrames = 0;
    MinFrameTime = std::numeric_limits<float>::max();
    MaxFrameTime = -std::numeric_limits<float>::max();
}

void FPSCounter::UpdateFPS() {
    const engine::Time& time = engine::Engine::Get().time;
    accumulatedTime += time.unscaledFrame;
    accumulatedFrames++;
    // The lower bound keeps a frame of zero length from causing a division by zero in Compute.
    const float frame = std::max(time.unscaledFrame, MinTime);
    MinFrameTime = std::min(MinFrameTime, frame);
    MaxFrameTime = std::max(MaxFrameTime, frame);
    if (time.realSeconds - lastUpdateTime < UpdateInterval) return;
    Compute();
    Show();
    Reset();
}

void FPSCounter::Compute() {
    FrameTime =
        std::max(static_cast<float>(accumulatedTime), MinTime) / static_cast<float>(accumulatedFrames);
    FrameRate = 1 / FrameTime;
    // The longest frame gives the lowest rate: 0.05 seconds means 20 frames per second.
    MinFrameRate = 1 / MaxFrameTime;
    MaxFrameRate = 1 / MinFrameTime;
    FrameTimeFlutuation = std::abs(MaxFrameTime - MinFrameTime) / 2;
    FrameRateFlutuation = std::abs(MaxFrameRate - MinFrameRate) / 2;
}

void FPSCounter::Show() const {
    const std::pair<const engine::Ref<engine::Text>&, float> numbers[] = {
        {minFPSText, MinFrameRate},
        {maxFPSText, MaxFrameRate},
        {currFPSText, FrameRate},
        {flutuationFPSText, FrameRateFlutuation}};
    for (const auto& [text, value] : numbers)
        if (text) text->SetText(std::to_string(std::lrint(value)));
}

}  // namespace foundation

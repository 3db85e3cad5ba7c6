#pragma once

#include <cstdint>
#include <vector>

#include "battle/stepping/Command.h"

namespace battle {

// The commands of a battle, step by step: recorded while it is played, or filled from a log to play it again.
class FrameManager {
public:
    // More steps than any battle has; a log that claims them is refused.
    static constexpr int32_t maxFrames = 1 << 20;

    FrameManager() = default;
    explicit FrameManager(int32_t startCapacity);

    bool HasFrame(int32_t frame) const { return frame >= 0 && frame < capacity() && hasFrame[frame]; }
    // Logs the commands of a step.
    void AddFrame(int32_t frameIndex, Frame frame);
    const Frame& GetFrame(int32_t frameIndex) const;

    bool CanAdvanceFrame() const { return ForeSight > 0; }

    // Passes the commands of a logged step to the executor.
    template <class Executor>
    void Simulate(int32_t frameIndex, Executor executor) {
        ForeSight--;
        for (const Command& command : GetFrame(frameIndex).commands) executor(command);
    }

    void EnsureCapacity(int32_t min);

    void Write(IWriter& writer) const;
    void Read(IReader& reader);

    // Steps that are logged without a gap and not yet executed.
    int32_t ForeSight = 0;
    // False while a log is played; carried in snapshots.
    bool AdjustFramerate = true;

    int32_t capacity() const { return static_cast<int32_t>(frames.size()); }

private:
    std::vector<bool> hasFrame;
    std::vector<Frame> frames;
    int32_t nextFrame = 0;
    int32_t maxFrameIndex = 0;
};

}  // namespace battle

#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "battle/stepping/CommandLog.h"

namespace battle {

// The commands of a battle, step by step: recorded while it is played, or filled from a log to play it again.
class FrameManager {
public:
    FrameManager() = default;
    explicit FrameManager(int32_t startCapacity) { EnsureCapacity(startCapacity); }

    bool HasFrame(int32_t frame) const { return frame >= 0 && frame < capacity() && hasFrame[frame]; }
    // Logs the commands of a step.
    void AddFrame(int32_t frameIndex, Frame commands);
    // Makes room for this many steps. Logging one without commands then allocates nothing.
    void EnsureCapacity(int32_t min);

    bool CanAdvanceFrame() const { return ForeSight > 0; }
    // Passes the commands of a logged step to the executor.
    template <class Executor>
    void Simulate(int32_t frameIndex, Executor executor) {
        ForeSight--;
        const auto frame = frames.find(frameIndex);
        if (frame == frames.end()) return;
        for (const Command& command : frame->second.commands) executor(command);
    }

    // Removes and returns the commands of a step, if it is the last logged one and the next to be executed.
    Frame ReopenLast(int32_t frameIndex);

    // A copy of the first steps. Those that aren't logged have no commands.
    CommandLog GetLog(int32_t frameCount) const;

    static void Serialize(const FrameManager& manager, IWriter& writer);
    static void Deserialize(FrameManager& manager, IReader& reader);

    int32_t capacity() const { return static_cast<int32_t>(hasFrame.size()); }

    // The number of steps that can be executed now: they are logged without a gap.
    int32_t ForeSight = 0;
    // False in replays. Only kept because snapshots contain it.
    bool AdjustFramerate = true;

private:
    std::vector<bool> hasFrame;
    // Only steps with commands.
    std::map<int32_t, Frame> frames;
    // The first step that is not logged.
    int32_t nextFrame = 0;
    int32_t maxFrameIndex = 0;
};

}  // namespace battle

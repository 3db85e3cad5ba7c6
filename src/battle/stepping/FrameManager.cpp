/*
 * Tracks which steps are logged and how many of them can run. AddFrame() raises ForeSight for each
 * step that joins the gapless start of the log, and Simulate() lowers it for each executed one.
 * With steps executed in order, nextFrame - ForeSight is the next to execute. Commands are kept
 * apart from the flags in hasFrame, so a step without commands is only a flag.
 */
#include "battle/stepping/FrameManager.h"

#include <algorithm>

namespace battle {

void FrameManager::AddFrame(int32_t frameIndex, Frame commands) {
    EnsureCapacity(frameIndex + 1);
    hasFrame.at(frameIndex) = true;
    if (commands.commands.empty()) {
        // Logging a step again replaces its commands, even with none.
        frames.erase(frameIndex);
    } else {
        frames.insert_or_assign(frameIndex, std::move(commands));
    }
    // Steps may arrive out of order. If 0 and 2 are logged, nextFrame is 1; adding 1 moves it to 3
    // and raises ForeSight by 2.
    for (; HasFrame(nextFrame); nextFrame++) ForeSight++;
    maxFrameIndex = std::max(maxFrameIndex, frameIndex);
}

void FrameManager::EnsureCapacity(int32_t min) {
    if (capacity() >= min) return;
    // Doubling stops at maxFrames: Deserialize() refuses a larger capacity.
    hasFrame.resize(std::max(min, std::min(2 * capacity(), CommandLog::maxFrames)));
}

Frame FrameManager::ReopenLast(int32_t frameIndex) {
    // The step must be the only one waiting, and no later step may be logged beyond a gap.
    if (ForeSight != 1 || nextFrame != frameIndex + 1 || maxFrameIndex != frameIndex) return {};
    ForeSight = 0;
    nextFrame = frameIndex;
    maxFrameIndex = std::max(frameIndex - 1, 0);
    hasFrame[frameIndex] = false;
    // The node is empty if the step had no commands.
    auto taken = frames.extract(frameIndex);
    return taken ? std::move(taken.mapped()) : Frame();
}

CommandLog FrameManager::GetLog(int32_t frameCount) const {
    // The end is exclusive: a frameCount of 3 copies steps 0 to 2.
    return {frameCount, {frames.begin(), frames.lower_bound(frameCount)}};
}

void FrameManager::Serialize(const FrameManager& manager, IWriter& writer) {
    base::FieldWriter ar(writer);
    ar(manager.capacity(), manager.ForeSight, manager.nextFrame, manager.maxFrameIndex,
       manager.AdjustFramerate);
    for (int32_t i = 0; i <= manager.maxFrameIndex; i++) writer.Write(manager.HasFrame(i));
    for (int32_t i = 0; i <= manager.maxFrameIndex; i++) {
        const auto frame = manager.frames.find(i);
        Frame::Serialize(frame == manager.frames.end() ? Frame() : frame->second, writer);
    }
}

void FrameManager::Deserialize(FrameManager& manager, IReader& reader) {
    base::FieldReader ar(reader);
    // Filled separately, so that the passed manager stays unchanged if reading throws.
    FrameManager read;
    int32_t capacity = 0;
    ar(capacity, read.ForeSight, read.nextFrame, read.maxFrameIndex, read.AdjustFramerate);
    // Checked before the resize. The two bounds on maxFrameIndex also rule out a capacity below 1.
    ar.Require(capacity <= CommandLog::maxFrames && read.maxFrameIndex >= 0 && read.maxFrameIndex < capacity,
               "A command log can't have this size");

    read.hasFrame.resize(capacity);
    for (int32_t i = 0; i <= read.maxFrameIndex; i++) read.hasFrame[i] = reader.ReadBool();
    // The first gap has to be at nextFrame. If all steps are logged, this is the end and gives the
    // capacity.
    const auto missing = std::ranges::find(read.hasFrame, false);
    ar.Require(missing - read.hasFrame.begin() == read.nextFrame && read.ForeSight >= 0 &&
                   read.ForeSight <= read.nextFrame,
               "A command log lacks steps that it counts");

    for (int32_t i = 0; i <= read.maxFrameIndex; i++) {
        Frame frame;
        Frame::Deserialize(frame, reader);
        // Steps come in rising order, so the end is the right hint for each insertion.
        if (!frame.commands.empty()) read.frames.emplace_hint(read.frames.end(), i, std::move(frame));
    }
    manager = std::move(read);
}

}  // namespace battle

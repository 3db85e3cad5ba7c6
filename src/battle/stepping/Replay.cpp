/*
 * Converts a command log to bytes and back, and the bytes to Base64 text. The bytes hold the step
 * count, the number of stored steps and, for each of these, its index, a 16-bit command count and
 * the commands. Both directions must keep this order.
 */
#include "battle/stepping/Replay.h"

#include <stdexcept>

#include "base/text/Base64.h"

namespace battle {

std::string Replay::Serialize() const { return base::ToBase64(Content); }

std::optional<Replay> Replay::Deserialize(std::string_view text) {
    return text.empty() ? std::nullopt : std::optional(Replay{base::FromBase64(text)});
}

void ReplayManager::Serialize(const CommandLog& log, IWriter& writer) {
    writer.Write(log.frameCount);
    writer.Write(static_cast<int32_t>(log.frames.size()));
    for (const auto& [index, frame] : log.frames) {
        // Checked before the cast below, which would wrap a large count: 65537 would be written as
        // 1.
        if (frame.commands.size() > Command::maxCount)
            throw std::length_error("A step has too many commands");
        writer.Write(index);
        writer.Write(static_cast<uint16_t>(frame.commands.size()));
        for (const Command& command : frame.commands) command.Write(writer);
    }
}

CommandLog ReplayManager::Deserialize(IReader& reader) {
    base::FieldReader ar(reader);
    CommandLog log;
    log.frameCount = reader.ReadInt();
    ar.Require(log.frameCount >= 0 && log.frameCount <= CommandLog::maxFrames,
               "A command log can't have this many steps");

    // Lets step 0 be the first one.
    int32_t previous = -1;
    for (int32_t count = reader.ReadCount(); count > 0; count--) {
        const int32_t index = reader.ReadInt();
        // Rules out duplicates too: after step 7, another 7 fails. With a count of 10, the last
        // valid index is 9.
        ar.Require(index > previous && index < log.frameCount, "The steps of a command log are out of order");
        previous = index;
        Frame frame;
        for (int32_t commands = reader.ReadUShort(); commands > 0; commands--)
            frame.commands.emplace_back().Read(reader);
        // A step without commands is accepted but not kept. Indices ascend, so the end is the
        // right place to insert.
        if (!frame.commands.empty()) log.frames.emplace_hint(log.frames.end(), index, std::move(frame));
    }
    return log;
}

}  // namespace battle

#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "battle/stepping/CommandLog.h"

namespace battle {

// A battle's command log as bytes, and as the text that is sent with results.
struct Replay {
    std::vector<uint8_t> Content;

    // Empty for an empty log.
    std::string Serialize() const;
    // Returns nothing for an empty text. Throws if the text isn't Base64.
    static std::optional<Replay> Deserialize(std::string_view text);
};

namespace ReplayManager {

void Serialize(const CommandLog& log, IWriter& writer);
// Throws if any part of the log is invalid.
CommandLog Deserialize(IReader& reader);

}  // namespace ReplayManager
}  // namespace battle

#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "battle/stepping/CommandLog.h"

namespace battle {

// A battle's command log as bytes, and as the text that travels with results.
struct Replay {
    std::vector<uint8_t> Content;

    // Empty for an empty log.
    std::string Serialize() const;
    // None for an empty text. Throws for one that is no Base64.
    static std::optional<Replay> Deserialize(std::string_view text);
};

namespace ReplayManager {

void Serialize(const CommandLog& log, IWriter& writer);
// Refuses the whole log when a part of it can't be right.
CommandLog Deserialize(IReader& reader);

}  // namespace ReplayManager
}  // namespace battle

#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "net/talents/Talent.h"

namespace net {

// The talents of one player.
class TalentsInfo {
public:
    explicit TalentsInfo(std::shared_ptr<Profile> owner) : profile(std::move(owner)) {}

    // In the order in which the server first sent them. Updated in place, because screens keep them.
    std::vector<std::shared_ptr<Talent>> Talents;
    // The talents' share in the player's power.
    int32_t Power = 0;

    void UpdateData(const base::JsonValue& data);
    void UpdateTalent(const base::JsonValue& data);
    // Returns null if there is no such talent.
    std::shared_ptr<Talent> GetTalent(std::string_view id) const;

private:
    std::shared_ptr<Profile> profile;
};

}  // namespace net

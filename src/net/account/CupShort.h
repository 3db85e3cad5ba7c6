#pragma once

#include <boost/describe/enum.hpp>
#include <cstdint>

#include "base/json/JsonExtensions.h"

namespace net {

// CUP1 to CUP6 are won in the campaign, ARENA in duels, and MARATHON in survival runs.
enum class CupNameEnum { CUP1, CUP2, CUP3, CUP4, CUP5, CUP6, ARENA, MARATHON };
BOOST_DESCRIBE_ENUM(CupNameEnum, CUP1, CUP2, CUP3, CUP4, CUP5, CUP6, ARENA, MARATHON)

// Returns the index among the campaign's cups, or -1 for other cups.
constexpr int32_t GetCampaignCupIndex(CupNameEnum cup) {
    return cup <= CupNameEnum::CUP6 ? static_cast<int32_t>(cup) : -1;
}

// The common interface of the player's own cups and those of other players.
class ICup {
public:
    virtual ~ICup() = default;
    // How many times this cup was won.
    virtual int32_t Count() const = 0;
};

// A cup of another player.
struct CupShort : ICup {
    CupNameEnum name{};
    int32_t count = 0;

    explicit CupShort(const base::JsonValue& data) {
        GetEnum(data, "name", name);
        GetInt(data, "count", count);
    }
    int32_t Count() const override { return count; }
};

}  // namespace net

#pragma once

#include <limits>
#include <map>

#include "net/chests/ChestInfo.h"

namespace net {

// All kinds of chests, with their prices and contents.
class ChestsManager {
public:
    // The kind of chest that the player can buy next for stars.
    foundation::ChestTypeEnum nextStarsChestType{};

    void UpdateData(const base::JsonValue& data);
    // Returns null and logs a warning if the server hasn't sent this type of chest.
    const ChestInfo* GetInfo(foundation::ChestTypeEnum type) const;
    const ChestInfo* NextStarChestInfo() const { return GetInfo(nextStarsChestType); }
    // If the server hasn't sent this type of chest, returns a price that nobody can pay.
    int32_t StarChestPrice() const {
        const auto found = chestsMap.find(nextStarsChestType);
        return found == chestsMap.end() ? std::numeric_limits<int32_t>::max() : found->second.Price.Value;
    }
    // Whether the player has come far enough in the campaign to skip the opening animation.
    static bool IsFastButtonOnOpenChestEnabled();

private:
    std::map<foundation::ChestTypeEnum, ChestInfo> chestsMap;
};

}  // namespace net

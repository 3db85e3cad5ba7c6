#pragma once

#include <map>

#include "net/chests/ChestInfo.h"

namespace net {

// All kinds of chests, with their prices and contents.
class ChestsManager {
public:
    // The kind of chest that the player can buy next for stars.
    foundation::ChestTypeEnum nextStarsChestType{};

    void UpdateData(const base::JsonValue& data);
    // Logs a warning and returns null if the server hasn't sent this kind.
    const ChestInfo* GetInfo(foundation::ChestTypeEnum type) const;
    const ChestInfo* NextStarChestInfo() const { return GetInfo(nextStarsChestType); }
    // Throws if nextStarsChestType is unknown.
    int32_t StarChestPrice() const { return chestsMap.at(nextStarsChestType).Price.Value; }
    // Whether the player has come far enough in the campaign to skip the opening animation.
    static bool IsFastButtonOnOpenChestEnabled();

private:
    std::map<foundation::ChestTypeEnum, ChestInfo> chestsMap;
};

}  // namespace net

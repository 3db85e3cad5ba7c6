#pragma once

#include <map>

#include "net/chests/ChestInfo.h"

namespace net {

// The kinds of chests that there are.
class ChestsManager {
public:
    // The one that stars buy next.
    foundation::ChestTypeEnum nextStarsChestType{};

    void UpdateData(const base::JsonValue& data);
    // Null, and a warning, for a kind that the server never told.
    const ChestInfo* GetInfo(foundation::ChestTypeEnum type) const;
    const ChestInfo* NextStarChestInfo() const { return GetInfo(nextStarsChestType); }
    // Throws as long as that kind is unknown.
    int32_t StarChestPrice() const { return chestsMap.at(nextStarsChestType).Price.Value; }
    // Whether the player has opened enough of them to skip the show.
    static bool IsFastButtonOnOpenChestEnabled();

private:
    std::map<foundation::ChestTypeEnum, ChestInfo> chestsMap;
};

}  // namespace net

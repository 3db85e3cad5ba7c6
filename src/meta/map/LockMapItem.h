#pragma once

#include "engine/text/Text.h"
#include "meta/map/BaseMapItem.h"
#include "meta/map/MapHints.h"
#include "net/campaign/Campaign.h"

namespace meta {

// The number of stars that a gate requires, and how many of them the player has.
class LockMapItem : public engine::Component {
public:
    const std::string& GetLockTowerID() const { return lockTowerID; }
    // Hides the item if the lock is null or open.
    void UpdateData(const net::CampaignLock* lock, int32_t stars);

private:
    engine::Ref<engine::Text> lockCount;
    // The id of the CampaignLock to show.
    std::string lockTowerID;

    ENGINE_CLASS(LockMapItem, (engine::Component), (lockCount, lockTowerID))
};

// A gate across the road. A tap explains what opens it.
class MapGateItem : public BaseMapItem {
protected:
    void OnPointerUpSuccess() override;

private:
    MapHints hints;

    ENGINE_CLASS(MapGateItem, (BaseMapItem), (hints))
};

}  // namespace meta

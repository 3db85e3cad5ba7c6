#pragma once

#include "engine/text/Text.h"
#include "meta/map/BaseMapItem.h"
#include "meta/map/MapHints.h"
#include "net/campaign/Campaign.h"

namespace meta {

// How many stars the player has of those that open the way.
class LockMapItem : public engine::Component {
public:
    const std::string& GetLockTowerID() const { return lockTowerID; }
    // Without a lock there is nothing to show.
    void UpdateData(const net::CampaignLock* lock, int32_t stars);

private:
    engine::Ref<engine::Text> lockCount;
    // Names the lock that it shows.
    std::string lockTowerID;

    ENGINE_CLASS(LockMapItem, (engine::Component), (lockCount, lockTowerID))
};

// A gate across the way. It says what opens it.
class MapGateItem : public BaseMapItem {
protected:
    void OnPointerUpSuccess() override;

private:
    MapHints hints;

    ENGINE_CLASS(MapGateItem, (BaseMapItem), (hints))
};

}  // namespace meta

/*
 * Shows how many stars a gate still needs, and answers taps on gates with a hint.
 */
#include "meta/map/LockMapItem.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "meta/map/MapExpander.h"

namespace meta {

ENGINE_TYPE(LockMapItem);
ENGINE_TYPE(MapGateItem);

void LockMapItem::UpdateData(const net::CampaignLock* lock, int32_t stars) {
    if (lock) lockCount->SetText(fmt::format("{}/{}", stars, lock->starsForOpen));
    // With 30 stars required, 29 shows "29/30" and 30 hides the item.
    GetSceneObject().SetActive(lock && stars < lock->starsForOpen);
}

void MapGateItem::OnPointerUpSuccess() {
    PlayClickSound();
    hints.Show("HINTS/TOWER_LOCK", GetTransform(), map->GetCamera());
    map->CancelMoving();
}

}  // namespace meta

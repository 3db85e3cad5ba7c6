#pragma once

#include "engine/canvas/RectComponent.h"

namespace net {
struct DuelData;
}

namespace meta {

// Shows whether the player has won no stars, some or all against an opponent.
class DuelsProgressItem : public engine::RectComponent {
public:
    // Null shows a lock.
    void UpdateData(const net::DuelData* opponent);

private:
    engine::Ref<engine::SceneObject> offObj, fullObj, halfObj, lockObj;

    ENGINE_CLASS(DuelsProgressItem, (engine::RectComponent), (offObj, fullObj, halfObj, lockObj))
};

}  // namespace meta

#pragma once

#include "engine/canvas/RectComponent.h"

namespace net {
struct DuelData;
}

namespace meta {

// What was won against one opponent of the list.
class DuelsProgressItem : public engine::RectComponent {
public:
    // Locked for none.
    void UpdateData(const net::DuelData* opponent);

private:
    engine::Ref<engine::SceneObject> offObj, fullObj, halfObj, lockObj;

    ENGINE_CLASS(DuelsProgressItem, (engine::RectComponent), (offObj, fullObj, halfObj, lockObj))
};

}  // namespace meta

/*
 * Destroys in two stages: CarryOut() ends the objects whose time has come, which puts them into
 * ended through Bury(), and Free() releases their memory later.
 */
#include "engine/scene/Graveyard.h"

#include <utility>

#include "engine/Engine.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/Type.h"

namespace engine {

void Graveyard::Request(Object& object, float delay) {
    wishes.push_back({&object, Engine::Get().time.seconds + delay});
}

void Graveyard::CarryOut() {
    const double now = Engine::Get().time.seconds;
    std::vector<Wish> later;
    // Hooks may append wishes, so the size is read again each time, and the wish is copied before
    // the vector can reallocate.
    for (size_t i = 0; i < wishes.size(); ++i) {
        const Wish wish = wishes[i];
        if (wish.time > now) {
            if (wish.object) later.push_back(wish);
            continue;
        }
        if (auto* object = As<SceneObject>(wish.object.Get()))
            DestroyNow(object);
        else
            DestroyNow(As<Component>(wish.object.Get()));
    }
    wishes = std::move(later);
}

void Graveyard::Free() {
    // Destructors may destroy further objects.
    while (!ended.empty()) {
        // Emptied first, so that a destructor can call Bury() without changing the vector being
        // iterated.
        auto freed = std::exchange(ended, {});
        for (auto& object : freed) object.reset();
    }
}

}  // namespace engine

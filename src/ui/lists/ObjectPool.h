#pragma once

#include <functional>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "ui/lists/ModeledObject.h"

namespace ui {

// Pools the views of a list, so that a refresh creates only those that are missing. Views that are destroyed
// elsewhere are dropped.
class ObjectPool : public engine::Component {
public:
    // Reuses an idle view of the template where it is, or creates one in "parent" (by default the pool).
    template <class T>
    T& Spawn(const T& original, engine::Parent parent = {}) {
        return static_cast<T&>(SpawnView(original, parent));
    }
    void Dismiss(engine::Component& view);
    void DismissAll();

    // Shows exactly one view for each item, in their order.
    template <class T, class Items, class Populate>
    std::vector<T*> Sync(const T& original, const Items& items, Populate populate,
                         engine::Parent parent = {}) {
        DismissAll();
        std::vector<T*> views;
        for (const auto& item : items) {
            T& view = Spawn(original, parent);
            populate(view, item);
            MoveToEnd(view);
            views.push_back(&view);
        }
        return views;
    }
    // Like Sync() above, for views that are a ModeledObject.
    template <class T, class Items>
    std::vector<T*> Sync(const T& original, const Items& models, engine::Parent parent = {}) {
        using Base = ModeledObject<typename T::Model>;
        return Sync(
            original, models, [](Base& view, const auto& model) { view.Populate(model); }, parent);
    }

private:
    struct View {
        engine::Ref<engine::Component> view;
        engine::Ref<const engine::Component> original;
    };

    engine::Component& SpawnView(const engine::Component& original, engine::Parent parent);
    static void MoveToEnd(const engine::Component& view);
    void ForgetDead();

    std::vector<View> busy, idle;

    ENGINE_CLASS(ObjectPool, (engine::Component), (DismissAll))
};

}  // namespace ui

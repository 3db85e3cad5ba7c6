/*
 * Keeps views in two lists, busy and idle, each view together with the template it was made from.
 * SpawnView() takes a view from idle or instantiates one, and dismissing a view only deactivates
 * it and moves it back. Both SpawnView() and DismissAll() first drop the entries whose view no
 * longer exists.
 */
#include "ui/lists/ObjectPool.h"

#include <algorithm>

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(ObjectPool);

engine::Component& ObjectPool::SpawnView(const engine::Component& original, engine::Parent parent) {
    ForgetDead();
    // Templates are compared by address, so one pool can serve several of them.
    const auto found = std::ranges::find_if(idle, [&](const View& one) { return one.original == &original; });
    if (found != idle.end()) {
        busy.push_back(*found);
        idle.erase(found);
    } else {
        if (!parent.Get()) parent = this;
        busy.push_back({&engine::Instantiate(&original, parent), &original});
    }
    engine::Component& view = *busy.back().view;
    view.GetSceneObject().SetActive(true);
    return view;
}

void ObjectPool::Dismiss(engine::Component& view) {
    view.GetSceneObject().SetActive(false);
    // A view that isn't busy in this pool is still hidden, but not taken over.
    const auto found = std::ranges::find_if(busy, [&](const View& one) { return one.view == &view; });
    if (found == busy.end()) return;
    idle.push_back(*found);
    busy.erase(found);
}

// With A and B busy and C idle, all of one template, idle becomes A, B, C. A Sync() of two items
// then shows A and B again.
void ObjectPool::DismissAll() {
    ForgetDead();
    const std::vector<View> dismissed = std::exchange(busy, {});
    // Dismissed views go to the front of the list, so that the next Sync() reuses them in the same order.
    idle.insert(idle.begin(), dismissed.begin(), dismissed.end());
    for (const View& one : dismissed)
        if (one.view) one.view->GetSceneObject().SetActive(false);
}

// Sync() calls this for each item in turn, which puts reused and new views in the order of the
// items.
void ObjectPool::MoveToEnd(const engine::Component& view) {
    engine::SceneObject& object = view.GetSceneObject();
    if (object.GetParent()) object.SetSiblingIndex(object.GetParent()->GetChildren().size());
}

void ObjectPool::ForgetDead() {
    const auto isDead = [](const View& one) { return !one.view; };
    std::erase_if(busy, isDead);
    std::erase_if(idle, isDead);
}

}  // namespace ui

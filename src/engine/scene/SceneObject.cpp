/*
 * Builds, moves, switches and destroys the tree of objects. An object is owned by its parent or,
 * as a root, by its scene, and Detach() and Link() transfer this ownership. Activity flows
 * downwards: FollowSwitches() derives it, SpreadActivity() stores it in the whole branch, and only
 * then do the components call their hooks. Since hooks may change the tree, the code that calls
 * them works on collected lists or by index, and checks afterwards what is still alive.
 * Destruction runs the hooks first, then detaches the object, ends it and leaves its memory to the
 * graveyard.
 */
#include "engine/scene/SceneObject.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/canvas/RectTransform.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/Graveyard.h"
#include "engine/scene/Hooks.h"
#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(SceneObject);

SceneObject& SceneObject::Create(std::string name, Parent below) {
    SceneObject* const parent = below.Get();
    auto owned = Make(std::move(name), parent);
    SceneObject& object = *owned;
    // The object has to be in the tree before it is activated below, because its activity depends
    // on its parent or scene.
    object.PutBelow(std::move(owned), parent, &Engine::Get().scenes.GetLast());
    if (parent) parent->TellChildrenChanged();
    object.FollowSwitches();
    return object;
}

std::unique_ptr<SceneObject> SceneObject::Make(std::string name, const SceneObject* parent) {
    std::unique_ptr<SceneObject> object(new SceneObject(std::move(name)));
    // A child gets the same type of transform as its parent, so objects below a RectTransform have
    // one too. Attach() calls no OnCreated() for this first transform, which waits until the
    // object is activated.
    object->Attach(parent ? parent->transform->GetType() : Transform::StaticType());
    return object;
}

void SceneObject::SetActive(bool value) {
    active = value;
    // An object that is being deactivated can't activate itself in OnDisabled(): the value is only stored.
    if (disabling > 0 && !isActiveInHierarchy) return;
    FollowSwitches();
}

void SceneObject::FollowSwitches() {
    // DestroyNow() has already cleared the activity, and nothing may switch it on again.
    if (isEnding) return;
    const bool isSceneOpen = scene && scene->IsOpen();
    // A root in the scene of the templates gets false here, and its descendants inherit that.
    const bool value = active && (parent ? parent->isActiveInHierarchy : isSceneOpen);
    if (value == isActiveInHierarchy) return;
    // Sets all flags before any hook runs, so that every hook sees the final state of the whole tree.
    std::vector<Component*> affected;
    SpreadActivity(value, affected);
    // A hook may destroy components that are still in this list. Their memory remains until the
    // graveyard frees it, and their FollowSwitches() returns because they are no longer alive.
    for (Component* component : affected) component->FollowSwitches();
}

void SceneObject::SpreadActivity(bool value, std::vector<Component*>& affected) {
    isActiveInHierarchy = value;
    if (!value) ++deactivations;
    // The object's own components come before those of its children, so parents get their hooks
    // first.
    for (const auto& component : components) affected.push_back(component.get());
    // An inactive child shields everything below it. A child that already has the value is skipped
    // with its branch.
    for (const auto& child : children)
        if (child->active && !child->isEnding && child->isActiveInHierarchy != value)
            child->SpreadActivity(value, affected);
}

Component& SceneObject::Attach(const Type& type) {
    if (!type.create || !type.Is(Component::StaticType()))
        throw std::invalid_argument(fmt::format("{} can't be added to an object", type.fullName));
    // The nested call replaces a plain Transform first, so the new component finds its rectangle
    // from the start.
    if (type.needsRect && !As<RectTransform>(transform)) Attach(RectTransform::StaticType());
    // Asking for a Transform on an object with a RectTransform returns the existing one, as the
    // derived type fulfils the request.
    if (transform && type.Is(Transform::StaticType()) && transform->GetType().Is(type)) return *transform;
    std::unique_ptr<Component> owned(static_cast<Component*>(type.create().release()));
    Component& component = *owned;
    component.object = this;
    Engine::Get().components.Add(component);
    if (auto* place = type.Is(Transform::StaticType()) ? static_cast<Transform*>(&component) : nullptr) {
        // An object has only one transform, so a RectTransform replaces the plain Transform.
        if (transform) {
            // Carries the placement over, so that the replacement doesn't reset it.
            place->position = transform->position;
            place->rotation = transform->rotation;
            place->scale = transform->scale;
            transform->End();
            // The transform is the first component, so the new one takes over that slot. The old
            // one was ended just before, which took it out of the lists, and it stays in memory
            // for callers that still use it.
            Engine::Get().graveyard.Bury(std::exchange(components.front(), std::move(owned)));
            transform = place;
            // Lets the replacement catch up with OnCreated() and OnEnabled() if the object is
            // already active.
            place->FieldsSet();
        } else {
            components.insert(components.begin(), std::move(owned));
            transform = place;
        }
        // Collected first, because OnRectSizeChanged() may add or remove children.
        std::vector<Transform*> below;
        for (const auto& child : children) below.push_back(child->transform);
        for (Transform* child : below) child->FollowParent();
    } else {
        components.push_back(std::move(owned));
    }
    return component;
}

Component& SceneObject::AddComponent(const Type& type) {
    Component& component = Attach(type);
    // If the object is active, OnCreated() and OnEnabled() run before this function returns.
    // OnStart() waits for ComponentLists.
    component.FollowSwitches();
    return component;
}

SceneObject::Owned* SceneObject::GetSiblings() const {
    if (parent) return &parent->children;
    return scene ? &scene->roots : nullptr;
}

std::unique_ptr<SceneObject> SceneObject::Detach() {
    // The object must have a parent or a scene, as there is no list to take it from otherwise.
    Owned& siblings = *GetSiblings();
    const auto place = siblings.begin() + GetSiblingIndex();
    auto self = std::move(*place);
    siblings.erase(place);
    // Until Link() is called the object belongs nowhere, and only the returned pointer keeps it in
    // existence.
    parent = nullptr;
    scene = nullptr;
    return self;
}

void SceneObject::Link(std::unique_ptr<SceneObject> self, SceneObject* newParent, Scene* newScene) {
    parent = newParent;
    // Only roots store their scene. Others find it through their root, so moving a branch needs no
    // update of its descendants.
    scene = newParent ? nullptr : newScene;
    // GetSiblings() reads the parent and scene set above, so this has to come last.
    GetSiblings()->push_back(std::move(self));
}

void SceneObject::PutBelow(std::unique_ptr<SceneObject> self, SceneObject* newParent, Scene* newScene) {
    Link(std::move(self), newParent, newScene);
    // FollowParent() may leave a rectangle's local position as it is, but its world position has changed.
    transform->Invalidate();
    transform->FollowParent();
}

void SceneObject::MoveBelow(SceneObject* newParent, bool keepWorld) {
    if (newParent == parent || isEnding) return;
    // An object below itself or its own descendant would form a ring that no scene owns.
    if (newParent && (newParent == this || newParent->IsBelow(*this) || !IsAlive(newParent->GetHandle())))
        return;
    // World values and scene are read before Detach(), because both depend on the old parent.
    const auto position = transform->GetPosition();
    const auto rotation = transform->GetRotation();
    const auto scale = transform->GetScale();
    Scene* const oldScene = GetScene();
    SceneObject* const oldParent = parent;

    PutBelow(Detach(), newParent, oldScene);
    if (keepWorld) {
        transform->SetPosition(position);
        transform->SetRotation(rotation);
        transform->SetScale(scale);
    }
    if (oldParent) oldParent->TellChildrenChanged();
    if (newParent) newParent->TellChildrenChanged();
    // Comes before TellParentChanged(), so that components created by this move are told too.
    // TellHook() skips those without OnCreated().
    FollowSwitches();
    TellParentChanged();
}

size_t SceneObject::GetSiblingIndex() const {
    const Owned* siblings = GetSiblings();
    if (!siblings) return 0;
    return std::ranges::find(*siblings, this, &std::unique_ptr<SceneObject>::get) - siblings->begin();
}

void SceneObject::SetSiblingIndex(size_t index) {
    Owned* siblings = GetSiblings();
    if (!siblings) return;
    const auto from = siblings->begin() + GetSiblingIndex();
    // An index that is too large means the last place. The list contains this object, so its size
    // is at least 1.
    const auto to = siblings->begin() + std::min(index, siblings->size() - 1);
    if (from == to) return;
    // Shifts only the objects in between: in [A, B, C, D], moving A to 2 gives [B, C, A, D], and
    // moving D to 1 gives [A, D, B, C].
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    if (parent) parent->TellChildrenChanged();
}

SceneObject* SceneObject::FindChild(std::string_view path) const {
    const auto slash = path.find('/');
    const auto first = path.substr(0, slash);
    for (const auto& child : children) {
        if (child->name != first) continue;
        if (slash == std::string_view::npos) return child.get();
        // Goes on with the next child of the same name if this one lacks the rest of the path. For
        // "A/B", a second A is searched when the first has no B.
        if (SceneObject* found = child->FindChild(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

SceneObject* SceneObject::FindDeepChild(std::string_view path) const {
    // A match from this object's direct children wins over one further down. After that, each
    // child's whole branch is searched before the next child.
    if (SceneObject* own = FindChild(path)) return own;
    for (const auto& child : children)
        if (SceneObject* found = child->FindDeepChild(path)) return found;
    return nullptr;
}

bool SceneObject::IsBelow(const SceneObject& other) const {
    // Starts at the parent, so an object isn't below itself.
    for (const SceneObject* object = parent; object; object = object->parent)
        if (object == &other) return true;
    return false;
}

Scene* SceneObject::GetScene() const {
    const SceneObject* root = this;
    while (root->parent) root = root->parent;
    return root->scene;
}

bool SceneObject::IsTemplate() const {
    const Scene* own = GetScene();
    return own && own->GetKind() == Scene::Kind::Templates;
}

std::string SceneObject::GetPath() const { return parent ? parent->GetPath() + '/' + name : name; }

void SceneObject::TellChildrenChanged() {
    TellHook(*this, Hook::ChildrenChanged, [](Component& component) { component.OnChildrenChanged(); });
}

void SceneObject::TellParentChanged() {
    // Collected first, because hooks may move or destroy objects. TellHook() skips components that
    // have ended meanwhile.
    std::vector<SceneObject*> tree;
    CollectTree(tree);
    for (SceneObject* object : tree) {
        TellHook(*object, Hook::ParentChanged, [](Component& component) { component.OnParentChanged(); });
        TellHook(*object, Hook::CanvasGroupChanged,
                 [](Component& component) { component.OnCanvasGroupChanged(); });
    }
}

void SceneObject::CollectTree(std::vector<SceneObject*>& tree) {
    // Each object comes before its descendants, an order that the hooks of TellParentChanged() and
    // DestroyNow() follow.
    tree.push_back(this);
    for (const auto& child : children) child->CollectTree(tree);
}

void SceneObject::End() {
    // Takes the components out of ComponentLists now, although their memory is freed later.
    for (const auto& component : components) component->End();
    for (const auto& child : children) child->End();
    EndLife();
}

void Destroy(SceneObject* object, float delay) {
    // Only queues the object. Its hooks run when CarryOut() finds the wish due, even with a delay
    // of 0.
    if (object) Engine::Get().graveyard.Request(*object, delay);
}
void Destroy(Component* component, float delay) {
    if (component) Engine::Get().graveyard.Request(*component, delay);
}

void DestroyNow(SceneObject* object) {
    // A hook that destroys its own object again ends here, because the flag is already set.
    if (!object || object->isEnding || !Object::IsAlive(object->GetHandle())) return;
    std::vector<SceneObject*> doomed;
    object->CollectTree(doomed);
    // Includes components of inactive objects, because their OnDisabled() may not have run yet.
    std::vector<Component*> affected;
    for (SceneObject* one : doomed) {
        // The whole branch is marked before any hook runs, so that no hook can activate a part of
        // it again.
        one->isEnding = true;
        if (std::exchange(one->isActiveInHierarchy, false)) ++one->deactivations;
        for (const auto& component : one->components) affected.push_back(component.get());
    }
    for (Component* component : affected) component->FollowSwitches();

    // A separate loop, so that each OnDisabled() of the branch has run before the first
    // OnDestroyed().
    for (SceneObject* one : doomed) {
        // Hooks may add components during the loop. Their OnCreated() is never called, so they are skipped.
        for (size_t i = 0; i < one->components.size(); ++i) {
            Component& component = *one->components[i];
            // Also skips a component whose own destruction is already under way, which would
            // otherwise get OnDestroyed() twice.
            if (!component.isCreated || std::exchange(component.isEnding, true)) continue;
            CallHook(component, [&] { component.OnDestroyed(); });
        }
    }
    // Destroys objects that hooks have added as children.
    for (SceneObject* one : doomed) {
        // DestroyNow() removes the child from the list, so the next one moves to the same index.
        // The index only advances past children that stay.
        for (size_t i = 0; i < one->children.size();) {
            SceneObject& child = *one->children[i];
            if (child.isEnding || !Object::IsAlive(child.GetHandle()))
                ++i;
            else
                DestroyNow(&child);
        }
    }

    // A hook may have destroyed a parent, and this object with it.
    if (!Object::IsAlive(object->GetHandle())) return;
    // Read before Detach(), which clears it. The parent is told at the end, when the object is no
    // longer among its children.
    SceneObject* const parent = object->parent;
    auto owned = object->Detach();
    object->End();
    Engine::Get().graveyard.Bury(std::move(owned));
    if (parent) parent->TellChildrenChanged();
}

void DestroyNow(Component* component) {
    if (!component || component->isEnding || !Object::IsAlive(component->GetHandle())) return;
    SceneObject& object = *component->object;
    if (object.isEnding) return;  // destroyed with its object
    if (component == object.transform) {
        LogError(fmt::format("{}: an object can't be without its transform", object.GetPath()));
        return;
    }
    // With this flag set, FollowSwitches() can still call OnDisabled(), but neither creates nor
    // enables the component.
    component->isEnding = true;
    component->FollowSwitches();
    if (component->isCreated) CallHook(*component, [component] { component->OnDestroyed(); });
    // The hooks may have destroyed the whole object.
    if (!Object::IsAlive(component->GetHandle())) return;
    // Searched only after the hooks, which may have added or removed other components and moved
    // this one.
    const auto place = std::ranges::find(object.components, component, &std::unique_ptr<Component>::get);
    component->End();
    auto owned = std::move(*place);
    object.components.erase(place);
    Engine::Get().graveyard.Bury(std::move(owned));
}

}  // namespace engine

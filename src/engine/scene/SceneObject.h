#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

class Copier;
class Scene;
class Transform;
class TreeCopy;

// Whether a search also looks at inactive objects.
enum class Look { ActiveOnly, InactiveToo };

// A parent as a parameter: an object, one of its components, a Ref to either, or null.
class Parent {
public:
    Parent(std::nullptr_t = nullptr) {}
    Parent(SceneObject* object) : object(object) {}
    Parent(const Component* component) : object(component ? &component->GetSceneObject() : nullptr) {}
    template <class T>
    Parent(const Ref<T>& link) : Parent(link.Get()) {}

    SceneObject* Get() const { return object; }

private:
    SceneObject* object = nullptr;
};

// A node of the scene with a name, a transform, components and children. Its parent or its scene owns it.
class SceneObject final : public Object {
public:
    using Owned = std::vector<std::unique_ptr<SceneObject>>;

    // Creates an object below the parent, or else in the last loaded scene. Its transform has the same type
    // as the parent's.
    static SceneObject& Create(std::string name, Parent parent = {});

    std::string name;
    // The number of the layer, by which cameras and rays select objects. Children have their own layers.
    uint8_t layer = 0;

    // Activates or deactivates the object. Hooks on the object and all its children run immediately.
    void SetActive(bool value);
    bool IsActive() const { return active; }
    // Whether the object and all its parents are active, in an open scene.
    bool IsActiveInHierarchy() const { return isActiveInHierarchy; }
    // How often the object has become inactive. A change means that it was inactive meanwhile.
    uint32_t GetDeactivations() const { return deactivations; }

    Transform& GetTransform() const { return *transform; }

    // Adds a component, and immediately runs its OnCreated and OnEnabled hooks.
    template <class T>
    T& AddComponent() {
        return static_cast<T&>(AddComponent(TypeOf<T>()));
    }
    Component& AddComponent(const Type& type);
    const std::vector<std::unique_ptr<Component>>& GetComponents() const { return components; }

    // Searches for a T, which may be a base class or an interface. "Above" and "Below" include the object.
    template <class T>
    T* FindComponent() const {
        for (const auto& component : components)
            if (T* found = As<T>(component.get())) return found;
        return nullptr;
    }
    template <class T>
    T* FindComponentAbove(Look look = Look::ActiveOnly) const {
        for (const SceneObject* object = this; object; object = object->parent)
            if (T* found = object->IsSeen(look) ? object->FindComponent<T>() : nullptr) return found;
        return nullptr;
    }
    template <class T>
    T* FindComponentBelow(Look look = Look::ActiveOnly) const {
        if (!IsSeen(look)) return nullptr;
        if (T* found = FindComponent<T>()) return found;
        for (const auto& child : children)
            if (T* found = child->FindComponentBelow<T>(look)) return found;
        return nullptr;
    }
    // Returns the nearest component first.
    template <class T>
    std::vector<T*> FindComponentsAbove(Look look = Look::ActiveOnly) const {
        std::vector<T*> found;
        for (const SceneObject* object = this; object; object = object->parent)
            if (object->IsSeen(look)) object->Collect(found);
        return found;
    }
    // Searches depth first.
    template <class T>
    std::vector<T*> FindComponentsBelow(Look look = Look::ActiveOnly) const {
        std::vector<T*> found;
        CollectBelow(found, look);
        return found;
    }

    SceneObject* GetParent() const { return parent; }
    // Without a parent the object becomes a root of its scene. A parent below the object itself is ignored.
    void SetParent(Parent newParent, bool keepWorld = true) { MoveBelow(newParent.Get(), keepWorld); }
    const Owned& GetChildren() const { return children; }
    size_t GetSiblingIndex() const;
    // An index past the end makes the object the last.
    void SetSiblingIndex(size_t index);
    bool IsBelow(const SceneObject& other) const;
    // Finds an object by its name, or by names with slashes between them. Returns null if there is none.
    SceneObject* FindChild(std::string_view path) const;
    // Like FindChild(), at any depth: searches the object's children first, and then below each child.
    SceneObject* FindDeepChild(std::string_view path) const;

    // The scene of the object's root, or null while the object is being built.
    Scene* GetScene() const;
    // Whether the object is part of a loaded template, and therefore never runs.
    bool IsTemplate() const;
    // The names from the root down, for messages.
    std::string GetPath() const;

    void FieldsSet() override { FollowSwitches(); }

private:
    friend class Component;
    friend class Resources;
    friend class Scenes;
    friend class TemplateBuilder;
    friend class TreeCopy;
    friend void DestroyNow(SceneObject* object);
    friend void DestroyNow(Component* component);
    friend SceneObject& InstantiateObject(const SceneObject* original, SceneObject* parent, bool keepWorld);
    friend Component& InstantiateWith(const Component* original, SceneObject* parent, bool keepWorld);

    explicit SceneObject(std::string name) : name(std::move(name)) {}

    bool IsSeen(Look look) const { return look == Look::InactiveToo || isActiveInHierarchy; }
    template <class T>
    void Collect(std::vector<T*>& found) const {
        for (const auto& component : components)
            if (T* match = As<T>(component.get())) found.push_back(match);
    }
    template <class T>
    void CollectBelow(std::vector<T*>& found, Look look) const {
        if (!IsSeen(look)) return;
        Collect(found);
        for (const auto& child : children) child->CollectBelow(found, look);
    }

    // Creates an object whose transform has the same type as the parent's.
    static std::unique_ptr<SceneObject> Make(std::string name, const SceneObject* parent = nullptr);
    // Adds the component without running its hooks.
    Component& Attach(const Type& type);
    void FollowSwitches();
    void SpreadActivity(bool value, std::vector<Component*>& affected);
    void MoveBelow(SceneObject* newParent, bool keepWorld);
    Owned* GetSiblings() const;
    std::unique_ptr<SceneObject> Detach();
    void PutBelow(std::unique_ptr<SceneObject> self, SceneObject* newParent, Scene* newScene);
    // Like PutBelow, without notifying the transform.
    void Link(std::unique_ptr<SceneObject> self, SceneObject* newParent, Scene* newScene);
    static SceneObject& Place(TreeCopy& copy, const SceneObject& original, SceneObject* parent,
                              bool keepWorld);
    void TellChildrenChanged();
    void TellParentChanged();
    void CollectTree(std::vector<SceneObject*>& tree);
    void End();

    SceneObject* parent = nullptr;
    Scene* scene = nullptr;  // set for root objects only
    Owned children;
    std::vector<std::unique_ptr<Component>> components;
    Transform* transform = nullptr;  // the first component
    bool active = true;
    bool isActiveInHierarchy = false;
    bool isEnding = false;
    int disabling = 0;  // how many OnDisabled hooks of its components are running
    uint32_t deactivations = 0;

    ENGINE_CLASS(SceneObject, (Object), (name, active, layer, SetActive))
};

// Returns the found object itself if it is a T, or a scene object's component of this type, or null.
template <class T>
T* Pick(Object& found) {
    if constexpr (!std::is_same_v<T, SceneObject> && !std::is_same_v<T, Object>)
        if (auto* object = As<SceneObject>(&found)) return object->FindComponent<T>();
    return As<T>(&found);
}

// Requests the destruction of a component, or of an object with all its children. They are destroyed late in
// the frame in which the delay (in scaled seconds) has passed. Null is ignored, also by DestroyNow().
void Destroy(SceneObject* object, float delay = 0);
void Destroy(Component* component, float delay = 0);
// Destroys an object or component immediately. Its memory stays until no callback can be running in it.
void DestroyNow(SceneObject* object);
void DestroyNow(Component* component);

SceneObject& InstantiateObject(const SceneObject* original, SceneObject* parent, bool keepWorld);
Component& InstantiateWith(const Component* original, SceneObject* parent, bool keepWorld);
// Copies an object of a template or of a scene with all its children. References inside the original lead
// into the copy. For a component, its object is copied, and the component of the copy returned. With
// keepWorld, the copy keeps the original's position in the world instead of its local one.
template <class T>
T& Instantiate(const T* original, Parent parent = {}, bool keepWorld = false) {
    if constexpr (std::is_same_v<T, SceneObject>)
        return InstantiateObject(original, parent.Get(), keepWorld);
    else
        return static_cast<T&>(InstantiateWith(original, parent.Get(), keepWorld));
}

template <class T>
T& Instantiate(const Ref<T>& original, Parent parent = {}, bool keepWorld = false) {
    return Instantiate(&*original, parent, keepWorld);
}
template <class T>
void Destroy(const Ref<T>& target, float delay = 0) {
    Destroy(target.Get(), delay);
}
template <class T>
void DestroyNow(const Ref<T>& target) {
    DestroyNow(target.Get());
}

}  // namespace engine

#pragma once

#include <array>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

enum class Loaded { ActiveOnly, InactiveToo, TemplatesToo };

// Lists every component by its type, and the running ones by the hooks that are called in each frame.
class ComponentLists {
public:
    void Add(Component& component);
    void Remove(Component& component);
    // These two are called when a component starts or stops running.
    void Enter(Component& component);
    void Leave(Component& component);

    // Starts new components, including those that OnStart hooks add.
    void RunStarts();
    // Immediately calls OnStart() of a running component, unless already called. Doesn't catch exceptions.
    static void Start(Component& component);
    void RunFixedUpdates();
    void RunUpdates();
    // Updates animators, particles, virtual cameras and billboards.
    void RunAnimations();
    void RunLateUpdates();
    // Calls a hook on the components of all active objects, except on those whose OnCreated() hasn't run yet.
    void Tell(Hook hook, void (Component::*call)(bool), bool value);

    // All components of a type in the open scenes, oldest first; T may be a base class or an interface.
    template <class T>
    std::vector<T*> Find(Loaded loaded = Loaded::ActiveOnly) const {
        std::vector<T*> found;
        for (Component* component :
             Select(loaded, [](Component& example) { return As<T>(&example) != nullptr; }))
            found.push_back(As<T>(component));
        return found;
    }
    std::vector<SceneObject*> FindObjects(std::string_view name, Loaded loaded = Loaded::ActiveOnly) const;
    // Describes the component's field at this address for messages, or returns an empty string.
    std::string DescribeField(const void* address) const;

private:
    enum Place { ByType, Updates, Animations, Simulations, Aims, Faces, LateUpdates, FixedUpdates, Count };

    // Removed components leave a null entry, so that a list may change while it is iterated.
    struct List {
        std::vector<Component*> components;
        bool hasHoles = false;
    };

    std::vector<Component*> Select(Loaded loaded, bool (*isWanted)(Component& example)) const;
    void Run(Place place, void (Component::*hook)());

    std::vector<std::vector<Component*>> byType;  // by the type's number
    std::array<List, Count> running;
    std::vector<Ref<Component>> unstarted;
};

}  // namespace engine

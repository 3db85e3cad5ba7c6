/*
 * Indexes components in two ways: by type number for searches and broadcasts, and by frame hook
 * for the components that are running. A component remembers its own position in these lists, so
 * it can be taken out without a search. Add() and Remove() bracket its life, while Enter() and
 * Leave() follow its running state in between. RunStarts() and Run() walk the lists and call hooks
 * through CallHook(), so one that throws doesn't stop the rest. Leaving a frame list only writes
 * null, and the next Run() of that list closes the gaps.
 */
#include "engine/scene/ComponentLists.h"

#include <fmt/format.h>

#include <algorithm>
#include <boost/core/demangle.hpp>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/Hooks.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Transform.h"

namespace engine {

void FailNone(const std::type_info& pointer, const void* ref) {
    std::string name = boost::core::demangle(pointer.name());
    // The star has to be stripped first: "engine::Sprite const*" becomes "engine::Sprite const"
    // and then "engine::Sprite".
    for (const std::string_view addition : {"*", " const"})
        if (name.ends_with(addition)) name.resize(name.size() - addition.size());
    const std::string field = Engine::Get().components.DescribeField(ref);
    // Keeps the text after the last colon. Without a colon, rfind() returns npos, and npos + 1 is
    // 0, so the whole name stays.
    throw std::logic_error(fmt::format("A Ref to a {} is null{}{}", name.substr(name.rfind(':') + 1),
                                       field.empty() ? "" : ": ", field));
}

void LogHookError(const Component& component, std::string_view error) {
    Engine::Get().LogFrameError(
        fmt::format("{}, {}: {}", component.GetSceneObject().GetPath(), component.GetType().name, error));
}

void LogHandlerError(const Object* owner, std::string_view error) {
    // The cast of a null owner gives null, so an error without an owner is logged without a path.
    if (const auto* const component = dynamic_cast<const Component*>(owner))
        LogHookError(*component, error);
    else
        Engine::Get().LogFrameError(error);
}

void ComponentLists::Add(Component& component) {
    const auto number = component.GetType().number;
    if (number >= byType.size()) byType.resize(number + 1);
    // Remove() uses this copy instead of GetType(), because End() also runs in ~Component(), when
    // the derived part of the object is already gone.
    component.listedType = number;
    component.places[ByType] = static_cast<uint32_t>(byType[number].size());
    byType[number].push_back(&component);
}

void ComponentLists::Remove(Component& component) {
    Leave(component);
    auto& list = byType[component.listedType];
    // Fills the gap with the last entry: removing B from [A, B, C] moves C to place 1 and leaves
    // [A, C]. If the component is itself the last, both assignments change nothing.
    list.back()->places[ByType] = component.places[ByType];
    list[component.places[ByType]] = list.back();
    list.pop_back();
}

void ComponentLists::Enter(Component& component) {
    const Type& type = component.GetType();
    component.isListed = true;
    // Without a Start hook there is nothing to wait for, and Run() would skip the component until
    // the flag is set. One that is disabled and enabled again before its start is listed twice
    // here, but Start() calls OnStart() only once.
    if (!component.isStarted) {
        if (type.Has(Hook::Start))
            unstarted.push_back(&component);
        else
            component.isStarted = true;
    }
    static constexpr std::pair<Hook, Place> frameHooks[] = {{Hook::Update, Updates},
                                                            {Hook::Animate, Animations},
                                                            {Hook::Simulate, Simulations},
                                                            {Hook::Aim, Aims},
                                                            {Hook::Face, Faces},
                                                            {Hook::LateUpdate, LateUpdates},
                                                            {Hook::FixedUpdate, FixedUpdates}};
    for (const auto& [hook, place] : frameHooks) {
        if (!type.Has(hook)) continue;
        component.places[place] = static_cast<uint32_t>(running[place].components.size());
        running[place].components.push_back(&component);
    }
}

void ComponentLists::Leave(Component& component) {
    // Remove() calls this even if the component has already left, so a repeated call must do
    // nothing.
    if (!std::exchange(component.isListed, false)) return;
    for (auto& list : running) {
        // The difference of the pointers is the Place of the list. Places of hooks that the type
        // lacks are still 0, which may be another component's entry, so the entry is compared
        // before it is cleared.
        const auto place = component.places[&list - running.data()];
        if (place >= list.components.size() || list.components[place] != &component) continue;
        list.components[place] = nullptr;
        list.hasHoles = true;
    }
}

void ComponentLists::RunStarts() {
    // The size is read again in each round, because OnStart() may append components. The Ref is
    // null if the component was destroyed while it waited.
    for (size_t i = 0; i < unstarted.size(); ++i) {
        Component* component = unstarted[i].Get();
        if (component) CallHook(*component, [component] { Start(*component); });
    }
    unstarted.clear();
}

// The flag is set before the call, so neither a nested call nor an exception leads to a second
// OnStart().
void ComponentLists::Start(Component& component) {
    // A component that was disabled meanwhile is started when it is enabled again.
    if (component.isRunning && !std::exchange(component.isStarted, true)) component.OnStart();
}

void ComponentLists::Run(Place place, void (Component::*hook)()) {
    auto& [components, hasHoles] = running[place];
    // Components that these hooks enable are skipped until the next call of Run().
    const size_t count = components.size();
    // Access by index survives a reallocation when a hook makes components enter this list. Those
    // that leave meanwhile have become null and are skipped.
    for (size_t i = 0; i < count; ++i) {
        Component* component = components[i];
        if (component && component->isStarted) CallHook(*component, [=] { (component->*hook)(); });
    }
    // Entries move only after the loop, since its indices would shift otherwise. Closing [A, null,
    // C] keeps the order and changes the place of C from 2 to 1, which Leave() relies on.
    if (!std::exchange(hasHoles, false)) return;
    std::erase(components, nullptr);
    for (size_t i = 0; i < components.size(); ++i) components[i]->places[place] = static_cast<uint32_t>(i);
}

void ComponentLists::RunFixedUpdates() { Run(FixedUpdates, &Component::OnFixedUpdate); }
void ComponentLists::RunUpdates() { Run(Updates, &Component::OnUpdate); }
void ComponentLists::RunAnimations() {
    Run(Animations, &Component::OnAnimate);
    Run(Simulations, &Component::OnSimulate);
    Run(Aims, &Component::OnAim);
    Run(Faces, &Component::OnFace);
}
void ComponentLists::RunLateUpdates() { Run(LateUpdates, &Component::OnLateUpdate); }

void ComponentLists::Tell(Hook hook, void (Component::*call)(bool), bool value) {
    // Refs are collected first, because a hook may create or destroy components and so change
    // byType. A type without any component so far may have a number beyond the end of byType.
    std::vector<Ref<Component>> told;
    for (const Type* type : Type::GetAll())
        if (type->Has(hook) && type->number < byType.size())
            for (Component* component : byType[type->number]) told.push_back(component);
    for (const auto& component : told)
        if (component && component->isCreated && component->GetSceneObject().IsActiveInHierarchy())
            CallHook(*component, [&] { (component.Get()->*call)(value); });
}

std::vector<Component*> ComponentLists::Select(Loaded loaded, bool (*isWanted)(Component& example)) const {
    std::vector<Component*> found;
    for (const auto& list : byType) {
        // A list holds components of one type, so its first entry answers for all of them.
        if (list.empty() || !isWanted(*list.front())) continue;
        std::ranges::copy_if(list, std::back_inserter(found), [loaded](const Component* component) {
            const SceneObject& object = component->GetSceneObject();
            if (loaded == Loaded::ActiveOnly) return object.IsActiveInHierarchy();
            // An object that isn't in a scene yet is left out, even with TemplatesToo.
            const Scene* scene = object.GetScene();
            return scene && (loaded == Loaded::TemplatesToo || scene->IsOpen());
        });
    }
    // The result is grouped by type until here, and Remove() changes the order within a type.
    std::ranges::sort(found, {}, &Component::GetInstanceId);
    return found;
}

std::vector<SceneObject*> ComponentLists::FindObjects(std::string_view name, Loaded loaded) const {
    std::vector<SceneObject*> found;
    // Goes through the transforms because Make() gives each object one.
    for (Transform* transform : Find<Transform>(loaded))
        if (transform->GetSceneObject().name == name) found.push_back(&transform->GetSceneObject());
    return found;
}

std::string ComponentLists::DescribeField(const void* address) const {
    // Only the nearest component before the address can contain it.
    constexpr std::less<const void*> isBefore;
    // Ends as the component with the highest address below the given one: with components at 1000
    // and 2000, address 2010 leads to the second. An address that matches none of its fields, such
    // as that of a local Ref, gives an empty string.
    Component* owner = nullptr;
    for (const auto& list : byType)
        for (Component* component : list)
            if (isBefore(component, address) && isBefore(owner, component)) owner = component;
    if (owner)
        for (const Field& field : owner->GetType().fields)
            if (field.find(owner) == address)
                return fmt::format("{}.{} in {}", owner->GetType().name, field.name,
                                   owner->GetSceneObject().GetPath());
    return {};
}

}  // namespace engine

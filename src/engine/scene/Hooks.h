#pragma once

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void LogHookError(const Component& component, std::string_view error);

// Calls code of a component and logs its exceptions.
template <class Call>
void CallHook(const Component& component, const Call& call) {
    Guard(call, [&component](std::string_view error) { LogHookError(component, error); });
}

// Calls a hook on the components of an object, except on those whose OnCreated() hasn't run yet.
template <class Call>
void TellHook(const SceneObject& object, Hook hook, const Call& call) {
    // Collected first, because a hook may add or remove components.
    std::vector<Component*> told;
    for (const auto& component : object.GetComponents())
        if (component->IsCreated() && component->GetType().Has(hook)) told.push_back(component.get());
    for (Component* component : told)
        if (Object::IsAlive(component->GetHandle())) CallHook(*component, [&] { call(*component); });
}

}  // namespace engine

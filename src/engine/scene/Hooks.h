#pragma once

#include <exception>

#include "engine/scene/SceneObject.h"

namespace engine {

void LogHookError(const Component& component, const std::exception* error);

// Calls code of a component; what it throws is logged.
template <class Call>
void CallHook(const Component& component, const Call& call) {
    try {
        call();
    } catch (const std::exception& error) {
        LogHookError(component, &error);
    } catch (...) {
        LogHookError(component, nullptr);
    }
}

// Calls a hook of the object's own created components that override it.
template <class Call>
void TellHook(const SceneObject& object, Hook hook, const Call& call) {
    const auto& components = object.GetComponents();
    for (size_t i = 0; i < components.size(); ++i) {
        Component& component = *components[i];
        if (component.IsCreated() && component.GetType().Has(hook))
            CallHook(component, [&] { call(component); });
    }
}

}  // namespace engine

#include "engine/scene/Component.h"

#include "engine/Engine.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/Hooks.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Component);

Transform& Component::GetTransform() const { return object->GetTransform(); }

void Component::SetEnabled(bool value) {
    enabled = value;
    FollowSwitches();
}

bool Component::IsActive() const { return enabled && object && object->IsActiveInHierarchy(); }

void Component::FieldsSet() {
    OnFieldsLoaded();
    FollowSwitches();
}

void Component::FollowSwitches() {
    if (!object || !IsAlive(GetHandle())) return;
    if (!isCreated && !isEnding && object->IsActiveInHierarchy()) {
        isCreated = true;
        CallHook(*this, [this] { OnCreated(); });
        if (!IsAlive(GetHandle())) return;
        // Lets the component check the canvas groups of its parents, which may already be switched off.
        if (GetType().Has(Hook::CanvasGroupChanged)) CallHook(*this, [this] { OnCanvasGroupChanged(); });
    }
    // The hook may have enabled or disabled the component or its object.
    const bool shouldRun = IsActive() && !isEnding;
    if (shouldRun == isRunning) return;
    isRunning = shouldRun;
    auto& lists = Engine::Get().components;
    if (isRunning) {
        lists.Enter(*this);
        CallHook(*this, [this] { OnEnabled(); });
    } else {
        lists.Leave(*this);
        ++object->disabling;
        CallHook(*this, [this] { OnDisabled(); });
        --object->disabling;
    }
}

void Component::End() {
    if (object && IsAlive(GetHandle())) Engine::Get().components.Remove(*this);
    EndLife();
}

}  // namespace engine

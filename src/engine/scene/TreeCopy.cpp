/*
 * Copies a tree of objects in passes. Add() builds the objects and components and registers each
 * original with its copy, CopyFields() then fills in the fields, and TellFieldsSet() runs the
 * hooks. Place() keeps this order and links the copy to its parent between the last two passes.
 * Both Instantiate functions reject null and leave the rest to Place().
 */
#include "engine/scene/TreeCopy.h"

#include <stdexcept>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Hooks.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Transform.h"

namespace engine {

std::unique_ptr<SceneObject> TreeCopy::Add(const SceneObject& original) {
    std::unique_ptr<SceneObject> copy(new SceneObject(original.name));
    copy->active = original.active;
    copy->layer = original.layer;
    copier.Add(original, *copy);
    copy->components.reserve(original.components.size());
    for (const auto& component : original.components) {
        Component& added = copy->Attach(component->GetType());
        copier.Add(*component, added);
        components.emplace_back(component.get(), &added);
    }
    copy->children.reserve(original.children.size());
    for (const auto& child : original.children) {
        auto& added = copy->children.emplace_back(Add(*child));
        added->parent = copy.get();
    }
    return copy;
}

void TreeCopy::CopyFields() {
    // The whole tree is registered in the copier by now, so a field that refers to a later sibling
    // or its components can already be matched with the copy.
    for (const auto& [original, copy] : components)
        if (original) original->GetType().copyFields(*original, *copy, copier);
}

void TreeCopy::TellFieldsSet() {
    for (const auto& [original, copy] : components)
        if (Object::IsAlive(copy->GetHandle())) CallHook(*copy, [copy = copy] { copy->FieldsSet(); });
}

namespace {

[[noreturn]] void FailNothing() {
    const std::string& missing = Engine::Get().resources.GetLastMissing();
    throw std::invalid_argument(missing.empty()
                                    ? "There is nothing to copy"
                                    : "There is nothing to copy; \"" + missing + "\" wasn't found");
}

}  // namespace

SceneObject& InstantiateObject(const SceneObject* original, SceneObject* parent, bool keepWorld) {
    if (!original) FailNothing();
    TreeCopy copy;
    return SceneObject::Place(copy, *original, parent, keepWorld);
}

Component& InstantiateWith(const Component* original, SceneObject* parent, bool keepWorld) {
    if (!original) FailNothing();
    TreeCopy copy;
    SceneObject::Place(copy, original->GetSceneObject(), parent, keepWorld);
    // Add() registered this component with a copy that Attach() made from the same type, so the
    // cast fits.
    return static_cast<Component&>(*copy.Find(*original));
}

SceneObject& SceneObject::Place(TreeCopy& copy, const SceneObject& original, SceneObject* parent,
                                bool keepWorld) {
    auto owned = copy.Add(original);
    // Taken before Link() gets the ownership, because "owned" is given away there.
    SceneObject& object = *owned;
    copy.CopyFields();
    object.Link(std::move(owned), parent, &Engine::Get().scenes.GetLast());
    copy.TellFieldsSet();
    if (keepWorld) {
        // Set after linking, when the copy has its parent, and after the hooks, which may have
        // moved it.
        const Transform& place = original.GetTransform();
        object.transform->SetPosition(place.GetPosition());
        object.transform->SetRotation(place.GetRotation());
        object.transform->SetScale(place.GetScale());
    }
    if (parent) parent->TellChildrenChanged();
    object.FollowSwitches();
    return object;
}

}  // namespace engine

/*
 * Turns the field names in animation clips into writable targets and blends what several clips
 * want to write there. Bind() resolves a name and hands out an index, Add() gathers weighted
 * values under it, and Apply() writes the result and empties the sums for the next step. Indices
 * stay valid until Clear(), which also forgets the original values, so Reset() has to come first
 * if they are to be restored.
 */
#include "engine/animation/AnimatedFields.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "engine/scene/SceneObject.h"

namespace engine {

size_t AnimatedFields::Bind(SceneObject& root, const StateMachine::Move& move) {
    const auto isSame = [&](const Field& field) {
        return field.object == move.object && field.name == move.field;
    };
    const auto found = std::ranges::find_if(fields, isSame);
    // Clips that move the same field share one entry. Their values meet in one sum, and the
    // original isn't replaced by a value that is already animated.
    if (found != fields.end()) return static_cast<size_t>(found - fields.begin());

    Field field;
    field.object = move.object;
    field.name = move.field;
    SceneObject* const object = move.object == "." ? &root : root.FindDeepChild(move.object);
    if (!object)
        throw std::invalid_argument(fmt::format("{} has no object \"{}\" to move", root.name, move.object));
    const std::string_view name = move.field;
    if (name == "active") {
        field.active = object;
        field.original = object->IsActive();
    } else if (name.starts_with("angles.") && name.size() == 8 && name[7] >= 'x' && name[7] <= 'z') {
        field.angles = FindAngles(object->GetTransform());
        // "angles.y" gives 1, the index of y in degrees.
        field.axis = name[7] - 'x';
        field.original = field.angles->degrees[field.axis];
    } else {
        // "Image.color.w" is a field of the Image component, and "scale.x" one of the transform.
        const size_t dot = name.find('.');
        const Type* const type = Type::Find(name.substr(0, dot), Component::StaticType());
        Component* owner = &object->GetTransform();
        if (type) {
            const auto& all = object->GetComponents();
            const auto own =
                std::ranges::find_if(all, [&](const auto& one) { return one->GetType().Is(*type); });
            if (own == all.end())
                throw std::invalid_argument(
                    fmt::format("{} has no {} to move", object->GetPath(), type->name));
            owner = own->get();
        }
        // For "Image.color.w" the dot is at 5 and the binding gets "color.w"; "scale.x" is passed
        // on whole.
        field.binding.emplace(*owner, type ? name.substr(dot + 1) : name);
        field.original = field.binding->Get();
    }
    field.present = field.original;
    fields.push_back(std::move(field));
    return fields.size() - 1;
}

// Fields that rotate one object share its angles, because a quaternion can convert back to different ones.
std::shared_ptr<AnimatedFields::Angles> AnimatedFields::FindAngles(Transform& transform) const {
    for (const Field& field : fields)
        if (field.angles && field.angles->transform == &transform) return field.angles;
    return std::make_shared<Angles>(Angles{&transform, GetAngles(transform.GetLocalRotation())});
}

void AnimatedFields::Add(size_t field, float value, float weight) {
    fields[field].sum += value * weight;
    fields[field].weight += weight;
}

// 10 at weight 0.25 and 20 at 0.75 give 17.5. A field that a single clip moves at weight 0.2 still
// gets its full value, since 2 / 0.2 is 10. Fields without any weight are left alone.
void AnimatedFields::Apply() {
    for (Field& field : fields)
        if (const float weight = std::exchange(field.weight, 0.0f); weight > 0)
            Set(field, std::exchange(field.sum, 0.0f) / weight);
}

void AnimatedFields::Reset() {
    for (Field& field : fields) Set(field, field.original);
}

void AnimatedFields::Set(Field& field, double value) {
    // An unchanged value isn't written again, so a change made elsewhere stays until the animated
    // value differs.
    if (std::exchange(field.present, value) == value) return;
    if (field.binding) {
        field.binding->Set(value);
    } else if (field.active) {
        if (field.active->IsActive() != (value >= 0.5)) field.active->SetActive(value >= 0.5);
    } else if (field.angles && field.angles->transform) {
        // The other two axes come from the shared angles, so moving x and y in one step keeps
        // both.
        field.angles->degrees[field.axis] = static_cast<float>(value);
        field.angles->transform->SetLocalRotation(RotationFromAngles(field.angles->degrees));
    }
}

}  // namespace engine

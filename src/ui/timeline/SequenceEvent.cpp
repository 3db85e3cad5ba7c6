/*
 * Carries out method calls that are stored as data. An event invokes its actions in order; each
 * action finds its receiver from the target and the class in methodPath, then the method from the
 * rest of the path and the kind of the parameter. Both are looked up at each call, so a changed
 * target, path or parameter takes effect the next time.
 */
#include "ui/timeline/SequenceEvent.h"

#include <fmt/format.h>

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/types/Copier.h"
#include "engine/types/DataReader.h"

namespace ui::timeline {

namespace {

using engine::Argument;
using engine::ArgumentKind;
using engine::Data;

bool HasName(const engine::Type* type, std::string_view name) {
    for (; type; type = type->base)
        if (type->name == name) return true;
    return false;
}

}  // namespace

void SequenceParameter::ReadData(const Data& data, engine::DataReader& reader) {
    // Looked up before the kind is checked, because data with this field becomes a reference
    // whatever its kind. Data without it has to be a plain value or nothing.
    const Data* object = data.Find("object");
    if (object)
        value = engine::Ref<engine::Object>(reader.FindReference(
            *object, [](engine::Object& found) { return &found; }, "object"));
    else if (data.kind == Data::Kind::Whole)
        value = static_cast<int>(data.whole);
    else if (data.kind == Data::Kind::Real)
        value = static_cast<float>(data.real);
    else if (data.kind == Data::Kind::Text)
        value = data.text;
    else if (data.kind == Data::Kind::Flag)
        value = data.flag;
    else if (data.kind == Data::Kind::None)
        value = {};
    else
        engine::FailKind(data, "a number, a text, true or false, or an \"object\"");
}

void SequenceParameter::CopyData(const SequenceParameter& from, engine::Copier& copier) {
    value = from.value;
    // The plain copy still refers to the object of the source, so the copier gets to replace it.
    if (auto* object = std::get_if<engine::Ref<engine::Object>>(&value)) *object = copier.Find(*object);
}

engine::Object* SequenceAction::FindReceiver(engine::Object* given) const {
    // "Panel" for "Panel/Show", or the whole path if it has no slash. A scene object that is
    // itself of this class is the receiver; otherwise its first component of the class, or of one
    // derived from it, is.
    const std::string_view name = std::string_view(methodPath).substr(0, methodPath.find('/'));
    const auto* object = engine::As<engine::SceneObject>(given);
    if (!object || HasName(&object->GetType(), name)) return given;
    for (const auto& component : object->GetComponents())
        if (HasName(&component->GetType(), name)) return component.get();
    return nullptr;
}

const engine::Method* SequenceAction::FindMethod(const engine::Object& receiver) {
    const size_t slash = methodPath.find('/');
    const std::string_view name =
        slash == methodPath.npos ? std::string_view() : std::string_view(methodPath).substr(slash + 1);
    // The position in the variant serves as the kind, so ArgumentKind must list the types in the
    // same order as Argument.
    const auto kind = static_cast<ArgumentKind>(parameter.value.index());
    if (const engine::Method* method = receiver.GetType().FindMethod(name, kind)) return method;
    if (!std::exchange(isUnknown, true))
        engine::LogWarning(fmt::format("{} has no method {}", receiver.GetType().name, methodPath));
    return nullptr;
}

void SequenceAction::Invoke() {
    if (methodPath.empty()) return;
    engine::Object* const receiver = FindReceiver(target.Get());
    if (!receiver) return;
    if (const engine::Method* method = FindMethod(*receiver)) method->call(*receiver, parameter.value);
}

void SequenceAction::SetTarget(engine::Object* value) {
    if (target == value) return;
    const engine::Object* present = FindReceiver(target.Get());
    // A scene object is resolved here, so the target becomes its component. If there was no
    // receiver before, there is no class to compare and the new one is accepted.
    engine::Object* next = FindReceiver(value);
    // Clears the target if the new object is of another class, which may not have the method.
    target = present && next && &present->GetType() != &next->GetType() ? nullptr : next;
}

void SequenceEvent::Invoke() {
    for (SequenceAction& action : actions) action.Invoke();
}

}  // namespace ui::timeline

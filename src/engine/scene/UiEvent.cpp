#include "engine/scene/UiEvent.h"

#include <fmt/format.h>

#include "engine/scene/SceneObject.h"
#include "engine/types/Copier.h"
#include "engine/types/DataReader.h"

namespace engine {

namespace {

// The kinds of argument that a value can be, best first.
std::vector<size_t> ListArguments(const Data* data) {
    if (!data) return {0};
    switch (data->kind) {
        case Data::Kind::Whole:
            return {1, 2};
        case Data::Kind::Real:
            return {2};
        case Data::Kind::Text:
            return {3, 5};
        case Data::Kind::Flag:
            return {4};
        default:
            FailKind(*data, "a number, a text, true or false, or the name of an object");
    }
}

Argument ReadArgument(const Data* data, size_t kind, DataReader& reader) {
    switch (kind) {
        case 1:
            return static_cast<int>(data->whole);
        case 2:
            return static_cast<float>(data->real);
        case 3:
            return data->text;
        case 4:
            return data->flag;
        case 5:
            return Ref<Object>(&reader.FindReference(
                *data, [](Object& found) { return &found; }, "object"));
        default:
            return {};
    }
}

const Method* FindMethod(const Type& type, std::string_view className, std::string_view name,
                         const std::vector<size_t>& arguments) {
    const Type* wanted = &type;
    while (!className.empty() && wanted && wanted->name != className && wanted->fullName != className)
        wanted = wanted->base;
    if (!wanted) return nullptr;
    for (const size_t argument : arguments)
        if (const Method* method = type.FindMethod(name, argument)) return method;
    return nullptr;
}

}  // namespace

void UiEvent::RemoveAll() {
    wires.reset();
    added.Clear();
}

void UiEvent::Raise() const {
    const auto walked = wires;
    const auto later = added;
    if (walked)
        for (const Wire& wire : *walked)
            if (wire.target) wire.method->call(*wire.target, wire.argument);
    later.Raise();
}

UiEvent::Wire UiEvent::ReadWire(const Data& data, DataReader& reader) {
    const bool isShort = data.kind == Data::Kind::Text;
    if (!isShort && data.kind != Data::Kind::Map) FailKind(data, "a method or a map with target and method");
    for (const Data& item : data.items) {
        static constexpr std::string_view kParts[] = {"target", "method", "argument"};
        if (std::ranges::find(kParts, item.name) == std::end(kParts))
            FailUnknown(item, "part of a call", item.name, kParts);
    }
    const Data* const method = isShort ? &data : data.Find("method");
    if (!method) throw DataError(data, "a call needs a \"method\"");
    if (method->kind != Data::Kind::Text) FailKind(*method, "a text");
    const Data* const argument = data.Find("argument");
    const auto arguments = ListArguments(argument);
    const auto dot = method->text.find('.');
    const bool hasClass = dot != std::string::npos;
    const auto className = std::string_view(method->text).substr(0, hasClass ? dot : 0);
    const auto name = std::string_view(method->text).substr(hasClass ? dot + 1 : 0);

    std::vector<std::string_view> known;
    const auto look = [&](Object& object) -> const Method* {
        for (const Method& one : object.GetType().methods) known.push_back(one.name);
        return FindMethod(object.GetType(), className, name, arguments);
    };
    const auto lookAt = [&](SceneObject& object) -> std::pair<Object*, const Method*> {
        for (const auto& component : object.GetComponents())
            if (const Method* found = look(*component)) return {component.get(), found};
        return {};
    };

    std::pair<Object*, const Method*> found;
    if (const Data* target = data.Find("target")) {
        if (target->kind != Data::Kind::Text) FailKind(*target, "a name");
        Object& object = reader.FindReference(
            *target, [](Object& any) { return &any; }, "object");
        if (auto* sceneObject = As<SceneObject>(&object))
            found = lookAt(*sceneObject);
        else
            found = {&object, look(object)};
    } else {
        for (SceneObject* object = reader.GetSceneObject(); object && !found.second;
             object = object->GetParent())
            found = lookAt(*object);
    }
    if (!found.second) {
        if (std::ranges::find(known, name) != known.end())
            throw DataError(*method, fmt::format("\"{}\" doesn't take this argument", method->text));
        FailUnknown(*method, "method", method->text, known);
    }
    return {found.first, found.second, ReadArgument(argument, found.second->argument, reader)};
}

void UiEvent::ReadData(const Data& data, DataReader& reader) {
    auto read = std::make_shared<std::vector<Wire>>();
    if (data.kind == Data::Kind::List)
        for (const Data& item : data.items) read->push_back(ReadWire(item, reader));
    else if (data.kind != Data::Kind::None)
        read->push_back(ReadWire(data, reader));
    wires = std::move(read);
}

void UiEvent::CopyData(const UiEvent& from, Copier& copier) {
    wires.reset();
    if (!from.wires) return;
    auto copied = std::make_shared<std::vector<Wire>>(*from.wires);
    for (Wire& wire : *copied) {
        wire.target = copier.Find(wire.target);
        if (auto* object = std::get_if<Ref<Object>>(&wire.argument)) *object = copier.Find(*object);
    }
    wires = std::move(copied);
}

}  // namespace engine

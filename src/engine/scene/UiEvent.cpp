/*
 * Reads the calls that a template wires to an event, and runs them. ReadData() turns each entry
 * into a Wire with ReadWire(), which uses MethodSearch to find a target and a method whose
 * parameter accepts the argument. CopyData() points the wires of a copied event at the copied
 * objects. These functions replace the list of wires as a whole and don't change it in place, so a
 * Raise() that is still running can finish with the old one.
 */
#include "engine/scene/UiEvent.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/scene/SceneObject.h"
#include "engine/types/Copier.h"
#include "engine/types/DataReader.h"

namespace engine {

namespace {

// Returns the kinds of parameter that accept this value, best first.
std::vector<ArgumentKind> ListKinds(const Data* data) {
    if (!data) return {ArgumentKind::None};
    switch (data->kind) {
        case Data::Kind::Whole:
            // The number 3 prefers a method that takes an int and falls back to one that takes a
            // float. A number read as Real, such as 3.5, never matches an int.
            return {ArgumentKind::Whole, ArgumentKind::Real};
        case Data::Kind::Real:
            return {ArgumentKind::Real};
        case Data::Kind::Text:
            return {ArgumentKind::Text, ArgumentKind::Link};
        case Data::Kind::Flag:
            return {ArgumentKind::Flag};
        default:
            FailKind(*data, "a number, a text, true or false, or the name of an object");
    }
}

Object* FindObject(const Data& name, DataReader& reader) {
    const auto pick = [](Object& found) { return &found; };
    return reader.FindReference(name, pick, "object");
}

Argument ReadArgument(const Data* data, const Method& method, DataReader& reader) {
    // The method was chosen by a kind from ListKinds(), which gives None only for missing data. In
    // the other cases "data" is therefore not null.
    switch (method.argument) {
        case ArgumentKind::None:
            return {};
        case ArgumentKind::Whole:
            // Checked before the cast, which would otherwise change the number silently.
            if (!std::in_range<int>(data->whole))
                throw DataError(*data, fmt::format("{} is too large or too small here", data->whole));
            return static_cast<int>(data->whole);
        case ArgumentKind::Real:
            return static_cast<float>(data->real);
        case ArgumentKind::Text:
            return data->text;
        case ArgumentKind::Flag:
            return data->flag;
        case ArgumentKind::Link:
            return Ref<Object>(reader.FindReference(*data, method.pick, method.wanted));
    }
    return {};
}

// Searches one object after another for the method that a wired event calls.
class MethodSearch {
public:
    struct Found {
        Object* target = nullptr;
        const Method* method = nullptr;
    };

    // The name may begin with a class, as in "UIControl.Show".
    MethodSearch(const Data& method, const Data* argument)
        : place(method), name(method.text), kinds(ListKinds(argument)) {
        // "UIControl.Show" becomes className "UIControl" and name "Show". Both are views into the
        // text of the data, which must therefore outlive the search.
        const size_t dot = name.find('.');
        if (dot == name.npos) return;
        className = name.substr(0, dot);
        name.remove_prefix(dot + 1);
    }

    Found LookAt(Object& object) {
        const Type& type = object.GetType();
        // Collected even if the class doesn't fit, so that Fail() can tell an unknown name from a
        // known one that wasn't accepted.
        for (const Method& one : type.methods) known.push_back(one.name);
        const Type* wanted = &type;
        // A class name also fits objects of derived classes. It only decides whether the object
        // qualifies: the method is then looked up from the object's own type. Without a class name
        // the loop ends at once and the object qualifies.
        while (!className.empty() && wanted && wanted->name != className && wanted->fullName != className)
            wanted = wanted->base;
        if (!wanted) return {};
        // The kinds are tried best first, so the order of the type's methods doesn't decide
        // between an int and a float overload.
        for (const ArgumentKind kind : kinds)
            if (const Method* method = type.FindMethod(name, kind)) return {&object, method};
        return {};
    }

    Found LookAtComponents(SceneObject& object) {
        for (const auto& component : object.GetComponents())
            if (const Found found = LookAt(*component); found.method) return found;
        return {};
    }

    [[noreturn]] void Fail() const {
        if (std::ranges::find(known, name) != known.end())
            throw DataError(place, fmt::format("\"{}\" doesn't take this argument", place.text));
        FailUnknown(place, "method", place.text, known);
    }

private:
    const Data& place;
    std::string_view className;
    std::string_view name;
    std::vector<ArgumentKind> kinds;
    std::vector<std::string_view> known;  // methods of all searched objects, for the error message
};

// Returns no method if an extending template has removed the target.
MethodSearch::Found FindMethod(MethodSearch& search, const Data* target, DataReader& reader) {
    if (target) {
        if (target->kind != Data::Kind::Text) FailKind(*target, "a name");
        Object* const object = FindObject(*target, reader);
        if (!object) return {};
        auto* sceneObject = As<SceneObject>(object);
        // The name of a scene object stands for its components first. Only if none of them has a
        // fitting method is the scene object itself searched.
        auto found = sceneObject ? search.LookAtComponents(*sceneObject) : search.LookAt(*object);
        if (!found.method && sceneObject) found = search.LookAt(*object);
        if (!found.method) search.Fail();
        return found;
    }
    // The nearest object with a fitting method wins. Here only components are searched, not the
    // scene objects themselves.
    for (SceneObject* object = reader.GetSceneObject(); object; object = object->GetParent())
        if (const auto found = search.LookAtComponents(*object); found.method) return found;
    search.Fail();
}

}  // namespace

void UiEvent::RemoveAll() {
    wires.reset();
    added.Clear();
}

void UiEvent::Raise() const {
    // Holds the list of wires, so that a called method may run RemoveAll() or ReadData() on this
    // event without ending the loop's list.
    const auto walked = wires;
    const auto later = added;
    // A target may have been destroyed since, or may never have been found. Such a wire can also
    // lack its method, so the target is tested before the method is used.
    if (walked)
        for (const Wire& wire : *walked)
            if (wire.target) wire.method->call(*wire.target, wire.argument);
    later.Raise();
}

UiEvent::Wire UiEvent::ReadWire(const Data& data, DataReader& reader) {
    static constexpr std::string_view parts[] = {"target", "method", "argument"};
    const bool isShort = data.kind == Data::Kind::Text;
    if (!isShort && data.kind != Data::Kind::Map) FailKind(data, "a method or a map with target and method");
    for (const Data& item : data.items)
        if (std::ranges::find(parts, item.name) == std::end(parts))
            FailUnknown(item, "part of a call", item.name, parts);
    const Data* const method = isShort ? &data : data.Find("method");
    if (!method) throw DataError(data, "a call needs a \"method\"");
    if (method->kind != Data::Kind::Text) FailKind(*method, "a text");

    const Data* const argument = data.Find("argument");
    MethodSearch search(*method, argument);
    const auto found = FindMethod(search, data.Find("target"), reader);
    // The empty wire still goes into the list, where Raise() skips it.
    if (!found.method) return {};
    return {found.target, found.method, ReadArgument(argument, *found.method, reader)};
}

void UiEvent::ReadData(const Data& data, DataReader& reader) {
    // Filled aside, so the present wires stay as they are if an entry throws an error. Empty data
    // leaves an empty list.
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
    // The source's list may be shared and has other targets, so the copy needs its own. Handlers
    // added by code are not copied.
    auto copied = std::make_shared<std::vector<Wire>>(*from.wires);
    for (Wire& wire : *copied) {
        wire.target = copier.Find(wire.target);
        // An object passed as the argument is replaced like the target, so a copied panel doesn't
        // hand the original's child to its methods.
        if (auto* object = std::get_if<Ref<Object>>(&wire.argument)) *object = copier.Find(*object);
    }
    wires = std::move(copied);
}

}  // namespace engine

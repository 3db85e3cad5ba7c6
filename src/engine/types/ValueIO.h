/*
 * Turns parsed Data into C++ values and copies values along with their objects, choosing the code
 * by type at compile time. ReadValue and CopyValue are the entry points: they go to the matching
 * ValueIO, and lists, maps and optionals call them again for their elements, so nested types need
 * no code of their own. KindOf wraps the same reading in a ValueKind of plain function pointers,
 * so that code which doesn't know the type can work through a Field. ListParts supplies the named
 * parts of structs and vectors for such fields.
 */
#pragma once

// Slow to compile: include it only in .cpp files that use ENGINE_TYPE.

#include <array>
#include <boost/core/demangle.hpp>
#include <boost/describe/enum_from_string.hpp>
#include <boost/describe/enumerators.hpp>
#include <boost/describe/members.hpp>
#include <boost/mp11/algorithm.hpp>
#include <charconv>
#include <concepts>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <optional>

#include "engine/resources/Asset.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/types/Copier.h"
#include "engine/types/DataReader.h"

namespace engine {

// Reads a value of type T from data, and copies it with its object. A class with its own data format needs
//     void ReadData(const Data& data, DataReader& reader);
//     void CopyData(const T& from, Copier& copier);    // only when it refers to objects
template <class T>
struct ValueIO;

template <class T>
void ReadValue(const Data& data, T& value, DataReader& reader) {
    ValueIO<T>::Read(data, value, reader);
}

template <class T>
void CopyValue(const T& from, T& to, Copier& copier) {
    // Types whose ValueIO has no Copy, such as numbers and texts, are simply assigned. Adding a
    // Copy to a specialization is enough to have it used here and inside containers.
    if constexpr (requires { ValueIO<T>::Copy(from, to, copier); })
        ValueIO<T>::Copy(from, to, copier);
    else
        to = from;
}

// The class's name without namespaces.
template <class T>
std::string_view NameOf() {
    static const std::string full = boost::core::demangle(typeid(T).name());
    // Without a colon, rfind gives npos, and adding 1 wraps to 0, so the whole name is returned.
    // The string is static because the returned view points into it.
    return std::string_view(full).substr(full.rfind(':') + 1);
}

template <class T>
concept HasOwnForm = requires(T value, const Data& data, DataReader& reader) {
    value.ReadData(data, reader);
};
template <class T>
concept MapLike = requires {
    typename T::mapped_type;
};
// A text also has resize and value_type, so it is excluded by name. Fixed arrays have no resize
// and use their own specialization.
template <class T>
concept ListLike = requires(T list) {
    list.resize(1);
    typename T::value_type;
}
&&!std::same_as<T, std::string>;
// A described class with its own ReadData would fit two specializations equally well, which
// doesn't compile, so it is excluded here. Objects are excluded because they are held by Ref or
// shared_ptr, not by value.
template <class T>
concept DescribedStruct =
    std::is_class_v<T> && boost::describe::has_describe_members<T>::value && !std::derived_from<T, Object> &&
    !HasOwnForm<T>;

template <HasOwnForm T>
struct ValueIO<T> {
    static void Read(const Data& data, T& value, DataReader& reader) { value.ReadData(data, reader); }
    static void Copy(const T& from, T& to, Copier& copier) {
        // CopyData is optional. Without it the value is assigned, so references inside it would
        // still point to the original's objects.
        if constexpr (requires { to.CopyData(from, copier); })
            to.CopyData(from, copier);
        else
            to = from;
    }
};

template <>
struct ValueIO<bool> {
    static void Read(const Data& data, bool& value, DataReader&) {
        if (data.kind != Data::Kind::Flag) FailKind(data, "true or false");
        value = data.flag;
    }
};

// Throws an error such as: 70000 is too large or too small here.
[[noreturn]] void FailRange(const Data& data);

template <std::integral T>
struct ValueIO<T> {
    static void Read(const Data& data, T& value, DataReader&) {
        if (data.kind != Data::Kind::Whole) FailKind(data, "a whole number");
        // Compares by value, whatever the signs of the two types: for uint8_t, 255 passes while
        // 256 and -1 are refused instead of wrapping.
        if (!std::in_range<T>(data.whole)) FailRange(data);
        value = static_cast<T>(data.whole);
    }
};

template <std::floating_point T>
struct ValueIO<T> {
    static void Read(const Data& data, T& value, DataReader&) {
        if (!data.IsNumber()) FailKind(data, "a number");
        value = static_cast<T>(data.real);
    }
};

template <class T>
requires std::is_enum_v<T>
struct ValueIO<T> {
    static_assert(boost::describe::has_describe_enumerators<T>::value,
                  "this enumeration needs BOOST_DESCRIBE_ENUM");

    static void Read(const Data& data, T& value, DataReader&) {
        if (data.kind != Data::Kind::Text) FailKind(data, "a name");
        // Fills value and returns true on a match. Otherwise the names are collected, just for the
        // error.
        if (boost::describe::enum_from_string(data.text.c_str(), value)) return;
        std::vector<std::string_view> names;
        boost::mp11::mp_for_each<boost::describe::describe_enumerators<T>>(
            [&](auto enumerator) { names.push_back(enumerator.name); });
        FailUnknown(data, "value", data.text, names);
    }
};

template <>
struct ValueIO<std::string> {
    static void Read(const Data& data, std::string& value, DataReader&) {
        if (data.kind != Data::Kind::Text) FailKind(data, "a text");
        value = data.text;
    }
};

// Reads a list of numbers, or one number for all. Four numbers may be a color: "#rrggbb" or "#rrggbbaa".
void ReadNumbers(const Data& data, std::span<float> numbers);

template <glm::length_t N>
struct ValueIO<glm::vec<N, float>> {
    static void Read(const Data& data, glm::vec<N, float>& value, DataReader&) {
        ReadNumbers(data, {&value[0], N});
    }
};

// A rotation is written as degrees about x, y and z, or about z alone.
template <>
struct ValueIO<glm::quat> {
    static void Read(const Data& data, glm::quat& value, DataReader&) {
        glm::vec3 degrees{0};
        // A single number gets a span over z alone, because ReadNumbers would otherwise spread it
        // over all three axes: 90 becomes (0, 0, 90), not (90, 90, 90).
        ReadNumbers(data, data.IsNumber() ? std::span(&degrees.z, 1) : std::span(&degrees.x, 3));
        value = RotationFromAngles(degrees);
    }
};

template <class T>
struct ValueIO<Ref<T>> {
    static void Read(const Data& data, Ref<T>& value, DataReader& reader) {
        if (data.kind == Data::Kind::None) {
            value = nullptr;
            return;
        }
        if (data.kind != Data::Kind::Text) FailKind(data, "a name");
        // T may be an interface that doesn't derive from Object, so the picked part is cast back
        // to the Object it belongs to. As then finds the T in it again.
        const auto pick = [](Object& found) { return dynamic_cast<Object*>(Pick<T>(found)); };
        value = As<T>(reader.FindReference(data, pick, NameOf<T>()));
    }
    static void Copy(const Ref<T>& from, Ref<T>& to, Copier& copier) { to = copier.Find(from); }
};

template <std::derived_from<Object> T>
struct ValueIO<std::shared_ptr<T>> {
    static void Read(const Data& data, std::shared_ptr<T>& value, DataReader& reader) {
        // The callback keeps a reference to value, so value must still be at the same address when
        // it runs. The static cast relies on the object being of the type passed here.
        reader.ReadShared(data, TypeOf<T>(), [&value](std::shared_ptr<Object> object) {
            value = std::static_pointer_cast<T>(std::move(object));
        });
    }
    static void Copy(const std::shared_ptr<T>& from, std::shared_ptr<T>& to, Copier& copier) {
        to = std::static_pointer_cast<T>(copier.Copy(from));
    }
};

template <class T>
struct ValueIO<std::optional<T>> {
    static void Read(const Data& data, std::optional<T>& value, DataReader& reader) {
        // None clears the value. Anything else is read into a newly made T, so nothing of the
        // former value remains.
        if (data.kind == Data::Kind::None)
            value.reset();
        else
            ReadValue(data, value.emplace(), reader);
    }
    static void Copy(const std::optional<T>& from, std::optional<T>& to, Copier& copier) {
        to.reset();
        if (from) CopyValue(*from, to.emplace(), copier);
    }
};

template <ListLike T>
struct ValueIO<T> {
    static void Read(const Data& data, T& list, DataReader& reader) {
        if (data.kind != Data::Kind::List) FailKind(data, "a list");
        // Clearing first makes every element start from its default instead of its former value.
        // The full size is set before reading, so no element moves while a callback of ReadShared
        // may refer to it.
        list.clear();
        list.resize(data.items.size());
        for (size_t i = 0; i < data.items.size(); ++i) ReadValue(data.items[i], list[i], reader);
    }
    static void Copy(const T& from, T& to, Copier& copier) {
        // Elements that need the Copier are copied one by one; a list of plain numbers or texts is
        // assigned as a whole.
        if constexpr (requires { ValueIO<typename T::value_type>::Copy(from[0], to[0], copier); }) {
            to.clear();
            to.resize(from.size());
            for (size_t i = 0; i < from.size(); ++i) CopyValue(from[i], to[i], copier);
        } else {
            to = from;
        }
    }
};

template <class T, size_t N>
struct ValueIO<std::array<T, N>> {
    static void Read(const Data& data, std::array<T, N>& list, DataReader& reader) {
        if (data.kind != Data::Kind::List || data.items.size() != N)
            FailKind(data, "a list of " + std::to_string(N));
        // The elements are read in place, without being reset first as those of a resizable list
        // are.
        for (size_t i = 0; i < N; ++i) ReadValue(data.items[i], list[i], reader);
    }
    static void Copy(const std::array<T, N>& from, std::array<T, N>& to, Copier& copier) {
        for (size_t i = 0; i < N; ++i) CopyValue(from[i], to[i], copier);
    }
};

template <MapLike T>
struct ValueIO<T> {
    static void Read(const Data& data, T& map, DataReader& reader) {
        if (data.kind != Data::Kind::Map) FailKind(data, "a map");
        map.clear();
        for (const Data& item : data.items) {
            typename T::key_type key{};
            // The name goes through the reader of the key type, so enumerations work as keys too.
            // With whole numbers, "1" and "01" give the same key, and the later item is read into
            // the existing entry.
            ReadValue(MakeKey(item), key, reader);
            ReadValue(item, map[key], reader);
        }
    }
    static void Copy(const T& from, T& to, Copier& copier) {
        to.clear();
        for (const auto& [key, value] : from) CopyValue(value, to[key], copier);
    }

private:
    // A key in JSON is always a string, and is converted if the map has numbers as keys.
    static Data MakeKey(const Data& item) {
        Data key;
        // The place of the item is kept, so an error about the key can point to it.
        key.file = item.file;
        key.line = item.line;
        key.text = item.name;
        key.kind = Data::Kind::Text;
        if constexpr (std::integral<typename T::key_type>) {
            const auto end = key.text.data() + key.text.size();
            // The number must use up the whole text: "12" becomes the whole number 12, while "12a"
            // stays a text, which the reader of whole numbers refuses.
            if (std::from_chars(key.text.data(), end, key.whole).ptr == end) key.kind = Data::Kind::Whole;
        }
        return key;
    }
};

// Declared early because MakeField and ListParts use it, while its own definition uses ListParts.
template <class T>
const ValueKind* KindOf();

// Describes a member of C. Root is the type of the pointer that is passed to Field::find.
template <class C, class Member, class Root>
Field MakeField() {
    using Value = std::remove_cvref_t<decltype(std::declval<C&>().*Member::pointer)>;
    // A void pointer may only be cast back to the type it was made from, so it goes to Root first.
    // The step from Root to C then adjusts the address if the Root part isn't at the start. The
    // lambda captures nothing, so it fits the plain function pointer in Field.
    return {Member::name, KindOf<Value>(), [](void* owner) -> void* {
                return &(static_cast<C*>(static_cast<Root*>(owner))->*Member::pointer);
            }};
}

template <DescribedStruct T>
std::span<const Field> ListParts() {
    // Built once at the first call and not changed afterwards, so the returned spans stay valid.
    static const auto fields = [] {
        std::vector<Field> list;
        boost::mp11::mp_for_each<boost::describe::describe_members<T, boost::describe::mod_any_access>>(
            [&](auto member) { list.push_back(MakeField<T, decltype(member), T>()); });
        return list;
    }();
    return fields;
}

template <DescribedStruct T>
struct ValueIO<T> {
    static void Read(const Data& data, T& value, DataReader& reader) {
        reader.ReadMembers(ListParts<T>(), NameOf<T>(), &value, data);
    }
    static void Copy(const T& from, T& to, Copier& copier) {
        // Copies member by member, so that a Ref or shared_ptr within the struct reaches the
        // Copier, which a plain assignment would bypass.
        boost::mp11::mp_for_each<boost::describe::describe_members<T, boost::describe::mod_any_access>>(
            [&](auto member) { CopyValue(from.*member.pointer, to.*member.pointer, copier); });
    }
};

// Lists the parts of a vector: x, y, z and w.
template <class T>
requires std::same_as<T, glm::vec<T::length(), float>> std::span<const Field> ListParts() {
    static constexpr std::string_view axisNames[] = {"x", "y", "z", "w"};
    static const auto fields = [] {
        std::vector<Field> list;
        // Each axis needs its index as a template constant, because a lambda that captured it
        // could not become a function pointer. A vector of two gets x and y.
        [&]<size_t... I>(std::index_sequence<I...>) {
            (list.push_back({axisNames[I], KindOf<float>(),
                             [](void* owner) -> void* { return &(*static_cast<T*>(owner))[I]; }}),
             ...);
        }
        (std::make_index_sequence<T::length()>());
        return list;
    }();
    return fields;
}

template <class T>
const ValueKind* KindOf() {
    // A compile-time constant, so it is ready even while other statics are being initialised. Each
    // T has one instance.
    static constexpr ValueKind vectorKind = [] {
        ValueKind kind{};
        kind.type = &typeid(T);
        kind.read = [](void* value, const Data& data, DataReader& reader) {
            ReadValue(data, *static_cast<T*>(value), reader);
        };
        if constexpr (std::is_arithmetic_v<T>)
            kind.getNumber = [](const void* value) {
                return static_cast<double>(*static_cast<const T*>(value));
            };
        // A flag switches at one half: 0.4 gives false and 0.5 true, where a plain cast would make
        // 0.4 true. Whole numbers drop the fraction, so 2.9 becomes 2.
        if constexpr (std::same_as<T, bool>)
            kind.setNumber = [](void* value, double number) { *static_cast<T*>(value) = number >= 0.5; };
        else if constexpr (std::is_arithmetic_v<T>)
            kind.setNumber = [](void* value, double number) {
                *static_cast<T*>(value) = static_cast<T>(number);
            };
        // Stored as a function instead of a list, so the parts are built when first asked for. For
        // other types it stays null, and a field path can't go deeper.
        if constexpr (requires { ListParts<T>(); }) kind.parts = [] { return ListParts<T>(); };
        return kind;
    }();
    return &vectorKind;
}

}  // namespace engine

#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <variant>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

struct Data;
class DataReader;
class Copier;

// The argument of a method that data calls: nothing, or one of these.
using Argument = std::variant<std::monostate, int, float, std::string, bool, Ref<Object>>;
// The alternatives of Argument, in the same order.
enum class ArgumentKind : size_t { None, Whole, Real, Text, Flag, Link };

struct Method {
    std::string_view name;
    ArgumentKind argument;
    void (*call)(Object&, const Argument&);
    // For ArgumentKind::Link: the wanted class's name, and a function that finds it in an object or asset.
    std::string_view wanted = {};
    Object* (*pick)(Object& found) = nullptr;
};

struct Field;

// A type of value that data can set. There is one instance for each type.
struct ValueKind {
    const std::type_info* type;
    void (*read)(void* value, const Data& data, DataReader& reader);
    void (*setNumber)(void* value, double number);  // null when it isn't a number or a flag
    double (*getNumber)(const void* value);
    std::span<const Field> (*parts)();  // the named parts: x of a vector, members of a struct
};

struct Field {
    std::string_view name;
    const ValueKind* kind;
    void* (*find)(void* owner);  // an owner derived from Object is passed as Object*
};

// Returns the last field with this name, or null. A class may hide a field of its base.
const Field* FindField(std::span<const Field> fields, std::string_view name);

// The hooks of Component that are only called for classes that override them.
enum class Hook : uint8_t {
    Start,
    Update,
    Animate,
    Simulate,
    Aim,
    Face,
    LateUpdate,
    FixedUpdate,
    ParentChanged,
    ChildrenChanged,
    RectSizeChanged,
    CanvasGroupChanged,
    AppPaused,
    AppFocused,
};

// The description of a class, created by ENGINE_CLASS and ENGINE_TYPE.
class Type {
public:
    explicit Type(void (*fill)(Type&)) : number(count++) { fill(*this); }
    Type(const Type&) = delete;
    Type& operator=(const Type&) = delete;

    std::string_view name;  // without namespace
    std::string fullName;
    const Type* base = nullptr;
    std::vector<Field> fields;                      // inherited ones first
    std::vector<Method> methods;                    // own ones first
    std::unique_ptr<Object> (*create)() = nullptr;  // null for an abstract class
    void (*copyFields)(const Object& from, Object& to, Copier& copier) = nullptr;
    const std::type_info* info = nullptr;
    uint16_t hooks = 0;
    bool needsRect = false;  // whether the component needs a RectTransform
    const size_t number;     // unique, from 0

    bool Has(Hook hook) const { return hooks >> static_cast<int>(hook) & 1; }
    // Whether this type is the other one or derives from it.
    bool Is(const Type& other) const;
    // Returns the method with this name and kind of argument, or null. Own methods come first.
    const Method* FindMethod(std::string_view methodName, ArgumentKind argument) const;

    // Finds a type that derives from base by its short or full name. Returns null if there is none, or if
    // several have this short name.
    static const Type* Find(std::string_view name, const Type& base = Object::StaticType());
    static std::span<const Type* const> GetAll();
    static bool Register(const Type& type);

    // Returns the offset of the T inside objects of exactly this type, or Type::none if they are no T.
    template <class T>
    ptrdiff_t FindPart(Object& example) const {
        static const size_t cast = CountCasts();
        if (cast >= parts.size()) parts.resize(cast + 1, unknown);
        auto& part = parts[cast];
        if (part == unknown) {
            T* found = dynamic_cast<T*>(&example);
            part = found ? reinterpret_cast<char*>(found) - reinterpret_cast<char*>(&example) : none;
        }
        return part;
    }
    static constexpr ptrdiff_t none = PTRDIFF_MIN;

private:
    static constexpr ptrdiff_t unknown = PTRDIFF_MIN + 1;
    static size_t CountCasts();

    static inline size_t count = 0;
    mutable std::vector<ptrdiff_t> parts;
};

// Casts an object to T, which may be a base class or an interface. Returns null if the object is no T.
template <class T>
T* As(Object* object) {
    if (object == nullptr) return nullptr;
    if constexpr (std::is_same_v<T, Object>) {
        return object;
    } else {
        const Type& type = object->GetType();
        if (typeid(*object) != *type.info) return dynamic_cast<T*>(object);  // its class isn't described
        const auto part = type.FindPart<T>(*object);
        return part == Type::none ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(object) + part);
    }
}

// The description of T itself, not of a base class.
template <class T>
const Type& TypeOf() {
    static_assert(std::is_same_v<typename T::DescribedClass, T>,
                  "this class needs an ENGINE_CLASS of its own");
    return T::StaticType();
}

}  // namespace engine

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

// What a method that is called by data receives: nothing, or one of these.
using Argument = std::variant<std::monostate, int, float, std::string, bool, Ref<Object>>;
// In the order of Argument.
enum class ArgumentKind : size_t { None, Whole, Real, Text, Flag, Link };

struct Method {
    std::string_view name;
    ArgumentKind argument;
    void (*call)(Object&, const Argument&);
    // For a link: the class that it wants, and what finds one in an object or asset.
    std::string_view wanted = {};
    Object* (*pick)(Object& found) = nullptr;
};

struct Field;

// A kind of value that data can set; there is one of each in the program.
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
    void* (*find)(void* owner);  // for a field of an Object, owner must be the Object*
};

// The last field of that name, since a class may hide one of its base; none when there is none.
const Field* FindField(std::span<const Field> fields, std::string_view name);

// Hooks that a class may leave out: only overridden ones are ever called.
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

// The description of a class, made from what ENGINE_CLASS and ENGINE_TYPE say about it.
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
    bool needsRect = false;  // a component that makes its object's transform a rectangle
    const size_t number;     // counts the types of the program

    bool Has(Hook hook) const { return hooks >> static_cast<int>(hook) & 1; }
    // True for the type itself and for every type above it.
    bool Is(const Type& other) const;
    // The nearest method of that name that takes such an argument.
    const Method* FindMethod(std::string_view methodName, ArgumentKind argument) const;

    // By short or full name among the types that derive from the base; none when it is unknown, or short and
    // borne by several of them.
    static const Type* Find(std::string_view name, const Type& base = Object::StaticType());
    static std::span<const Type* const> GetAll();
    static bool Register(const Type& type);

    // The offset of the T inside objects of exactly this type; none when they are none.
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

// The object as a T, which may be a base class or an interface; none when it is no T.
template <class T>
T* As(Object* object) {
    if (object == nullptr) return nullptr;
    if constexpr (std::is_same_v<T, Object>) {
        return object;
    } else {
        const Type& type = object->GetType();
        if (typeid(*object) != *type.info) return dynamic_cast<T*>(object);  // not described itself
        const auto part = type.FindPart<T>(*object);
        return part == Type::none ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(object) + part);
    }
}

// The description of exactly T.
template <class T>
const Type& TypeOf() {
    static_assert(std::is_same_v<typename T::DescribedClass, T>,
                  "this class needs an ENGINE_CLASS of its own");
    return T::StaticType();
}

}  // namespace engine

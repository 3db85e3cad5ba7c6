/*
 * Builds the runtime description of a class from what Boost.Describe knows about it at compile
 * time. ENGINE_TYPE defines StaticType(), which hands FillType() to a static Type, and registers
 * that Type at program start. FillType() gets the description of the base, then adds the fields,
 * methods and hooks of the class and functions to create and copy it. CallMethod() gives methods
 * of different signatures a common one, so that data can call them with an Argument.
 */
#pragma once

// Slow to compile: include it only in .cpp files that use ENGINE_TYPE.

#include <boost/core/demangle.hpp>
#include <boost/describe/bases.hpp>
#include <boost/describe/members.hpp>
#include <boost/mp11/algorithm.hpp>

#include "engine/scene/Component.h"
#include "engine/types/Describe.h"
#include "engine/types/ValueIO.h"

// Creates the description of a class that has an ENGINE_CLASS.
#define ENGINE_TYPE(Class)                                                          \
    const ::engine::Type& Class::StaticType() {                                     \
        static const ::engine::Type type(&::engine::FillType<Class>);               \
        return type;                                                                \
    }                                                                               \
    [[maybe_unused]] static const bool ENGINE_JOIN(isTypeRegistered, __COUNTER__) = \
        ::engine::Type::Register(Class::StaticType())
// The extra step lets __COUNTER__ expand to its number first. A direct ## would paste the word
// itself, and two types in one file would clash.
#define ENGINE_JOIN(a, b) ENGINE_JOIN_EXPANDED(a, b)
#define ENGINE_JOIN_EXPANDED(a, b) a##b

namespace engine {

// These overloads have no bodies, because they are used only inside decltype, to get from a Ref or
// a pointer to the type behind it.
template <class P>
P* PointeeOf(Ref<P>);
template <class P>
P* PointeeOf(P*);
template <class Link>
using LinkedBy = std::remove_pointer_t<decltype(PointeeOf(std::declval<Link>()))>;

template <class T>
struct ArgumentOf {
    using Plain = std::remove_cvref_t<T>;
    // The order matters: bool is also an integral type, so it must be tested first. What fits none
    // of the tests counts as a link, and must then be a Ref or a pointer for LinkedBy to compile.
    static constexpr ArgumentKind kind = [] {
        if (std::is_same_v<Plain, bool>) return ArgumentKind::Flag;
        if (std::is_integral_v<Plain> || std::is_enum_v<Plain>) return ArgumentKind::Whole;
        if (std::is_floating_point_v<Plain>) return ArgumentKind::Real;
        // Holds for std::string as well as std::string_view.
        if (std::is_convertible_v<const std::string&, Plain>) return ArgumentKind::Text;
        return ArgumentKind::Link;
    }();

    static Plain Get(const Argument& argument) {
        // The kind serves as the index into the variant, so ArgumentKind and the alternatives of
        // Argument must keep the same order. A string_view made from it points into the argument,
        // which outlives the call.
        const auto& value = std::get<static_cast<size_t>(kind)>(argument);
        if constexpr (kind == ArgumentKind::Text)
            return value;
        else if constexpr (kind == ArgumentKind::Link)
            return As<LinkedBy<Plain>>(value.Get());
        else
            return static_cast<Plain>(value);
    }
};

// One instance exists for each method, with the method as a template argument, so a plain function
// pointer can stand for it. The cast isn't checked at run time: the object must be a C. A result
// of the method is dropped.
template <class C, auto Pointer, class... Args>
void CallMethod(Object& object, [[maybe_unused]] const Argument& argument) {
    (static_cast<C&>(object).*Pointer)(ArgumentOf<Args>::Get(argument)...);
}

template <class T>
void DescribeArgument(Method& method) {
    method.argument = ArgumentOf<T>::kind;
    if constexpr (ArgumentOf<T>::kind == ArgumentKind::Link) {
        using Linked = std::remove_const_t<LinkedBy<std::remove_cvref_t<T>>>;
        method.wanted = NameOf<Linked>();
        // Linked may be an interface that doesn't derive from Object, so the way back to Object
        // needs a dynamic_cast.
        method.pick = [](Object& found) { return dynamic_cast<Object*>(Pick<Linked>(found)); };
    }
}

// The unnamed parameter serves only to deduce the argument types, and its value is never used. The
// call goes through the template argument Pointer.
template <class C, auto Pointer, class R, class Owner, class... Args>
Method MakeMethod(std::string_view name, R (Owner::*)(Args...)) {
    static_assert(sizeof...(Args) <= 1, "data can call methods with no or one argument");
    Method method{name, ArgumentKind::None, &CallMethod<C, Pointer, Args...>};
    (DescribeArgument<Args>(method), ...);
    return method;
}
template <class C, auto Pointer, class R, class Owner, class... Args>
Method MakeMethod(std::string_view name, R (Owner::*)(Args...) const) {
    // The null pointer without const selects the overload above. Pointer still names the const
    // method, so that is what gets called.
    return MakeMethod<C, Pointer>(name, static_cast<R (Owner::*)(Args...)>(nullptr));
}

// Relies on the type of &C::OnStart: it names the class that declares the method, so it's a member
// of Component until C or a base in between overrides it. Each override sets the bit at the
// position of its Hook value.
template <class C>
constexpr uint16_t FindHooks() {
    uint16_t hooks = 0;
// Adds a hook if C overrides it. A private hook is always an override, because those of Component are public.
#define ENGINE_HOOK(hook, ...)                                                                           \
    if constexpr (!requires {                                                                            \
                      requires std::is_same_v<decltype(&C::On##hook), void (Component::*)(__VA_ARGS__)>; \
                  })                                                                                     \
        hooks |= 1 << static_cast<int>(Hook::hook);
    // Parameters must be listed exactly as in Component, as for AppPaused. With a wrong list the
    // types would differ, and each component would seem to override the hook.
    ENGINE_HOOK(Start)
    ENGINE_HOOK(Update)
    ENGINE_HOOK(Animate)
    ENGINE_HOOK(Simulate)
    ENGINE_HOOK(Aim)
    ENGINE_HOOK(Face)
    ENGINE_HOOK(LateUpdate)
    ENGINE_HOOK(FixedUpdate)
    ENGINE_HOOK(ParentChanged)
    ENGINE_HOOK(ChildrenChanged)
    ENGINE_HOOK(RectSizeChanged)
    ENGINE_HOOK(CanvasGroupChanged)
    ENGINE_HOOK(AppPaused, bool)
    ENGINE_HOOK(AppFocused, bool)
#undef ENGINE_HOOK
    return hooks;
}

// Without mod_inherited, this lists the members of C itself. Those of its bases are reached
// through the base's Type.
template <class C>
using DescribedMembers = boost::describe::describe_members<C, boost::describe::mod_any_access>;

template <class C>
void CopyOwnFields(const Object& from, Object& to, Copier& copier) {
    // Copies inherited fields first, one level at a time. The chain ends at Object, which
    // FillType() gives no copyFields.
    if (const Type* base = C::StaticType().base; base && base->copyFields) base->copyFields(from, to, copier);
    boost::mp11::mp_for_each<DescribedMembers<C>>([&](auto member) {
        constexpr auto pointer = decltype(member)::pointer;
        CopyValue(static_cast<const C&>(from).*pointer, static_cast<C&>(to).*pointer, copier);
    });
}

template <class C>
void FillType(Type& type) {
    namespace describe = boost::describe;
    type.info = &typeid(C);
    type.fullName = boost::core::demangle(typeid(C).name());
    // For "engine::Image", the last colon is at 7, so the name starts at 8: "Image". Without a
    // colon, npos + 1 wraps to 0 and the full name is used. The name is a view into fullName,
    // which therefore must not change afterwards.
    type.name = std::string_view(type.fullName).substr(type.fullName.rfind(':') + 1);
    if constexpr (!std::is_same_v<C, Object>) {
        boost::mp11::mp_for_each<describe::describe_bases<C, describe::mod_any_access>>([&](auto descriptor) {
            using Base = typename decltype(descriptor)::type;
            // StaticType() creates the base's description on demand, so the order in which files
            // register their types doesn't matter.
            if constexpr (std::is_base_of_v<Object, Base>) type.base = &Base::StaticType();
        });
        if (!type.base) throw std::logic_error(type.fullName + " must name the base that makes it an Object");
        // The base's fields must come first, because ReadObject() skips that many to find the
        // first field of the class itself.
        type.fields = type.base->fields;
        boost::mp11::mp_for_each<DescribedMembers<C>>([&](auto member) {
            using Member = decltype(member);
            type.fields.push_back(MakeField<C, Member, Object>());
        });
        boost::mp11::mp_for_each<
            describe::describe_members<C, describe::mod_any_access | describe::mod_function>>(
            [&](auto member) {
                constexpr auto pointer = decltype(member)::pointer;
                type.methods.push_back(MakeMethod<C, pointer>(decltype(member)::name, pointer));
            });
        // Here the inherited ones come last, so a search from the front meets a method of C before
        // one of the same name in its base.
        type.methods.insert(type.methods.end(), type.base->methods.begin(), type.base->methods.end());
        type.copyFields = &CopyOwnFields<C>;
    }
    if constexpr (std::is_base_of_v<Component, C>) type.hooks = FindHooks<C>();
    // Tests whether the name exists, in C or a base, and not its value, so even a needsRect that
    // is false counts.
    type.needsRect = requires { C::needsRect; };
    // An abstract class, or one without a public default constructor, gets no create function, and
    // ReadShared() then refuses to make one.
    if constexpr (std::is_default_constructible_v<C> && !std::is_abstract_v<C>)
        type.create = []() -> std::unique_ptr<Object> { return std::make_unique<C>(); };
}

}  // namespace engine

/*
 * Lets a function take any matching callable without copying it or allocating: it stores the
 * callable's address without its type, next to a function that knows the type and casts back.
 */
#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

namespace base {

template <class Signature>
class FunctionRef;

// A non-owning reference to a callable. Use it only for parameters, because the callable may be a temporary.
template <class Result, class... Arguments>
class FunctionRef<Result(Arguments...)> {
public:
    // Excludes FunctionRef itself, so that copying one uses the copy constructor. Otherwise a copy
    // of a non-const FunctionRef would point to that object instead of to its callable.
    template <class Callable>
    requires(!std::same_as<std::remove_cvref_t<Callable>, FunctionRef> &&
             std::is_invocable_r_v<Result, Callable&, Arguments...>) FunctionRef(Callable&& callable)
        : target(const_cast<void*>(reinterpret_cast<const volatile void*>(std::addressof(callable)))),
          invoke([](void* target, Arguments... arguments) {
              auto& callable = *reinterpret_cast<std::add_pointer_t<Callable>>(target);
              return static_cast<Result>(std::invoke(callable, std::forward<Arguments>(arguments)...));
          }) {}

    Result operator()(Arguments... arguments) const {
        return invoke(target, std::forward<Arguments>(arguments)...);
    }

private:
    void* target;
    Result (*invoke)(void*, Arguments...);
};

}  // namespace base

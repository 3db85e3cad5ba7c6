#pragma once

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

// The services that a class needs; Inject fills them:
//     std::shared_ptr<GlobalEvents> globalEvents;
//     INJECTED(globalEvents)
#define INJECTED(...)                \
    template <class Fill>            \
    void FillInjected(Fill&& fill) { \
        fill(__VA_ARGS__);           \
    }                                \
    friend class ::foundation::IoCContainer;

namespace foundation {

// The cause, if there is one, is nested.
class IoCContainerException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class IServiceLocator {
public:
    virtual ~IServiceLocator() = default;
};

// Finds the services of the application by the type that they are asked for, and a key if there are several.
// Main thread only.
class IoCContainer : public IServiceLocator {
public:
    // Itself is the IServiceLocator.
    IoCContainer();

    // A new T for each request of a TInterface.
    template <class TInterface, class T>
    void Register(std::string_view key = {}) {
        Bind<TInterface, T>(key, {nullptr, false, &Make<T>});
    }
    // One T, made at the first request.
    template <class TInterface, class T>
    void RegisterSingleton(std::string_view key = {}) {
        Bind<TInterface, T>(key, {nullptr, true, &Make<T>});
    }
    template <class T>
    void RegisterSingleton(std::shared_ptr<T> instance, std::string_view key = {}) {
        Bind<T, T>(key, {std::move(instance), true, nullptr});
    }
    // One that somebody else owns and that stays as long as the container is used.
    template <class T>
    void RegisterSingleton(T& instance, std::string_view key = {}) {
        RegisterSingleton(std::shared_ptr<T>(std::shared_ptr<void>(), &instance), key);
    }

    // Without a key all bindings of T go.
    template <class T>
    void Delete(std::string_view key = {}) {
        Delete(typeid(T), key);
    }

    template <class T>
    bool Has(std::string_view key = {}) const {
        const auto found = types.find(typeid(T));
        return found != types.end() && found->second.contains(key);
    }

    // Throws IoCContainerException for what isn't registered.
    template <class T>
    std::shared_ptr<T> Resolve(std::string_view key = {}) {
        return std::static_pointer_cast<T>(Resolve(typeid(T), key));
    }

    // Fills what T names with INJECTED, in its order. What a class derived from T names is its own affair.
    template <class T>
    T& Inject(T& object) {
        if constexpr (requires { object.T::FillInjected([](auto&...) {}); })
            object.T::FillInjected([this](auto&... services) { (Fill(services), ...); });
        return object;
    }

private:
    using Object = std::shared_ptr<void>;

    // How an implementation is made, and the one that was made.
    struct TypeData {
        Object Instance;
        bool IsSingleton = false;
        Object (*make)(IoCContainer& container) = nullptr;
    };
    struct Binding {
        std::type_index implementation;
        // From the implementation to the type that is asked for.
        Object (*convert)(const Object& object);
    };
    class Making;

    template <class T>
    static Object Make(IoCContainer& container) {
        auto made = std::make_shared<T>();
        container.Inject(*made);
        return made;
    }
    template <class TInterface, class T>
    static Object Convert(const Object& object) {
        return std::static_pointer_cast<TInterface>(std::static_pointer_cast<T>(object));
    }
    template <class TInterface, class T>
    void Bind(std::string_view key, TypeData data) {
        Bind(typeid(TInterface), key, {typeid(T), &Convert<TInterface, T>}, std::move(data));
    }
    template <class T>
    void Fill(std::shared_ptr<T>& service) {
        service = Resolve<T>();
    }

    void Bind(std::type_index type, std::string_view key, Binding binding, TypeData data);
    void Delete(std::type_index type, std::string_view key);
    Object Resolve(std::type_index type, std::string_view key);
    Object Find(std::type_index implementation);

    std::map<std::type_index, std::map<std::string, Binding, std::less<>>> types;
    std::map<std::type_index, TypeData> typeDatas;
    // What is being made, the outermost first.
    std::vector<std::type_index> making;
};

// The container of the moment. There is none until the application sets one.
namespace ObjectExtensions {

void SetActive(std::shared_ptr<IoCContainer> container);
const std::shared_ptr<IoCContainer>& GetIoC();

// Fills an object from the active container; without one it stays as it is. Components call it when they are
// created: ObjectExtensions::Inject(*this);
template <class T>
void Inject(T& object) {
    if (const auto container = GetIoC()) container->Inject(object);
}

// The service that is registered at this moment, or none: for those that come and go with the screens.
template <class T>
std::shared_ptr<T> Find() {
    const auto& container = GetIoC();
    return container && container->Has<T>() ? container->Resolve<T>() : nullptr;
}

}  // namespace ObjectExtensions

}  // namespace foundation

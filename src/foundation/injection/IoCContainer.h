#pragma once

#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

// Lists the members of a class that Inject() sets to the registered services:
//     std::shared_ptr<GlobalEvents> globalEvents;
//     INJECTED(globalEvents)
#define INJECTED(...)                \
    template <class Fill>            \
    void FillInjected(Fill&& fill) { \
        fill(__VA_ARGS__);           \
    }                                \
    friend class ::foundation::IoCContainer;

namespace foundation {

// If another exception was the cause, it is nested in this one.
class IoCContainerException : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

class IServiceLocator {
public:
    virtual ~IServiceLocator() = default;
};

// Holds the application's services, found by type, and by key if a type has several. Main thread only.
class IoCContainer : public IServiceLocator {
public:
    // Registers the container itself as IServiceLocator.
    IoCContainer();

    // Creates a new T for each request for a TInterface.
    template <class TInterface, class T>
    void Register(std::string_view key = {}) {
        Bind<TInterface, T>(key, {nullptr, false, &Make<T>});
    }
    // Creates a single T at the first request.
    template <class TInterface, class T>
    void RegisterSingleton(std::string_view key = {}) {
        Bind<TInterface, T>(key, {nullptr, true, &Make<T>});
    }
    template <class T>
    void RegisterSingleton(std::shared_ptr<T> instance, std::string_view key = {}) {
        Bind<T, T>(key, {std::move(instance), true, nullptr});
    }
    // Registers an instance that the container doesn't own, and which must outlive it.
    template <class T>
    void RegisterSingleton(T& instance, std::string_view key = {}) {
        RegisterSingleton(std::shared_ptr<T>(std::shared_ptr<void>(), &instance), key);
    }

    // Without a key, removes all bindings of T.
    template <class T>
    void Delete(std::string_view key = {}) {
        Delete(typeid(T), key);
    }

    template <class T>
    bool Has(std::string_view key = {}) const {
        const auto found = types.find(typeid(T));
        return found != types.end() && found->second.contains(key);
    }

    // Throws IoCContainerException if T isn't registered.
    template <class T>
    std::shared_ptr<T> Resolve(std::string_view key = {}) {
        return std::static_pointer_cast<T>(Resolve(typeid(T), key));
    }

    // Sets the members that T lists in INJECTED, in this order. Those of classes derived from T aren't set.
    template <class T>
    T& Inject(T& object) {
        if constexpr (requires { object.T::FillInjected([](auto&...) {}); })
            object.T::FillInjected([this](auto&... services) { (Fill(services), ...); });
        return object;
    }

private:
    using Object = std::shared_ptr<void>;

    // How an implementation is created, and the instance if it is a singleton.
    struct TypeData {
        Object Instance;
        bool IsSingleton = false;
        Object (*make)(IoCContainer& container) = nullptr;
    };
    struct Binding {
        std::type_index implementation;
        // Casts the implementation to the requested type.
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
    // The types that are being created, the outermost first.
    std::vector<std::type_index> making;
};

// Access to the active container, which is null until the application sets one.
namespace ObjectExtensions {

void SetActive(std::shared_ptr<IoCContainer> container);
const std::shared_ptr<IoCContainer>& GetIoC();

// Sets the services of an object from the active container, if there is one. Components call this when they
// are created: ObjectExtensions::Inject(*this);
template <class T>
void Inject(T& object) {
    if (const auto container = GetIoC()) container->Inject(object);
}

// Returns the registered service, or null. For services that exist only while certain screens are open.
template <class T>
std::shared_ptr<T> Find() {
    const auto& container = GetIoC();
    return container && container->Has<T>() ? container->Resolve<T>() : nullptr;
}

// Like Find(), but throws an error that names the service if it is missing.
template <class T>
std::shared_ptr<T> Get() {
    const auto& container = GetIoC();
    if (!container) throw IoCContainerException("There are no services yet");
    return container->Resolve<T>();
}

}  // namespace ObjectExtensions

}  // namespace foundation

/*
 * The container creates services on demand. Bind stores two tables: one leads from a requested
 * type and key to an implementation, the other from the implementation to its factory and, for
 * singletons, its instance. Resolve follows both and converts the object to the requested type.
 * Factories receive the container and can resolve further services, so these calls nest, and a
 * stack of types in progress reveals circles.
 */
#include "foundation/injection/IoCContainer.h"

#include <fmt/format.h>

#include <algorithm>
#include <boost/core/demangle.hpp>

namespace foundation {
namespace {

// The name of a type without its namespace.
std::string NameOf(std::type_index type) {
    const std::string name = boost::core::demangle(type.name());
    // The search ends at the first "<", so that colons in template arguments don't count:
    // "a::Box<b::Item>" becomes "Box<b::Item>".
    const size_t colon = name.substr(0, name.find('<')).rfind(':');
    return colon == name.npos ? name : name.substr(colon + 1);
}

std::shared_ptr<IoCContainer>& Active() {
    // The pointer is null until SetActive is called.
    static std::shared_ptr<IoCContainer> ioc;
    return ioc;
}

}  // namespace

// Marks a type as being created, to detect circular dependencies.
class IoCContainer::Making {
public:
    Making(std::vector<std::type_index>& making, std::type_index type) : making(making) {
        const auto first = std::ranges::find(making, type);
        if (first != making.end()) {
            std::string circle;
            for (auto one = first; one != making.end(); ++one) circle += NameOf(*one) + " needs ";
            // Throwing before push_back keeps the stack balanced, because the destructor doesn't
            // run for an object whose constructor failed. If A needs B and B needs A, the message
            // is "A needs B needs A."
            throw IoCContainerException(circle + NameOf(type) + ".");
        }
        making.push_back(type);
    }
    ~Making() { making.pop_back(); }
    Making(const Making&) = delete;
    Making& operator=(const Making&) = delete;

private:
    std::vector<std::type_index>& making;
};

// The container registers itself, so services can ask for an IServiceLocator like for any other
// dependency.
IoCContainer::IoCContainer() { RegisterSingleton<IServiceLocator>(static_cast<IServiceLocator&>(*this)); }

void IoCContainer::Bind(std::type_index type, std::string_view key, Binding binding, TypeData data) {
    try {
        if (!types[type].emplace(key, binding).second)
            throw std::invalid_argument(fmt::format("{} has the key \"{}\" already", NameOf(type), key));
        // An implementation can be registered just once, even if the second registration uses
        // another type or key.
        if (!typeDatas.emplace(binding.implementation, std::move(data)).second)
            throw std::invalid_argument(NameOf(binding.implementation) + " is registered already");
    } catch (const std::invalid_argument&) {
        // The nested exception keeps the exact cause below the general message.
        std::throw_with_nested(IoCContainerException("Register type failed."));
    }
}

void IoCContainer::Delete(std::type_index type, std::string_view key) {
    const auto found = types.find(type);
    if (found == types.end()) return;
    // Without a key, all bindings of the type go, together with the data stored under that same
    // type. Data of an implementation that differs from the type stays. With a key, just that
    // binding goes.
    if (key.empty()) {
        types.erase(found);
        typeDatas.erase(type);
    } else if (const auto binding = found->second.find(key); binding != found->second.end()) {
        found->second.erase(binding);
        // An empty entry is removed, so that Resolve reports the type as not registered instead of
        // reporting a missing key.
        if (found->second.empty()) types.erase(found);
    }
}

IoCContainer::Object IoCContainer::Resolve(std::type_index type, std::string_view key) {
    const auto found = types.find(type);
    if (found == types.end())
        throw IoCContainerException(fmt::format("The type {} is not registered.", NameOf(type)));
    const auto binding = found->second.find(key);
    if (binding == found->second.end())
        throw IoCContainerException(fmt::format(
            "There is no implementation registered with the key {} for the type {}.", key, NameOf(type)));
    // Copied, because creating the service may register others.
    const Binding wanted = binding->second;
    return wanted.convert(Find(wanted.implementation));
}

IoCContainer::Object IoCContainer::Find(std::type_index implementation) {
    const auto found = typeDatas.find(implementation);
    // A binding can outlast its implementation, because Delete may remove the data while another
    // type still refers to it.
    if (found == typeDatas.end())
        throw IoCContainerException(fmt::format("{} was deleted.", NameOf(implementation)));
    TypeData& data = found->second;
    // A finished singleton returns before the check for circles, so services may refer to it
    // freely.
    if (data.Instance) return data.Instance;
    // The mark must last until the factory has returned, because nested calls of Find check
    // against it.
    const Making noted(making, implementation);
    Object made = data.make(*this);
    // The instance is stored after the factory has succeeded, so a failed creation is attempted
    // again at the next request.
    if (data.IsSingleton) data.Instance = made;
    return made;
}

namespace ObjectExtensions {

void SetActive(std::shared_ptr<IoCContainer> container) { Active() = std::move(container); }
const std::shared_ptr<IoCContainer>& GetIoC() { return Active(); }

}  // namespace ObjectExtensions

}  // namespace foundation

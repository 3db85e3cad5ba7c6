/*
 * Collects the systems of a battle, connects them and sorts them into one list for each role.
 * Add() and Register() come first, then Init(), after which ForEach() walks the role lists. The
 * order of the container decides the order of every list.
 */
#include "battle/stepping/EcsSystems.h"

#include <algorithm>
#include <boost/core/demangle.hpp>
#include <stdexcept>

#include "base/diagnostics/Log.h"

namespace battle {

void* Injector::Resolve(std::type_index type) const {
    for (const auto& [registered, object] : objects) {
        if (registered == type) return object;
    }
    // A class that isn't registered gives null. The destructor relies on this to clear pointers
    // with an empty injector.
    return nullptr;
}

EcsSystems::~EcsSystems() {
    // Clears the systems' pointers into the battle, because some systems live longer.
    Injector nothing;
    for (const Entry& entry : container) entry.system->Inject(nothing);
}

EcsSystems& EcsSystems::Add(std::shared_ptr<IEcsSystem> system) {
    const IEcsSystem& added = *system;
    const std::type_index type = typeid(added);
    for (const Entry& entry : container) {
        if (entry.type == type) {
            base::Log::Error("{0} contains in ecs container", boost::core::demangle(type.name()));
            return *this;
        }
    }
    // Gives the address of the complete object, which may differ from that of its IEcsSystem part.
    // Resolve() and GetSystem() need it, because they cast from void* straight to the exact class.
    void* self = dynamic_cast<void*>(system.get());
    container.push_back({std::move(system), type, self});
    return *this;
}

void EcsSystems::Register(std::type_index type, void* object) {
    if (injector.Resolve(type)) throw std::logic_error("A battle has two objects of one class");
    injector.objects.emplace_back(type, object);
}

void EcsSystems::Init() {
    // Stable: the order of equal priorities affects all battles. Changing it needs a new client version.
    std::stable_sort(container.begin(), container.end(), [](const Entry& a, const Entry& b) {
        return a.system->GetPriority() > b.system->GetPriority();
    });
    // All systems are registered before the first Inject(), so that a system can also point to one
    // that comes later.
    for (const Entry& entry : container) Register(entry.type, entry.self);
    for (const Entry& entry : container) entry.system->Inject(injector);
    for (const Entry& entry : container) {
        auto join = [&]<class Role>(std::vector<Role*>& systems) {
            // A system joins the list of each interface that it implements.
            if (Role* system = dynamic_cast<Role*>(entry.system.get())) systems.push_back(system);
        };
        std::apply([&](auto&... systems) { (join(systems), ...); }, roles);
    }
    ForEach<IEcsInitializeSystem>([](auto& system) { system.Initialize(); });
}

void EcsSystems::Write(base::IWriter& writer) const {
    ForEach<base::ISerializable>([&](auto& system) { system.Write(writer); });
}

void EcsSystems::Read(base::IReader& reader) {
    // Nothing marks where a system's data starts, so reading needs the same systems in the same
    // order as writing.
    ForEach<base::ISerializable>([&](auto& system) { system.Read(reader); });
}

}  // namespace battle

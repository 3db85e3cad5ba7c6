#pragma once

#include <memory>
#include <tuple>
#include <typeindex>
#include <vector>

#include "base/serialization/ISerializable.h"
#include "battle/stepping/EcsRoles.h"
#include "battle/world/Ptr.h"

namespace battle {

// Sets a system's pointers to other objects of the battle, which it finds by their exact class.
class Injector {
public:
    template <class... T>
    void operator()(Ptr<T>&... slots) {
        ((slots = static_cast<T*>(Resolve(typeid(T)))), ...);
    }

private:
    friend class EcsSystems;
    void* Resolve(std::type_index type) const;

    std::vector<std::pair<std::type_index, void*>> objects;
};

// The systems of one battle. Filled once, put in order by Init, and then fixed.
class EcsSystems : public base::ISerializable {
public:
    EcsSystems() = default;
    EcsSystems(const EcsSystems&) = delete;
    EcsSystems& operator=(const EcsSystems&) = delete;
    ~EcsSystems() override;

    // Adds a system. If there already is one of the same class, only logs an error.
    EcsSystems& Add(std::shared_ptr<IEcsSystem> system);

    // Lets systems inject a pointer to an object that isn't a system. It must outlive this container.
    template <class T>
    void Register(T& object) {
        Register(typeid(T), &object);
    }

    // Sorts the systems, calls Inject(), finds out their roles and initialises them. Called once.
    void Init();

    // The system of exactly this class, else the first one derived from it, else null.
    template <class T>
    Ptr<T> GetSystem() const {
        for (const Entry& entry : container) {
            if (entry.type == typeid(T)) return static_cast<T*>(entry.self);
        }
        for (const Entry& entry : container) {
            if (T* found = dynamic_cast<T*>(entry.system.get())) return found;
        }
        return {};
    }

    // Calls a function with every system that implements Role, in the order of the systems.
    template <class Role, class Function>
    void ForEach(Function function) const {
        const auto& systems = std::get<std::vector<Role*>>(roles);
        for (size_t i = 0; i < systems.size(); i++) function(*systems[i]);
    }

    // These two write or read all systems that are ISerializable, in system order.
    void Write(base::IWriter& writer) const override;
    void Read(base::IReader& reader) override;

private:
    struct Entry {
        std::shared_ptr<IEcsSystem> system;
        std::type_index type;
        void* self;  // the system as an object of this type
    };

    template <class... Role>
    using Roles = std::tuple<std::vector<Role*>...>;

    void Register(std::type_index type, void* object);

    std::vector<Entry> container;
    Injector injector;
    Roles<IEcsInitializeSystem, IEcsLateInitializeSystem, IEcsGameStartSystem, IEcsPlayGameSystem,
          IEcsFrameStart, IEcsExecuteCommandSystem, IEcsSimulateSystem, IEcsLateSimulateSystem,
          IEcsMergeSystem, IEcsVisualizeSystem, IEcsRestoreVisualSystem, IEcsProcessCompleteSystem,
          IEcsCompleteGameSystem, IEcsDeactivateSystem, IEcsEntityCreateSystem, IEcsEntityDestroySystem,
          IEcsEntityCleanUpSystem, base::ISerializable>
        roles;
};

}  // namespace battle

#pragma once

#include <map>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"

namespace ui {

// Passes presses of escape (also the back key) and of the digits 1 to 8 (also on the keypad) to the handlers
// with the highest priority. Keys are numbered as in engine::WindowEvent. Use one controller a scene.
class KeyController : public engine::Component {
public:
    static constexpr int escape = 27;
    static constexpr int keypadOne = 257;
    static constexpr int digitOne = '1';
    static constexpr unsigned MAX_PRIORITY = 9;

    // Registering a handler again for the same key and priority has no effect.
    template <auto Method, class Owner>
    static void RegisterHandlerWithPriority(int key, Owner* owner, unsigned priority) {
        Register(key, priority, MakeHandler<Method>(owner));
    }
    // Registers a handler that receives the key instead of any dialog. Removed with its owner.
    template <auto Method, class Owner>
    static void RegisterFirst(int key, Owner* owner) {
        Add(key, MAX_PRIORITY + 1, MakeHandler<Method>(owner));
    }
    template <auto Method, class Owner>
    static void UnregisterHandlerWithPriority(int key, Owner* owner, unsigned priority) {
        Unregister(key, priority, MakeHandler<Method>(owner));
    }

    void OnUpdate() override;

private:
    struct Handler {
        engine::Handle owner;
        void* object;
        void (*call)(void* object);

        bool operator==(const Handler&) const = default;
    };
    using Slot = std::pair<int, unsigned>;  // a key and a priority

    template <auto Method, class Owner>
    static void Call(void* object) {
        (static_cast<Owner*>(object)->*Method)();
    }
    template <auto Method, class Owner>
    static Handler MakeHandler(Owner* owner) {
        return {owner->GetHandle(), owner, &Call<Method, Owner>};
    }

    static void Register(int key, unsigned priority, const Handler& handler);
    static void Add(int key, unsigned priority, const Handler& handler);
    static void Unregister(int key, unsigned priority, const Handler& handler);
    // Returns the handlers whose owners still exist, and removes the others.
    static std::vector<Handler> FindHandlers(const Slot& slot);
    static void Handle(int key);

    static inline std::map<Slot, std::vector<Handler>> handlers;

    ENGINE_CLASS(KeyController, (engine::Component))
};

}  // namespace ui

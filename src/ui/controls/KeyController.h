#pragma once

#include <map>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"

namespace ui {

// Tells presses of some keys to whoever has registered for them with the highest priority. One in the scene
// is enough and needed. The keys, numbered as in engine::WindowEvent, are escape, which is also the back key,
// and the digits 1 to 8 of both kinds.
class KeyController : public engine::Component {
public:
    static constexpr int escape = 27;
    static constexpr int keypadOne = 257;
    static constexpr int digitOne = '1';
    static constexpr unsigned MAX_PRIORITY = 9;

    // A handler counts once for each key and priority.
    template <auto Method, class Owner>
    static void RegisterHandlerWithPriority(int key, Owner* owner, unsigned priority) {
        Register(key, priority, MakeHandler<Method>(owner));
    }
    // Before all of them, for as long as the owner lives: for what lies over every dialog.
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
    // Those whose owners live.
    static std::vector<Handler> FindHandlers(const Slot& slot);
    static void Handle(int key);

    static inline std::map<Slot, std::vector<Handler>> handlers;

    ENGINE_CLASS(KeyController, (engine::Component))
};

}  // namespace ui

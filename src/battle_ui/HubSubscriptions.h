#pragma once

#include <functional>
#include <vector>

#include "engine/core/Event.h"

namespace battle_ui {

// The event subscriptions of a battle display. GlobalEvents and the settings outlive all displays, so what is
// added in OnEnabled() has to be cleared in OnDisabled():
//     hub.Add<&HealthBars::OnDamaged>(globalEvents->CharacterDamaged, this);
class HubSubscriptions {
public:
    HubSubscriptions() = default;
    HubSubscriptions(const HubSubscriptions&) = delete;
    HubSubscriptions& operator=(const HubSubscriptions&) = delete;

    template <auto Method, class... Args, class Owner>
    void Add(engine::Event<Args...>& event, Owner* owner) {
        event.template Add<Method>(owner);
        removals.push_back([&event, owner] { event.template Remove<Method>(owner); });
    }
    void Clear() {
        for (const auto& remove : removals) remove();
        removals.clear();
    }

private:
    std::vector<std::function<void()>> removals;
};

}  // namespace battle_ui

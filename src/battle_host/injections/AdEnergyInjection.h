#pragma once

#include <functional>

#include "battle/levels/GameType.h"
#include "battle_ui/injections/IAdEnergyInjection.h"
#include "engine/core/Event.h"
#include "foundation/account/PriceInfo.h"

namespace battle_host {

// Whether the account has triple energy for the current battle. "mode" is the mode of that battle.
bool HasEnergyX3(battle::GameType mode);

class AdEnergyInjection : public battle_ui::IAdEnergyInjection {
public:
    void EnableMode(battle_ui::AdEnergyX3Controller& offer, battle_ui::EnergyX3Type type) override;
    void OnClick(battle_ui::AdEnergyX3Controller& offer, battle_ui::EnergyX3Type type) override;

private:
    using Activated = engine::Event<bool>;

    void EnableCampaign(battle_ui::AdEnergyX3Controller& offer);
    void EnableArena(battle_ui::AdEnergyX3Controller& offer);
    void OnClickCampaign(battle_ui::AdEnergyX3Controller& offer);
    void OnClickArena(battle_ui::AdEnergyX3Controller& offer);
    // Activates the offer if the player can pay for it, otherwise after they have bought the missing gems.
    void Buy(battle_ui::AdEnergyX3Controller& offer, const foundation::PriceInfo& price,
             std::function<void()> activate);
    // Returns a handler that shows the offer as activated if the server agrees.
    Activated Wait(battle_ui::AdEnergyX3Controller& offer);

    // True while a request awaits the server's reply. Clicks do nothing meanwhile.
    bool isWaiting = false;
};

}  // namespace battle_host

#pragma once

#include <boost/describe/enum.hpp>

namespace battle_ui {

class AdEnergyX3Controller;

// The mode for which triple energy is offered.
enum class EnergyX3Type { campaign, arena, survival, clanBoss };
BOOST_DESCRIBE_ENUM(EnergyX3Type, campaign, arena, survival, clanBoss)

// Sells the triple energy of the next battle, or gives it for an advertisement.
class IAdEnergyInjection {
public:
    virtual ~IAdEnergyInjection() = default;

    // Updates the price and the state of the offer from the account.
    virtual void EnableMode(AdEnergyX3Controller& offer, EnergyX3Type type) = 0;
    virtual void OnClick(AdEnergyX3Controller& offer, EnergyX3Type type) = 0;
};

}  // namespace battle_ui

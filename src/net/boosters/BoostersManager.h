#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/json/JsonValue.h"
#include "battle/combat/abilities/BoosterConfig.h"
#include "engine/core/Event.h"
#include "foundation/account/PriceInfo.h"

namespace net {

// The server's settings for boosters, and the activation of triple energy for the next battle.
class BoostersManager {
public:
    // The tower, counted from 1, at which triple energy was activated; empty if it isn't active. It applies
    // to the next battle, even at another tower.
    std::string FreeEnergyX3;
    // How often an ad can still activate triple energy in the campaign; -1 until the server has sent it.
    int32_t AvailableEnergyX3 = -1;
    foundation::PriceInfo EnergyX3Price;
    battle::BoosterConfigs Configs;

    // Whether the player takes part in a survival tournament, which offers more boosters.
    static bool IsSurvivalTournament();

    void UpdateData(const base::JsonValue& data);

    // These four activate triple energy for the next battle, and call back with whether the server agreed.
    using Activated = engine::Event<bool>;
    static void ActivateCampaignBooster(std::string_view tower, Activated complete = {});
    static void AdActivateSurvivalBooster(Activated complete = {});
    static void AdActivateClanBossBooster(Activated complete = {});
    // "opponentId" is the id of the opponent's profile, not that of the duel.
    static void AdActivateDuelBooster(std::string_view opponentId, Activated complete = {});
    // Tells the server that a booster was used in a battle.
    static void UseBooster(battle::GlobalAbilityEnum booster, std::string_view gameId,
                           engine::Event<> complete = {});
};

}  // namespace net

#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/json/JsonValue.h"
#include "battle/combat/abilities/BoosterConfig.h"
#include "engine/core/Event.h"
#include "foundation/account/PriceInfo.h"

namespace net {

// The boosters of battles, as the server sets them, and the triple energy that a battle begins with.
class BoostersManager {
public:
    // The number of the tower, from 1, where the player has activated triple energy; empty without any. It
    // serves at whichever tower he fights next.
    std::string FreeEnergyX3;
    // How often an advertisement still gives it in the campaign; -1 when the server doesn't count.
    int32_t AvailableEnergyX3 = -1;
    foundation::PriceInfo EnergyX3Price;
    battle::BoosterConfigs Configs;

    // The player's runs are those of a tournament: they have more boosters.
    static bool IsSurvivalTournament();

    void UpdateData(const base::JsonValue& data);

    // These activate the triple energy of the next battle, and call back with whether the server agreed.
    using Activated = engine::Event<bool>;
    static void ActivateCampaignBooster(std::string_view tower, Activated complete = {});
    static void AdActivateSurvivalBooster(Activated complete = {});
    static void AdActivateClanBossBooster(Activated complete = {});
    // Takes the id of the opponent's profile.
    static void AdActivateDuelBooster(std::string_view opponentId, Activated complete = {});
    // Tells of a booster that was used in a battle.
    static void UseBooster(battle::GlobalAbilityEnum booster, std::string_view gameId,
                           engine::Event<> complete = {});
};

}  // namespace net

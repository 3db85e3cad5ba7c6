#pragma once

#include <cstdint>
#include <optional>

#include "battle/levels/LeagueType.h"
#include "battle/levels/PvpPlayer.h"
#include "net/account/SimpleReward.h"

namespace battle_host {

// What the player is shown when a battle is over.
struct BattleResult {
    net::SimpleReward reward;
    // What an advertisement would add.
    net::SimpleReward rewardAD;
    int32_t stars = 0;
    int32_t heroDeathCount = 0;
    int32_t heroesAliveCount = 0;
    // None where nobody carried any.
    std::optional<int32_t> goldLeftPercent;
    bool isWin = true;
    bool isWithBackground = true;
    bool isBonus = false;
    bool isPVP = false;
    bool isClanBossReward = false;
    // Stars are a row of the reward, and fly into the chest with it.
    bool isShowStarInContainer = false;
    // After a duel.
    battle::LeagueType league{};
    battle::PvpPlayer leftPlayer, rightPlayer;
};

// The same for a survival run.
struct SurvivalResult {
    net::SimpleReward reward;
    int32_t distance = 0;
    bool isNewRecord = false;
    // So long the last stars fly to their chest.
    float starsSeconds = 0;
    // The run's stage is done, so it doesn't go on.
    bool endStage = false;
};

}  // namespace battle_host

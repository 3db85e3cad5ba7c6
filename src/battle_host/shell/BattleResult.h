#pragma once

#include <cstdint>
#include <optional>

#include "battle/levels/LeagueType.h"
#include "battle/levels/PvpPlayer.h"
#include "net/account/SimpleReward.h"

namespace battle_host {

// The result of a battle, as the player sees it.
struct BattleResult {
    net::SimpleReward reward;
    // The reward that an advertisement would add.
    net::SimpleReward rewardAD;
    int32_t stars = 0;
    int32_t heroDeathCount = 0;
    int32_t heroesAliveCount = 0;
    // Empty if nobody carried any gold.
    std::optional<int32_t> goldLeftPercent;
    bool isWin = true;
    bool isWithBackground = true;
    bool isBonus = false;
    bool isPVP = false;
    bool isClanBossReward = false;
    // Whether the stars are listed with the reward, and fly into the chest.
    bool isShowStarInContainer = false;
    // These three are set only after a duel.
    battle::LeagueType league{};
    battle::PvpPlayer leftPlayer, rightPlayer;
};

// The result of a survival run, as the player sees it.
struct SurvivalResult {
    net::SimpleReward reward;
    int32_t distance = 0;
    bool isNewRecord = false;
    // How long the last stars fly to the chest.
    float starsSeconds = 0;
    // Whether the stage is completed, so that the run can't be continued.
    bool endStage = false;
};

}  // namespace battle_host

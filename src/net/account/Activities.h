#pragma once

#include <cstdint>

#include "base/json/JsonValue.h"

namespace net {

// The levels and towers that unlock parts of the game. They are kept when another account logs in.
struct Activities {
    static inline int32_t DuelsLockValue = 0;
    static inline int32_t SurvivalLockValue = 0;
    static inline int32_t BaloonLockValue = 0;
    static inline int32_t TowerCoinsLockValue = 0;
    static inline int32_t ClansLockValue = 0;
    static inline int32_t ShopLockValue = 0;
    static inline int32_t TalentsLockValue = 0;

    static void UpdateData(const base::JsonValue& data);

    // Everything is locked while nobody is logged in.
    static bool IsDuelsLocked() { return !CheckLevel(DuelsLockValue); }
    static bool IsSurvivalLocked() { return !CheckLevel(SurvivalLockValue); }
    static bool IsBaloonLocked() { return !CheckCampaign(BaloonLockValue); }
    static bool IsTowerCoinsLocked() { return !CheckCampaign(TowerCoinsLockValue); }
    static bool IsClanLocked() { return !CheckLevel(ClansLockValue); }
    static bool IsShopLocked() { return !CheckLevel(ShopLockValue); }
    static bool IsTalentsLocked() { return !CheckLevel(TalentsLockValue); }

    // Whether the player's level, or the index of their last tower, is at least this high.
    static bool CheckLevel(int32_t value);
    static bool CheckCampaign(int32_t value);
};

}  // namespace net

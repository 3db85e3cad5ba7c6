#pragma once

#include <cstdint>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "foundation/account/ChestTypeEnum.h"
#include "foundation/account/PriceInfo.h"

namespace net {

class Chest;

// What advertisements bring each day. The records outlive the account: the next one overwrites them.
class AdsBonuses {
public:
    struct FreeBase {
        // What is left today.
        int32_t Count = 0;
        base::DateTime ResetTime = base::MinDateTime;
        engine::Event<> EventUpdated;

        virtual ~FreeBase() = default;
        virtual void UpdateData(const base::JsonValue& data);
        // The player can have one now: an advertisement waits, too.
        bool IsAvailable() const;
    };

    struct FreeCurrency : FreeBase {
        // What each brings.
        foundation::PriceInfo Price;

        explicit FreeCurrency(foundation::PriceInfo::CurrencyType currency) : Price(currency, 0) {}
        void UpdateData(const base::JsonValue& data) override;
        // Calls back with whether the player has got it.
        void GetReward(engine::Event<bool> complete);
    };

    struct FreeChest : FreeBase {
        foundation::ChestTypeEnum Chest{};
        // Without one it is simply free.
        bool HasAd = false;

        void UpdateData(const base::JsonValue& data) override;
    };

    static FreeCurrency Gold, Exp;
    static FreeChest Chest;
    static FreeBase ClanStar, SurvivalLife, ClanBossFight;
    static base::DateTime chestResetTime;

    static void UpdateData(const base::JsonValue& data);

    // Calls back with the chest, or null when it was refused.
    static void GetFreeChest(engine::Event<const net::Chest*> complete);
    // These call back with whether the player has got it.
    static void GetFreeClanStar(engine::Event<bool> complete = {});
    static void GetFreeSurvivalLife(engine::Event<bool> complete = {});
    static void GetAdClanBossFight(engine::Event<bool> complete = {});
};

}  // namespace net

#pragma once

#include <cstdint>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "foundation/account/ChestTypeEnum.h"
#include "foundation/account/PriceInfo.h"

namespace net {

class Chest;

// The daily bonuses for watching advertisements. Kept after a disconnect, until the next log-in.
class AdsBonuses {
public:
    struct FreeBase {
        // The number of bonuses left today.
        int32_t Count = 0;
        base::DateTime ResetTime = base::MinDateTime;
        engine::GuardedEvent<> EventUpdated;

        virtual ~FreeBase() = default;
        virtual void UpdateData(const base::JsonValue& data);
        // Whether a bonus is left today and an advertisement is available.
        bool IsAvailable() const;
    };

    struct FreeCurrency : FreeBase {
        // The amount that each bonus grants.
        foundation::PriceInfo Price;

        explicit FreeCurrency(foundation::PriceInfo::CurrencyType currency) : Price(currency, 0) {}
        void UpdateData(const base::JsonValue& data) override;
        // Calls back with whether the server granted the reward.
        void GetReward(engine::Event<bool> complete);
    };

    struct FreeChest : FreeBase {
        foundation::ChestTypeEnum Chest{};
        // Whether an advertisement has to be watched first. Otherwise the chest is free.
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
    // These three call back with whether the server granted the bonus.
    static void GetFreeClanStar(engine::Event<bool> complete = {});
    static void GetFreeSurvivalLife(engine::Event<bool> complete = {});
    static void GetAdClanBossFight(engine::Event<bool> complete = {});
};

}  // namespace net

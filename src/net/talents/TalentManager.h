#pragma once

#include <memory>
#include <optional>

#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "foundation/account/PriceInfo.h"
#include "net/talents/TalentsInfo.h"

namespace net {

// The player's talents. The player buys a point, and the server decides which talent gets it. GameData
// contains the bonuses in battle.
class TalentManager {
public:
    // Both talents are null if the server refused.
    using Upgraded = engine::Event<const std::shared_ptr<Talent>& /*before*/,
                                   const std::shared_ptr<Talent>& /*after*/, int32_t /*power*/>;

    explicit TalentManager(std::shared_ptr<Profile> profile);

    // The price of the next point; empty if it is free.
    std::optional<foundation::PriceInfo> NextPrice;
    // The full price while there is a discount; otherwise empty.
    std::optional<foundation::PriceInfo> DiscountPrice;
    double Discount = 1;
    bool HasDiscount = false;
    // Whether watching an advertisement would reset the price.
    bool HasAdReset = false;
    int32_t TotalTalents = 0;
    // Whether all talents have reached their maximum. True if there are none.
    bool IsMaxLevel = false;

    int32_t Power() const { return talentsInfo.Power; }
    const std::vector<std::shared_ptr<Talent>>& Talents() const { return talentsInfo.Talents; }
    bool IsOpened() const { return !Talents().empty(); }
    base::DateTime ResetTime() const { return resetTime; }
    base::DateTime DiscountTime() const { return discountTime; }
    std::shared_ptr<Talent> GetTalent(std::string_view id) const { return talentsInfo.GetTalent(id); }

    void UpdateData(const base::JsonValue& data);

    // Calls back before the talents are updated, so that a screen can still show the old values.
    void UpgradeTalent(Upgraded callback = {});
    void ResetPrice();

private:
    void UpdatePrice(const base::JsonValue& price);
    void TakeUpgrade(const base::JsonValue& reply, const Upgraded& callback);

    std::shared_ptr<Profile> profile;
    TalentsInfo talentsInfo;
    base::DateTime resetTime = base::MinDateTime, discountTime = base::MinDateTime;
};

}  // namespace net

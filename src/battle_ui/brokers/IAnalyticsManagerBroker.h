#pragma once

#include <cstdint>
#include <string_view>

namespace battle_ui {

// Reports to analytics what players do on battle screens.
class IAnalyticsManagerBroker {
public:
    virtual ~IAnalyticsManagerBroker() = default;

    virtual void TrackRestart() = 0;
    virtual void PropertyDamageText(bool value) = 0;
    // Returns false for a level that isn't a tower of the campaign.
    virtual bool ViewHintQuest(std::string_view questId) = 0;
    virtual void SurvivalResurrect() = 0;
    virtual void BeginSurvival(int32_t currentRollback) = 0;
    virtual void InAppPurchaseSurvivalLife() = 0;
};

}  // namespace battle_ui

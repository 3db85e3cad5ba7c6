#pragma once

#include "battle_ui/screens/UICampaignGameController.h"

namespace battle_ui {

// The screen of bonus levels. They are prepared and begun like towers.
class UIBonusGameController : public UICampaignGameController {
public:
    void ReportBeginQuest() override { networkBroker->BeginQuestBonus(); }
    void ShowStartMessage() override { ShowMoment(UITriggerType::SaveGold, "BEGIN_BONUS"); }

    void OnCreated() override;

protected:
    void HandleGamePrepare() override;
    // Doesn't call the version for towers, because the result goes to IBonusGameControlInjection.
    void HandleGameComplete() override;

private:
    std::shared_ptr<IBonusGameControlInjection> controlInjection;
    INJECTED(controlInjection)

    ENGINE_CLASS(UIBonusGameController, (UICampaignGameController))
};

}  // namespace battle_ui

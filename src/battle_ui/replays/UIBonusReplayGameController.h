#pragma once

#include "battle_ui/replays/UICampaignReplayGameController.h"

namespace battle_ui {

// The screen of replayed bonus levels.
class UIBonusReplayGameController : public UICampaignReplayGameController {
protected:
    void Return() override { gamePlayer->ExitGame(); }
    void ShowEndControl() override;

    ENGINE_CLASS(UIBonusReplayGameController, (UICampaignReplayGameController))
};

}  // namespace battle_ui

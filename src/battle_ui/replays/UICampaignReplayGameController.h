#pragma once

#include "battle_ui/displays/TutorialHand.h"
#include "battle_ui/replays/UIReplayGameController.h"

namespace battle_ui {

// The screen of replayed towers and adventures. A hand shows whose spell comes next.
class UICampaignReplayGameController : public UIReplayGameController {
public:
    void OnEnabled() override;

protected:
    void HandleGameEnter() override;
    void HandleGameStarted() override;
    void HandleGameComplete() override;
    // A replay that was opened from a battle leads back to that battle's arrangement.
    void Return() override;
    virtual void ShowEndControl();

private:
    // Shows how much gold a unit has gained, above the unit.
    void OnGoldChanged(battle::EntityRef unit, int64_t changed, int64_t amount, int32_t sign);
    void OnTipSpellCast(battle::EntityRef hero);
    void ToggleControls(bool isShown);

    engine::Ref<engine::Text> questTitle;
    engine::Ref<ui::UITween> questTitleTween, starsAndGoldTween, exitButtonTween, botTween;
    engine::Ref<TutorialHand> hand;

    ENGINE_CLASS(UICampaignReplayGameController, (UIReplayGameController),
                 (questTitle, questTitleTween, starsAndGoldTween, exitButtonTween, botTween, hand))
};

}  // namespace battle_ui

#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"
#include "widgets/rewards/RewardItem.h"

namespace shell {

// Gives the player gems for updating the game, and tells what is new.
class UIGameUpdateRewardScreen : public ui::UIControl {
public:
    void OnStart() override;
    void ClickClaim();
    // Counts taps on a hidden area. The fifth one closes the screen without claiming the gems.
    void SecretClick();

private:
    void ShowChanges();
    void Fly();

    engine::Ref<widgets::RewardItem> gemRewardItem;
    engine::Ref<ui::UIButton> claimButton;
    engine::Ref<engine::Text> changesText;
    engine::Ref<engine::SceneObject> closeObject;  // a close button for developers
    int clickCount = 0;

    ENGINE_CLASS(UIGameUpdateRewardScreen, (ui::UIControl),
                 (gemRewardItem, claimButton, changesText, closeObject, ClickClaim, SecretClick))
};

}  // namespace shell

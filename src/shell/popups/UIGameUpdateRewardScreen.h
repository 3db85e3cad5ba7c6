#pragma once

#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"
#include "widgets/rewards/RewardItem.h"

namespace shell {

// Thanks for the new version with gems, which fly to the bar.
class UIGameUpdateRewardScreen : public ui::UIControl {
public:
    void OnStart() override;
    void ClickClaim();
    // Of a hidden place: the fifth one closes the screen without the gems.
    void SecretClick();

private:
    void Fly();

    engine::Ref<widgets::RewardItem> gemRewardItem;
    engine::Ref<ui::UIButton> claimButton;
    engine::Ref<engine::SceneObject> closeObject;  // for developers
    int clickCount = 0;

    ENGINE_CLASS(UIGameUpdateRewardScreen, (ui::UIControl),
                 (gemRewardItem, claimButton, closeObject, ClickClaim, SecretClick))
};

}  // namespace shell

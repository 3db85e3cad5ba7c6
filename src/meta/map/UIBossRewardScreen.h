#pragma once

#include <vector>

#include "meta/tutorial/TutorialUIBossRewardScreen.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"
#include "ui/figures/BossThumbnail.h"

namespace meta {

// A boss of the campaign has fallen, and his chest is the player's.
class UIBossRewardScreen : public ui::UIControl {
public:
    // The chest was closed, or there is none any more.
    engine::Event<> eventCompleteAndClose;

    ui::UIButton& GetButton() const { return *button; }
    void ClickClaim();

    void OnStart() override;
    void OnDestroyed() override;

private:
    engine::Ref<ui::BossThumbnail> bossAvatar;
    engine::Ref<ui::UIButton> button;
    std::vector<engine::Ref<ui::UITween>> tweens;
    engine::Ref<TutorialUIBossRewardScreen> tutorial;

    ENGINE_CLASS(UIBossRewardScreen, (ui::UIControl), (bossAvatar, button, tweens, ClickClaim))
};

}  // namespace meta

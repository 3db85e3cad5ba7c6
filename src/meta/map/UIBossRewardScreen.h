#pragma once

#include <vector>

#include "engine/text/LocalizedText.h"
#include "meta/tutorial/TutorialUIBossRewardScreen.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"
#include "ui/figures/BossThumbnail.h"

namespace meta {

// The screen that offers the chest of a defeated campaign boss.
class UIBossRewardScreen : public ui::UIControl {
public:
    // Raised when the chest has been closed. Without a chest or a claim, raised when the screen closes.
    engine::Event<> eventCompleteAndClose;

    ui::UIButton& GetButton() const { return *button; }
    void ClickClaim();

    void OnStart() override;
    void OnHideComplete(bool animated) override;
    void OnDestroyed() override;

private:
    engine::Ref<ui::BossThumbnail> bossAvatar;
    engine::Ref<engine::LocalizedText> titleText, messageText;
    engine::Ref<ui::UIButton> button;
    std::vector<engine::Ref<ui::UITween>> tweens;
    engine::Ref<TutorialUIBossRewardScreen> tutorial;
    bool isClaimed = false;

    ENGINE_CLASS(UIBossRewardScreen, (ui::UIControl),
                 (bossAvatar, titleText, messageText, button, tweens, ClickClaim))
};

}  // namespace meta

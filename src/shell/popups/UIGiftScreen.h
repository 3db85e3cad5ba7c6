#pragma once

#include <vector>

#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"
#include "ui/figures/AvatarImage.h"

namespace net {
struct Profile;
}

namespace shell {

// Shows a gift and its sender.
class UIGiftScreen : public ui::UIControl {
public:
    // Raised when the player has claimed the gift and the screen is closing.
    engine::Event<> eventCompleteAndClose;

    void Init(const net::Profile& sender);
    void ClickClaim();

    void OnStart() override;

private:
    engine::Ref<ui::UIButton> button;
    std::vector<engine::Ref<ui::UITween>> tweens;  // started together, each with its own delay
    engine::Ref<ui::AvatarImage> avatar;

    ENGINE_CLASS(UIGiftScreen, (ui::UIControl), (button, tweens, avatar, ClickClaim))
};

}  // namespace shell

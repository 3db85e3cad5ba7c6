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

// A gift, and who sends it.
class UIGiftScreen : public ui::UIControl {
public:
    // The player has taken it, and the screen closes.
    engine::Event<> eventCompleteAndClose;

    void Init(const net::Profile& sender);
    void ClickClaim();

    void OnStart() override;

private:
    engine::Ref<ui::UIButton> button;
    std::vector<engine::Ref<ui::UITween>> tweens;  // they all show at once, each with its delay
    engine::Ref<ui::AvatarImage> avatar;

    ENGINE_CLASS(UIGiftScreen, (ui::UIControl), (button, tweens, avatar, ClickClaim))
};

}  // namespace shell

#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"

namespace shell {

// Thanks for the new version with gems.
class UIGameUpdateRewardScreen : public ui::UIControl {
public:
    void OnStart() override;
    void ClickClaim();

private:
    engine::Ref<engine::Text> gems;

    ENGINE_CLASS(UIGameUpdateRewardScreen, (ui::UIControl), (gems, ClickClaim))
};

}  // namespace shell

#pragma once

#include "net/account/AppEvents.h"
#include "shell/popups/RateUsModel.h"
#include "ui/controls/UIControl.h"

namespace shell {

// Asks whether the player wants to rate the game, and if so, opens the store's own form. Closing the dialog
// counts as "no".
class RateUsDialog : public ui::UIControl {
public:
    // The server's request, which is sent back with the answer.
    net::RateUsEvent Data;

    // Shows one of the three versions of the dialog, counted from 1.
    void Init(const RateUsModel& model, int content);
    void ClickYesOrNo(bool isYes);

protected:
    void OnHide(bool animated) override;

private:
    engine::Ref<engine::SceneObject> content1, content2, content3;
    RateUsModel rateUsModel;
    bool isSuccess = false;

    ENGINE_CLASS(RateUsDialog, (ui::UIControl), (content1, content2, content3, ClickYesOrNo))
};

}  // namespace shell

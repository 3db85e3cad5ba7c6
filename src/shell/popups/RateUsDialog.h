#pragma once

#include "net/account/AppEvents.h"
#include "shell/popups/RateUsModel.h"
#include "ui/controls/UIControl.h"

namespace shell {

// Asks whether the player would rate the game, and lets the store ask whoever would. Closed without an
// answer it counts as a no.
class RateUsDialog : public ui::UIControl {
public:
    // What the server wants to know.
    net::RateUsEvent Data;

    // Shows one of the three contents, counted from 1.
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

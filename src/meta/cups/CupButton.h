#pragma once

#include "net/cups/Cup.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITimer.h"
#include "ui/figures/AvatarImage.h"

namespace meta {

// The button for the cup of a game mode, such as duels. Shown while the cup can be won; opens its screen.
class CupButton : public ui::UIControl {
public:
    void UpdateView(const net::Cup& value);
    void Click();

    bool IsShown() const { return content->IsActive(); }

private:
    engine::Ref<ui::AvatarImage> cupImage;
    engine::Ref<engine::SceneObject> content;
    engine::Ref<ui::UITimer> simpleTimer;
    const net::Cup* cup = nullptr;  // owned by the account

    ENGINE_CLASS(CupButton, (ui::UIControl), (cupImage, content, simpleTimer, Click))
};

}  // namespace meta

#pragma once

#include <string>

#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"

namespace meta {

// Presents a new avatar that the player has earned.
class UINewAvatarScreen : public ui::UIControl {
public:
    void Init(const std::string& avatar);

    void OnDestroyed() override;

protected:
    void OnShow(bool animated) override;

private:
    engine::Ref<ui::AvatarImage> iconImage;
    ui::WrittenText usernameText;
    engine::Ref<engine::Text> messageText;
    engine::Ref<engine::SceneObject> messageObject;
    // In the order in which they are shown; effectTween starts together with userNameTween.
    engine::Ref<ui::UITween> congratulationTween, newIconTween, iconCupTween, userNameTween, effectTween,
        descriptionTween, buttonTween;
    engine::Tween sequence;

    ENGINE_CLASS(UINewAvatarScreen, (ui::UIControl),
                 (iconImage, usernameText, messageText, messageObject, congratulationTween, newIconTween,
                  iconCupTween, userNameTween, effectTween, descriptionTween, buttonTween))
};

}  // namespace meta

#pragma once

#include "engine/text/Text.h"
#include "net/campaign/BonusesManager.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace meta {

// The screen of the balloon, with a level to fight or a chest to open.
class UIBaloonScreen : public ui::UIControl {
public:
    // Null for an empty balloon.
    void Init(const net::BonusesManager::Bonus* bonus);
    void UIOkClick();

    void OnStart() override;

private:
    void ShowLevel(const net::Quest& level);
    void ShowChest();

    engine::Ref<engine::Text> questText, titleText, buttonText;
    engine::Ref<engine::SceneObject> chestObject, dungeonObject;
    engine::Ref<ui::UITween> baloonTween, closeButtonTween, chestTween, dungeonTween, okButtonTween;
    engine::Event<> okEvent;

    ENGINE_CLASS(UIBaloonScreen, (ui::UIControl),
                 (questText, titleText, buttonText, chestObject, dungeonObject, baloonTween, closeButtonTween,
                  chestTween, dungeonTween, okButtonTween, UIOkClick))
};

}  // namespace meta

#pragma once

#include <memory>

#include "engine/canvas/Image.h"
#include "engine/tweens/Tween.h"
#include "meta/store/UIStoreItem.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Our own advertisement, for a pack of the shop.
class UICustomAd : public ui::UIControl {
public:
    // Raised when the player has earned the reward for watching. If the pack is bought and its chest opens
    // immediately, the reward waits until the chest is closed.
    engine::Event<> OnReward;

    // Shows the first pack in the shop's group adsName. hasTimer delays the close button.
    void Init(const std::string& adsName, bool hasTimer);
    void ClickBuy();

    void OnDestroyed() override;

protected:
    void OnHideComplete(bool animated) override;

private:
    void Refresh();
    void StartCountdown(bool hasTimer);
    void AllowToClose();
    void HandlePurchase();

    engine::Ref<engine::Image> circleProgress;
    engine::Ref<engine::SceneObject> exitButton;
    engine::Ref<ui::UIButton> button;
    engine::Ref<engine::Image> buttonImage;
    engine::Ref<engine::Material> grayMaterial;
    engine::Ref<engine::Text> priceText, messageText;
    engine::Ref<engine::RectTransform> containerRect;
    engine::Ref<engine::SceneObject> messageObject;
    engine::Tween tween;
    std::shared_ptr<net::StoreItem> data;
    bool isBought = false;
    bool opensPack = false;  // whether the chest opens right after a purchase

    ENGINE_CLASS(UICustomAd, (ui::UIControl),
                 (circleProgress, exitButton, button, buttonImage, grayMaterial, priceText, messageText,
                  containerRect, messageObject, ClickBuy))
};

}  // namespace meta

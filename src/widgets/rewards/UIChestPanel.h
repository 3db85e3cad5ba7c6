#pragma once

#include <memory>

#include "engine/canvas/CanvasGroup.h"
#include "engine/scene/Camera.h"
#include "engine/text/Text.h"
#include "ui/controls/IntAnimatedCounter.h"
#include "ui/controls/PanelTweens.h"
#include "ui/rewards/IChestPanel.h"
#include "widgets/rewards/UIMainChest.h"

namespace net {
class Account;
class IRewardedAds;
}  // namespace net

namespace widgets {

// The next star chest and the player's stars for it. If there are enough, a button offers to open it;
// otherwise another button may offer it for an advertisement.
class UIChestPanel : public engine::RectComponent, public ui::IChestPanel {
public:
    // The panel that was created last, or null.
    static inline engine::Ref<UIChestPanel> activeChestPanel;

    // Whether a tap opens a chest that the player can pay for, instead of the chest shop.
    bool IsFastOpen = false;
    // Raised when a tap has opened the chest.
    engine::Event<> CompletedOpen;

    void UIOpenChestDialog();
    void OnTouchDown();
    void OnTouchUp();

    void PlayChestAppearAnimation();
    void PlayStarAppearAnimation() override;
    void SetVisibleChestButtons(bool visible, bool animated);
    // Hides the buttons, even if there is a chest to open.
    void OpenButtonForceDisable();
    void OpenButtonForceEnable(bool update);
    void AnimateChestButton(bool animated);
    // Call this when the account may have changed.
    void UpdateChestPanel();

    engine::RectTransform& GetOver3D() override { return *rtOver3D; }
    engine::Camera& GetCameraOver3D() override { return *cameraOver3D; }
    glm::vec2 GetStarScreenPoint() override;
    engine::Camera& ChestCamera() const { return *chestCamera; }
    engine::Transform& StarTransform() const { return *starTransform; }
    engine::RectTransform& ChestButton() const { return *chestButton; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnLateUpdate() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    void HandleEventAccountUpdated();
    void Bind(const std::shared_ptr<net::Account>& present);
    void ChangeChest(net::Account& present);
    void OnStarsChanged(bool returned) { UpdateState(returned); }
    void OnAdsAvailable() { ButtonsHandler(true); }
    void UpdateState(bool animated);
    void ButtonsHandler(bool animated);
    void ChooseButton(bool animated);
    void ShowAdOrNothing(const net::Account& present, bool animated);
    void ShowButton(ui::UITween& button, bool animated);
    void SetStarsText();
    void Follow(engine::RectTransform& follower, const engine::Camera& camera) const;
    bool CanOpenAtOnce(const net::Account& present) const;

    engine::Ref<engine::RectTransform> chestButton;
    engine::Ref<engine::SceneObject> titleObject;
    engine::Ref<engine::Transform> starTransform;
    engine::Ref<engine::SceneObject> starAppearanceEffect;
    engine::Ref<engine::Camera> chestCamera;
    engine::Ref<engine::Text> chestLabel;
    engine::Ref<engine::Animator> animator;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> button2ShowClip;
    engine::Ref<engine::RectTransform> rtOver3D;
    engine::Ref<engine::Camera> cameraOver3D;
    engine::Ref<ui::UITween> chestGroupButtonsTween;
    engine::Ref<engine::CanvasGroup> chestButtonsGroup;
    engine::Ref<ui::UITween> openButtonTween, adsButtonTween;
    engine::Ref<UIMainChest> uiMainChest;
    engine::Ref<ui::IntAnimatedCounter> chestProgressCounter;
    engine::Ref<engine::RectTransform> aboveChest;  // the count and the buttons over the chest

    std::weak_ptr<net::Account> account;
    std::shared_ptr<net::IRewardedAds> ads;  // null while this is disabled
    bool openButtonForceDisable = false;
    int32_t safeStarChestPrice = 0;
    bool hasSeenAdButton = false;

    ENGINE_CLASS(UIChestPanel, (engine::RectComponent),
                 (chestButton, titleObject, starTransform, starAppearanceEffect, chestCamera, chestLabel,
                  animator, soundPlayer, button2ShowClip, rtOver3D, cameraOver3D, chestGroupButtonsTween,
                  chestButtonsGroup, openButtonTween, adsButtonTween, uiMainChest, chestProgressCounter,
                  aboveChest, UIOpenChestDialog, OnTouchDown, OnTouchUp))
};

}  // namespace widgets

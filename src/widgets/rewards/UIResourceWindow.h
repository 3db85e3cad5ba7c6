#pragma once

#include "ui/controls/UIControl.h"
#include "ui/dialogs/DialogSettings.h"
#include "widgets/rewards/ExpProgressBarResources.h"
#include "widgets/rewards/UIChestPanel.h"

namespace widgets {

// The resource panel, with the player's level, gold, gems and stars. Rewards fly to it. Use the functions in
// ResourcePanel.h to show, hide and move it.
class UIResourceWindow : public ui::UIControl {
public:
    // The panel of the current scene, or null.
    static inline engine::Ref<UIResourceWindow> Instance;

    bool IsInteractable() const { return canvasGroup->IsInteractable(); }
    void SetInteractable(bool value);
    // Moves the panel above or below a dialog whose camera has this depth.
    void SetVisibility(ui::VisibilityEnum mode, float dialogDepth);
    void ReturnToPreviousVisibility() { SetVisibility(PreviouseVisibility, PreviousDepth); }
    // Like ReturnToPreviousVisibility(), but only if the panel is still at the dialog with this depth.
    void ReturnFrom(float dialogDepth) {
        if (DepthDialog == dialogDepth) ReturnToPreviousVisibility();
    }

    // Whether the panel has slid in and isn't sliding out.
    bool IsInPlace() const { return IsActive() && positionTween->IsShowed() && !IsSlidingOut(); }
    bool IsSlidingOut() const { return positionTween->IsHiding(); }
    // Slides the panel in. Taps are ignored until it has arrived.
    void AnimateShow(bool animated);
    void AnimateHide(engine::Event<> complete, bool animate);
    void SetVisibleChestButtons(bool visible, bool animated);

    void UIGoToGold();
    void UIGoToGems();

    UIChestPanel& ChestPanel() const { return *chestPanel; }
    ExpProgressBarResources& ExpProgressBar() const { return *expProgressBar; }
    engine::RectTransform& GoldCoinIcon() const { return *goldCoinIcon; }
    engine::RectTransform& GemIcon() const { return *gemIcon; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowWaysToMore();
    void UpdateData();
    void Unbind();
    void OnGoldChanged(bool returned);
    void OnGemsChanged(bool returned);
    void ShowGold();
    void ShowGems();
    void SwitchTouches(bool value);

    engine::Ref<engine::Camera> mainCamera;
    engine::Ref<UIChestPanel> chestPanel;
    engine::Ref<ExpProgressBarResources> expProgressBar;
    engine::Ref<engine::Text> goldAmountText, gemsAmountText;
    engine::Ref<ui::IntAnimatedCounter> goldAnimatedCounter, gemAnimatedCounter;
    engine::Ref<ui::UITween> positionTween;
    engine::Ref<engine::RectTransform> goldCoinIcon, gemIcon;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    // The "+" signs on the counters, which lead to the shop.
    std::vector<engine::Ref<engine::SceneObject>> waysToMore;

    std::weak_ptr<net::Account> account;
    // Whether to enable taps when the panel has slid in.
    bool awaitsTouches = false;
    ui::VisibilityEnum Visibility{}, PreviouseVisibility{};
    float DepthDialog = 0, PreviousDepth = 0;

    ENGINE_CLASS(UIResourceWindow, (ui::UIControl),
                 (mainCamera, chestPanel, expProgressBar, goldAmountText, gemsAmountText, goldAnimatedCounter,
                  gemAnimatedCounter, positionTween, goldCoinIcon, gemIcon, canvasGroup, waysToMore,
                  UIGoToGold, UIGoToGems))
};

}  // namespace widgets

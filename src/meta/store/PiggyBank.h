#pragma once

#include "engine/tweens/Sequence.h"
#include "meta/store/UIStoreItem.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITween.h"

namespace meta {

// The piggy bank and its progress. New gems fall into it with a sound, and it glows when it is full.
class PiggyBankView : public engine::RectComponent {
public:
    void Init(int32_t current, int32_t required);
    // Animates the progress from the current value.
    engine::Sequence AnimateProgress(int32_t next, bool isCompleted);

    void OnEnabled() override;
    void OnDestroyed() override { tween.Kill(); }

private:
    engine::Ref<ui::UIProgressBar> progressBar;
    engine::Ref<engine::RectTransform> figure;
    // The gem that falls into the piggy bank.
    engine::Ref<engine::RectTransform> gem;
    engine::Ref<engine::SceneObject> highlightObject;
    engine::Ref<engine::Text> addText;
    engine::Ref<engine::CanvasGroup> addTextGroup;
    engine::Ref<foundation::ClipPreset> piggyFullClip;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Sequence tween;

    ENGINE_CLASS(PiggyBankView, (engine::RectComponent),
                 (progressBar, figure, gem, highlightObject, addText, addTextGroup, piggyFullClip,
                  soundPlayer))
};

// The shop's card for the piggy bank. Advertisements add gems, and the player can buy them when it is full.
class UIPiggyBankStoreItem : public UIStoreItemBase {
public:
    // Shows the account's piggy bank, if there is one.
    void UpdateAccountData();
    void ClickAd();
    void ClickPurchase();
    // Opens the screen that explains the piggy bank.
    void Click();

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    void OnUpdateData() override;

private:
    void UpdateBar();
    void RefreshAdButton();
    void SetBusy(bool value);

    engine::Ref<ui::UITimer> timer;
    engine::Ref<engine::Text> adText, priceText, gemCurrentText, levelText;
    engine::Ref<ui::UIButton> adButton;
    engine::Ref<PiggyBankView> view;
    // True while an advertisement runs or its gems are requested.
    bool clickProcess = false;
    // The values that the bar shows; savedMax is empty before the first update.
    std::optional<int32_t> savedMax;
    int32_t savedCurrent = 0;

    ENGINE_CLASS(UIPiggyBankStoreItem, (UIStoreItemBase),
                 (timer, adText, priceText, gemCurrentText, levelText, adButton, view, ClickAd, ClickPurchase,
                  Click))
};

// Announces a new piggy bank, or a full one.
class UIPiggyBankScreen : public ui::UIControl {
public:
    void ClickClaim() { Hide(); }

    void OnStart() override;

private:
    std::vector<engine::Ref<ui::UITween>> tweens;
    engine::Ref<ui::UITimer> timer;
    engine::Ref<engine::SceneObject> descText, descFullText;

    ENGINE_CLASS(UIPiggyBankScreen, (ui::UIControl), (tweens, timer, descText, descFullText, ClickClaim))
};

}  // namespace meta

#pragma once

#include "engine/tweens/Sequence.h"
#include "meta/store/UIStoreItem.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UIProgressBar.h"
#include "ui/controls/UITween.h"

namespace meta {

// How full the pig is. It swallows new gems with a sound, and glows when it is full.
class PiggyBankView : public engine::RectComponent {
public:
    void Init(int32_t current, int32_t required);
    // From what it shows.
    engine::Sequence AnimateProgress(int32_t next, bool isCompleted);

    void OnEnabled() override;
    void OnDestroyed() override { tween.Kill(); }

private:
    engine::Ref<ui::UIProgressBar> progressBar;
    engine::Ref<engine::RectTransform> figure;
    // Falls into it.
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

// The shop's card for it: advertisements add to it, and once it is full a pack pays it out.
class UIPiggyBankStoreItem : public UIStoreItemBase {
public:
    // The account has a piggy bank.
    void UpdateAccountData();
    void ClickAd();
    void ClickPurchase();
    // Explains it.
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
    // An advertisement runs, or its gems are on their way.
    bool clickProcess = false;
    // What the bar shows; none before the first time.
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

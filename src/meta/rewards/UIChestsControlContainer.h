#pragma once

#include "engine/graphics/Material.h"
#include "engine/tweens/Tween.h"
#include "meta/rewards/ChestBody.h"
#include "meta/rewards/UIChestKey.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIProgressBar.h"
#include "widgets/UIChestsControlHeaderContainer.h"

namespace meta {

// A page of the chest shop, with the picture, contents and price of a chest. The first page has the star
// chest, which dissolves into the next one when it has been opened.
class UIChestsControlContainer : public engine::RectComponent {
public:
    // Returns the chest's data from the account, or null if the account doesn't list the chest.
    const net::ChestInfo* GetChestInfo() const;
    void UpdateData();

    void UIClickOpen();
    void UIClickOpenWithAD();
    // Shows the probability of each card.
    void UIInfoClick();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool IsStarPage() const { return chestIndex == 0; }
    bool HasStars() const;
    void ShowStarPrice(const net::ChestInfo& chest);
    void UpdateAdButtonWaiter();

    bool CanPay(const net::ChestInfo& chest) const;
    void Open();
    void CompleteOpenAndCloseChestCallback();

    void ShowChest();
    void ChangeChest(foundation::ChestTypeEnum next);
    void BeginChange(foundation::ChestTypeEnum next);
    void Burn(float share);
    void EndChange();

    engine::Ref<engine::Text> mainTitleText;
    engine::Ref<engine::RectTransform> chestRect;
    engine::Ref<widgets::UIChestsControlHeaderContainer> header;
    engine::Ref<engine::SceneObject> infoButton;
    engine::Ref<ui::UIButton> openChestButton;
    engine::Ref<engine::Text> buttonPriceText;
    int32_t chestIndex = 0;
    engine::Ref<engine::StateMachine> chestMachine;
    // Only the first page has these four.
    engine::Ref<engine::Text> simpleStarsProgressText;
    engine::Ref<ui::UIProgressBar> starsProgress;
    engine::Ref<ui::UIButton> openChestWithADButton;
    engine::Ref<UIChestKey> key;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> upgradeEffectClip;
    engine::Ref<engine::Material> dissolve;

    ChestBody chest, nextChest;
    engine::Material leaving, coming;
    engine::Tween fadeTweener, sequenceCompleteOpen;
    bool isBlockChangeChest = false;  // true while a bought chest is opened
    bool isAdButtonDisabled = false;

    ENGINE_CLASS(UIChestsControlContainer, (engine::RectComponent),
                 (mainTitleText, chestRect, header, infoButton, openChestButton, buttonPriceText, chestIndex,
                  chestMachine, simpleStarsProgressText, starsProgress, openChestWithADButton, key,
                  soundPlayer, upgradeEffectClip, dissolve, UIClickOpen, UIClickOpenWithAD, UIInfoClick))
};

}  // namespace meta

#pragma once

#include "engine/graphics/Material.h"
#include "engine/tweens/Tween.h"
#include "meta/rewards/ChestBody.h"
#include "meta/rewards/UIChestKey.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIProgressBar.h"
#include "widgets/UIChestsControlHeaderContainer.h"

namespace meta {

// A chest of the shop: what it looks like, what is in it, and what it costs. The first page has the one for
// stars, which burns away into the next.
class UIChestsControlContainer : public engine::RectComponent {
public:
    // The account's present one; none for a kind that it doesn't know.
    const net::ChestInfo* GetChestInfo() const;
    void UpdateData();

    void UIClickOpen();
    void UIClickOpenWithAD();
    // Tells how likely each card is.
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
    // Of the first page alone.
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
    bool isBlockChangeChest = false;  // as long as the bought one is opened
    bool isAdButtonDisabled = false;

    ENGINE_CLASS(UIChestsControlContainer, (engine::RectComponent),
                 (mainTitleText, chestRect, header, infoButton, openChestButton, buttonPriceText, chestIndex,
                  chestMachine, simpleStarsProgressText, starsProgress, openChestWithADButton, key,
                  soundPlayer, upgradeEffectClip, dissolve, UIClickOpen, UIClickOpenWithAD, UIInfoClick))
};

}  // namespace meta

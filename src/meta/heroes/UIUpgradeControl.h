/*
 * Presents one hero at a time and joins the parts that draw it: HeroView3D,
 * UICharacterParamsControl, UIAbilityView and the UpgradeBottomPanel with the price button. Open
 * is the static way in, and Initialize takes the same hero. The shown hero is shared state in
 * heroData, since the click handlers and most of the Show methods take no hero of their own. A
 * skin preview is a separate mode, tracked by preview and isPreviewed, in which the hero's values
 * are hidden.
 */
#pragma once

#include <memory>

#include "battle_ui/abilities/UIAbilityView.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/routines/Routine.h"
#include "meta/heroes/HeroUpgrader.h"
#include "meta/heroes/HeroView3D.h"
#include "meta/heroes/UICharacterParamsControl.h"
#include "meta/heroes/UpgradeBottomPanel.h"
#include "ui/controls/UIControl.h"
#include "ui/timeline/SequenceComposerTresset.h"
#include "widgets/hints/SimpleHint.h"

namespace meta {

class TutorialUIUpgradeControl;

// The hero card: a hero with all values, and the button to upgrade or unlock it.
class UIUpgradeControl : public ui::UIControl {
public:
    // Raised when the card begins to hide, unless the player has unlocked the hero on it.
    engine::Event<> ActionStartHide;

    // Replaces a card that is already open. With isButtonForward, a locked hero's card has a button that
    // leads to the hero's tower on the map, instead of one that unlocks the hero. Returns null if the card
    // can't be shown.
    static UIUpgradeControl* Open(std::shared_ptr<battle::Hero> hero, bool isButtonForward = false);
    // Unlike Open, this has no default for isButtonForward, so a direct caller has to choose
    // between unlocking the hero and leading to its tower.
    void Initialize(std::shared_ptr<battle::Hero> hero, bool isButtonForward);

    // One running counter is enough: if the power has stopped but the parameters are still active,
    // the result is true, and it turns false only once both are inactive. Both references are used
    // without a check, so they must be set before anyone asks.
    bool IsActiveCounters() const { return power->IsActive() || paramsControl->IsActive(); }
    // The buttons that the tutorial points at.
    ui::UIButton& UpgradeButtonObject() const { return upgradeBotPanel->ButtonGO(); }
    // Returned by reference, so unlockButton must be set. Whether the button is visible at the
    // moment is not checked here.
    ui::UIButton& UnlockButton() const { return *unlockButton; }
    ui::UIButton& CloseButton() const { return *closeButton; }

    void UIUnlockClick();
    void UIUpgradeClick();
    void UIForwardClick();
    void UIShowNextSkinClick();
    void UITeaserClick();
    void UIOpenChestControl();
    void UIAbilityClick();
    // The four value handlers differ only in the key and the anchor they hand to ExplainTerm. A
    // click on the health value, for example, passes DESCRIPTION_HEALTH together with
    // healthAnchor. A new value needs its own key, anchor and handler, the latter two also entered
    // in ENGINE_CLASS below.
    void UIHealthClick() { ExplainTerm("DESCRIPTION_HEALTH", healthAnchor); }
    void UIDamageClick() { ExplainTerm("DESCRIPTION_DAMAGE", damageAnchor); }
    void UIDPSClick() { ExplainTerm("DESCRIPTION_DPS", dpsAnchor); }
    void UIPowerClick() { ExplainTerm("DESCRIPTION_POWER", powerAnchor); }

    void OnStart() override;
    void OnEnabled() override;
    void OnFocusChanged(bool isActiveFocus) override;
    void OnDisabled() override;
    void OnDestroyed() override;
    // Passed straight on to the hero's 3D view, so heroView must be set before the cameras are
    // switched.
    void SetActiveCameras(bool active) override { heroView->SetActiveCameras(active); }

protected:
    void OnShow(bool animated) override;
    void OnHide(bool animated) override;

private:
    void Refresh();
    void ShowLock(bool isButtonForward);
    void ShowHero();
    void ShowLevel();
    void ShowCounters(bool isUpgrading);
    void ShowPower(bool animate);
    void ShowAbility();
    void OnStatsCounted(bool);
    void OnPowerCounted(TextWithBonus&);

    void OnUpgraded(battle::Hero& hero);
    void AnimateUpgrade();
    void AnimateUnlock();
    void ShowUnlocked();
    void PlayUnlockEffects();
    void PlayClickEffects();

    // Gives back a Routine, the type that the preview field holds, whereas EndPreview is a plain
    // call with no result to wait for.
    engine::Routine CancelPreview();
    void EndPreview(bool animated);
    void SetStatsShown(bool isShown);
    void Explain(const std::string& text, const engine::Ref<engine::RectTransform>& anchor);
    // Takes the key of a term, such as DESCRIPTION_DPS, while Explain takes the text itself. Both
    // need the anchor of the element that is being explained.
    void ExplainTerm(std::string_view term, const engine::Ref<engine::RectTransform>& anchor);

    engine::Ref<TextWithBonus> power;
    engine::Ref<UICharacterParamsControl> paramsControl;
    engine::Ref<engine::Text> titleText, levelText, abilityOnLockText, hintLockText;
    engine::Ref<engine::SceneObject> hintLockObject, unlockPanel, upgradePanel, grayPlatform;
    engine::Ref<engine::CanvasGroup> cgParamsControlContainer, cgAbilityContainer, cgUnlockPanel;
    engine::Ref<UpgradeBottomPanel> upgradeBotPanel;
    engine::Ref<ui::UIButton> unlockButton, forwardButton, closeButton;
    engine::Ref<engine::SceneObject> imageGreenButtonUnlock, imageBlueButtonUnlock;
    engine::Ref<engine::SceneObject> legendaryTextObject, epicTextObject, legendTextObject;
    engine::Ref<battle_ui::UIAbilityView> abilityView;
    engine::Ref<HeroView3D> heroView;
    engine::Ref<widgets::SimpleHint> bottomHint, topHint;
    engine::Ref<engine::RectTransform> healthAnchor, damageAnchor, dpsAnchor, powerAnchor, abilityAnchor;
    engine::Ref<engine::ParticleSystem> unlockClickFX;
    engine::Ref<presentation::FXEntity> clickUpgrade;
    engine::Ref<engine::SceneObject> clickUpgrade_v2;
    engine::Ref<foundation::UISoundPlayer> effectPlayer;
    engine::Ref<foundation::ClipPreset> upgradeClickClip, upgradeEffectClip, skinSwitchClip;
    bool isNewEffectVersion = true;
    engine::Ref<ui::timeline::SequenceComposerTresset> upgradePanelShowSequence;

    // Shared ownership keeps the hero alive for as long as the card holds it, even if its other
    // owners let go. As it is declared before the upgrader, the sparks and the animations, it is
    // also destroyed after them.
    std::shared_ptr<battle::Hero> heroData;
    HeroUpgrader heroUpgrader;
    std::vector<presentation::Fetched<presentation::FXEntity>> sparks;  // effects of upgrades
    engine::Tween animationSequence;
    engine::Routine preview;
    // True while the player previews another skin, which hides the hero's values.
    bool isPreviewed = false;
    engine::Ref<TutorialUIUpgradeControl> tutorial;

    // The click handlers are listed here beside the references, so renaming either has to be
    // repeated in this list. The state of the running card, from heroData to tutorial, is left
    // out.
    ENGINE_CLASS(UIUpgradeControl, (ui::UIControl),
                 (power, paramsControl, titleText, levelText, abilityOnLockText, hintLockText, hintLockObject,
                  unlockPanel, upgradePanel, grayPlatform, cgParamsControlContainer, cgAbilityContainer,
                  cgUnlockPanel, upgradeBotPanel, unlockButton, forwardButton, closeButton,
                  imageGreenButtonUnlock, imageBlueButtonUnlock, legendaryTextObject, epicTextObject,
                  legendTextObject, abilityView, heroView, bottomHint, topHint, healthAnchor, damageAnchor,
                  dpsAnchor, powerAnchor, abilityAnchor, unlockClickFX, clickUpgrade, clickUpgrade_v2,
                  effectPlayer, upgradeClickClip, upgradeEffectClip, skinSwitchClip, isNewEffectVersion,
                  upgradePanelShowSequence, UIUnlockClick, UIUpgradeClick, UIForwardClick,
                  UIShowNextSkinClick, UITeaserClick, UIOpenChestControl, UIAbilityClick, UIHealthClick,
                  UIDamageClick, UIDPSClick, UIPowerClick))
};

}  // namespace meta

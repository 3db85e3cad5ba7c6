#pragma once

#include "battle_ui/abilities/UIAbilityView.h"
#include "meta/barrack/CupInventoryItem.h"
#include "meta/heroes/HeroInventoryControl.h"
#include "meta/heroes/HeroUpgrader.h"
#include "meta/heroes/HeroView3D.h"
#include "meta/heroes/ShowRoomBottomPanel.h"
#include "meta/heroes/UICharacterParamsControl.h"
#include "meta/heroes/UIShowRoomCharacterCard.h"
#include "ui/timeline/SequenceComposerTresset.h"
#include "widgets/BaseView.h"
#include "widgets/hints/SimpleHint.h"
#include "widgets/progress/DiscreteProgressBar.h"

namespace meta {

// The larger variant of the barrack: one hero on a pedestal, which the player can turn, and a row of cards
// with the others.
class UIShowRoom : public widgets::BaseView {
public:
    // Which panel is in front.
    enum class State { heroes, equipment };

    // Reads the player's heroes. Must be called each time the show room is opened.
    void Initialize();
    void ChangeHero(std::shared_ptr<battle::Hero> hero);

    void UIClick();
    // Selects the hero to the left (-1) or right (1), and continues at the other end.
    void UIClickMove(int step);
    void UIClickUpgrade();
    void UIClickBuyCard();
    void UIClickSkins();
    void UIClickAbility();
    void UIClickPower();

    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    void OnUpdateData(bool animated) override;
    void FillCards();
    void ShowInfo(bool animated);
    void Redraw() { ShowInfo(false); }
    void OnSkinChanged(battle::Hero& hero);
    void OnUpgraded();
    void AnimateUpgrade();
    void SelectAt(size_t index);
    void ClickCard(size_t index);
    bool IsBusy() const { return heroView->IsAnimating() || upgrading; }

    engine::Ref<HeroView3D> heroView;
    engine::Ref<HeroInventoryControl> turning;
    std::vector<engine::Ref<UIShowRoomCharacterCard>> cards;
    engine::Ref<engine::Text> heroName;
    engine::Ref<TextWithBonus> power;
    engine::Ref<battle_ui::UIAbilityView> abilityView;
    engine::Ref<ShowRoomBottomPanel> bottomPanel;
    engine::Ref<engine::RectTransform> abilityAnchor, powerIconRT;
    engine::Ref<UICharacterParamsControl> heroStats;
    engine::Ref<CupInventoryItem> cupView;
    engine::Ref<widgets::DiscreteProgressBar> cupProgress;
    engine::Ref<ui::timeline::SequenceComposerTresset> equipmentShower, heroesShower;
    engine::Ref<foundation::UISoundPlayer> effectPlayer;
    engine::Ref<foundation::ClipPreset> upgradeClickClip, skinSwitchClip;
    engine::Ref<presentation::FXEntity> clickUpgrade;
    engine::Ref<widgets::SimpleHint> topHint;
    engine::Ref<UIHeroParametersHintContent> uiHeroParametersHintContentPrefab;

    std::shared_ptr<battle::Hero> currentHero;
    std::vector<std::shared_ptr<battle::Hero>> heroes;  // one for each card
    HeroUpgrader heroUpgrader;
    State state = State::heroes;
    bool upgrading = false;
    engine::Tween upgradeAnimation;

    ENGINE_CLASS(UIShowRoom, (widgets::BaseView),
                 (heroView, turning, cards, heroName, power, abilityView, bottomPanel, abilityAnchor,
                  powerIconRT, heroStats, cupView, cupProgress, equipmentShower, heroesShower, effectPlayer,
                  upgradeClickClip, skinSwitchClip, clickUpgrade, topHint, uiHeroParametersHintContentPrefab,
                  UIClick, UIClickMove, UIClickUpgrade, UIClickBuyCard, UIClickSkins, UIClickAbility,
                  UIClickPower))
};

}  // namespace meta

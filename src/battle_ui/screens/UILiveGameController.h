#pragma once

#include "battle/characters/Configs.h"
#include "battle_ui/arrangement/CharacterAlignmentManager.h"
#include "battle_ui/screens/UIGameControllerBase.h"
#include "battle_ui/spells/UISpellButtonControl.h"
#include "ui/controls/UIToggle.h"

namespace battle {
class SmartSpellCastSystem;
}

namespace battle_ui {

class AdEnergyX3Controller;

// The base of the screens of live battles. The squad is arranged first, and can cast automatically.
class UILiveGameController : public UIGameControllerBase {
public:
    CharacterAlignmentManager& Arrangement() const { return *characterAlignmentManager; }
    UISpellButtonControl& SpellButtons() const { return *uiSpellButtonControl; }
    // Null where triple energy isn't offered.
    AdEnergyX3Controller* EnergyX3() const { return adEnergyX3Controller.Get(); }

    virtual void OnPlayClick() {}

    void ShowControls(bool isAnimation) override;
    void HideControls(bool isAnimation) override;

    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;

protected:
    void HandleGameEnter() override;
    void HandleGamePrepare() override;
    void HandleGameRestored() override;
    void HandleGameStarted() override;
    void HandleGameComplete() override;

    void ShowArrangement(const battle::Configs& heroes, int32_t heroesLimit, bool isFirstLocation);
    // The setting for automatic casting, or null where it isn't offered.
    virtual foundation::BoolParam* GetAutoCastSetting() const { return nullptr; }
    virtual void SetAutoCast(bool value);

    battle::Ptr<battle::SmartSpellCastSystem> spellCastSystem;
    // Lets the player cast by taps while the battle runs.
    engine::Ref<UISpellButtonControl> uiSpellButtonControl;

private:
    // Shows the switch for automatic casting if the player's level is high enough.
    void OfferAutoCast();
    void OnCastRefused();

    engine::Ref<CharacterAlignmentManager> characterAlignmentManager;
    engine::Ref<AdEnergyX3Controller> adEnergyX3Controller;
    engine::Ref<ui::UIToggle> toggleBot;
    engine::Ref<ui::UITween> botButtonTween;
    engine::Ref<ui::UITween> pauseTween;
    // Whether the cards and the pause button were shown before HideControls().
    bool safeCardsExpoState = false, safePauseState = false;
    int32_t refusalsForEnergy = 0;

    ENGINE_CLASS(UILiveGameController, (UIGameControllerBase),
                 (uiSpellButtonControl, characterAlignmentManager, adEnergyX3Controller, toggleBot,
                  botButtonTween, pauseTween))
};

}  // namespace battle_ui

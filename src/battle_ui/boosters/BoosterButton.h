#pragma once

#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "battle_ui/HubSubscriptions.h"
#include "battle_ui/arrangement/CharacterAlignmentManager.h"
#include "battle_ui/boosters/BoosterButtonDrag.h"
#include "battle_ui/boosters/BoosterButtonTutor.h"
#include "battle_ui/boosters/BoosterFlash.h"
#include "foundation/battle/GlobalEvents.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UITween.h"

namespace battle {
class BoosterAISystem;
class BoostersSystem;
class SmartSpellCastSystem;
class SurvivalDistanceSystem;
}  // namespace battle

namespace battle_ui {

// The button for the booster that a survival run offers: locked up to some distance, then cooling down, then
// ready for a tap.
class BoosterButton : public engine::Component {
public:
    void ShowControls();
    void HideControls();
    void UpdateState();
    void ClickUseButton();
    // The button's rectangle, where the player has put it.
    const engine::RectTransform& GetPlace() const { return buttonDrag->GetRect(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override { hub.Clear(); }

private:
    enum class State { Locked, Disabled, Active };

    void Show();
    void Hide();
    void HandleGameStarted();
    void HandleBoosterUsed(battle::GlobalAbilityEnum booster);

    State FindState() const;
    void ShowOffer();
    // The share of the cooldown that is left, from 1 to 0.
    float GetCooldown() const;
    bool IsAutomatic() const;
    // Levels without boosters have a negative activationDistance.
    bool HasBoosters() const { return activationDistance >= 0; }
    bool IsLocked() const;
    // Shows a hint, or nothing if the language lacks the term.
    static void Tell(std::string_view term, std::string_view mark, const std::string& value);

    engine::Ref<CharacterAlignmentManager> characterAlignmentManager;
    engine::Ref<engine::Text> valueText, autoText;
    engine::Ref<engine::Image> boosterIcon, cooldownImage;
    engine::Ref<engine::SceneObject> lockIcon, cooldownTimer, diceIcon, effectObject, arrows;
    engine::Ref<foundation::NamedSprites> abilitiesSprites;
    engine::Ref<ui::UITween> buttonTween;
    engine::Ref<BoosterButtonDrag> buttonDrag;
    engine::Ref<ui::UIButton> uiButton;
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> boosterPreset;
    engine::Ref<BoosterButtonTutor> buttonTutor;
    engine::Ref<BoosterFlash> flash;

    // In metres.
    int32_t activationDistance = -1;
    // True until OnUpdate() finds that the booster is ready.
    bool isPreparing = false;
    HubSubscriptions hub;
    battle::Ptr<battle::SurvivalDistanceSystem> distanceSystem;
    battle::Ptr<battle::BoostersSystem> boostersSystem;
    battle::Ptr<battle::BoosterAISystem> boosterAISystem;
    battle::Ptr<battle::SmartSpellCastSystem> smartSpellCastSystem;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<foundation::GlobalEvents> globalEvents;
    INJECTED(game, globalEvents)

    ENGINE_CLASS(BoosterButton, (engine::Component),
                 (characterAlignmentManager, valueText, autoText, boosterIcon, cooldownImage, lockIcon,
                  cooldownTimer, diceIcon, effectObject, arrows, abilitiesSprites, buttonTween, buttonDrag,
                  uiButton, soundPlayer, boosterPreset, buttonTutor, flash, ClickUseButton))
};

}  // namespace battle_ui

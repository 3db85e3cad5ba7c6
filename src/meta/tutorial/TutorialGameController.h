#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "battle/stepping/QuestGame.h"
#include "battle_ui/screens/UICampaignGameController.h"
#include "engine/tweens/Sequence.h"
#include "meta/tutorial/TutorialDragCard.h"
#include "meta/tutorial/TutorialMenuBase.h"
#include "ui/controls/UIButton.h"

namespace meta {

// A lesson in one of the first battles: shows where to place each hero, then explains the battle as it goes
// on. The battle is paused while the player has to do something.
class TutorialGameController : public TutorialMenuBase {
public:
    void Initialize(battle_ui::UICampaignGameController& screen);
    // Called when the squad has changed: points at the next missing hero, or at the Play button.
    void CharacterAlignmentUpdatedHandler();
    // Hides the card that shows where to place a hero, and cancels the next one.
    void StepDragCardEnd();

    // Requires this hero at this position before the battle. Until then the message is shown, if any.
    void AddHero(const std::string& heroName, const battle::FPVector2& position, int messageIndex);
    // With autoUnlockTouchAfter, the player can cast spells once the text is complete.
    void ShowMessage(int index, float delay, bool autoUnlockTouchAfter) override;
    // Pauses the battle and shows a message with an energy bar, which flies to the real bar after a tap.
    void ShowMessageWithEnergyBar(int index);
    // Pauses the battle until the player casts the hero's spell.
    void StepHandOnHero(std::string_view heroName, float delay, bool hasTouchLockWaitingForMessage);
    void StepHandOnHeroEnd();
    void HideSpellButton() { gameController->SpellButtons().SetActive(false); }

    void ShowTutorialText();
    void HideTutorialText();
    void ShowEnergyControl(bool isAnimation) { gameController->ShowEnergyControl(isAnimation); }
    void HideEnergyControl(bool isAnimation) { gameController->HideEnergyControl(isAnimation); }
    void HideAllHeroes() { gameController->Arrangement().HideAllHeroes(); }

    void OnCreated() override;
    void OnLateUpdate() override;
    void OnDestroyed() override;

private:
    struct RequiredHeroData {
        std::string name;
        int messageIndex = -1;
    };

    // Returns the arrangement of the heroes, or null once the battle has started.
    battle_ui::CharacterAlignmentManager* FindArrangement() const;
    bool IsAllHeroesOnTable() const;
    void StepDragCard(const RequiredHeroData& hero);
    void StartDragCard(battle_ui::UICharacterCard& view, const RequiredHeroData& hero);
    void MoveDragCard(const engine::Ref<battle_ui::UICharacterCard>& view, const glm::vec2& end, float way);
    glm::vec2 ToLocal(const glm::vec2& screenPoint) const;

    void OnMessageTyped(TutorialMessage& message);
    void FlyMessageWithEnergyBar(engine::SceneObject& message);
    void BlinkTapToContinue();

    void PlaceHandOnHero();
    void OnCastTapped();
    // Casts the spell even though the tap missed the hero.
    void OnMissClick();
    void StopWaitingForCast();

    engine::Ref<ui::UIControl> tutorialTextControl;
    engine::Ref<TutorialDragCard> dragCard;
    // A picture of the energy bar, as part of a message.
    engine::Ref<engine::RectTransform> uiEnergySliderControl;
    engine::Ref<ui::UIButton> fullscreenButton;
    engine::Ref<engine::CanvasGroup> tapToContinue;
    // A tap in this area casts the hero's spell. Its pivot follows the hero.
    engine::Ref<engine::RectTransform> areaHandHint;

    engine::Ref<battle_ui::UICampaignGameController> gameController;
    std::vector<RequiredHeroData> requiredHeroes;
    // The hero whose spell the paused battle waits for.
    battle::EntityRef pointedHero;

    engine::Sequence sequence, dragTweener;
    engine::Sequence timerBlockMessageWithEnergyBar, flyMessageWithEnergyBar, sequenceTapToContinue;

    std::shared_ptr<battle::QuestGame> game;
    std::shared_ptr<presentation::VirtualCameraManager> cameraManager;
    INJECTED(game, cameraManager)

    ENGINE_CLASS(TutorialGameController, (TutorialMenuBase),
                 (tutorialTextControl, dragCard, uiEnergySliderControl, fullscreenButton, tapToContinue,
                  areaHandHint, ShowTutorialText, HideTutorialText, ShowEnergyControl, HideEnergyControl,
                  HideAllHeroes))
};

}  // namespace meta

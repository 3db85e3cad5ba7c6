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

// A lesson in one of the first battles. Before Play it shows where each hero has to stand; in the fight a
// script says what happens in which frame. While the player has to do something the battle is paused.
class TutorialGameController : public TutorialMenuBase {
public:
    void Initialize(battle_ui::UICampaignGameController& screen);
    // The squad, or what is seen of it, has changed.
    void CharacterAlignmentUpdatedHandler();
    // No card shows the way any more, nor soon.
    void StepDragCardEnd();

    // For the scripts. Play waits for this hero, who can only stand there; the message, if any, is shown
    // while he is missing.
    void AddHero(const std::string& heroName, const battle::FPVector2& position, int messageIndex);
    // autoUnlockTouchAfter lets the player cast once it is typed.
    void ShowMessage(int index, float delay, bool autoUnlockTouchAfter) override;
    // Any touch sends the energy of the message's picture to its place on the screen.
    void ShowMessageWithEnergyBar(int index);
    // The hero's spell is to be cast.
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

    // None after Play.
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
    // The spell is cast all the same.
    void OnMissClick();
    void StopWaitingForCast();

    engine::Ref<ui::UIControl> tutorialTextControl;
    engine::Ref<TutorialDragCard> dragCard;
    // A picture of the energy bar, as part of a message.
    engine::Ref<engine::RectTransform> uiEnergySliderControl;
    engine::Ref<ui::UIButton> fullscreenButton;
    engine::Ref<engine::CanvasGroup> tapToContinue;
    // What a tap on a hero may touch; its pivot lies on him.
    engine::Ref<engine::RectTransform> areaHandHint;

    engine::Ref<battle_ui::UICampaignGameController> gameController;
    std::vector<RequiredHeroData> requiredHeroes;
    // Who is to cast, while the battle waits for it.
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

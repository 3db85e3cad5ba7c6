/*
 * Runs a lesson on top of the battle screen, in two phases. Before Play, changes in the
 * arrangement lead to CharacterAlignmentUpdatedHandler(), which shows a card moving to the place
 * of a missing hero, or points at the Play button. During the battle, the lesson's helpers call
 * the message and spell methods. Those pause the game, and a tap or a cast resumes it.
 * Initialize() has to come first, because it sets gameController, which the spell methods use
 * without a check.
 */
#include "meta/tutorial/TutorialGameController.h"

#include <algorithm>

#include "battle/characters/EntityConfig.h"
#include "battle_ui/arrangement/UILevelPlayControl.h"
#include "battle_ui/arrangement/cards/UICharactersListViewControl.h"
#include "engine/input/ScreenPoints.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "meta/tutorial/TutorialGameHelperBase.h"
#include "presentation/Vectors.h"
#include "presentation/bodies/SocketsContainer.h"

using battle_ui::UICharacterCard;
using ui::RectTransformExtension::FindCamera;

namespace meta {

ENGINE_TYPE(TutorialGameController);

// ---- Lifecycle.

void TutorialGameController::OnCreated() {
    // Fills game and cameraManager, which the methods below use without a check.
    foundation::ObjectExtensions::Inject(*this);
    dragCard->GetSceneObject().SetActive(false);
    if (tutorialTextControl) tutorialTextControl->SetActive(false);
}

void TutorialGameController::Initialize(battle_ui::UICampaignGameController& screen) {
    gameController = &screen;
    battle_ui::CharacterAlignmentManager& arrangement = screen.Arrangement();
    arrangement.Updated.Add<&TutorialGameController::CharacterAlignmentUpdatedHandler>(this);
    arrangement.DragStarted.Add<&TutorialGameController::StepDragCardEnd>(this);
    arrangement.PlayClick.Add<&TutorialGameController::StepDragCardEnd>(this);
    // The helpers add their required heroes here, so this loop has to run before the first call of
    // CharacterAlignmentUpdatedHandler() below. With an empty list, that call would point at the
    // Play button.
    for (auto* const script : GetSceneObject().FindComponentsBelow<TutorialGameHelperBase>())
        script->Initialize(*this);
    // The arrangement keeps this check, so it holds a Ref and tests it before use instead of
    // relying on a plain pointer to the lesson.
    arrangement.SetAdditionalCheckPlay(
        [lesson = engine::Ref(this)] { return lesson && lesson->IsAllHeroesOnTable(); });
    CharacterAlignmentUpdatedHandler();
}

void TutorialGameController::OnLateUpdate() { PlaceHandOnHero(); }

void TutorialGameController::OnDestroyed() {
    // The steps of these sequences use this object and its controls, so they are stopped before
    // the base class cleans up.
    for (const engine::Sequence* running : {&dragTweener, &sequence, &sequenceTapToContinue,
                                            &timerBlockMessageWithEnergyBar, &flyMessageWithEnergyBar})
        running->Kill();
    // StopWaitingForCast() needs gameController, which is null if Initialize() was never called.
    if (gameController) StopWaitingForCast();
    TutorialMenuBase::OnDestroyed();
}

glm::vec2 TutorialGameController::ToLocal(const glm::vec2& screenPoint) const {
    return engine::ScreenPointToLocal(GetRect(), screenPoint, FindCamera(GetSceneObject()))
        .value_or(glm::vec2(0));
}

// ---- Before Play.

void TutorialGameController::AddHero(const std::string& heroName, const battle::FPVector2& position,
                                     int messageIndex) {
    gameController->Arrangement().SetFixedPosition(heroName, position);
    // The order of the calls matters: the first hero in this list that is missing is the next one
    // to be shown.
    requiredHeroes.push_back({heroName, messageIndex});
}

battle_ui::CharacterAlignmentManager* TutorialGameController::FindArrangement() const {
    battle_ui::CharacterAlignmentManager* const arrangement =
        gameController ? &gameController->Arrangement() : nullptr;
    return arrangement && arrangement->IsAvaibleModel() ? arrangement : nullptr;
}

bool TutorialGameController::IsAllHeroesOnTable() const {
    const auto* const arrangement = FindArrangement();
    // An empty list counts as complete, so a lesson without required heroes allows Play at once.
    // Without an arrangement the answer is false.
    return arrangement && std::ranges::all_of(requiredHeroes, [&](const RequiredHeroData& hero) {
               return arrangement->IsHeroesOnTable(hero.name);
           });
}

void TutorialGameController::CharacterAlignmentUpdatedHandler() {
    const auto* const arrangement = FindArrangement();
    if (!arrangement) return;
    // Old hints are removed before a new one is chosen, so a message or a moving card can't stay
    // behind for a hero who has just been placed.
    HideMessages();
    StepDragCardEnd();
    if (IsAllHeroesOnTable()) return ShowHandOnTransform(arrangement->GetPlayControl().GetRect(), 1);
    HideHand();
    // While a hero is on the move there is no hint. The next update of the arrangement chooses
    // again.
    if (arrangement->HasMovingHero()) return;
    const auto missing = std::ranges::find_if(requiredHeroes, [&](const RequiredHeroData& hero) {
        return !arrangement->IsHeroesOnTable(hero.name) && !arrangement->IsHeroesMoving(hero.name);
    });
    if (missing != requiredHeroes.end()) StepDragCard(*missing);
}

void TutorialGameController::StepDragCardEnd() {
    // One sequence waits to show the card, the other moves it. Both have to end, or a card that
    // was still waiting would appear after the player has begun to drag.
    sequence.Kill();
    dragTweener.Kill();
    dragCard->GetSceneObject().SetActive(false);
}

void TutorialGameController::StepDragCard(const RequiredHeroData& hero) {
    constexpr float wait = 0.4f;
    // FindArrangement() isn't null here, because the caller has just checked it. The card is null
    // if the hero isn't in the hand.
    UICharacterCard* const view = FindArrangement()->GetCardHandView().GetCardByName(hero.name);
    if (!view || dragCard->GetSceneObject().IsActive()) return;
    sequence.Kill();
    // During the wait the card may go away or the battle may start, so the callback checks both
    // again. It holds a copy of the hero, because the reference points into requiredHeroes, which
    // moves its elements when it grows.
    sequence = engine::MakeSequence().AppendInterval(wait).AppendCallback(
        this, [this, view = engine::Ref(view), hero] {
            if (view && FindArrangement()) StartDragCard(*view, hero);
        });
}

void TutorialGameController::StartDragCard(UICharacterCard& view, const RequiredHeroData& hero) {
    constexpr float wait = 0.7f, way = 1, pause = 1.5f;
    dragCard->Card().Init(view.GetCard(), false, nullptr);
    HideHand();
    dragCard->GetSceneObject().SetActive(true);
    dragCard->Hide();
    const auto place = presentation::ToVector(gameController->Arrangement().GetFixedPosition(hero.name));
    const glm::vec2 end = ToLocal(cameraManager->GetScreenPoint(place));
    // The end point is fixed for the whole loop, but MoveDragCard() reads the start again in each
    // call, so the path still begins at the player's card if the hand scrolls.
    const auto move = [this, card = engine::Ref(&view), end](float part) { MoveDragCard(card, end, part); };
    // Puts the card at its start at once. The tween doesn't begin until 0.7 seconds later, and
    // until then the card would be where the last demonstration left it.
    move(0);
    dragTweener.Kill();
    // One round takes 0.7 + 1 + 1.5 = 3.2 seconds: a wait, the way to the field, and a pause
    // there. It repeats until StepDragCardEnd() kills it.
    dragTweener = engine::MakeSequence()
                      .AppendInterval(wait)
                      .AppendCallback(this,
                                      [this] {
                                          dragCard->Show();
                                          dragCard->TouchOn();
                                      })
                      .Append(engine::TweenValue(this, 0, 1, way, move).SetEase(engine::Ease::OutCubic))
                      .AppendCallback(this, [this] { dragCard->TouchOff(); })
                      .AppendInterval(pause);
    dragTweener.SetLoops(-1);
    ShowMessage(hero.messageIndex, 0, true);
}

void TutorialGameController::MoveDragCard(const engine::Ref<UICharacterCard>& view, const glm::vec2& end,
                                          float way) {
    // Without the player's card there is no start point, so the demonstration ends.
    if (!view) return StepDragCardEnd();
    const glm::vec2 start =
        ToLocal(ui::RectTransformExtension::GetScreenRectWithPadding(view->GetRect()).GetCenter());
    dragCard->GetRect().SetLocalPosition({glm::mix(start, end, std::clamp(way, 0.0f, 1.0f)), 0});
}

// ---- Messages.

void TutorialGameController::ShowMessage(int index, float delay, bool autoUnlockTouchAfter) {
    // An index of -1 means that there is no message, as for heroes who are placed without a text.
    // An index past the end is ignored as well.
    if (index < 0 || index >= std::ssize(messages)) return;
    TutorialMessage* const message = Present(*messages[index], delay);
    if (message && autoUnlockTouchAfter)
        message->AllAnimationsHaveCompleted.Add<&TutorialGameController::OnMessageTyped>(this);
}

void TutorialGameController::OnMessageTyped(TutorialMessage& message) {
    // The handler works once per message. If it stayed, showing the same message again would add
    // it a second time.
    message.AllAnimationsHaveCompleted.Remove<&TutorialGameController::OnMessageTyped>(this);
    // Show the spells only during the battle, because some messages appear before it.
    if (game->SimulateAvailable()) gameController->SpellButtons().SetActive(true);
    lockScreen->Unlock();
    // The flag is read and cleared in one step, so the lock screen is switched off once for each
    // time the flag was set.
    if (std::exchange(hookIsLocked, false)) lockScreen->GetSceneObject().SetActive(false);
}

void TutorialGameController::ShowMessageWithEnergyBar(int index) {
    // Taps are ignored for secondsBeforeTouch, because they may still be meant for the battle.
    constexpr float secondsBeforeTouch = 1, secondsBeforeBlink = 0.5f, fade = 1;
    if (index < 0 || index >= std::ssize(messages)) return;
    engine::SceneObject& message = *messages[index];
    game->SetPaused(true);
    tapToContinue->SetAlpha(0);
    gameController->ShowEnergyControl(false);
    // The real bar is present but transparent. FlyMessageWithEnergyBar() needs its position, and
    // makes it visible when the picture in the message has arrived there.
    gameController->EnergyBar().GetSceneObject().FindComponent<engine::CanvasGroup>()->SetAlpha(0);
    fullscreenButton->GetSceneObject().SetActive(true);
    // The last argument keeps the lock closed for now, so the tap that starts the flight has no
    // effect until the timer below calls Unlock().
    EnableLock(&fullscreenButton->GetSceneObject(), fullscreenButton->GetRect(),
               {this, [this, message = engine::Ref(&message)] { FlyMessageWithEnergyBar(*message); }}, true);
    timerBlockMessageWithEnergyBar.Kill();
    // Taps count after 1 second. The label starts to blink after 1.5 seconds and is fully visible
    // after 2.5.
    timerBlockMessageWithEnergyBar = engine::MakeSequence()
                                         .AppendInterval(secondsBeforeTouch)
                                         .AppendCallback(this, [this] { lockScreen->Unlock(); })
                                         .AppendInterval(secondsBeforeBlink)
                                         .AppendCallback(this, [this] { BlinkTapToContinue(); })
                                         .Append(engine::TweenAlpha(tapToContinue, 1, fade));
    // Passes false because the timer unlocks the touches here, not the end of the text.
    ShowMessage(index, 0, false);
}

void TutorialGameController::BlinkTapToContinue() {
    constexpr float MAX_SCALE = 1.15f, NORMAL_SCALE = 1, TIME_IN = 0.5f, TIME_OUT = 0.5f;
    engine::Transform* const label = &tapToContinue->GetTransform();
    // A killed loop may leave the label at a scale such as 1.08, so the new one starts from 1
    // again.
    label->SetLocalScale(glm::vec3(NORMAL_SCALE));
    sequenceTapToContinue.Kill();
    sequenceTapToContinue =
        engine::MakeSequence()
            .Append(engine::TweenScale(label, MAX_SCALE, TIME_IN).SetEase(engine::Ease::Linear))
            .Append(engine::TweenScale(label, NORMAL_SCALE, TIME_OUT).SetEase(engine::Ease::Linear));
    sequenceTapToContinue.SetLoops(-1);
}

void TutorialGameController::FlyMessageWithEnergyBar(engine::SceneObject& message) {
    constexpr float flight = 1, labelFade = 0.5f, fade = 0.25f;
    engine::Transform& bubble = message.GetTransform();
    battle_ui::UIEnergySliderControl& bar = gameController->EnergyBar();
    glm::vec3 end = bubble.GetPosition();
    // The bubble moves by the distance between the picture and the real bar, so that the picture
    // lands on the bar, not the bubble's own origin. With the bar at 900, the picture at 600 and
    // the bubble at 550, the bubble ends at 850 and the picture at 900.
    end.y += bar.GetTransform().GetPosition().y - uiEnergySliderControl->GetPosition().y;
    // The player can tap before the timer has finished. If it went on, it would fade the label in
    // again during the flight.
    timerBlockMessageWithEnergyBar.Kill();
    flyMessageWithEnergyBar.Kill();
    // The label fades during the first half of the flight. The real bar appears at the landing,
    // before the message fades, so there is no moment without a bar.
    flyMessageWithEnergyBar =
        engine::MakeSequence()
            .Append(engine::TweenPosition(&bubble, end, flight).SetEase(engine::Ease::OutCirc))
            .Join(engine::TweenAlpha(tapToContinue, 0, labelFade))
            .AppendCallback(
                &bar, [&bar] { bar.GetSceneObject().FindComponent<engine::CanvasGroup>()->SetAlpha(1); })
            .Append(engine::TweenAlpha(message.FindComponent<engine::CanvasGroup>(), 0, fade));
    fullscreenButton->GetSceneObject().SetActive(false);
    // The battle goes on while the message is still flying, so the lesson's next moment can come
    // before the bar has arrived.
    game->SetPaused(false);
}

void TutorialGameController::ShowTutorialText() {
    if (tutorialTextControl) tutorialTextControl->Show();
}

void TutorialGameController::HideTutorialText() {
    if (tutorialTextControl) tutorialTextControl->Hide();
}

// ---- Casting a spell.

void TutorialGameController::StepHandOnHero(std::string_view heroName, float delay,
                                            bool hasTouchLockWaitingForMessage) {
    battle_ui::UISpellButtonControl& spells = gameController->SpellButtons();
    const battle::EntityRef hero = spells.GetEntityRefHero(heroName);
    // Leaves before the pause: without the hero nobody could cast the spell, and the battle would
    // stay paused.
    if (!hero.IsValid()) return;
    // Ends an earlier wait first. Otherwise the handlers below would be added twice.
    StopWaitingForCast();
    pointedHero = hero;
    spells.exclusiveHero = heroName;
    spells.eventAbilityUsed.Add<&TutorialGameController::OnCastTapped>(this);
    // A cast that isn't used ends the wait, too. Otherwise the battle would stay paused after it.
    spells.eventAbilityNoUsed.Add<&TutorialGameController::OnCastTapped>(this);
    spells.eventMissClick.Add<&TutorialGameController::OnMissClick>(this);
    game->SetPaused(true);
    // Moves the hand now, so that it doesn't start at its last place before the next
    // OnLateUpdate().
    PlaceHandOnHero();
    ShowHand(delay);
    // In the other case OnMessageTyped() shows the buttons, once the text is complete.
    if (!hasTouchLockWaitingForMessage) spells.SetActive(true);
    // A tap that hits another hero in the area is a miss, too.
    const engine::Event<> missed(this, [this] {
        if (pointedHero.IsValid()) OnMissClick();
    });
    EnableLock(&spells.GetSceneObject(), *areaHandHint, missed, hasTouchLockWaitingForMessage);
    PrepareBack(*areaHandHint, 0, true);
}

// Called every frame, because the camera may still be moving.
void TutorialGameController::PlaceHandOnHero() {
    const auto visual = pointedHero.IsValid()
                            ? game->GetSystem<presentation::VisualFactorySystem>()->GetVisual(pointedHero)
                            : nullptr;
    const engine::SceneObject* const body = visual ? visual->GetVisualBody() : nullptr;
    if (!body) return;
    const auto* const sockets = body->FindComponent<presentation::SocketsContainer>();
    // Points at the hit socket if the body has one, otherwise at the origin of the body.
    const engine::Transform& place = sockets ? sockets->GetHitSocket() : body->GetTransform();
    const glm::vec2 point = cameraManager->GetScreenPoint(place.GetPosition());
    PlaceHand(point);
    // The hand takes a screen point, but the area is placed in this control's local coordinates.
    areaHandHint->SetLocalPosition({ToLocal(point), 0});
}

void TutorialGameController::OnCastTapped() {
    game->SetPaused(false);
    StepHandOnHeroEnd();
}

// Casts the spell by the hero's index, because a tap on the field could miss again.
void TutorialGameController::OnMissClick() {
    battle_ui::UISpellButtonControl& spells = gameController->SpellButtons();
    // Read the index before OnCastTapped(), which clears exclusiveHero. That call also removes the
    // handlers, so the cast below doesn't lead back into them.
    const int32_t index = spells.GetSpellCastHeroIndex(battle::HeroUtils::ParseType(spells.exclusiveHero));
    OnCastTapped();
    spells.SpellCastHero(index);
}

void TutorialGameController::StepHandOnHeroEnd() {
    // If the player casts a spell before the energy bar has arrived, show the bar immediately.
    flyMessageWithEnergyBar.Complete();
    HideAll();
    // Lessons call this method again in the frame after the cast, when the wait is over already,
    // so it has to work without one.
    StopWaitingForCast();
}

void TutorialGameController::StopWaitingForCast() {
    // With no hero to point at, PlaceHandOnHero() leaves the hand and the area where they are.
    pointedHero = {};
    battle_ui::UISpellButtonControl& spells = gameController->SpellButtons();
    spells.exclusiveHero.clear();
    spells.eventAbilityUsed.Remove<&TutorialGameController::OnCastTapped>(this);
    spells.eventAbilityNoUsed.Remove<&TutorialGameController::OnCastTapped>(this);
    spells.eventMissClick.Remove<&TutorialGameController::OnMissClick>(this);
}

}  // namespace meta

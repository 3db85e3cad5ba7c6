/*
 * Runs the screen on which the player places heroes before a battle. Show() creates the model and
 * hands it to the field, the cards and the touch control; each update of the model then decides
 * whether the Play button is visible. UIPlayEvent() announces the start, and
 * HideAndRemoveControls() later ends the arrangement. The model is owned here and is null before
 * Show(), after a disconnection and after the end, so methods that don't check it may be called
 * only in between.
 */
#include "battle_ui/arrangement/CharacterAlignmentManager.h"

#include <stdexcept>

#include "battle/characters/EntityConfig.h"
#include "battle_ui/arrangement/CharacterExpoControl.h"
#include "battle_ui/arrangement/CharactersAlignmentControl.h"
#include "battle_ui/arrangement/FieldCamera.h"
#include "battle_ui/arrangement/TapSequenceAddon.h"
#include "battle_ui/arrangement/UILevelPlayControl.h"
#include "battle_ui/arrangement/cards/UICharactersIndicatorControl.h"
#include "battle_ui/arrangement/cards/UICharactersListViewControl.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/ScreenPoints.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"
#include "ui/controls/FullScreenPanels.h"
#include "ui/controls/RectTransformExtension.h"

namespace battle_ui {

ENGINE_TYPE(CharacterAlignmentManager);

namespace {

using Manager = CharacterAlignmentManager;

// The offset of topPanelRect from the upper edge of the screen, in canvas units. Negative is down.
constexpr float topOfRect = -130;

}  // namespace

// Both are defined here because the header only declares TapSequenceAddon, and destroying its
// unique_ptr needs the complete type.
Manager::CharacterAlignmentManager() = default;
Manager::~CharacterAlignmentManager() = default;

void Manager::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    // A field view that is already assigned is kept. Otherwise one is created from the resources.
    if (!cardExpoView) {
        const auto* original =
            engine::Engine::Get().resources.Load<CharactersAlignmentControl>("CharactersAlignmentControl");
        cardExpoView = &engine::Instantiate(original);
    }
    touchControl->PointerDown.Add(this, [this] { PointerDown(); });
    touchControl->PointerUp.Add(this, [this] { PointerUp(); });
    touchControl->DragStarted.Add(this, [this] { DragStarted(); });
}

void Manager::OnDestroyed() {
    // Listening ends first, so that clearing the field can't call back into
    // HandleEventModelUpdated(). The model goes last, after the addon and the field view that were
    // given it.
    StopListening();
    tapSequenceAddon.reset();
    if (cardExpoView) {
        cardExpoView->DisposeModel();
        cardExpoView->Clear();
        engine::Destroy(&cardExpoView->GetSceneObject());
    }
    model.reset();
}

void Manager::StopListening() {
    networkBroker->EventDisconnect().Remove<&Manager::DisconnectHandler>(this);
    // The model may already be gone, for example when the screen is destroyed after a
    // disconnection.
    if (model) model->eventUpdated.Remove<&Manager::HandleEventModelUpdated>(this);
}

void Manager::Show(const battle::Configs& heroes, int32_t heroesLimit, bool isFirstLocation) {
    if (isInitialized)
        throw std::logic_error("You're trying to show and initialize an arrangement screen again");
    StopListening();
    // The addon was built on the previous model, so it has to go before that model is replaced.
    tapSequenceAddon.reset();
    model = std::make_unique<CharacterExpoModel>(heroes, heroesLimit, isFirstLocation, true,
                                                 std::make_shared<FieldCamera>(*cameraManager));
    cardExpoView->Init(*model);
    cardHandView->Init(*model);
    touchControl->Init(*model, cardHandView->GetRect());
    networkBroker->EventDisconnect().Add<&Manager::DisconnectHandler>(this);
    model->eventUpdated.Add<&Manager::HandleEventModelUpdated>(this);
    if (heroesLimit < 1) {
        cardTableView->SetActive(false);
    } else {
        cardTableView->Init(*model, heroesLimit);
        cardTableView->Show();
    }
    // In a tutorial there is no tap sequence, and the animation gets an empty callback.
    if (settingsBroker->IsTutorialActive()) {
        cardHandView->ShowInitAnimation({});
    } else {
        tapSequenceAddon = std::make_unique<TapSequenceAddon>(*model, *touchControl);
        cardHandView->ShowInitAnimation(
            {tapSequenceAddon.get(), [this] { tapSequenceAddon->InitTapSequence(); }});
    }
    PlaceTopPanel();
    // Set only after the setup, so if a step above throws, Show() can be called again. The call
    // below gives the Play button its first state without waiting for a change in the model.
    isInitialized = true;
    HandleEventModelUpdated();
}

void Manager::PlaceTopPanel() {
    if (!topPanelRect) return;
    const auto* camera = ui::RectTransformExtension::FindCamera(GetSceneObject());
    const auto point = engine::ScreenPointToLocal(GetRect(), cameraManager->AlignmentPoint(), camera);
    // Half the height turns a position measured from the middle into one measured from the lower
    // edge. With a height of 1000 and a point at 100, the offset is 600. If the point can't be
    // converted, it is 500, the middle.
    topPanelRect->SetOffsetMin({0, GetRect().GetSize().y / 2 + (point ? point->y : 0)});
    topPanelRect->SetOffsetMax({0, topOfRect});
}

void Manager::HandleEventModelUpdated() {
    if (model) CanPlay() ? uiLevelPlayControl->ShowButton(true) : uiLevelPlayControl->HideButton(true);
    Updated();
}

bool Manager::CanPlay() const {
    // The additional check comes last, so it runs only when the other conditions hold. An empty
    // function counts as consent.
    return model && !areControlsHidden && model->CanPlay() && (!additionalCheckPlay || additionalCheckPlay());
}

void Manager::SetAdditionalCheckPlay(std::function<bool()> check) {
    additionalCheckPlay = std::move(check);
    HandleEventModelUpdated();
}

void Manager::UIPlayEvent() {
    // The conditions are checked again at the tap, because the additional check may give another
    // answer than when the button was shown.
    if (!CanPlay()) return;
    uiLevelPlayControl->HideButton(false);
    // Cancels before PlayClick, so that its subscribers read the squad afterwards.
    model->CancelEverything();
    PlayClick();
    cardExpoView->HideSquare();
    // Subscribers have to be added again for another arrangement. The lambdas from OnCreated()
    // stay, as they belong to the events of touchControl.
    for (engine::Event<>* event : {&Updated, &PlayClick, &PointerDown, &PointerUp, &DragStarted})
        event->Clear();
}

void Manager::HideControls(bool animated) {
    cardHandView->HidePauseList(animated);
    // Makes CanPlay() false, so an update of the model during the pause can't bring the button
    // back.
    areControlsHidden = true;
    uiLevelPlayControl->HideButton(animated);
}

void Manager::ShowControls(bool animated) {
    areControlsHidden = false;
    // Drags that ended during the pause may have changed whether the squad can play.
    if (CanPlay()) uiLevelPlayControl->ShowButton(animated);
    cardHandView->ShowPauseList(animated);
}

void Manager::HideAndRemoveControls() {
    if (!model)
        throw std::logic_error(
            "You're trying to start a new quest game before an arrangement screen initialization");
    // Has to be reset before RemoveControls(), which throws while it is true.
    isInitialized = false;
    StopListening();
    tapSequenceAddon.reset();
    cardExpoView->DestroyEverythingExceptCurrentGameEntities();
    model.reset();
    RemoveControls();
}

void Manager::RemoveControls() {
    // The field and card views are checked below because they may no longer exist.
    if (isInitialized) throw std::logic_error("You have to use HideAndRemoveControls instead");
    RemoveTouchControl();
    if (cardHandView) cardHandView->HideAndDestroy();
    if (cardExpoView) {
        cardExpoView->DestroyEverythingExceptCurrentGameEntities();
        engine::Destroy(&cardExpoView->GetSceneObject());
    }
    uiLevelPlayControl->HideButton(true);
    if (cardTableView) engine::Destroy(&cardTableView->GetSceneObject());
}

void Manager::RemoveTouchControl() {
    tapSequenceAddon.reset();
    if (!touchControl) return;
    touchControl->ForgetModel();
    engine::Destroy(&touchControl->GetSceneObject());
    // A later call then returns early, so RemoveControls() may follow a separate call of this
    // method.
    touchControl = nullptr;
}

// From here on, updates no longer arrive, CanPlay() is false, and the queries about moving or
// placed heroes answer false.
void Manager::DisconnectHandler() {
    tapSequenceAddon.reset();
    StopListening();
    model.reset();
}

float Manager::GetListHeight() {
    FitListToSafeArea();
    return cardHandView->GetRect().GetSize().y;
}

void Manager::FitListToSafeArea() {
    // Only the first call enlarges the list, otherwise it would grow each time its height is asked
    // for. A list of 300 on a canvas of 2000 with a shift of 0.05 becomes 300 + 100 = 400.
    if (std::exchange(safeRectInitialized, true)) return;
    const float canvasHeight = GetSceneObject().FindComponentAbove<engine::Canvas>()->GetRect().GetSize().y;
    engine::RectTransform& list = cardHandView->GetRect();
    list.SetSizeDelta({0, list.GetSize().y + canvasHeight * ui::SafeAreaRect::BottomShiftCorner()});
}

void Manager::SetNewHeroPositions(const std::map<std::string, battle::FPVector2>& positions) {
    model->SetHeroesPositions(positions);
}

void Manager::HideAllHeroes() { model->HideAllHeroes(); }

battle::FPVector2 Manager::GetFixedPosition(const std::string& heroName) const {
    const auto found = model->fixedPositions.find(heroName);
    // An unknown hero gets a default FPVector2, which the caller can't tell from a stored position
    // of the same value.
    return found == model->fixedPositions.end() ? battle::FPVector2() : found->second;
}

void Manager::SetFixedPosition(const std::string& heroName, const battle::FPVector2& position) {
    model->fixedPositions[heroName] = position;
}

bool Manager::IsHeroesMoving(std::string_view name) const {
    // Each finger may hold its own card, so all of them are searched. Without a model, the loop
    // doesn't start.
    for (int32_t finger = 0; model && finger < CharacterExpoModel::fingerMax; finger++)
        if (const Card& card = model->MovedCard(finger); card && card->GetName() == name) return true;
    return false;
}

bool Manager::IsHeroesOnTable(std::string_view name) const {
    return model &&
           std::ranges::any_of(model->Table(), [&](const Card& card) { return card->GetName() == name; });
}

}  // namespace battle_ui

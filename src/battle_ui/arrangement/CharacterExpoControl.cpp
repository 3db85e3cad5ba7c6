#include "battle_ui/arrangement/CharacterExpoControl.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <utility>

#include "battle/characters/EntityConfig.h"
#include "battle_ui/arrangement/CharactersAlignmentControl.h"
#include "battle_ui/arrangement/cards/UICharacterCard.h"
#include "battle_ui/arrangement/cards/UICharactersListViewControl.h"
#include "battle_ui/arrangement/cards/UICharactersScrollRect.h"
#include "battle_ui/arrangement/cards/UIPetCard.h"
#include "engine/Engine.h"
#include "engine/input/EventSystem.h"
#include "engine/input/Input.h"
#include "engine/input/ScreenPoints.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"

using engine::PointerEvent;

namespace battle_ui {

ENGINE_TYPE(CharacterExpoControl);
ENGINE_TYPE(UIHitBoxProxy);

namespace {

// In units of the canvas, the first one squared: how far a finger may move in a tap, and how far up or down a
// card is dragged to leave the list.
constexpr float tapDistance = 260;
constexpr float pullDistance = 80;
// A quick flick downwards takes a hero off the field.
constexpr float flickSeconds = 0.1f;
constexpr float flickWidth = 200;

float Distance(const glm::vec2& a, const glm::vec2& b) {
    const glm::vec2 way = (a - b) / engine::GetPixelsPerUnit();
    return glm::dot(way, way);
}

bool HasManyTouches() { return engine::Engine::Get().input.GetTouches().size() > 1; }

}  // namespace

void CharacterExpoControl::Init(CharacterExpoModel& newModel, engine::RectTransform& cards) {
    foundation::ObjectExtensions::Inject(*this);
    fieldCamera = cameraManager.get();
    model = &newModel;
    model->eventDeleted.Add<&CharacterExpoControl::ForgetModel>(this);
    listRect = &cards;
}

// Destroys the proxy, too, because it isn't a child of this object.
void CharacterExpoControl::OnDestroyed() {
    if (iPointerProxyObject) engine::Destroy(iPointerProxyObject.Get());
}

CharacterExpoControl::Finger* CharacterExpoControl::Find(int pointer) {
    return model && pointer >= 0 && pointer < CharacterExpoModel::fingerMax
               ? &fingers[static_cast<size_t>(pointer)]
               : nullptr;
}

engine::SceneObject* CharacterExpoControl::PickElement(const PointerEvent& event) const {
    for (const auto& hit : engine::Engine::Get().eventSystem.RaycastAll(event))
        if (hit.object != &GetSceneObject() && hit.object != iPointerProxyObject) return hit.object.Get();
    return nullptr;
}

presentation::EntitySceneObject* CharacterExpoControl::PickHero(const glm::vec2& point) const {
    const auto ground = cameraManager->TryGetWorldClickPosition(point);
    return ground ? alignmentManager->GetCardExpoView().FindHero(cameraManager->GetRay(point), *ground)
                  : nullptr;
}

void CharacterExpoControl::OnPointerDown(PointerEvent& event) {
    Finger* const finger = Find(event.pointer);
    if (!finger) return;
    *finger = {};
    finger->isDown = true;
    finger->tapPoint = event.position;
    if (const auto* element = PickElement(event)) {
        if (element->name == cardHitBox) finger->card = element->FindComponentAbove<UICharacterCard>();
    } else if (auto* const hero = PickHero(event.position)) {
        finger->hero = hero;
        model->InitTouchDown(hero, event.pointer);
    }
    PointerDown();
}

void CharacterExpoControl::Scroll(void (UICharactersScrollRect::*call)(PointerEvent&), PointerEvent& event) {
    const auto* camera = ui::RectTransformExtension::FindCamera(GetSceneObject());
    // The list handles each drag that began on it, wherever the finger is now.
    const glm::vec2& point = event.isDragging ? event.pressPosition : event.position;
    if (scroller && engine::ContainsScreenPoint(scroller->GetRect(), point, camera))
        (scroller.Get()->*call)(event);
}

void CharacterExpoControl::OnPotentialDrag(PointerEvent& event) {
    Scroll(&UICharactersScrollRect::OnPotentialDrag, event);
    if (Finger* const finger = Find(event.pointer)) finger->isStoppingList = !event.isEligibleForClick;
}

void CharacterExpoControl::OnScroll(PointerEvent& event) { Scroll(&UICharactersScrollRect::OnScroll, event); }

void CharacterExpoControl::OnBeginDrag(PointerEvent& event) {
    Scroll(&UICharactersScrollRect::OnBeginDrag, event);
    Move(event);
}

void CharacterExpoControl::OnDrag(PointerEvent& event) {
    Scroll(&UICharactersScrollRect::OnDrag, event);
    Move(event);
}

void CharacterExpoControl::OnEndDrag(PointerEvent& event) {
    if (scroller) scroller->OnEndDrag(event);
}

void CharacterExpoControl::Move(PointerEvent& event) {
    Finger* const finger = Find(event.pointer);
    if (!finger || !finger->isDown) return;
    if (!finger->dragStart) TryStartDrag(*finger, event.pointer, event.position);
    if (!finger->dragStart) return;
    finger->isOverList = IsOverList(event.position);
    model->DragCardPosition(event.position, event.pointer, finger->isOverList);
}

void CharacterExpoControl::TryStartDrag(Finger& finger, int32_t index, const glm::vec2& point) {
    if (!finger.tapPoint || Distance(*finger.tapPoint, point) <= tapDistance) return;
    if (finger.card) {
        // Until the finger has moved up or down by pullDistance, the player may be scrolling the list. A
        // thumb scrolls along a curve, so a long swipe may rise by more.
        const glm::vec2 way = glm::abs(*finger.tapPoint - point);
        const float pull = std::max(pullDistance * engine::GetPixelsPerUnit(), way.x / 3);
        if (!model->HasMovedCard() && way.y <= pull) return;
        model->InitCardDrag(Card(finger.card->GetCard()), point, index);
    } else if (finger.hero && finger.hero->GetEntityConfig()) {  // another finger may have removed the hero
        // Start the drag where the hero was touched, otherwise the hero would lag behind the finger.
        model->InitCardDrag(Card(finger.hero->GetEntityConfig()), *finger.tapPoint, index);
        finger.dragStartTime = engine::Engine::Get().time.seconds;
    } else {
        return;
    }
    finger.dragStart = point;
    finger.tapPoint.reset();
    DragStarted();
}

bool CharacterExpoControl::IsOverList(const glm::vec2& point) const {
    const auto* parent = GetRect().GetParentRect();
    const auto* camera = ui::RectTransformExtension::FindCamera(GetSceneObject());
    if (!parent || !listRect) return false;
    const auto local = engine::ScreenPointToLocal(*parent, point, camera);
    return local && local->y - parent->GetRect().y <= listRect->GetSize().y;
}

void CharacterExpoControl::OnPointerUp(PointerEvent& event) {
    Finger* const finger = Find(event.pointer);
    // PointerUp has to be raised even if the last finger that is lifted was ignored.
    if (!finger) return TellPointerUp(event.pointer);
    if (finger->hero) model->InitTouchUp(finger->hero.Get(), event.pointer);
    // On a sharp display, a finger that taps may slip by more pixels before a drag begins.
    const bool isTap = finger->isDown && finger->tapPoint &&
                       (!event.isDragging || Distance(*finger->tapPoint, event.position) <= tapDistance);
    if (isTap)
        Tap(event);
    else
        EndDrag(*finger, event.pointer, event.position);
    *finger = {};
    TellPointerUp(event.pointer);
}

void CharacterExpoControl::Tap(PointerEvent& event) {
    if (HasManyTouches() || Find(event.pointer)->isStoppingList) return;
    if (const auto* element = PickElement(event)) {
        auto* const pet = element->FindComponentAbove<UIPetCard>();
        if (pet && pet->IsButton(*element)) pet->ShowDialog();
        const auto* card =
            element->name == cardHitBox ? element->FindComponentAbove<UICharacterCard>() : nullptr;
        if (!card) return;
        // A tap that opens the pile of the selected hero only shows who else is there. The next tap on a card
        // that the player hasn't chosen yet keeps it selected, so that the next tap on the field places this
        // hero.
        const bool hasOpened = alignmentManager->GetCardHandView().FanOut(*card);
        const bool isKept = hasOpened || std::exchange(model->isYetToBeChosen, false);
        if (!isKept || card->GetCard() != model->SelectedCard()) model->TapOnCard(Card(card->GetCard()));
        if (hasOpened) model->isYetToBeChosen = true;
    } else if (!model->HasMovedCard() && model->HasRoomFor(model->SelectedCard(), event.position)) {
        model->SetSelectedCardPosition(event.position);
        model->TryExpoSelectedCard(event.position);
    }
}

bool CharacterExpoControl::IsFlick(const Finger& finger, const glm::vec2& point) const {
    const double now = engine::Engine::Get().time.seconds;
    return finger.dragStartTime && now - *finger.dragStartTime < flickSeconds &&
           point.y < finger.dragStart->y &&
           std::abs(point.x - finger.dragStart->x) < flickWidth * engine::GetPixelsPerUnit() &&
           model->SelectedCard() && !model->SelectedCard()->IsLocked;
}

void CharacterExpoControl::EndDrag(Finger& finger, int32_t index, const glm::vec2& point) {
    if (!finger.dragStart) return;
    const bool toHand = IsFlick(finger, point) || finger.isOverList;
    finger = {};
    finger.isDown = true;
    model->TryExpoCard(point, index, toHand);
}

void CharacterExpoControl::OnPointerExit(PointerEvent& event) {
    Finger* const finger = Find(event.pointer);
    if (!finger || !finger->isDown) return;
    EndDrag(*finger, event.pointer, event.position);
    finger->isDown = false;
    TellPointerUp(event.pointer);
}

void CharacterExpoControl::TellPointerUp(int pointer) {
    // Fingers that rest on a button don't count, because lifting them calls only the button.
    const auto isOnField = [&](const engine::Touch& touch) {
        const Finger* const finger = Find(touch.finger);
        return touch.finger != pointer && touch.phase != engine::TouchPhase::Ended &&
               (!finger || finger->isDown);
    };
    if (std::ranges::none_of(engine::Engine::Get().input.GetTouches(), isOnField)) PointerUp();
}

void CharacterExpoControl::CancelTouchProcess() {
    if (!model || model->IsDestroyed() || !fieldCamera) return;
    for (const engine::Touch& touch : engine::Engine::Get().input.GetTouches()) {
        Finger* const finger = Find(touch.finger);
        if (!finger) continue;
        if (finger->hero) model->InitTouchUp(finger->hero.Get(), touch.finger);
        EndDrag(*finger, touch.finger, touch.position);
        *finger = {};
    }
}

void UIHitBoxProxy::OnStart() {
    initParent = GetSceneObject().GetParent();
    initSiblingId = GetSceneObject().GetSiblingIndex();
    target->PointerDown.Add<&UIHitBoxProxy::Rise>(this);
    target->PointerUp.Add<&UIHitBoxProxy::Return>(this);
}

void UIHitBoxProxy::OnDestroyed() {
    if (!target) return;
    target->PointerDown.Remove<&UIHitBoxProxy::Rise>(this);
    target->PointerUp.Remove<&UIHitBoxProxy::Return>(this);
}

void UIHitBoxProxy::Rise() {
    engine::SceneObject* const top = initParent ? initParent->GetParent() : nullptr;
    if (!top) return;
    GetSceneObject().SetParent(top);
    GetSceneObject().SetSiblingIndex(top->GetChildren().size());
}

void UIHitBoxProxy::Return() {
    if (!initParent || GetSceneObject().GetParent() == initParent.Get()) return;
    GetSceneObject().SetParent(initParent.Get());
    GetSceneObject().SetSiblingIndex(initSiblingId);
}

}  // namespace battle_ui

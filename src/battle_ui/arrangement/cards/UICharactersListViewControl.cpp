/*
 * Shows the hand of a CharacterExpoModel as stacks of cards and follows its events for dragging,
 * selecting and loading. Compose() turns the hand into pooled views inside CardStack containers,
 * and StackLayout computes where they go. Changes to stacks, fans or drags end in UpdateStacks(),
 * which applies the whole layout anew, so handlers alter the data first and call it afterwards.
 * OnUpdate() moves fans and scrolls to the selected card frame by frame. Separately, two flags,
 * isVisible and isAway, decide whether Slide() moves the panel out of view.
 */
#include "battle_ui/arrangement/cards/UICharactersListViewControl.h"

#include <algorithm>

#include "base/text/EnumNames.h"
#include "battle/characters/EntityConfig.h"
#include "engine/input/Input.h"
#include "engine/input/ScreenPoints.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/RectTransformExtension.h"

using foundation::Terms;
using ui::FlowTooltip;

namespace battle_ui {

ENGINE_TYPE(UICharactersScrollRect);
ENGINE_TYPE(UICharactersListViewControl);

namespace {

using List = UICharactersListViewControl;

constexpr glm::vec3 initOffset(-400, -400, 0);
constexpr float initSeconds = 0.5f;
constexpr float leastInterval = 0.1f;
constexpr float flightSeconds = 0.35f;
constexpr float slideSeconds = 0.3f;
constexpr float panelPadding = 20;
// How long a stack takes to fan out, and which share of the way a list scrolls in a second towards a selected
// card.
constexpr float fanSeconds = 0.15f;
constexpr float revealSpeed = 12;
// A dragged card shrinks on its way up: its scale is this value minus its relative height, but at most 1.
constexpr float maxCardScale = 1.2f;

void MoveToFront(const engine::Component& component) {
    engine::SceneObject& object = component.GetSceneObject();
    if (object.GetParent()) object.SetSiblingIndex(object.GetParent()->GetChildren().size());
}

}  // namespace

void List::OnCreated() {
    foundation::ObjectExtensions::Inject(*this);
    // All cards are laid out with the width of this template, so it must be known before Compose()
    // fills the layout.
    cardWidth = cardTemplate->GetRect().GetSizeDelta().x;
}

void List::OnDestroyed() {
    LeaveModel();
    cardInitAnimation.Kill();
    hideTween.Kill();
    UIControl::OnDestroyed();
}

void List::Init(CharacterExpoModel& newModel) {
    Clear();
    LeaveModel();
    model = &newModel;
    Compose();
    // The stacks start 400 to the left of and below their places, from where ShowInitAnimation()
    // lets them fly in.
    for (const Stack& stack : stacks)
        stack->container->SetLocalPosition(stack->container->GetLocalPosition() + initOffset);
    model->eventStartDragCard.Add<&List::OnStartDrag>(this);
    model->eventDragCard.Add<&List::OnDrag>(this);
    model->eventEndDragCard.Add<&List::OnEndDrag>(this);
    model->eventCantPlaceHere.Add<&List::OnCantPlaceHere>(this);
    model->eventSelectCard.Add<&List::OnSelect>(this);
    model->eventTapOnSelected.Add<&List::OnTapOnSelected>(this);
    model->eventCancelSelectCard.Add<&List::OnCancelSelect>(this);
    model->eventUpdated.Add<&List::OnUpdated>(this);
    model->eventPositionsLoaded.Add<&List::OnPositionsLoaded>(this);
    model->eventDeleted.Add<&List::LeaveModel>(this);
    scrollRect->lockDrag = false;
    UpdateVisibility(true);
    if (debugButton) debugButton->SetActive(settingsBroker->IsDebugActive());
}

// Mirrors the subscriptions in Init(): a handler added there must be removed here. It also runs on
// the model's eventDeleted, so the pointer doesn't outlive the model, and a repeated call returns
// at once.
void List::LeaveModel() {
    if (!model) return;
    model->eventStartDragCard.Remove<&List::OnStartDrag>(this);
    model->eventDragCard.Remove<&List::OnDrag>(this);
    model->eventEndDragCard.Remove<&List::OnEndDrag>(this);
    model->eventCantPlaceHere.Remove<&List::OnCantPlaceHere>(this);
    model->eventSelectCard.Remove<&List::OnSelect>(this);
    model->eventTapOnSelected.Remove<&List::OnTapOnSelected>(this);
    model->eventCancelSelectCard.Remove<&List::OnCancelSelect>(this);
    model->eventUpdated.Remove<&List::OnUpdated>(this);
    model->eventPositionsLoaded.Remove<&List::OnPositionsLoaded>(this);
    model->eventDeleted.Remove<&List::LeaveModel>(this);
    model = nullptr;
}

// Recreates the cards. Running animations end immediately.
void List::OnPositionsLoaded() {
    // Taken out of the field so that Clear() doesn't kill it. It is ended last, when the new cards
    // exist, because its completion lays out the stacks and reports to the caller.
    const engine::Sequence opening = std::exchange(cardInitAnimation, {});
    hideTween.Kill(true);
    Clear();
    Compose();
    UpdateVisibility(false);
    opening.Kill(true);
}

void List::Compose() {
    using battle::HeroUtils::IsPet;
    layout = {.paddingLeft = paddingLeft,
              .paddingRight = paddingRight,
              .spacing = spacing,
              .pileOffset = stackCardDeltaOffset,
              .cardWidth = cardWidth,
              .viewWidth = scrollRect->GetViewport().GetSize().x};
    // Without grouping the fresh layout keeps both flags false, so every card gets a stack of its
    // own in one row.
    if (model->GroupByHeroClass()) layout.Arrange(model->Deck());
    // In two rows each class has its own place, whoever is on the field.
    if (layout.hasTwoRows)
        for (const battle::HeroEnum hero : battle::HeroUtils::BaseHeroes())
            GetStack(battle::HeroUtils::GetHeroClass(hero));
    // Of the locked heroes only the next one gets a card. Pets are left out here, and the selected
    // one is added below while HasPet() is false.
    const Card next = model->FindNextHero();
    for (const Card& card : model->Hand())
        if (!IsPet(*card) && (!card->IsLocked || card == next)) CreateCard(card);
    const Card& pet = model->SelectedPet();
    if (pet && !model->HasPet()) CreateCard(pet);
    UpdateStacks();
}

void List::Clear() {
    cardInitAnimation.Kill();
    hideTween.Kill();
    pool->DismissAll();
    cardViews.clear();
    fingers.clear();
    selectedCard = nullptr;
    // Empty and hide the stacks, which are reused for the next cards.
    for (const Stack& stack : stacks) {
        // The containers and their order survive; GetStack() hands them out again.
        stack->container->GetSceneObject().SetActive(false);
        stack->cards.clear();
        stack->fan = 0;
    }
    fannedOut = nullptr;
}

UICharacterCard& List::CreateCard(const Card& card) {
    const auto& original =
        battle::HeroUtils::IsPet(*card) && petCardTemplate ? petCardTemplate : cardTemplate;
    UICharacterCard& view = pool->Spawn(*original);
    view.Init(card, true, model);
    // A reused view may still be lifted from its earlier use.
    view.Deselect();
    // Free cards go before the first locked one: A, B and locked L become A, B, C, L when C is
    // added. OnEndDrag() passes this order to the model.
    const auto firstLocked = std::ranges::find_if(
        cardViews, &UICharacterCard::IsLocked, [](const auto& shown) -> UICharacterCard& { return *shown; });
    cardViews.emplace(view.IsLocked() ? cardViews.end() : firstLocked, &view);

    // The locked hero lies apart, so that no pile seems to hold more heroes than can be placed.
    const bool isPiled = model->GroupByHeroClass() && !view.IsLocked();
    CardStack& stack = GetStack(isPiled ? card->HeroClass() : battle::HeroClassEnum::Unknown);
    stack.cards.emplace_back(&view);
    stack.Sort();
    stack.container->GetSceneObject().SetActive(true);
    view.GetSceneObject().SetParent(&stack.container->GetSceneObject(), false);
    return view;
}

CardStack& List::GetStack(battle::HeroClassEnum heroClass) {
    const bool isSingle = heroClass == battle::HeroClassEnum::Unknown;
    // A class has one stack, whatever it holds. Unknown stands for single cards, so there only an
    // empty stack is reused; otherwise a second card would join the first.
    for (const Stack& stack : stacks)
        if (stack->heroClass == heroClass && (!isSingle || stack->cards.empty())) return *stack;
    const std::string name = isSingle ? "Single Stack" : std::string(base::EnumName(heroClass)) + "s";
    auto& object = engine::SceneObject::Create(name, &ContentRect().GetSceneObject());
    auto& container = static_cast<engine::RectTransform&>(object.GetTransform());
    // Anchored to the middle of the content's left edge with no size, so that the layout's x
    // counts from that edge.
    container.SetAnchorMin({0, 0.5f});
    container.SetAnchorMax({0, 0.5f});
    container.SetSizeDelta({0, 0});
    stacks.push_back(std::make_unique<CardStack>());
    stacks.back()->heroClass = heroClass;
    stacks.back()->container = &container;
    return *stacks.back();
}

UICharacterCard* List::FindView(const Card& card) const {
    // Compares the cards by value, so another pointer to an equal hero finds the view as well.
    for (const auto& view : cardViews)
        if (*view->GetCard() == *card) return view.Get();
    return nullptr;
}

UICharacterCard* List::GetCardByName(std::string_view name) const {
    for (const auto& view : cardViews)
        if (view->GetCard()->GetName() == name) return view.Get();
    return nullptr;
}

CardStack* List::FindStack(const UICharacterCard& view) const {
    for (const Stack& stack : stacks)
        if (stack->Contains(view)) return stack.get();
    return nullptr;
}

bool List::IsDragged(const UICharacterCard& view) const {
    return std::ranges::any_of(fingers, [&](const auto& finger) { return finger.second.view == &view; });
}

// Applies the layout to all stacks and cards. The viewport may have changed its size, so its width
// is read anew, and Update() has to set the steps before positions and widths are asked for.
void List::UpdateStacks() {
    layout.viewWidth = scrollRect->GetViewport().GetSize().x;
    layout.Update(stacks);
    for (size_t i = 0; i < stacks.size(); i++) {
        CardStack& stack = *stacks[i];
        // Earlier stacks lie over later ones.
        stack.container->GetSceneObject().SetSiblingIndex(stacks.size() - 1 - i);
        stack.container->SetLocalPosition(layout.GetPosition(stacks, stack));
        stack.container->SetLocalScale(glm::vec3(layout.GetScale()));
        PlaceCards(stack);
    }
    // Only after the containers have moved, since a dragged card's local position depends on its
    // container. This also lifts that container above the order set in the loop.
    for (const auto& [finger, dragged] : fingers) PlaceDragged(*dragged.view, dragged.screenPoint);
    ContentRect().SetSizeDelta({layout.GetWidth(stacks), ContentRect().GetSizeDelta().y});
}

void List::PlaceCards(CardStack& stack) {
    size_t index = 0;
    for (const auto& view : stack.cards) {
        // In a closed pile the covered cards would catch touches meant for the top one, so only
        // that one reacts. A dragged card lets touches through to what lies below it.
        const bool isReachable =
            layout.ShowsEachCard() || &stack == fannedOut || view.Get() == stack.TopCard();
        view->SetCatchesTouches(isReachable && !IsDragged(*view));
        if (!IsDragged(*view)) view->GetRect().SetLocalPosition(layout.GetPosition(stack, *view, index));
        // Hidden cards of placed heroes take no place, so the pile closes the gap.
        if (CardStack::IsSeen(view)) index++;
        // Run from first to last, this puts the last card of the stack on top.
        MoveToFront(*view);
    }
}

void List::ShowInitAnimation(engine::Event<> complete) {
    touchHitBox->SetActive(false);
    cardInitAnimation.Kill();
    cardInitAnimation = engine::MakeSequence();
    // Half a second shared among the cards, but at least 0.1: two cards give 0.25, and from five
    // on it stays at 0.1. Empty stacks use up no interval.
    const float interval =
        std::max(initSeconds / std::max<float>(1, static_cast<float>(cardViews.size())), leastInterval);
    float start = 0;
    for (size_t i = 0; i < stacks.size(); i++) {
        if (stacks[i]->IsEmpty()) continue;
        const auto& container = stacks[i]->container;
        container->SetLocalScale(glm::vec3(0.1f));
        cardInitAnimation.Insert(start, engine::TweenLocalPosition(
                                            container, layout.GetPosition(stacks, *stacks[i]), flightSeconds)
                                            .SetEase(engine::Ease::OutBack));
        cardInitAnimation.Insert(start, engine::TweenScale(container, layout.GetScale(), flightSeconds));
        start += interval;
    }
    cardInitAnimation.OnComplete(this, [this, complete] {
        if (touchHitBox) touchHitBox->SetActive(true);
        // Cards may have changed during the flight, so the layout is applied once more before the
        // caller is told.
        UpdateStacks();
        complete();
    });
}

List::PanelPoint List::GetPanelPoint(const glm::vec2& screenPoint, const engine::RectTransform& rect) const {
    const auto* camera = ui::RectTransformExtension::FindCamera(GetSceneObject());
    const glm::vec2 now = engine::ScreenPointToLocal(rect, screenPoint, camera).value_or(glm::vec2(0));
    // "shown" is the same point as if the panel weren't slid down: with the viewport at -200, a y
    // of 250 becomes 50. A point that can't be converted counts as the origin.
    return {now, now + glm::vec2(0, scrollRect->GetViewport().GetAnchoredPosition().y)};
}

void List::PlaceDragged(UICharacterCard& view, const glm::vec2& screenPoint) {
    CardStack* const stack = FindStack(view);
    if (!stack) return;
    MoveToFront(*stack->container);
    MoveToFront(view);
    view.GetRect().SetLocalPosition({GetPanelPoint(screenPoint, *stack->container).now, 0});
}

void List::OnStartDrag(Card card, glm::vec2 screenPoint, int32_t finger) {
    UICharacterCard* view = FindView(card);
    if (view) {
        // A hero taken from the field has an inactive view in its stack, which is shown again.
        // Only a hero without a view gets a new one.
        view->GetSceneObject().SetActive(true);
        if (CardStack* const stack = FindStack(*view)) stack->MoveToTop(*view);
    } else {
        view = &CreateCard(card);
    }
    view->SetCatchesTouches(false);
    // One entry per finger, so several cards can be dragged at once.
    fingers[finger] = {view, screenPoint};
    scrollRect->StandStill();
    UpdateStacks();
}

void List::OnDrag(glm::vec2 screenPoint, int32_t finger, bool isOverList) {
    const auto found = fingers.find(finger);
    if (found == fingers.end()) return;
    found->second.screenPoint = screenPoint;
    UICharacterCard& view = *found->second.view;
    PlaceDragged(view, screenPoint);
    UpdateVisibilityForDrag(isOverList);
    if (!isOverList) return view.SetAlpha(0);
    // Uses "shown" so that the card's size doesn't change while the panel itself slides.
    const float height = GetPanelPoint(screenPoint, ContentRect()).shown.y;
    // With content 200 high, a card at 40 has its full size, at 100 it has 0.7, and from 240 on it
    // vanishes. The same value serves as alpha.
    const float scale = std::clamp(maxCardScale - height / ContentRect().GetSize().y, 0.0f, 1.0f);
    view.GetRect().SetLocalScale({scale, scale, 1});
    view.SetAlpha(scale);
}

void List::OnEndDrag(DragCardArgs args) {
    // Erase the finger first, or UpdateStacks() would still treat the card as dragged and leave it
    // under the finger.
    fingers.erase(args.fingerId);
    UICharacterCard* const view = FindView(args.card);
    if (!view) return;
    view->SetCatchesTouches(true);
    view->GetRect().SetLocalScale(glm::vec3(1));
    view->SetAlpha(1);
    if (args.result)
        view->GetSceneObject().SetActive(false);
    else
        TellRefusal(args);
    // Where every card can be seen, the strongest goes back on top. In a pile the dragged card
    // stays on top.
    if (CardStack* const stack = layout.ShowsEachCard() ? FindStack(*view) : nullptr) stack->Sort();
    std::vector<Card> order;
    for (const auto& shown : cardViews) order.push_back(shown->GetCard());
    model->ChangeCardsPosition(order);
    UpdateStacks();
}

void List::TellRefusal(const DragCardArgs& args) {
    const engine::Rect own = GetRect().GetRect();
    // A card released no higher than the panel's upper edge was just put back, which needs no
    // hint.
    if (GetPanelPoint(args.screenPosition, GetRect()).now.y <= own.y + own.height) return;
    // Reading the flag also resets it, so one refusal gives one hint. A taken place goes before a
    // locked hero.
    const bool isTaken = std::exchange(cantPlaceHere, false);
    if (!isTaken && !args.card->IsLocked) return;
    if (isTaken) {
        FlowTooltip::ShowHint(FlowTooltip::CANT_LOCATE, args.screenPosition);
    } else if (const auto tower = args.card->Tower) {
        const auto text =
            Terms::Translate(FlowTooltip::HINT_LOCK_BY_CAMPAIGN, "{level}", std::to_string(*tower));
        if (text) FlowTooltip::ShowHint(*text, {}, false);
    } else {
        // A hero that no tower unlocks gets a general hint.
        FlowTooltip::ShowHint(FlowTooltip::HERO_LOCK);
    }
}

void List::ReorderStacks() {
    // In two rows, a card passes other stacks on its way to the field, and the classes keep their places.
    if (layout.hasTwoRows) return;
    const auto* camera = ui::RectTransformExtension::FindCamera(GetSceneObject());
    for (const auto& [finger, dragged] : std::map(fingers)) {
        CardStack* const moved = FindStack(*dragged.view);
        // Looks for a stack whose top card lies under the finger. Stacks whose top card is itself
        // dragged don't count.
        for (size_t i = 0; moved && i < stacks.size(); i++) {
            const UICharacterCard* const top = stacks[i]->TopCard();
            if (stacks[i].get() == moved || !top || IsDragged(*top) ||
                !engine::ContainsScreenPoint(top->GetRect(), dragged.screenPoint, camera))
                continue;
            const auto from = std::ranges::find(stacks, moved, &Stack::get);
            const auto to = stacks.begin() + static_cast<ptrdiff_t>(i);
            // Moves the stack to that place and shifts those between: in A B C D, A dragged onto C
            // gives B C A D, and D dragged onto B gives A D B C.
            from < to ? std::rotate(from, from + 1, to + 1) : std::rotate(to, from, from + 1);
            UpdateStacks();
            // The indices have changed, so each finger moves its stack by one such step per call.
            break;
        }
    }
}

void List::OnSelect(Card card) {
    UICharacterCard* const view = FindView(card);
    if (!view) return;
    if (CardStack* const stack = FindStack(*view)) stack->MoveToTop(*view);
    selectedCard = view;
    // Only starts the scrolling; RevealSelected() carries it on in the following frames.
    isRevealing = true;
    UpdateStacks();
    view->Select();
}

void List::OnTapOnSelected(Card card) {
    UICharacterCard* const view = FindView(card);
    CardStack* const stack = view ? FindStack(*view) : nullptr;
    if (!stack) return;
    // With no other visible card to go to, the tap cancels the selection.
    if (stack->VisibleCount() < 2) return model->CancelSelect();
    // A second tap on the selected card selects the next one of its stack.
    stack->MoveToBottom(*view);
    UpdateStacks();
    model->TapOnCard(Card(stack->TopCard()->GetCard()));
}

void List::OnCancelSelect() {
    if (selectedCard) selectedCard->Deselect();
    selectedCard = nullptr;
}

void List::OnUpdate() {
    if (!model) return;
    // Scrolling is locked for a second touch or a dragged card, which would otherwise move the
    // list as well.
    scrollRect->lockDrag = engine::Engine::Get().input.GetTouches().size() > 1 || !fingers.empty();
    ReorderStacks();
    // Before RevealSelected(), since fans change the widths and positions that it scrolls to.
    MoveFans();
    RevealSelected();
}

// Opens the card's stack and lets the former one close. A stack with a single visible card counts
// as none, so such a card just closes the open fan. Returns true only if another stack begins to
// open and the cards don't lie side by side anyway.
bool List::FanOut(const UICharacterCard& card) {
    CardStack* const found = FindStack(card);
    CardStack* const stack = found && found->VisibleCount() > 1 ? found : nullptr;
    if (stack == fannedOut) return false;
    // Selecting may have changed the order of the cards, so the closing pile gets its strongest
    // hero back on top.
    if (fannedOut) fannedOut->Sort();
    fannedOut = stack;
    UpdateStacks();
    return stack && !layout.isSpread;
}

void List::MoveFans() {
    const float step = engine::Engine::Get().time.frame / fanSeconds;
    bool hasMoved = false;
    for (const Stack& stack : stacks) {
        const float before = stack->fan;
        // A frame of 0.03 seconds moves a fan by 0.2, so it opens in five frames. The former stack
        // closes at the same pace while the new one opens.
        stack->fan = std::clamp(before + (stack.get() == fannedOut ? step : -step), 0.0f, 1.0f);
        hasMoved |= stack->fan != before;
    }
    if (hasMoved) UpdateStacks();
}

void List::RevealSelected() {
    const CardStack* const stack = selectedCard ? FindStack(*selectedCard) : nullptr;
    // A touch on the list ends the scrolling for good, until another card is selected.
    if (!stack || scrollRect->IsTouched()) isRevealing = false;
    if (!isRevealing) return;
    const float left = layout.GetPosition(stacks, *stack).x - cardWidth * layout.GetScale() / 2;
    // Leave out the gap after the stack: behind the last one, the list ends without it.
    const float right = left + layout.GetWidth(*stack) - spacing * layout.GetScale();
    // A frame of 1/60 second covers a fifth of the remaining way. The cap keeps a long frame from
    // overshooting.
    const float share = std::min(engine::Engine::Get().time.frame * revealSpeed, 1.0f);
    const bool isSeen = scrollRect->Approach(left - paddingLeft, right + paddingRight, share);
    // While the fan still opens, the stack grows and may leave the view again, so keep going until
    // it is complete.
    isRevealing = !isSeen || (stack == fannedOut && stack->fan < 1);
}

bool List::HasFreeHero() const {
    return std::ranges::any_of(
        model->Hand(), [](const Card& card) { return !card->IsLocked && !battle::HeroUtils::IsPet(*card); });
}

bool List::HasFreePet() const {
    return !model->HasPet() && std::ranges::any_of(model->Hand(), [](const Card& card) {
        return !card->IsLocked && battle::HeroUtils::IsPet(*card);
    });
}

void List::UpdateVisibility(bool animated) {
    const bool hasRoom = !model->IsLimitOfHeroesReached();
    // Free heroes show the list exactly while there is room for one. Without them, it stays for a
    // card in motion, or for a free pet if there is room.
    if (HasFreeHero())
        SetVisible(hasRoom, animated);
    else
        SetVisible(model->HasMovedCard() || (hasRoom && HasFreePet()), animated);
}

void List::UpdateVisibilityForDrag(bool isOverList) {
    if (isOverList)
        SetVisible(true, true);
    else if (!HasFreeHero() && !HasFreePet() && model->MovedCount() < 2)
        SetVisible(false, true);
}

void List::SetVisible(bool value, bool animated) {
    if (value == isVisible) return;
    // Recorded even for an inactive list, which then neither slides nor raises eventShowBegin.
    isVisible = value;
    if (!IsActive()) return;
    if (value) eventShowBegin();
    Slide(animated);
}

void List::SetAway(bool value, bool animated) {
    // A pause only hides a visible list. After the pause the list returns, even if it is empty by now.
    if (!IsActive() || value == isAway || (value && !isVisible)) return;
    isAway = value;
    Slide(animated);
}

float List::GetHideOffset() const { return GetRect().GetSize().y + panelPadding; }

void List::Slide(bool animated) {
    // The two reasons to hide move different rectangles. The viewport takes the lower of both, so
    // with a height of 200 it goes to -220 for either or both, and not to -440.
    const float panel = isVisible ? 0 : -GetHideOffset(), whole = isAway ? -GetHideOffset() : 0;
    hideTween.Kill();
    hideTween = engine::MakeSequence();
    for (const auto& [rect, y] : {std::pair(tweenRect.Get(), panel), std::pair(&GetRect(), whole),
                                  std::pair(&scrollRect->GetViewport(), std::min(panel, whole))})
        hideTween.Join(engine::TweenAnchoredPosition(rect, 1, y, animated ? slideSeconds : 0)
                           .SetEase(engine::Ease::OutCubic));
    hideTween.OnUpdate(this, [this] {
        // Sent at every step, so that listeners can follow the moving panel.
        if (model) model->SendUpdateEvent();
    });
    if (!isVisible) hideTween.OnComplete(this, [this] { eventHideEnd(); });
}

void List::HideAndDestroy() {
    // The battle has begun. Remove the subscribers that would show something in place of the cards.
    eventHideEnd.Clear();
    // Set directly, because SetVisible() returns early for a list that is already hidden or
    // inactive, and the object would then not be destroyed.
    isVisible = false;
    Slide(true);
    hideTween.OnComplete(this, [this] { engine::Destroy(&GetSceneObject()); });
}

}  // namespace battle_ui

/*
 * Keeps track of which heroes are on the field, in the hand or under a finger, and applies the
 * placement rules when a card is dropped. A drag runs from InitCardDrag() through
 * DragCardPosition() to TryExpoCard(). A tap selects a card with TapOnCard(), and
 * SetSelectedCardPosition() and TryExpoSelectedCard() then place it. Both ways end in ExpoCard(),
 * which takes the wanted place from the card's own position, so that must be set first. A card
 * dragged from the field is out of "table" until it is dropped, while one dragged from the hand
 * stays in "hand". Views learn of changes through the events.
 */
#include "battle_ui/arrangement/CharacterExpoModel.h"

#include <algorithm>
#include <limits>
#include <tuple>
#include <vector>

#include "battle/stepping/QuestGame.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/injection/IoCContainer.h"

namespace battle_ui {

using battle::Configs;
using battle::EntityConfig;
using battle::FP;
using battle::FPVector2;
namespace HeroUtils = battle::HeroUtils;
namespace HeroesLocation = battle::HeroesLocation;

namespace {

// The field is the ground plane, so its Y is the world's z and the height is lost: the world point
// (3, 5, 7) becomes (3, 7), and ToWorld() turns that into (3, 0, 7).
FPVector2 ToField(const glm::vec3& world) { return {FP(world.x), FP(world.z)}; }
glm::vec3 ToWorld(const FPVector2& place) { return {place.X.AsFloat(), 0, place.Y.AsFloat()}; }

// Gold carriers don't count towards the limit.
auto CountHeroes(const Configs& table) {
    return std::ranges::count_if(table, [](const Card& card) { return !HeroUtils::IsGoldStaff(*card); });
}

}  // namespace

CharacterExpoModel::CharacterExpoModel(Configs heroes, int32_t heroesLimit, bool isFirstLocation,
                                       bool groupByHeroClass, std::shared_ptr<const IFieldCamera> camera)
    : deck(std::move(heroes)),
      heroesLimit(heroesLimit),
      isFirstLocation(isFirstLocation),
      groupByHeroClass(groupByHeroClass),
      arrangeHeroesManager(isFirstLocation ? HeroesLocation::startArea1 : HeroesLocation::startArea2),
      camera(std::move(camera)) {
    // No view can have subscribed yet, so a pet chosen here must be read from SelectedPet()
    // instead of awaited through eventSelectPet.
    SplitDeck();
}

FPVector2 CharacterExpoModel::Centre() const {
    const auto player = foundation::ObjectExtensions::Find<foundation::IGamePlayer>();
    battle::QuestGame* game = player ? player->GetGame() : nullptr;
    return game ? game->CurrentFrame->SquadPosition().AsFPVector2() : FPVector2();
}

// Expects a table without cards of the deck, because placed cards are added unchecked. The limit
// is tested against the cards added so far, so the order of the deck decides who stays: with a
// limit of 3 and four placed heroes, the fourth goes to the hand. Likewise, only the first placed
// pet stays.
void CharacterExpoModel::SplitDeck() {
    for (const Card& card : deck) {
        const bool isPlaced = card->IsValidPosition() &&
                              arrangeHeroesManager.IsInStartRect(card->position, card->GetVisualRadiusFP());
        if (HeroUtils::IsGoldStaff(*card)) {
            table.Add(card);
        } else if (isPlaced && (IsLimitOfHeroesReached() || (HeroUtils::IsPet(*card) && HasPet()))) {
            // The positions are from a battle that allowed more heroes, so this hero returns to the hand.
            PutInHand(card);
        } else if (isPlaced) {
            table.Add(card);
            hand.Remove(card);
        } else if (!hand.Contains(card)) {
            hand.Add(card);
        }
        if (!isFirstLocation) card->rotation = {-1, 0};
    }
    SelectFirstPet();
    SortHand();
}

// Free heroes come before locked ones, then the hero type decides. The sort is stable, so equal
// cards keep their order in the hand.
void CharacterExpoModel::SortHand() {
    std::vector<Card> sorted;
    for (const Card& card : hand) sorted.push_back(card);
    std::ranges::stable_sort(sorted, {},
                             [](const Card& card) { return std::pair(card->IsLocked, card->HeroType()); });
    hand.Clear();
    for (Card& card : sorted) hand.Add(std::move(card));
}

bool CharacterExpoModel::ComesBefore(const Card& first, const Card& second) {
    const auto order = [](const battle::EntityConfig& card) {
        // Level and power are negated so that higher values sort first: at equal level, power 300
        // gives -300 and comes before -200. Pets follow all other heroes with the same lock state,
        // whatever their level.
        return std::tuple(card.IsLocked, HeroUtils::IsPet(card), -card.level, -card.AbilityPower,
                          card.HeroClass(), card.HeroType());
    };
    return order(*first) < order(*second);
}

Card CharacterExpoModel::FindNextHero() const {
    // Heroes who don't wait at a tower come after all others.
    const auto tower = [](const Card& card) {
        return card->Tower.value_or(std::numeric_limits<int32_t>::max());
    };
    // The first locked hero is taken even without a tower, so such a hero is found if nobody else
    // is locked. Of the towers 7 and 3, the hero at 3 wins, and on a tie the one earlier in the
    // hand.
    Card next;
    for (const Card& card : hand)
        if (card->IsLocked && (!next || tower(card) < tower(next))) next = card;
    return next;
}

void CharacterExpoModel::ClearTable() {
    table.Clear();
    for (const Card& card : deck) {
        // PutInHand() makes the position invalid. Gold carriers are left out so that they keep
        // theirs, with which SplitDeck() can put them back on the table.
        if (!HeroUtils::IsGoldStaff(*card)) PutInHand(card);
    }
}

// The caller chooses which cards count as obstacles: a drop passes the whole table,
// SetHeroesPositions() only the gold carriers.
bool CharacterExpoModel::CanStand(const EntityConfig& card, const FPVector2& place,
                                  const Configs& others) const {
    return HeroesLocation::CanLocateCharacter(RandomArrangeHeroes::AreaAround(Centre()), card, place, others);
}

bool CharacterExpoModel::HasRoomFor(const Card& card, const glm::vec2& screenPoint) const {
    return card && HeroesLocation::CanLocateCharacter({}, *card, ToField(camera->GetGroundPoint(screenPoint)),
                                                      table, false);
}

bool CharacterExpoModel::IsLimitOfHeroesReached() const {
    // Pets count, gold carriers don't: two heroes, a pet and a gold carrier reach a limit of 3.
    return heroesLimit >= 1 && CountHeroes(table) >= heroesLimit;
}

bool CharacterExpoModel::CanPlay() const {
    // Checked here, because heroes with fixed positions can be placed beyond the limit.
    if (heroesLimit >= 1 && CountHeroes(table) > heroesLimit) return false;
    // Pets and gold carriers can't fight alone, so at least one other hero must be on the field.
    return std::ranges::any_of(
        table, [](const Card& card) { return !HeroUtils::IsGoldStaff(*card) && !HeroUtils::IsPet(*card); });
}

bool CharacterExpoModel::HasPet() const {
    return std::ranges::any_of(table, [](const Card& card) { return HeroUtils::IsPet(*card); });
}

int32_t CharacterExpoModel::MovedCount() const {
    return static_cast<int32_t>(
        std::ranges::count_if(fingers, [](const Finger& finger) { return finger.card != nullptr; }));
}

bool CharacterExpoModel::IsMoving(const Card& card) const {
    // Compares the configurations, not the pointers. A null card counts as not moving, which
    // SelectPet() relies on while no pet is selected.
    return card && std::ranges::any_of(
                       fingers, [&](const Finger& finger) { return finger.card && *finger.card == *card; });
}

void CharacterExpoModel::InitCardDrag(const Card& card, const glm::vec2& screenPoint, int32_t finger) {
    if (IsMoving(card)) return;
    // Must come before the position is stored or set below, because CancelSelect() makes the
    // position of the selected card invalid.
    if (selectedCard && *selectedCard == *card) CancelSelect();
    Finger& taking = At(finger);
    taking.card = card;
    taking.screenPoint = screenPoint;
    taking.groundPoint = camera->GetGroundPoint(screenPoint);
    taking.lastPosition = card->position;
    taking.lastIndex = table.IndexOf(card);
    // The index has to be read before this removal. Off the table, the card neither blocks its own
    // spot nor counts towards the limit: with a limit of 3 and three heroes placed, two remain, so
    // the dragged one can be dropped again.
    table.Remove(card);
    // A card from the hand starts under the finger. A card from the field keeps its offset from the finger.
    if (hand.Contains(card)) card->position = ToField(taking.groundPoint);
    eventStartDragCard(card, screenPoint, finger);
}

void CharacterExpoModel::DragCardPosition(const glm::vec2& screenPoint, int32_t finger, bool isOverList) {
    Finger& moving = At(finger);
    if (!moving.card) return;
    const glm::vec3 ground = camera->GetGroundPoint(screenPoint);
    // Adds the finger's movement on the ground instead of jumping to the finger. A hero at (4, 6)
    // that is held at (5, 6) moves to (6, 6) when the finger reaches (7, 6). The ground point is
    // then stored as the base for the next step.
    moving.card->position = moving.card->position + ToField(ground - moving.groundPoint);
    moving.screenPoint = screenPoint;
    moving.groundPoint = ground;
    moving.isDrag = true;
    moving.isForList = isOverList;
    eventDragCard(screenPoint, finger, isOverList);
}

void CharacterExpoModel::SendUpdateEvent() {
    for (int32_t i = 0; i < fingerMax; i++) {
        const Finger& finger = At(i);
        // Repeats the last screen point. If the camera has moved, that point meets the ground
        // elsewhere and the card follows; otherwise the card stays and only the event is raised.
        // Cards that were taken but not yet moved are skipped.
        if (finger.card && finger.isDrag) DragCardPosition(finger.screenPoint, i, finger.isForList);
    }
}

void CharacterExpoModel::SetMovingCardPosition(int32_t finger, const glm::vec3& worldPoint) {
    if (const Card& card = At(finger).card) card->position = ToField(worldPoint);
}

bool CharacterExpoModel::TryExpoCard(const glm::vec2& screenPoint, int32_t finger, bool needToRemove) {
    Finger& letting = At(finger);
    if (isDestroyed || !letting.card) return false;
    // The last index and position are kept, because PutOnField() and PlaceGoldStaff() still need
    // them.
    letting.screenPoint = {};
    letting.groundPoint = {};
    letting.isDrag = false;
    // A copy, because ExpoCard() takes a reference and empties the finger's card on its way.
    const Card card = letting.card;
    return ExpoCard(card, finger, screenPoint, needToRemove || card->IsLocked);
}

bool CharacterExpoModel::TryExpoSelectedCard(const glm::vec2& screenPoint) {
    const Card card = selectedCard;
    // The screen point is only passed on to the event. The place that is tried is the card's
    // position, which SetSelectedCardPosition() writes.
    return card && !card->IsLocked && ExpoCard(card, -1, screenPoint, false);
}

void CharacterExpoModel::SetSelectedCardPosition(const glm::vec2& screenPoint) {
    if (selectedCard) selectedCard->position = ToField(camera->GetGroundPoint(screenPoint));
}

bool CharacterExpoModel::ExpoCard(const Card& card, int32_t finger, const glm::vec2& screenPoint,
                                  bool toHand) {
    // A tapped card has the finger -1, for which At() would throw, so the finger's data may only
    // be used for a dragged card.
    const bool isSelected = finger < 0;
    DragCardArgs drop{false, card, screenPoint, ToWorld(card->position), finger};
    const bool isStaff = HeroUtils::IsGoldStaff(*card);
    const bool madeRoom = isStaff && PlaceGoldStaff(drop, toHand);
    // A gold carrier always ends up on the field, so its result is true even if it was dropped
    // over the list.
    drop.result = isStaff || Place(drop, toHand);
    // If the selected card doesn't fit here, it stays selected, so that the player can tap another place.
    if (isSelected && !drop.result) return false;
    // Emptied before the event, so that handlers no longer see the card as moving, and so that
    // CancelEverything() below doesn't drop it a second time.
    if (!isSelected) At(finger).card = nullptr;
    eventEndDragCard(drop);
    if (madeRoom) {
        // Drop all other dragged cards first, because the event recreates cards and bodies.
        CancelEverything();
        eventPositionsLoaded();
    }
    // CancelSelect() can't be used here, because it would invalidate the position of the card that
    // has just been placed. The event comes first, so handlers can still read the selected card.
    if (isSelected) {
        eventCancelSelectCard();
        selectedCard = nullptr;
    }
    eventUpdated();
    return drop.result;
}

void CharacterExpoModel::MoveTo(DragCardArgs& drop, const FPVector2& place) const {
    drop.worldPoint = ToWorld(place);
    drop.screenPosition = camera->GetScreenPoint(drop.worldPoint);
}

bool CharacterExpoModel::Place(DragCardArgs& drop, bool toHand) {
    const Card& card = drop.card;
    const auto fixed = fixedPositions.find(card->GetName());
    const bool isFixed = !fixedPositions.empty();
    // Fixed positions replace the limit: a hero named there is accepted however many are on the
    // field, and any other goes to the hand. Without fixed positions only the limit counts.
    if (toHand || (isFixed ? fixed == fixedPositions.end() : IsLimitOfHeroesReached())) {
        PutInHand(card);
        return false;
    }
    if (isFixed) {
        card->position = fixed->second;
        MoveTo(drop, fixed->second);
    } else if (!CanStand(*card, card->position, table)) {
        const auto spot = arrangeHeroesManager.FindPosition(Centre(), *card, table);
        if (!spot) {
            // A tapped card hasn't left the hand, so nothing has to be undone. ExpoCard() then
            // keeps it selected.
            if (drop.fingerId < 0) return false;
            PutInHand(card);
            eventCantPlaceHere();
            return false;
        }
        // The card's position is set later, when its body starts to move to this spot.
        MoveTo(drop, *spot);
    }
    PutOnField(card, drop.fingerId);
    return true;
}

// A gold carrier never leaves the field, because without it there would be no gold to steal. If it can't be
// placed, it returns to its last position, and heroes who stand there now return to the hand.
bool CharacterExpoModel::PlaceGoldStaff(DragCardArgs& drop, bool toHand) {
    const Card& card = drop.card;
    const auto fixed = fixedPositions.find(card->GetName());
    std::optional<FPVector2> place;
    if (fixed != fixedPositions.end()) {
        place = card->position = fixed->second;
    } else if (!toHand && fixedPositions.empty()) {
        place = CanStand(*card, card->position, table)
                    ? card->position
                    : arrangeHeroesManager.FindPosition(Centre(), *card, table);
    }
    Configs inTheWay;
    // Still empty if the carrier was dropped over the list, if there are fixed positions but none
    // for it, or if no free spot was found. The last position was stored when the drag began.
    if (!place) {
        place = card->position = At(drop.fingerId).lastPosition;
        inTheWay = HeroesLocation::CanLocateCharacterWithOthers({}, *card, *place, table, false);
        for (const Card& hero : inTheWay) PutInHand(hero);
    }
    // The world point was taken from the card before this method could change its position. If the
    // place is the same, the screen position stays where the finger let go.
    if (drop.worldPoint != ToWorld(*place)) MoveTo(drop, *place);
    PutOnField(card, drop.fingerId);
    return inTheWay.Count() > 0;
}

void CharacterExpoModel::PutOnField(const Card& card, int32_t finger) {
    if (!table.Contains(card)) {
        // A card that was dragged from the field gets its old index back: B taken from A, B, C
        // leaves A, C and returns to index 1. Cards from the hand, and those whose old index is
        // now past the end, are appended.
        const int32_t index = finger < 0 ? -1 : At(finger).lastIndex;
        if (index >= 0 && index < table.Count()) {
            table.Insert(index, card);
        } else {
            table.Add(card);
        }
    }
    hand.Remove(card);
}

void CharacterExpoModel::PutInHand(const Card& card) {
    table.Remove(card);
    // A card that was dragged from the hand is still in it and must not be added twice.
    if (!hand.Contains(card)) hand.Add(card);
    card->SetInvalidPosition();
}

void CharacterExpoModel::TapOnCard(const Card& card) {
    if (selectedCard && *selectedCard == *card) return eventTapOnSelected(card);
    CancelSelect();
    selectedCard = card;
    isYetToBeChosen = false;
    eventSelectCard(card);
}

void CharacterExpoModel::CancelSelect() {
    if (!selectedCard) return;
    // SetSelectedCardPosition() may have given the card a place on the field, but it is still in
    // the hand.
    selectedCard->SetInvalidPosition();
    eventCancelSelectCard();
    selectedCard = nullptr;
}

void CharacterExpoModel::SelectFirstCard() {
    Card first;
    for (const Card& card : hand) {
        // A pet qualifies only if it is the selected one and no pet is on the field. The selected
        // pet can't be null here, since SplitDeck() selects one whenever the deck has a pet.
        const bool isFree =
            !card->IsLocked && (!HeroUtils::IsPet(*card) || (!HasPet() && *card == *selectedPet));
        if (isFree && (!first || ComesBefore(card, first))) first = card;
    }
    if (first) TapOnCard(first);
    // Set after TapOnCard(), which resets the flag when it selects a card.
    isYetToBeChosen = first != nullptr;
}

void CharacterExpoModel::CancelEverything() {
    CancelSelect();
    for (int32_t finger = 0; finger < fingerMax; finger++) {
        if (At(finger).card) TryExpoCard({}, finger, false);
        At(finger).card = nullptr;
    }
}

void CharacterExpoModel::SelectPet(const Card& card) {
    if (!HeroUtils::IsPet(*card) || (selectedPet && *selectedPet == *card)) return;
    // If the old pet is being dragged, both pets could end up on the field.
    if (IsMoving(selectedPet)) return;
    // If a pet is waiting to be placed, the new pet takes over its selection, so that the next tap
    // on the field places the new one.
    const bool isNext = selectedCard && HeroUtils::IsPet(*selectedCard);
    if (isNext) CancelSelect();
    selectedPet = card;
    eventSelectPet(card);
    if (isNext) TapOnCard(card);
}

void CharacterExpoModel::SelectFirstPet() {
    for (const Configs* const cards : {&table, &deck}) {
        const auto pet =
            std::ranges::find_if(*cards, [](const Card& card) { return HeroUtils::IsPet(*card); });
        if (pet != cards->end()) return SelectPet(*pet);
    }
}

void CharacterExpoModel::ChangeCardsPosition(std::span<const Card> shown) {
    // Moves one card per step to its final index. With the hand A, B, C and C, A, B shown, the
    // first step moves C to the front and the rest already fits. Shown cards that aren't in the
    // hand are skipped.
    for (int32_t i = 0; i < std::min(static_cast<int32_t>(shown.size()), hand.Count()); i++) {
        const Card card = shown[static_cast<size_t>(i)];
        const int32_t index = hand.IndexOf(card);
        if (index < 0 || index == i) continue;
        hand.RemoveAt(index);
        hand.Insert(i, card);
    }
}

void CharacterExpoModel::SetHeroesPositions(const std::map<std::string, FPVector2>& positions) {
    // Dragged cards are dropped first, so that no finger still holds a card while the lists are
    // rebuilt.
    CancelEverything();
    ClearTable();
    // Place the gold carriers first. Heroes who overlap one stay in the hand, but may overlap each other.
    Configs staff;
    for (const bool isStaff : {true, false}) {
        for (const Card& card : deck) {
            if (HeroUtils::IsGoldStaff(*card) != isStaff) continue;
            const auto place = positions.find(card->guid);
            // Heroes without an entry, or whose place is refused, keep the invalid position from
            // ClearTable(), so SplitDeck() leaves them in the hand. SplitDeck() also applies the
            // limit and the rule of one pet.
            if (place != positions.end() && CanStand(*card, place->second, staff))
                card->position = place->second;
            if (isStaff) staff.Add(card);
        }
    }
    SplitDeck();
    eventPositionsLoaded();
    eventUpdated();
}

void CharacterExpoModel::HideAllHeroes() {
    CancelEverything();
    ClearTable();
    eventUpdated();
}

void CharacterExpoModel::Destroy() {
    if (isDestroyed) return;
    // Raised before anything is cleared, so that handlers can still read the cards while they
    // release the model.
    eventDeleted();
    isDestroyed = true;
    for (Finger& finger : fingers) finger.card = nullptr;
    table.Clear();
    hand.Clear();
    deck.Clear();
    selectedCard = nullptr;
    eventUpdated.Clear();
    eventDeleted.Clear();
    eventStartDragCard.Clear();
    eventDragCard.Clear();
    eventEndDragCard.Clear();
    eventCantPlaceHere.Clear();
    eventSelectCard.Clear();
    eventTapOnSelected.Clear();
    eventCancelSelectCard.Clear();
    eventTouchDown.Clear();
    eventTouchUp.Clear();
}

}  // namespace battle_ui

#pragma once

#include <array>
#include <map>
#include <memory>
#include <span>
#include <string>

#include "battle_ui/arrangement/IFieldCamera.h"
#include "battle_ui/arrangement/RandomArrangeHeroes.h"
#include "engine/core/Event.h"

namespace presentation {
class EntitySceneObject;
}

namespace battle_ui {

using Card = std::shared_ptr<battle::EntityConfig>;

// The result of dropping a card.
struct DragCardArgs {
    // Whether the card is on the field now.
    bool result = false;
    Card card;
    glm::vec2 screenPosition{0};
    // Where the hero will stand on the field.
    glm::vec3 worldPoint{0};
    // -1 if the card was placed by a tap, not dragged.
    int32_t fingerId = -1;
};

// The model of the arrangement: which heroes stand where, which are in the hand, and which are being dragged.
// Contains all rules, but no view. Positions are written to the configurations of the heroes, which the
// battle uses later.
class CharacterExpoModel {
public:
    static constexpr int32_t fingerMax = 5;

    // A heroesLimit below 1 allows any number of heroes.
    CharacterExpoModel(battle::Configs heroes, int32_t heroesLimit, bool isFirstLocation,
                       bool groupByHeroClass, std::shared_ptr<const IFieldCamera> camera);
    CharacterExpoModel(const CharacterExpoModel&) = delete;
    CharacterExpoModel& operator=(const CharacterExpoModel&) = delete;
    ~CharacterExpoModel() { Destroy(); }

    engine::Event<> eventUpdated;
    engine::Event<> eventDeleted;
    engine::Event<Card, glm::vec2, int32_t> eventStartDragCard;
    // Arguments: the point on the screen, the finger, and whether the finger is over the list of cards.
    engine::Event<glm::vec2, int32_t, bool> eventDragCard;
    engine::Event<DragCardArgs> eventEndDragCard;
    engine::Event<> eventCantPlaceHere;
    engine::Event<Card> eventSelectCard;
    engine::Event<Card> eventTapOnSelected;
    engine::Event<> eventCancelSelectCard;
    engine::Event<Card> eventSelectPet;
    engine::Event<presentation::EntitySceneObject*, int32_t> eventTouchDown;
    engine::Event<presentation::EntitySceneObject*, int32_t> eventTouchUp;
    // Raised after changes that may affect all heroes. Views then recreate their cards and bodies.
    engine::Event<> eventPositionsLoaded;

    // InitCardDrag() takes a card from the hand or from the field, DragCardPosition() moves it.
    void InitCardDrag(const Card& card, const glm::vec2& screenPoint, int32_t finger);
    void DragCardPosition(const glm::vec2& screenPoint, int32_t finger, bool isOverList);
    void SetMovingCardPosition(int32_t finger, const glm::vec3& worldPoint);
    // Drops the card on the field or back into the hand. Returns whether it is on the field now.
    bool TryExpoCard(const glm::vec2& screenPoint, int32_t finger, bool needToRemove);
    // Keeps dragged cards under their fingers while the list of cards moves.
    void SendUpdateEvent();

    // Instead of dragging a card, the player can tap it to select it, and then tap the field to place it.
    void TapOnCard(const Card& card);
    void SetSelectedCardPosition(const glm::vec2& screenPoint);
    bool TryExpoSelectedCard(const glm::vec2& screenPoint);
    // Selects the strongest free hero of the hand.
    void SelectFirstCard();
    // Whether the player has yet to choose the selected card with a tap, because SelectFirstCard() or the tap
    // that opened its pile has selected it.
    bool isYetToBeChosen = false;
    void CancelSelect();
    // Deselects the card, and drops the dragged ones where they are.
    void CancelEverything();

    void SelectPet(const Card& card);
    // Selects the pet on the field, or the player's first pet if there is none.
    void SelectFirstPet();

    void InitTouchDown(presentation::EntitySceneObject* hero, int32_t finger) {
        eventTouchDown(hero, finger);
    }
    void InitTouchUp(presentation::EntitySceneObject* hero, int32_t finger) { eventTouchUp(hero, finger); }

    // Sorts the hand into the order of "shown".
    void ChangeCardsPosition(std::span<const Card> shown);
    // The keys are the ids of the heroes. Heroes without a position go to the hand.
    void SetHeroesPositions(const std::map<std::string, battle::FPVector2>& positions);
    void HideAllHeroes();
    // Clears the model, and raises eventDeleted so that the views release it.
    void Destroy();

    bool CanPlay() const;
    bool IsLimitOfHeroesReached() const;
    // Whether there is a pet on the field. Only one is allowed, so the list then shows no card for a pet.
    bool HasPet() const;
    int32_t MovedCount() const;
    bool HasMovedCard() const { return MovedCount() > 0; }
    bool IsMoving(const Card& card) const;
    bool IsDestroyed() const { return isDestroyed; }
    bool IsFirstLocation() const { return isFirstLocation; }
    bool GroupByHeroClass() const { return groupByHeroClass; }

    const battle::Configs& Deck() const { return deck; }
    const battle::Configs& Table() const { return table; }
    const battle::Configs& Hand() const { return hand; }
    const Card& SelectedCard() const { return selectedCard; }
    const Card& SelectedPet() const { return selectedPet; }
    const Card& MovedCard(int32_t finger) const { return fingers.at(static_cast<size_t>(finger)).card; }

    // Whether the player should see the first card before the second: free heroes before locked ones, strong
    // heroes before weak ones, and equally strong ones by class.
    static bool ComesBefore(const Card& first, const Card& second);
    // The locked hero who joins next, or null. The heroes of later towers aren't shown yet.
    Card FindNextHero() const;

    // Whether the card would overlap none of the placed heroes at this point of the screen.
    bool HasRoomFor(const Card& card, const glm::vec2& screenPoint) const;
    // Where the squad stands: the middle of the area in which heroes can be placed.
    battle::FPVector2 Centre() const;

    // Positions by the names of heroes. If there are any, other heroes and other positions aren't allowed.
    std::map<std::string, battle::FPVector2> fixedPositions;

private:
    struct Finger {
        Card card;
        glm::vec2 screenPoint{0};
        glm::vec3 groundPoint{0};
        bool isDrag = false;
        bool isForList = false;
        // The card's index in "table" (-1 if it was in the hand) and its position before the drag.
        int32_t lastIndex = -1;
        battle::FPVector2 lastPosition;
    };

    Finger& At(int32_t finger) { return fingers.at(static_cast<size_t>(finger)); }
    void SplitDeck();
    void ClearTable();
    void SortHand();
    bool CanStand(const battle::EntityConfig& card, const battle::FPVector2& place,
                  const battle::Configs& others) const;

    bool ExpoCard(const Card& card, int32_t finger, const glm::vec2& screenPoint, bool toHand);
    bool Place(DragCardArgs& drop, bool toHand);
    // Returns whether heroes had to return to the hand to make room for the gold carrier.
    bool PlaceGoldStaff(DragCardArgs& drop, bool toHand);
    void MoveTo(DragCardArgs& drop, const battle::FPVector2& place) const;
    void PutOnField(const Card& card, int32_t finger);
    void PutInHand(const Card& card);

    battle::Configs deck;
    // The heroes on the field, in the order in which they were placed.
    battle::Configs table;
    battle::Configs hand;
    std::array<Finger, fingerMax> fingers;
    int32_t heroesLimit;
    bool isFirstLocation;
    bool groupByHeroClass;
    RandomArrangeHeroes arrangeHeroesManager;
    std::shared_ptr<const IFieldCamera> camera;
    Card selectedCard;
    Card selectedPet;
    bool isDestroyed = false;
};

}  // namespace battle_ui

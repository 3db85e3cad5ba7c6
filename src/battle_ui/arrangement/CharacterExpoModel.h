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

// How a drop ended.
struct DragCardArgs {
    // The card is on the field now.
    bool result = false;
    Card card;
    glm::vec2 screenPosition{0};
    // Where it comes to stand.
    glm::vec3 worldPoint{0};
    // -1 for the selected card.
    int32_t fingerId = -1;
};

// The squad while it is arranged: who stands where, who waits in the hand, and what the fingers hold. All
// rules are here, and no view. Places are changed in the heroes' own configurations, which the battle gets
// afterwards.
class CharacterExpoModel {
public:
    static constexpr int32_t fingerMax = 5;

    // Without a limit below 1.
    CharacterExpoModel(battle::Configs heroes, int32_t heroesLimit, bool isFirstLocation,
                       bool groupByHeroClass, std::shared_ptr<const IFieldCamera> camera);
    CharacterExpoModel(const CharacterExpoModel&) = delete;
    CharacterExpoModel& operator=(const CharacterExpoModel&) = delete;
    ~CharacterExpoModel() { Destroy(); }

    engine::Event<> eventUpdated;
    engine::Event<> eventDeleted;
    engine::Event<Card, glm::vec2, int32_t> eventStartDragCard;
    // The last tells whether the finger is over the cards.
    engine::Event<glm::vec2, int32_t, bool> eventDragCard;
    engine::Event<DragCardArgs> eventEndDragCard;
    engine::Event<> eventCantPlaceHere;
    engine::Event<Card> eventSelectCard;
    engine::Event<Card> eventTapOnSelected;
    engine::Event<> eventCancelSelectCard;
    engine::Event<Card> eventSelectPet;
    engine::Event<presentation::EntitySceneObject*, int32_t> eventTouchDown;
    engine::Event<presentation::EntitySceneObject*, int32_t> eventTouchUp;
    // All heroes may stand elsewhere now.
    engine::Event<> eventPositionsLoaded;

    // A finger takes a card from the hand or from the field, moves it and lets it go.
    void InitCardDrag(const Card& card, const glm::vec2& screenPoint, int32_t finger);
    void DragCardPosition(const glm::vec2& screenPoint, int32_t finger, bool isOverList);
    void SetMovingCardPosition(int32_t finger, const glm::vec3& worldPoint);
    // Whether the card is on the field then. It can be sent back to the hand.
    bool TryExpoCard(const glm::vec2& screenPoint, int32_t finger, bool needToRemove);
    // Keeps what is held under its finger while the camera or the cards move.
    void SendUpdateEvent();

    // A tap selects a card, another one on the field places it.
    void TapOnCard(const Card& card);
    void SetSelectedCardPosition(const glm::vec2& screenPoint);
    bool TryExpoSelectedCard(const glm::vec2& screenPoint);
    void SelectFirstCard();
    void CancelSelect();
    // Whatever is held falls where it is.
    void CancelEverything();

    void SelectPet(const Card& card);
    // The one on the field before all others.
    void SelectFirstPet();

    void InitTouchDown(presentation::EntitySceneObject* hero, int32_t finger) {
        eventTouchDown(hero, finger);
    }
    void InitTouchUp(presentation::EntitySceneObject* hero, int32_t finger) { eventTouchUp(hero, finger); }

    // Sorts the hand as the cards are shown.
    void ChangeCardsPosition(std::span<const Card> shown);
    // By the heroes' ids. Who isn't named goes to the hand.
    void SetHeroesPositions(const std::map<std::string, battle::FPVector2>& positions);
    void HideAllHeroes();
    // Those who follow it let go. Once.
    void Destroy();

    bool CanPlay() const;
    bool IsLimitOfHeroesReached() const;
    // On the field, where only one may stand: the others have no card then.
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

    // Whether a card could stand where the screen is touched, as far as the others are concerned.
    bool HasRoomFor(const Card& card, const glm::vec2& screenPoint) const;
    // Where the squad stands: the middle of the area in which heroes can be placed.
    battle::FPVector2 Centre() const;

    // By the heroes' names. While there are some, only these heroes can be placed, and only there.
    std::map<std::string, battle::FPVector2> fixedPositions;

private:
    struct Finger {
        Card card;
        glm::vec2 screenPoint{0};
        glm::vec3 groundPoint{0};
        bool isDrag = false;
        bool isForList = false;
        // What the card was on the field when it was taken from there.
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
    // Whether others had to make room.
    bool PlaceGoldStaff(DragCardArgs& drop, bool toHand);
    void MoveTo(DragCardArgs& drop, const battle::FPVector2& place) const;
    void PutOnField(const Card& card, int32_t finger);
    void PutInHand(const Card& card);

    battle::Configs deck;
    // In the order in which they were placed.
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

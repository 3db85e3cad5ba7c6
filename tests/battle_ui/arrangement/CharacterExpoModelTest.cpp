/*
 * Drives the card placement model through a flat fake camera and checks where cards end up after
 * drags, taps and loaded layouts. Make builds a deck and a fresh model and hooks two of its events
 * into drops and refusals; Drag then plays a whole gesture, from picking up through moving to
 * release. The model writes into the same card objects the tests hold, so results are read
 * straight from the cards. Make doesn't clear drops or refusals, so they run on across several
 * models in one test.
 */
#include "battle_ui/arrangement/CharacterExpoModel.h"

#include <gtest/gtest.h>

#include "math/Tables.h"

namespace battle_ui {
namespace {

using battle::FP;
using battle::FPVector2;

// A camera above the field. One unit of the field is ten pixels.
class FlatCamera : public IFieldCamera {
public:
    // Screen y becomes world z because the ground is the plane y = 0. The pixel {30, 30} is
    // therefore the field point (3, 0, 3).
    glm::vec3 GetGroundPoint(const glm::vec2& screenPoint) const override {
        return {screenPoint.x / 10, 0, screenPoint.y / 10};
    }
    glm::vec2 GetScreenPoint(const glm::vec3& worldPoint) const override {
        return {worldPoint.x * 10, worldPoint.z * 10};
    }
};

// A card without a place keeps an invalid position, and that is what starts it in the hand. With
// radius 1 for everyone, two heroes need their centers at least 2 apart, which the spacing in the
// tests relies on.
Card MakeCard(const char* kind, std::optional<FPVector2> place = {}, bool isLocked = false) {
    auto card = std::make_shared<battle::EntityConfig>(kind, 0, kind);
    card->SetCustomValue(battle::Parameter::visual_radius, FP(1));
    card->SetInvalidPosition();
    if (place) card->position = *place;
    card->IsLocked = isLocked;
    return card;
}

class CharacterExpoModelTest : public ::testing::Test {
protected:
    // A limit of 0 doesn't cap the squad: tests that leave it out put three heroes on the field.
    void Make(std::initializer_list<Card> cards, int32_t limit = 0) {
        battle::Configs deck;
        for (const Card& card : cards) deck.Add(card);
        model =
            std::make_unique<CharacterExpoModel>(deck, limit, true, false, std::make_shared<FlatCamera>());
        model->eventEndDragCard.Add(nullptr, [this](const DragCardArgs& args) { drops.push_back(args); });
        model->eventCantPlaceHere.Add(nullptr, [this] { refusals++; });
    }
    // Drags a card with one finger, and returns whether it was placed.
    bool Drag(const Card& card, glm::vec2 from, glm::vec2 to, bool toHand = false) {
        // Callers give field units, and the factor 10 turns them into the pixels the model
        // expects. Calls made directly on the model pass pixels themselves.
        model->InitCardDrag(card, from * 10.0f, 0);
        model->DragCardPosition(to * 10.0f, 0, toHand);
        return model->TryExpoCard(to * 10.0f, 0, toHand);
    }
    // A return to the hand must also clear the position, because a card with a valid one could be
    // put on the field again by the next model.
    bool IsInHand(const Card& card) const {
        return model->Hand().Contains(card) && !model->Table().Contains(card) && !card->IsValidPosition();
    }

    std::unique_ptr<CharacterExpoModel> model;
    std::vector<DragCardArgs> drops;
    int32_t refusals = 0;
};

TEST_F(CharacterExpoModelTest, SplitsTheDeckAndSortsTheHand) {
    const Card knight = MakeCard("Knight", FPVector2(0, 2));
    const Card rogue = MakeCard("Rogue");
    const Card axeman = MakeCard("Axeman");
    const Card locked = MakeCard("Archer", {}, true);
    // This position is valid but lies outside the area, so the card starts in the hand. Other
    // tests place heroes at z = 4, so the edge lies between 4 and 4.5.
    const Card outside = MakeCard("Healer", FPVector2(3, FP(4.5)));
    const Card runner = MakeCard("GoldRunner", FPVector2(0, -1));
    Make({locked, rogue, outside, knight, axeman, runner});
    EXPECT_EQ(model->Table().Count(), 2);
    EXPECT_EQ(model->Table()[0], knight);
    // The locked card comes last although it was first in the deck.
    const Card hand[] = {axeman, rogue, outside, locked};
    for (int32_t i = 0; i < 4; i++) EXPECT_EQ(model->Hand()[i], hand[i]) << i;
}

TEST_F(CharacterExpoModelTest, KnowsWhoIsStrongestAndWhoJoinsNext) {
    const Card knight = MakeCard("Knight"), archer = MakeCard("Archer"), healer = MakeCard("Healer");
    archer->level = healer->level = 3;
    // Healer and archer tie at level 3, so AbilityPower decides between them.
    healer->AbilityPower = 110;
    const Card far = MakeCard("Rogue", {}, true), next = MakeCard("ElfRogue", {}, true);
    const Card somewhere = MakeCard("Axeman", {}, true);
    far->level = 9;
    // The locked card with the lower Tower joins next, here 6 before 12. The card that sets no
    // Tower is chosen only when no other locked card is left.
    far->Tower = 12;
    next->Tower = 6;
    Make({somewhere, far, knight, next, archer, healer});
    EXPECT_EQ(model->FindNextHero(), next);
    // Each drag takes the strongest card out of the hand, so the next selection must move on to
    // the following one. The level 9 card is locked and never comes up.
    for (const Card& strongest : {healer, archer, knight}) {
        model->SelectFirstCard();
        EXPECT_EQ(model->SelectedCard(), strongest);
        Drag(strongest, {0, -9}, {0, 0});
    }
    Make({somewhere, knight});
    EXPECT_EQ(model->FindNextHero(), somewhere);
    Make({knight});
    EXPECT_FALSE(model->FindNextHero());
}

TEST_F(CharacterExpoModelTest, ACardGoesWhereTheFingerLeavesIt) {
    const Card knight = MakeCard("Knight");
    const Card locked = MakeCard("Archer", {}, true);
    Make({knight, locked});
    // An empty field isn't enough to start.
    EXPECT_FALSE(model->CanPlay());
    EXPECT_TRUE(Drag(knight, {0, -9}, {1, 2}));
    EXPECT_EQ(knight->position, FPVector2(1, 2));
    EXPECT_TRUE(model->CanPlay());
    // The finger takes the hero half a unit beside its center, and keeps this distance.
    EXPECT_TRUE(Drag(knight, {1.5f, 2}, {-1.5f, 3}));
    // The grab at 1.5 is 0.5 to the right of the center at 1, so a release at -1.5 gives -1.5 -
    // 0.5 = -2.
    EXPECT_EQ(knight->position, FPVector2(-2, 3));
    // False means only that the card isn't on the field; the return to the hand itself succeeds.
    EXPECT_FALSE(Drag(knight, {-2, 3}, {0, -9}, true));
    EXPECT_TRUE(IsInHand(knight));
    EXPECT_FALSE(Drag(locked, {0, -9}, {1, 2}));
    EXPECT_TRUE(IsInHand(locked));
    // Finger 3 holds no card, so its release places nothing.
    EXPECT_FALSE(model->TryExpoCard({}, 3, false));
}

TEST_F(CharacterExpoModelTest, AMovedHeroKeepsItsPlaceInTheOrder) {
    const Card cards[] = {MakeCard("Knight", FPVector2(-3, 4)), MakeCard("Axeman", FPVector2(0, 4)),
                          MakeCard("Rogue", FPVector2(3, 4))};
    Make({cards[0], cards[1], cards[2]});
    // The middle card is moved, because one that was taken out and appended again would then show
    // up last.
    EXPECT_TRUE(Drag(cards[1], {0, 4}, {0, -2}));
    for (int32_t i = 0; i < 3; i++) EXPECT_EQ(model->Table()[i], cards[i]) << i;
}

TEST_F(CharacterExpoModelTest, TheLimitIsForHeroesAlone) {
    const Card runner = MakeCard("GoldRunner", FPVector2(0, -1));
    const Card knight = MakeCard("Knight");
    const Card archer = MakeCard("Archer");
    Make({runner, knight, archer}, 1);
    EXPECT_TRUE(Drag(knight, {0, -9}, {0, 3}));
    EXPECT_TRUE(model->IsLimitOfHeroesReached());
    EXPECT_FALSE(Drag(archer, {0, -9}, {3, 3}));
    // Moving the runner works with a full squad, since it doesn't count against the limit of 1.
    EXPECT_TRUE(Drag(runner, {0, -1}, {2, -2}));
    EXPECT_EQ(runner->position, FPVector2(2, -2));

    // These positions were chosen for a battle that allows more heroes.
    const Card healer = MakeCard("Healer", FPVector2(3, 3));
    // The knight still has its position from the drag above, so it takes the single slot. The
    // healer comes later in the deck, goes to the hand and loses its position.
    Make({runner, knight, healer}, 1);
    EXPECT_TRUE(model->Table().Contains(knight));
    EXPECT_TRUE(IsInHand(healer));
}

TEST_F(CharacterExpoModelTest, ATakenSpotGivesTheNextFreeOne) {
    const Card knight = MakeCard("Knight", FPVector2(0, 0));
    const Card archer = MakeCard("Archer");
    Make({knight, archer});
    EXPECT_TRUE(Drag(archer, {0, -9}, {1, 0}));
    // The free spot that was found is only reported by the event. The view writes it into the hero.
    EXPECT_EQ(archer->position, FPVector2(1, 0));
    // The knight stands at x = 0 and both radii are 1, so a drop at x = 1 has to move out to about
    // x = 2.
    EXPECT_GE(drops[0].worldPoint.x, 2);
    EXPECT_LT(drops[0].worldPoint.x, 2.3);
    EXPECT_EQ(drops[0].screenPosition.x, drops[0].worldPoint.x * 10);

    const Card healer = MakeCard("Healer");
    Make({knight, healer});
    EXPECT_TRUE(Drag(healer, {0, -9}, {0, 0}));
    // This is the second drop of the test, as the list kept the archer's. A drop exactly on the
    // knight's center moves toward lower z.
    EXPECT_LE(drops[1].worldPoint.z, -2);
    EXPECT_EQ(refusals, 0);

    const Card giant = MakeCard("Knight");
    // The field is otherwise empty, so it is the size alone that leaves no room.
    giant->SetCustomValue(battle::Parameter::visual_radius, FP(6));
    Make({giant});
    EXPECT_FALSE(Drag(giant, {0, -9}, {0, 0}));
    EXPECT_EQ(refusals, 1);
    EXPECT_TRUE(IsInHand(giant));
}

TEST_F(CharacterExpoModelTest, FixedPlacesAreTheOnlyOnes) {
    const Card knight = MakeCard("Knight");
    const Card archer = MakeCard("Archer");
    const Card rogue = MakeCard("Rogue", FPVector2(3, 3));
    Make({knight, archer, rogue}, 1);
    // Set after Make, since every call there creates a new model.
    model->fixedPositions["Knight"] = {1, 1};
    EXPECT_FALSE(Drag(archer, {0, -9}, {2, 2}));
    // The knight goes to its fixed place wherever the finger lets go, and even though the rogue
    // already fills the limit of 1.
    EXPECT_TRUE(Drag(knight, {0, -9}, {-3, -3}));
    EXPECT_EQ(knight->position, FPVector2(1, 1));
    EXPECT_EQ(drops.back().worldPoint, glm::vec3(1, 0, 1));
    // The squad has one hero more than the limit allows.
    EXPECT_FALSE(model->CanPlay());
    Drag(rogue, {3, 3}, {0, -9}, true);
    EXPECT_TRUE(model->CanPlay());
}

TEST_F(CharacterExpoModelTest, TheGoldRunnerNeverLeavesTheField) {
    const Card runner = MakeCard("GoldRunner", FPVector2(0, -1));
    const Card knight = MakeCard("Knight");
    const Card archer = MakeCard("Archer");
    Make({runner, knight, archer});
    int32_t rebuilt = 0;
    model->eventPositionsLoaded.Add(nullptr, [&] { rebuilt++; });
    // A release over the hand counts as placed for the runner: it returns to its old position, and
    // nothing is rebuilt because the spot is still free.
    EXPECT_TRUE(Drag(runner, {0, -1}, {0, -9}, true));
    EXPECT_EQ(runner->position, FPVector2(0, -1));
    EXPECT_EQ(rebuilt, 0);

    // Another hero takes the runner's spot while a finger holds the runner.
    model->InitCardDrag(runner, {0, -10}, 1);
    // The knight lands 1 away from the runner's spot at (0, -1), less than the 2 they need.
    EXPECT_TRUE(Drag(knight, {0, -9}, {1, -1}));
    model->InitCardDrag(archer, {30, 30}, 2);
    // The runner gets its spot back, which costs a rebuild: the knight returns to the hand, and
    // the archer's drag under finger 2 ends as well.
    model->TryExpoCard({}, 1, true);
    EXPECT_EQ(runner->position, FPVector2(0, -1));
    EXPECT_TRUE(model->Table().Contains(runner));
    EXPECT_FALSE(model->HasMovedCard());
    EXPECT_TRUE(IsInHand(knight));
    EXPECT_EQ(rebuilt, 1);
}

TEST_F(CharacterExpoModelTest, ASelectedCardIsPlacedByATap) {
    const Card knight = MakeCard("Knight", FPVector2(0, 0));
    const Card archer = MakeCard("Archer");
    Make({knight, archer}, 1);
    int32_t tapped = 0;
    model->eventTapOnSelected.Add(nullptr, [&](const Card&) { tapped++; });
    model->SelectFirstCard();
    EXPECT_EQ(model->SelectedCard(), archer);
    model->TapOnCard(archer);
    EXPECT_EQ(tapped, 1);
    // The position is set before each attempt to place the selected card.
    model->SetSelectedCardPosition({30, 30});
    // The field is full: the card stays selected, and no event is raised.
    EXPECT_FALSE(model->TryExpoSelectedCard({30, 30}));
    EXPECT_TRUE(drops.empty());
    EXPECT_EQ(model->SelectedCard(), archer);
    Drag(knight, {0, 0}, {0, -9}, true);
    model->SetSelectedCardPosition({30, 30});
    EXPECT_TRUE(model->TryExpoSelectedCard({30, 30}));
    EXPECT_EQ(archer->position, FPVector2(3, 3));
    EXPECT_FALSE(model->SelectedCard());
}

TEST_F(CharacterExpoModelTest, OnePetComesAlong) {
    const Card santa = MakeCard("Santa");
    const Card succub = MakeCard("SuccubChan");
    const Card locked = MakeCard("Healer", {}, true);
    Make({MakeCard("Knight", FPVector2(0, 0)), santa, succub, locked});
    // The next tap places the pet whose card is visible, even if other cards come first in the hand.
    model->ChangeCardsPosition(std::vector{succub, locked, santa});
    model->SelectFirstCard();
    EXPECT_EQ(model->SelectedCard(), santa);
    model->SelectPet(succub);
    EXPECT_EQ(model->SelectedCard(), succub);
    model->SetSelectedCardPosition({30, 30});
    EXPECT_TRUE(model->TryExpoSelectedCard({30, 30}));
    model->SelectFirstCard();
    // Santa is still in the hand but would be a second pet, and the healer is locked, so nothing
    // can be selected.
    EXPECT_FALSE(model->SelectedCard());
    // No second pet joins while a finger holds the first one. The positions of a slot can't add one either.
    model->InitCardDrag(succub, {30, 30}, 0);
    model->SelectPet(santa);
    EXPECT_EQ(model->SelectedPet(), succub);
    model->SetHeroesPositions({{"Knight", {0, 0}}, {"Santa", {3, 3}}, {"SuccubChan", {-3, 3}}});
    // The two are the knight and a single pet.
    EXPECT_EQ(model->Table().Count(), 2);
}

TEST_F(CharacterExpoModelTest, LoadedPlacesAreTestedAgainstAreaAndGoldRunner) {
    const Card runner = MakeCard("GoldRunner", FPVector2(0, -1));
    const Card knight = MakeCard("Knight");
    const Card archer = MakeCard("Archer");
    const Card rogue = MakeCard("Rogue");
    const Card healer = MakeCard("Healer", FPVector2(3, 3));
    Make({runner, knight, archer, rogue, healer});
    // The knight is about 3.6 from the runner and stays. The archer is only 1 away, the rogue is
    // outside the area, and the healer isn't listed, so all three go to the hand. The runner stays
    // without being listed.
    model->SetHeroesPositions({{"Knight", {2, 2}}, {"Archer", {0, 0}}, {"Rogue", {0, 40}}});
    EXPECT_EQ(knight->position, FPVector2(2, 2));
    for (const Card& card : {archer, rogue, healer}) EXPECT_TRUE(IsInHand(card)) << card->GetName();
    EXPECT_TRUE(model->Table().Contains(runner));
}

TEST_F(CharacterExpoModelTest, EverythingFallsWhenItIsCancelled) {
    const Card knight = MakeCard("Knight");
    const Card archer = MakeCard("Archer");
    Make({knight, archer});
    model->InitCardDrag(knight, {10, 10}, 0);
    model->InitCardDrag(archer, {-20, 10}, 4);
    // The archer moves from finger 4 to finger 2, so two cards are held, not three.
    model->InitCardDrag(archer, {0, 0}, 2);
    EXPECT_EQ(model->MovedCount(), 2);
    model->CancelEverything();
    EXPECT_EQ(model->MovedCount(), 0);
    // Cancelling drops the held cards onto the field rather than back into the hand.
    EXPECT_EQ(model->Table().Count(), 2);
    model->HideAllHeroes();
    EXPECT_TRUE(IsInHand(knight));
    model->Destroy();
    EXPECT_FALSE(model->TryExpoCard({}, 0, false));
    EXPECT_TRUE(model->IsDestroyed());
}

}  // namespace
}  // namespace battle_ui

/*
 * Arranges a squad on the real screen: pointer events go in, and the results are read from the
 * field, the cards and the buttons. The constructor loads the battle scene and makes the services
 * active, and Open() then adds the screen with a deck of heroes. The tests turn places on the
 * field and cards into pixels with Ground(), Stack() and CardOf(), send touches there and let
 * frames pass, because cards and bodies take time to move. Table() tells who stands where. An
 * error in the log fails a test as well.
 */
#include <Paths.h>
#include <fmt/format.h>
#include <gtest/gtest.h>

#include <cmath>
#include <set>

#include "StandIns.h"
#include "battle/Characters.h"
#include "battle/stepping/QuestGame.h"
#include "battle_ui/arrangement/CharacterAlignmentManager.h"
#include "battle_ui/arrangement/CharactersAlignmentControl.h"
#include "battle_ui/arrangement/IPositionSaver.h"
#include "battle_ui/arrangement/cards/UICharactersListViewControl.h"
#include "battle_ui/arrangement/cards/UISelectPetDialog.h"
#include "battle_ui/boosters/AdEnergyX3Controller.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scene.h"
#include "engine/sound/SoundIndex.h"
#include "foundation/TestGamePlayer.h"
#include "math/Tables.h"
#include "presentation/effects/FXSystem.h"
#include "ui/controls/UIButton.h"
#include "ui/dialogs/UIControlStack.h"

namespace battle_ui {
namespace {

using Kind = engine::WindowEvent::Kind;

// Keeps the positions of each slot in memory. The slot that was selected last is 4, which has no tab.
struct Slots : IPositionSaver {
    std::map<int32_t, std::map<std::string, battle::FPVector2>> places;
    int32_t current = 0;

    int32_t GetCachedInt() override { return 4; }
    int32_t GetCurrentSlot() override { return current; }
    void SetCurrent(int32_t slot) override { current = slot; }
    void Save(const battle::Configs& table) override {
        // Without this, a hero who was taken off the field would stay in the slot.
        places[current].clear();
        for (const Card& card : table) places[current][card->guid] = card->position;
    }
    void Load(CharacterAlignmentManager& arrangement) override {
        // A slot that was never saved gets an empty map here, which clears the field.
        arrangement.SetNewHeroPositions(places[current]);
    }
    void LoadPositions(const battle::Configs&) override {}
};

// One object serves two interfaces and is registered under both, so a test can set isReady, raise
// `available` and count the clicks in one place. A click does nothing but count.
struct Offers : IAdEnergyInjection, foundation::IAdsManagerBroker {
    bool isReady = false;
    int32_t clicks = 0;
    engine::Event<> available;

    void EnableMode(AdEnergyX3Controller& offer, EnergyX3Type) override {
        offer.toggle->SetIsOn(false);
        offer.subtitles->SetText("for 20 gems");
    }
    void OnClick(AdEnergyX3Controller&, EnergyX3Type) override { clicks++; }
    engine::Routine Initialize() override { co_return; }
    bool IsReady() override { return isReady; }
    bool HasHintAD() override { return false; }
    void ShowTipsReplay(engine::Event<> shown) override { shown(); }
    engine::Event<>& AvailableEvent() override { return available; }
    void SocialManagerCreate() override {}
};

constexpr std::string_view classes[] = {"Knight",     "Axeman", "Rogue",      "Fire_Mage",
                                        "Arbalester", "Archer", "Frost_Mage", "Healer"};

struct SomeAccount : NoAccount {
    bool IsEditor() override { return false; }
};

// The real screen, controlled by pointer events. A canvas unit is a pixel.
class ArrangementScreenTest : public ::testing::Test {
protected:
    ArrangementScreenTest() {
        // Errors are collected from the start, so those from loading the scene count as well.
        engine::SetLogSink([this](engine::LogLevel level, std::string_view text) {
            if (level == engine::LogLevel::Error) errors += std::string(text) + "\n";
        });
        engine.SetScreen({1242, 2208});
        engine.layers.names.emplace_back("Hero");
        for (const std::string& folder : {paths::Assets("/art"), paths::Templates()})
            engine.resources.AddFolder(folder);
        engine::AddSounds(engine.resources, paths::Assets("/sounds/index.json"));
        // Plain bodies: the real ones take a second to load.
        for (const char* hero : {"Knight", "ElfKnight", "Archer", "Healer", "Santa", "SuccubChan"})
            engine.resources.Add(std::string("Skins/") + hero + "_0",
                                 [] { return R"({"PoolEntity": {}, "EntitySceneObject": {}})"; });
        engine.scenes.Load("Battle");
        camera = Find("BattleCamera").FindComponent<presentation::VirtualCameraManager>();
        services->RegisterSingleton(network);
        services->RegisterSingleton<foundation::ISettingsBroker, PlainSettings>();
        services->RegisterSingleton(*camera);
        // The pools create their objects in the scene, so it has to be loaded before.
        const auto pools = std::make_shared<presentation::PoolSystem>();
        effects = std::make_shared<presentation::FXSystem>(*pools);
        pools->Initialize(*effects);
        services->RegisterSingleton(pools);
        foundation::ObjectExtensions::SetActive(services);
    }
    ~ArrangementScreenTest() override {
        EXPECT_EQ(errors, "");
        foundation::ObjectExtensions::SetActive(nullptr);
        // The sink writes to `errors`, which is destroyed before the engine, so the sink has to be
        // gone by then.
        engine::SetLogSink({});
    }

    // Finds inactive objects too, and takes the first if several have the name. A missing one ends
    // the test with a message that names it.
    engine::SceneObject& Find(std::string_view name) {
        const auto found = engine.components.FindObjects(name, engine::Loaded::InactiveToo);
        if (found.empty()) throw std::runtime_error("There is no " + std::string(name));
        return *found.front();
    }
    // With a limit of 1 a single hero fills the field, while with 0 the tests place up to three.
    // `look` is the JSON of the arrangement, so a test can put other controls beside it. `locked`
    // and `strongest` are read here and have to be set before.
    void Open(const std::vector<std::string>& heroes, int32_t limit = 0,
              const std::string& look = R"({"extends": "Battle/Arrangement"})") {
        engine.resources.Add("Screen", [look] {
            return R"({"Canvas": {}, "CanvasRaycaster": {}, "children": {"Arrangement": )" + look + "}}";
        });
        auto& screen = engine::Instantiate(engine.resources.Load<engine::SceneObject>("Screen"));
        manager = screen.FindComponentBelow<CharacterAlignmentManager>();
        // The camera is shifted by the share of the screen that the cards cover. Ground() depends
        // on the camera, so it is used after this.
        camera->SetScreenShift(manager->GetListHeight() / 2208);
        battle::Configs deck;
        for (const std::string& hero : heroes) {
            deck.Add(std::make_shared<battle::EntityConfig>(hero, hero == strongest ? 5 : 0, hero));
            deck[deck.Count() - 1]->SetInvalidPosition();
            deck[deck.Count() - 1]->IsLocked = hero == locked;
        }
        manager->Show(deck, limit, true);
        // Gives the cards time to fly in and come to rest, since the tests go on to read their
        // positions.
        Wait(2);
    }
    void Wait(float seconds) {
        for (; seconds > 0; seconds -= 0.02f) engine.Step(0.02f);
    }
    glm::vec2 Ground(float x, float y) { return camera->GetScreenPoint({x, 0, y}); }
    // The position of the stack that holds the cards of a hero class, like "Archers".
    glm::vec2 Stack(std::string_view name) { return Find(name).GetTransform().GetPosition(); }

    // One event gets one frame, so the screen sees a touch step by step. Compare lift() below,
    // which sends several events in one frame.
    void Send(Kind kind, glm::vec2 point, int finger = 0) {
        engine.input.Add({.kind = kind, .pointer = finger, .position = point});
        engine.Step(0.02f);
    }
    void Tap(glm::vec2 point) {
        Send(Kind::PointerDown, point);
        Send(Kind::PointerUp, point);
        Wait(0.5f);
    }
    // Leaves the finger down, so the caller has to lift it. The way is split into four moves
    // because its direction counts: sideways it scrolls the cards, upwards it takes one.
    void Hold(glm::vec2 from, glm::vec2 to, int finger = 0) {
        Send(Kind::PointerDown, from, finger);
        for (const float way : {0.1f, 0.4f, 0.7f, 1.0f})
            Send(Kind::PointerMoved, glm::mix(from, to, way), finger);
    }
    void Drag(glm::vec2 from, glm::vec2 to) {
        Hold(from, to);
        // The finger rests before it is lifted. Without that, a drag downwards could pass for the
        // quick swipe that removes a hero.
        Wait(0.1f);
        Send(Kind::PointerUp, to);
        Wait(0.5f);
    }
    glm::vec2 CardOf(std::string_view hero) {
        return manager->GetCardHandView().GetCardByName(hero)->GetTransform().GetPosition();
    }
    // The heroes on the field, like "Knight 1 2, ".
    std::string Table() {
        std::string text;
        // Places are rounded to whole units, so the small errors of going through pixels don't
        // matter. The order is that of GetActiveHeroes().
        for (const Card& card : manager->GetActiveHeroes())
            text += fmt::format("{} {} {}, ", card->GetName(), std::lround(card->position.X.AsFloat()),
                                std::lround(card->position.Y.AsFloat()));
        return text;
    }

    const battle::Characters characters;
    engine::Engine engine;
    // The name of the hero who is locked, if any.
    std::string_view locked;
    // The name of the hero with the highest level, if any.
    std::string_view strongest;
    engine::Ref<CharacterAlignmentManager> manager;
    std::string errors;
    std::shared_ptr<INetworkBroker> network = std::make_shared<SomeAccount>();
    std::shared_ptr<presentation::FXSystem> effects;
    std::shared_ptr<foundation::IoCContainer> services = std::make_shared<foundation::IoCContainer>();
    engine::Ref<presentation::VirtualCameraManager> camera;
};

TEST_F(ArrangementScreenTest, HeroesAreDraggedToTheFieldAboutItAndBack) {
    Open({"Knight", "Archer", "Healer"});
    Drag(Stack("Knights"), Ground(1, 2));
    Drag(Stack("Archers"), Ground(-2, -3));
    EXPECT_EQ(Table(), "Knight 1 2, Archer -2 -3, ");
    EXPECT_TRUE(Find("Play").FindComponentBelow<ui::UIButton>());
    Drag(Ground(1, 2), Ground(2, -1));
    EXPECT_EQ(Table(), "Knight 2 -1, Archer -2 -3, ");
    Drag(Ground(2, -1), Stack("Healers"));
    // A quick swipe downwards also removes a hero.
    Hold(Ground(-2, -3), Ground(-2, -4));
    Send(Kind::PointerUp, Ground(-2, -4));
    Wait(0.5f);
    EXPECT_EQ(Table(), "");
    EXPECT_FALSE(Find("Play").FindComponentBelow<ui::UIButton>());
}

TEST_F(ArrangementScreenTest, OneFingerTakesAHeroFromUnderAnother) {
    Open({"Knight", "Archer"});
    Drag(Stack("Knights"), Ground(0, 0));
    // Finger 1 touches the knight first, but finger 0 then carries him off to the cards. When
    // finger 1 moves on, it must not bring him back.
    Send(Kind::PointerDown, Ground(0, 0), 1);
    Drag(Ground(0, 0), Stack("Archers"));
    Send(Kind::PointerMoved, Ground(1, 2), 1);
    EXPECT_FALSE(manager->HasMovingHero());
    EXPECT_EQ(Table(), "");
}

TEST_F(ArrangementScreenTest, ASwipeMovesTheCardsAndTakesNone) {
    Open({"Knight", "Axeman", "Rogue", "Fire_Mage", "Archer", "Frost_Mage", "Healer"});
    const glm::vec2 before = Stack("Fire_Mages");
    // 300 to the side and 50 up is a scroll. The finger stays down, so the next one has to work
    // beside it.
    Hold(before, before + glm::vec2(-300, 50));
    EXPECT_FALSE(manager->HasMovingHero());
    EXPECT_LT(Stack("Fire_Mages").x, before.x - 200);
    // Meanwhile, another finger can pull a card out of the list.
    Hold(Stack("Archers"), Stack("Archers") + glm::vec2(0, 90), 1);
    EXPECT_TRUE(manager->IsHeroesMoving("Archer"));
}

TEST_F(ArrangementScreenTest, AThumbScrollsTheCardsAlongACurve) {
    for (const engine::Screen& screen : {engine::Screen{1242, 2208}, {1440, 2560}}) {
        engine.SetScreen(screen);
        // The way of the thumb grows with the screen: 1440 / 1242 is about 1.16, so 400 becomes
        // 464.
        const float unit = static_cast<float>(screen.width) / 1242;
        if (!manager) Open({"Knight", "Axeman", "Rogue", "Fire_Mage", "Archer", "Frost_Mage", "Healer"});
        Wait(0.5f);
        const glm::vec2 card = Stack("Fire_Mages");
        Send(Kind::PointerDown, card);
        // The thumb ends 110 higher, more than the 90 that pull a card out further below. What
        // makes it a scroll is the 400 to the side.
        for (const glm::vec2 way : {glm::vec2(-100, 40), {-200, 66}, {-300, 78}, {-400, 110}})
            Send(Kind::PointerMoved, card + way * unit);
        EXPECT_FALSE(manager->HasMovingHero()) << screen.width;
        Send(Kind::PointerUp, card + glm::vec2(-400, 110) * unit);
        Wait(2);
        // A finger that pulls a card out isn't scrolling.
        Hold(Stack("Healers"), Stack("Healers") + glm::vec2(20, 90) * unit);
        EXPECT_TRUE(manager->HasMovingHero()) << screen.width;
        // Puts the card back, so that the next round begins without a held hero.
        Send(Kind::PointerUp, Stack("Healers"));
        Wait(1);
    }
}

TEST_F(ArrangementScreenTest, TheCardsStayWhereTheyAreUntilTheyAreMeant) {
    Open({"Knight", "Axeman", "Rogue", "Fire_Mage", "Archer", "Frost_Mage", "Healer"});
    const glm::vec2 before = Stack("Knights");
    Drag(Ground(3, 0), Ground(-3, 0));
    EXPECT_NEAR(Stack("Knights").x, before.x, 1);
    // Dragging a card sideways scrolls the list until the card leaves it.
    Hold(Stack("Axemans"), Stack("Axemans") + glm::vec2(200, 0));
    // From the scrolled list the finger goes on to the field, which takes the axeman out.
    // Afterwards the list is back where it was before the scrolling.
    Send(Kind::PointerMoved, Ground(0, 0));
    Send(Kind::PointerUp, Ground(0, 0));
    Wait(0.5f);
    EXPECT_EQ(Table(), "Axeman 0 0, ");
    EXPECT_NEAR(Stack("Knights").x, before.x, 1);
}

TEST_F(ArrangementScreenTest, WhoStopsTheCardsChoosesNone) {
    Open({"Knight", "Axeman", "Rogue", "Fire_Mage", "Archer", "Frost_Mage", "Healer"});
    const glm::vec2 point = Stack("Fire_Mages");
    Hold(point, point - glm::vec2(200, 0));
    Send(Kind::PointerUp, point - glm::vec2(200, 0));
    // The cards are still gliding, and this tap just stops them. The knight, who is selected from
    // the start, stays so and is placed by the next tap.
    Tap(point);
    Tap(Ground(0, 3));
    EXPECT_EQ(Table(), "Knight 0 3, ");
}

TEST_F(ArrangementScreenTest, OneTapAfterTheOtherPlacesTheSquad) {
    Open({"Knight", "ElfKnight", "Archer"});
    Tap(Ground(0, 3));
    Tap(Ground(0, 3));  // this place is occupied
    // The refused tap didn't use up the elf knight. He is still selected and comes here.
    Tap(Ground(0, 0));
    EXPECT_EQ(Table(), "Knight 0 3, ElfKnight 0 0, ");
    // The archer's card is already selected, and a tap on it keeps it so.
    Tap(Stack("Archers"));
    Tap(Ground(0, -3));
    EXPECT_EQ(Table(), "Knight 0 3, ElfKnight 0 0, Archer 0 -3, ");
}

TEST_F(ArrangementScreenTest, ATapNeverChoosesWhoCannotCome) {
    locked = "ElfKnight";
    Open({"Knight", "ElfKnight", "Archer"});
    // Both knights share this pile. Two taps on it and a drag from it must still lead to the one
    // who isn't locked.
    Tap(Stack("Knights"));
    Tap(Stack("Knights"));
    Drag(Stack("Knights"), Ground(0, 3));
    EXPECT_EQ(Table(), "Knight 0 3, ");
}

TEST_F(ArrangementScreenTest, ATouchedPileShowsAllItsCards) {
    strongest = "ElfKnight";
    Open({"Knight", "Archer", "ElfKnight", "BrakkaKnight", "Rogue", "Healer"});
    // The strongest hero lies on top, and is the first whom a tap on the field places.
    Tap(Ground(0, 3));
    EXPECT_EQ(Table(), "ElfKnight 0 3, ");
    Drag(Ground(0, 3), Stack("Knights"));
    const float archer = Stack("Archers").x;
    Tap(Stack("Knights"));
    // The open pile shows ElfKnight, Knight and BrakkaKnight from left to right, more than 220
    // apart, and pushes the archers aside.
    EXPECT_GT(CardOf("Knight").x, CardOf("ElfKnight").x + 220);
    EXPECT_GT(CardOf("BrakkaKnight").x, CardOf("Knight").x + 220);
    EXPECT_GT(Stack("Archers").x, archer);
    Drag(CardOf("Knight"), Ground(1, 2));
    Tap(CardOf("BrakkaKnight"));
    // The next touched pile gathers this one.
    Tap(Stack("Archers"));
    EXPECT_LT(CardOf("BrakkaKnight").x, CardOf("ElfKnight").x + 20);
    // The tap on the other pile also moved the selection from BrakkaKnight to the archer.
    Tap(Ground(-2, -3));
    EXPECT_EQ(Table(), "Knight 1 2, Archer -2 -3, ");
}

TEST_F(ArrangementScreenTest, WhoOpensAPileAndTapsItsSelectedHeroPlacesHim) {
    strongest = "ElfKnight";
    Open({"Knight", "Archer", "ElfKnight", "BrakkaKnight", "Healer", "ElfHealer"});
    Tap(Stack("Knights"));
    // A tap on the hero who is already selected must keep him so, or the next tap on the field
    // wouldn't place him.
    Tap(CardOf("ElfKnight"));
    Tap(Ground(0, 3));
    EXPECT_EQ(Table(), "ElfKnight 0 3, ");
    // Here the tap that opens the pile also selects the hero.
    Tap(Stack("Healers"));
    Tap(CardOf("Healer"));
    Tap(Ground(0, 0));
    EXPECT_EQ(Table(), "ElfKnight 0 3, Healer 0 0, ");
}

TEST_F(ArrangementScreenTest, AFewHeroesOfOneClassLieSideBySide) {
    Open({"Arbalester", "ElfArbalester", "BrakkaArbalester", "ElfHealer"});
    // Rounded to hundreds of pixels, four cards give four places if none lies on another. No pile
    // was tapped to open it.
    std::set<float> places;
    for (const char* hero : {"Arbalester", "ElfArbalester", "BrakkaArbalester", "ElfHealer"})
        places.insert(std::round(CardOf(hero).x / 100));
    EXPECT_EQ(places.size(), 4);
    Drag(CardOf("ElfArbalester"), Ground(1, 2));
    Tap(CardOf("BrakkaArbalester"));
    Tap(Ground(-2, -3));
    EXPECT_EQ(Table(), "ElfArbalester 1 2, BrakkaArbalester -2 -3, ");
}

TEST_F(ArrangementScreenTest, EachOfManyHeroesIsTwoTapsAway) {
    std::vector<std::string> heroes;
    // The empty prefix gives the plain name, so there are 4 * 8 = 32 heroes, four to a pile.
    for (const char* people : {"", "Brakka", "Dark", "Elf"})
        for (const std::string_view kind : classes) heroes.push_back(people + std::string(kind));
    Open({heroes.begin(), heroes.end()});
    for (const std::string_view kind : classes) {
        Tap(Stack(std::string(kind) + "s"));
        for (const char* people : {"", "Brakka", "Dark", "Elf"}) {
            const glm::vec2 card = CardOf(people + std::string(kind));
            // After one tap on the pile, its four cards are within the width of the screen, so a
            // second tap can choose one without scrolling.
            EXPECT_GT(card.x, 0) << people << kind;
            EXPECT_LT(card.x, 1242) << people << kind;
        }
    }
}

TEST_F(ArrangementScreenTest, TheCardsGoWhenTheFieldIsFullAndComeBackForAHero) {
    Open({"Knight", "Archer", "Healer"}, 1);
    UICharactersListViewControl& cards = manager->GetCardHandView();
    const float height = Stack("Archers").y;
    Drag(Stack("Knights"), Ground(0, 0));
    EXPECT_FALSE(cards.IsVisibile());
    EXPECT_LT(Stack("Archers").y, 0);
    // The cards are below the screen now, so Stack() gives no place to drop him at. (600, 100) is
    // where they return, already while the hero is held.
    Hold(Ground(0, 0), {600, 100});
    EXPECT_TRUE(cards.IsVisibile());
    Send(Kind::PointerUp, {600, 100});
    Wait(0.5f);
    EXPECT_EQ(Table(), "");
    EXPECT_FLOAT_EQ(Stack("Archers").y, height);
}

TEST_F(ArrangementScreenTest, WhateverInterruptsTheCardsTheyComeToTheirPlace) {
    Open({"Knight", "Archer"});
    UICharactersListViewControl& cards = manager->GetCardHandView();
    const float shown = Stack("Archers").y, panel = Find("Panel").GetTransform().GetPosition().y;
    const std::map<std::string, battle::FPVector2> places{{"Knight", {0, 0}}, {"Archer", {2, 2}}};
    // Like Drag() but without the waits, so that the next call meets the cards in motion.
    const auto drop = [this](glm::vec2 from, glm::vec2 to) {
        Hold(from, to);
        Send(Kind::PointerUp, to);
    };
    // The player chooses another slot while the cards fly in.
    cards.ShowInitAnimation({});
    Wait(0.1f);
    manager->SetNewHeroPositions({});
    Drag(Stack("Knights"), Ground(0, 0));
    EXPECT_EQ(Table(), "Knight 0 0, ");
    // While the cards fly out, the player chooses a slot that has a place for each hero.
    int gone = 0;
    // Has to come once for one hiding, even if a slot places the heroes while the cards are on
    // their way.
    cards.eventHideEnd.Add(nullptr, [&] { gone++; });
    drop(Stack("Archers"), Ground(2, 2));
    manager->SetNewHeroPositions(places);
    Wait(0.5f);
    EXPECT_EQ(gone, 1);
    EXPECT_LT(Find("Panel").GetTransform().GetPosition().y, 0);
    // The controls are hidden while the cards come back.
    drop(Ground(2, 2), {600, 100});
    // Comes right after the drop, before the cards have arrived. Hiding wins, and ShowControls()
    // later brings cards and panel back to the heights noted at the start.
    manager->HideControls(true);
    Wait(0.5f);
    EXPECT_LT(Stack("Archers").y, 0);
    manager->ShowControls(true);
    Wait(0.5f);
    EXPECT_FLOAT_EQ(Stack("Archers").y, shown);
    EXPECT_FLOAT_EQ(Find("Panel").GetTransform().GetPosition().y, panel);
    // The controls are hidden while a hero is dragged across the field. Play only returns with the others.
    Hold(Ground(0, 0), Ground(1, 1));
    manager->HideControls(true);
    Send(Kind::PointerUp, Ground(1, 1));
    Wait(0.5f);
    EXPECT_FALSE(Find("Play").FindComponentBelow<ui::UIButton>());
    manager->ShowControls(true);
    EXPECT_TRUE(Find("Play").FindComponentBelow<ui::UIButton>());
    // The controls are hidden while the last hero is dragged back to the cards. Then nobody is left to fight.
    Hold(Ground(1, 1), {600, 100});
    manager->HideControls(true);
    Send(Kind::PointerUp, {600, 100});
    // The field became empty while the controls were hidden, so this has to look at the field as
    // it is now before it shows Play.
    manager->ShowControls(true);
    Wait(0.5f);
    EXPECT_EQ(Table(), "");
    EXPECT_FALSE(Find("Play").FindComponentBelow<ui::UIButton>());
}

TEST_F(ArrangementScreenTest, PlayHandsTheBodiesOverAndIsHeardOnce) {
    Open({"Knight", "Archer"});
    int plays = 0, updates = 0;
    manager->Updated.Add(nullptr, [&] { updates++; });
    manager->PlayClick.Add(nullptr, [&] {
        plays++;
        manager->RemoveTouchControl();
    });
    // Nobody is on the field yet, so the event isn't passed on.
    manager->UIPlayEvent();
    EXPECT_EQ(plays, 0);
    Drag(Stack("Knights"), Ground(0, 0));
    // A hero who is still being dragged when the battle begins is placed where the finger is.
    Hold(Stack("Archers"), Ground(2, 2));
    updates = 0;
    manager->UIPlayEvent();
    manager->UIPlayEvent();
    EXPECT_EQ(plays, 1);
    EXPECT_EQ(Table(), "Knight 0 0, Archer 2 2, ");
    EXPECT_THROW(manager->Show({}, 0, true), std::logic_error);
    // Taken before the controls are removed, so that the bodies stay for the battle instead of
    // going back to the pool.
    const auto bodies = manager->GetCardExpoView().GrabCharactersObjects();
    manager->HideAndRemoveControls();
    Wait(1);
    // The finger that held the archer is lifted after the controls are gone, which must do no
    // harm.
    Send(Kind::PointerUp, Ground(2, 2));
    ASSERT_EQ(bodies.size(), 2u);
    for (const auto& body : bodies) EXPECT_TRUE(body->GetPoolEntity()->IsOut());
    EXPECT_THROW(manager->HideAndRemoveControls(), std::logic_error);
}

// Touches the field with one finger more than the screen handles, and lifts that finger last.
TEST_F(ArrangementScreenTest, TheFirstTouchAfterManyFingersBeginsTheBattle) {
    Open({"Knight", "Archer"});
    Drag(Stack("Knights"), Ground(0, 0));
    int plays = 0;
    manager->PlayClick.Add(nullptr, [&] { plays++; });
    // Lifts the given fingers within one frame. Send() would give each of them a frame of its own.
    const auto lift = [&](std::initializer_list<int> fingers) {
        for (const int finger : fingers)
            engine.input.Add({.kind = Kind::PointerUp, .pointer = finger, .position = Ground(3, 3)});
        engine.Step(0.02f);
    };
    // The upper bound is included, which makes the extra finger.
    for (int finger = 0; finger <= CharacterExpoModel::fingerMax; finger++)
        Send(Kind::PointerDown, Ground(3, 3), finger);
    lift({0, 1, 2, 3});
    lift({4});
    EXPECT_FALSE(Find("FingersAbove").GetParent() == Find("Fingers").GetParent());
    lift({5});
    EXPECT_TRUE(Find("FingersAbove").GetParent() == Find("Fingers").GetParent());
    for (const int finger : {0, 1}) Send(Kind::PointerDown, Ground(3, 3), finger);
    lift({0, 1});
    // One finger taps the field while another one rests on the button.
    const glm::vec2 play = Find("Play").FindComponentBelow<ui::UIButton>()->GetTransform().GetPosition();
    Send(Kind::PointerDown, play, 0);
    Send(Kind::PointerDown, Ground(3, 3), 1);
    // Neither lift may start the battle, although finger 0 goes down and up on the button itself.
    lift({1});
    lift({0});
    EXPECT_EQ(plays, 0);
    // A plain tap right afterwards works at once, so the earlier fingers must have left nothing
    // behind.
    Tap(play);
    EXPECT_EQ(plays, 1);
}

TEST_F(ArrangementScreenTest, TheCardOfThePetFollowsTheChoice) {
    services->RegisterSingleton<ui::IUIBroker, NoMenus>();
    auto& stack = engine::Instantiate(engine.resources.Load<ui::UIControlStack>("Dialogs/Stack"));
    ui::UIControlStack::ChangeActive(&stack, false);
    Open({"Knight", "Santa", "SuccubChan"});
    const UICharactersListViewControl& cards = manager->GetCardHandView();
    // Looked up anew for each use, because the cards move when heroes come and go.
    const auto getKey = [&]() -> glm::vec2 {
        return Find("Choice").GetChildren().front()->GetTransform().GetPosition();
    };
    // Opens the dialog with a tap, then presses the card in it by code. Index 0 is Santa and 1 is
    // SuccubChan.
    const auto choose = [&](size_t index) {
        Tap(getKey());
        auto& dialog = *stack.GetControl<UISelectPetDialog>();
        dialog.GetSceneObject().FindComponentsBelow<UIPetSelectCard>().at(index)->UiClick();
        dialog.Hide();
        Wait(1);
    };
    EXPECT_TRUE(cards.GetCardByName("Santa"));
    // Scrolling the cards doesn't open the dialog for choosing a pet.
    Drag(getKey(), getKey() + glm::vec2(30, 0));
    EXPECT_FALSE(stack.HasControl<UISelectPetDialog>());
    choose(1);
    // The two pets share one card, so choosing one takes away that of the other.
    EXPECT_TRUE(cards.GetCardByName("SuccubChan"));
    EXPECT_FALSE(cards.GetCardByName("Santa"));
    // After a pet was dragged back from the field, another one can be chosen again.
    Drag(Stack("Pets"), Ground(0, 0));
    EXPECT_EQ(Table(), "SuccubChan 0 0, ");
    Drag(Ground(0, 0), Stack("Knights"));
    choose(0);
    EXPECT_TRUE(cards.GetCardByName("Santa"));
    // The same is possible if a slot had placed the pet, although the other pet had no card until then.
    manager->SetNewHeroPositions({{"Knight", {0, 3}}, {"SuccubChan", {0, 0}}});
    // Santa isn't on the field, yet nobody is left to place, because the other pet stands for
    // both. So the cards go.
    EXPECT_FALSE(cards.IsVisibile());
    Drag(Ground(0, 0), {600, 100});
    choose(0);
    EXPECT_TRUE(cards.GetCardByName("Santa"));
}

TEST_F(ArrangementScreenTest, EachSlotKeepsItsOwnPlaces) {
    const auto slots = std::make_shared<Slots>();
    services->RegisterSingleton<IPositionSaver>(slots);
    services->RegisterSingleton<foundation::IGamePlayer, foundation::TestGamePlayer>();
    services->RegisterSingleton(std::make_shared<battle::QuestGame>(std::make_shared<battle::QuestInfo>()));
    Open({"Knight", "Archer"}, 0,
         R"({"extends": "Battle/Arrangement", "PositionController": {"alignmentManager": "."},
             "children": {"Slots": "Battle/Slots"}})");
    const auto getTab = [&](const char* name) { return Find(name).GetTransform().GetPosition(); };
    // The tab at rest: the slot selected last has no tab, so neither stands out. A chosen tab
    // moves 35 to the left.
    const float aside = getTab("Slot1").x;
    Tap(getTab("Slot1") - glm::vec3(120, 60, 0));
    EXPECT_FLOAT_EQ(getTab("Slot1").x, aside - 35);
    Drag(Stack("Knights"), Ground(1, 2));
    Tap(getTab("Slot2") - glm::vec3(120, 60, 0));
    // The second slot is still empty, so changing to it clears the field. The knight has to be
    // back after the change to the first.
    EXPECT_EQ(Table(), "");
    EXPECT_FLOAT_EQ(getTab("Slot1").x, aside);
    Drag(Stack("Archers"), Ground(-1, -2));
    Tap(getTab("Slot1") - glm::vec3(120, 60, 0));
    EXPECT_EQ(Table(), "Knight 1 2, ");
    manager->UIPlayEvent();
    EXPECT_FALSE(Find("Slots").IsActive());
    // Slot1 has the number 0 and Slot2 the number 1. Each holds its own hero and not the other's.
    EXPECT_EQ(slots->places[0].size(), 1u);
    EXPECT_EQ(slots->places[1].size(), 1u);
}

TEST_F(ArrangementScreenTest, TripleEnergyIsOfferedWhereTheCardsWere) {
    const auto offers = std::make_shared<Offers>();
    const auto hub = std::make_shared<foundation::GlobalEvents>();
    services->RegisterSingleton<IAdEnergyInjection>(offers);
    services->RegisterSingleton<foundation::IAdsManagerBroker>(offers);
    services->RegisterSingleton(hub);
    Open(
        {"Knight", "Archer"}, 1,
        R"({"rect": "fill", "children": {"Arrangement": "Battle/Arrangement", "EnergyX3": "Battle/EnergyX3"}})");
    const engine::SceneObject& offer = Find("Offer");
    const auto press = [&] {
        Tap(offer.FindChild("Toggle")->GetTransform().GetPosition() - glm::vec3(90, 0, 0));
    };
    EXPECT_FALSE(offer.IsActive());
    Drag(Stack("Knights"), Ground(0, 0));
    // The limit is 1, so one hero makes the cards go, and the offer takes their place.
    EXPECT_TRUE(offer.IsActive());
    EXPECT_EQ(offer.FindChild("Note")->FindComponent<engine::Text>()->GetText(), "for 20 gems");
    Wait(1);  // until the offer accepts taps
    press();
    EXPECT_EQ(offers->clicks, 0) << "There is no advertisement yet";
    EXPECT_TRUE(offer.FindChild("Toggle/Off/Busy")->IsActive());
    // Set before the event, so that a listener who asks IsReady() in response gets the new answer.
    offers->isReady = true;
    offers->available();
    EXPECT_FALSE(offer.FindChild("Toggle/Off/Busy")->IsActive());
    press();
    // One click, so the tap that came too early wasn't kept for later.
    EXPECT_EQ(offers->clicks, 1);
    // The field is empty for a moment. Afterwards the offer has to be fully visible again.
    manager->SetNewHeroPositions({});
    Wait(0.1f);
    manager->SetNewHeroPositions({{"Knight", {0, 0}}});
    Wait(1);
    // The field was filled again 0.1 s after it was emptied. An animation interrupted that early
    // must not leave the offer half transparent.
    EXPECT_EQ(offer.FindComponent<engine::CanvasGroup>()->GetAlpha(), 1);
    Drag(Ground(0, 0), {600, 100});
    EXPECT_FALSE(offer.IsActive());
    Drag(Stack("Knights"), Ground(0, 0));
    // The hero is still on the field, so it is the start of the battle that has to hide the offer.
    hub->GameStarted();
    manager->HideAndRemoveControls();
    Wait(0.5f);
    EXPECT_FALSE(offer.IsActive());
    // Removing the offer has to work without the cards, which are already gone.
    engine::Destroy(&Find("EnergyX3"));
    Wait(0.1f);
}

TEST_F(ArrangementScreenTest, ALostLinkEndsTheArrangementUnderTheFinger) {
    Open({"Knight", "Archer"});
    Hold(Stack("Knights"), Ground(0, 0));
    // EventDisconnect() gives the event, and the second pair of brackets raises it. The model is
    // gone at once, while the knight is still held.
    network->EventDisconnect()();
    EXPECT_FALSE(manager->IsAvaibleModel());
    // These touches belong to a drag that no longer exists. They must do nothing, and the
    // destructor also checks that no error was logged.
    Send(Kind::PointerMoved, Ground(1, 0));
    Send(Kind::PointerUp, Ground(1, 0));
    Wait(0.5f);
}

}  // namespace
}  // namespace battle_ui

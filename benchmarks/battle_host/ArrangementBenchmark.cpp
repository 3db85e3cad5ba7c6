/*
 * Times two parts of the client before a battle begins: opening the screen where the squad is
 * placed, and a frame in which a hero is dragged across it. StartedGame brings up the engine,
 * assets and services, loads the first scene and waits for the preloading. OpenArrangement then
 * hands over a battle record and steps the engine until the screen is ready. After that, input
 * events and engine steps drive the game.
 */
#include <Paths.h>
#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "Assets.h"
#include "NoLessons.h"
#include "base/files/Files.h"
#include "battle/Assets.h"
#include "battle/characters/EntityConfig.h"
#include "battle/playing/BattleRecord.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/GamePreload.h"
#include "battle_host/IoCClientStartup.h"
#include "battle_ui/screens/UILiveGameController.h"
#include "engine/Engine.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "foundation/settings/StoredValues.h"
#include "net/ads/AdsManager.h"

namespace battle_host {
namespace {

// Each step is told that this much time has passed, however long it really took, so the game's
// course doesn't depend on the speed of the machine.
constexpr float frameTime = 1.0f / 60;
constexpr int width = 1080, height = 1920;

// The game when its player has chosen the first battle. It draws without a graphics driver.
struct StartedGame {
    // The active services and the current game are shared by the whole program, so only one
    // StartedGame should exist at a time.
    StartedGame() {
        battle::LoadCharacters();
        foundation::OpenPreferences(":memory:");
        engine.SetScreen({.width = width, .height = height});
        OpenAssets();
        foundation::ObjectExtensions::SetActive(services);
        RegisterBrokers(*services);
        services->RegisterSingleton<net::IRewardedAds, net::RewardedAds>();
        services->RegisterSingleton<battle_ui::ICampaignTutorialInjection, NoLessons>();
        engine.renderer.SetDevice(&device);
        engine.scenes.Load("Battles");
        engine.Step(frameTime);
        // Waits for the preloading to finish, so that its reading doesn't run into the measured
        // time.
        const auto progress = GamePreload::ReadAhead();
        while (*progress < 1) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ~StartedGame() {
        // Leaves the scene while the device and the services are still there for it to use.
        engine.scenes.Load("Empty");
        // The device is declared after the engine and therefore destroyed before it, so the
        // renderer has to let go of it here.
        engine.renderer.SetDevice(nullptr);
        foundation::ObjectExtensions::SetActive(nullptr);
    }

    // Runs from the server's reply for a battle until the squad can be placed.
    void OpenArrangement() {
        const std::string path = paths::Levels("/forest1.json");
        auto record = battle::ReadBattleRecord(base::ReadFile(path), path);
        for (const char* kind : {"Knight", "Archer", "Healer", "Axeman", "Fire_Mage", "Rogue", "Frost_Mage",
                                 "Arbalester", "ElfKnight", "BrakkaArcher"})
            record->questInfo->debugHeroes.Add(std::make_shared<battle::EntityConfig>(kind, 0, kind));
        GamePlayer::Instance->CreateNewGame(std::move(record));
        while (!Arrangement() || !Arrangement()->IsInitialized()) engine.Step(frameTime);
    }
    // Returns null unless the current screen is that of a live game, as is the case while the
    // battle is still opening. The result points into that screen and lasts no longer than it.
    static battle_ui::CharacterAlignmentManager* Arrangement() {
        const auto* screen =
            engine::As<battle_ui::UILiveGameController>(battle_ui::UIGameControllerBase::currentGame.Get());
        return screen ? &screen->Arrangement() : nullptr;
    }

    engine::Engine engine;
    engine::GraphicsDevice device{width, height};
    std::shared_ptr<foundation::IoCContainer> services = std::make_shared<foundation::IoCContainer>();
};

void FromTheServersAnswerToTheArrangement(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        {
            // The inner block ends with the timer paused, so that neither starting the game nor
            // its destructor is counted, only OpenArrangement.
            StartedGame game;
            state.ResumeTiming();
            game.OpenArrangement();
            state.PauseTiming();
        }
        state.ResumeTiming();
    }
}
BENCHMARK(FromTheServersAnswerToTheArrangement)->Unit(benchmark::kMillisecond)->Iterations(3);

// A frame while a hero is dragged over a field where the others stand.
void DragAHero(benchmark::State& state) {
    StartedGame game;
    game.OpenArrangement();
    std::map<std::string, battle::FPVector2> places;
    for (int32_t i = 0; const char* kind : {"Knight", "Archer", "Healer", "Axeman", "Fire_Mage", "Rogue"}) {
        // Sets two rows of three: the Knight at (-2, -2), the Archer at (0, -2), the Healer at (2,
        // -2), and the other three at the same places in row 2.
        places[kind] = {i % 3 * 2 - 2, i / 3 * 4 - 2};
        i++;
    }
    StartedGame::Arrangement()->SetNewHeroPositions(places);
    // Lets one second of game time pass before the pointer comes down.
    for (int i = 0; i < 60; i++) game.engine.Step(frameTime);

    using Kind = engine::WindowEvent::Kind;
    // Adds one event and runs one frame, so an iteration of the timed loop is exactly one pointer
    // move and its frame.
    const auto point = [&](Kind kind, glm::vec2 place) {
        game.engine.input.Add({.kind = kind, .pointer = 0, .position = place});
        game.engine.Step(frameTime);
    };
    const auto camera = game.services->Resolve<presentation::VirtualCameraManager>();
    // Presses on the ground at the place given to the Knight above, which makes it the hero that
    // is dragged.
    point(Kind::PointerDown, camera->GetScreenPoint({-2, 0, -2}));
    float way = 0;
    for (auto _ : state) {
        // The pointer follows an ellipse that reaches 2 to the sides and 3 up and down the field.
        // At 0.05 radians a frame, a round takes about 126 frames.
        way += 0.05f;
        point(Kind::PointerMoved, camera->GetScreenPoint({2 * std::sin(way), 0, 3 * std::cos(way)}));
    }
    // Has to be asked before the pointer goes up, which ends the drag. If the press had missed the
    // hero, the loop would have timed plain frames.
    if (!StartedGame::Arrangement()->HasMovingHero()) state.SkipWithError("Nobody is dragged");
    point(Kind::PointerUp, camera->GetScreenPoint({0, 0, 0}));
}
BENCHMARK(DragAHero)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace battle_host

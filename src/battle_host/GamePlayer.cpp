#include "battle_host/GamePlayer.h"

#include <fmt/format.h>

#include "base/serialization/Compressor.h"
#include "battle/characters/EntityConfig.h"
#include "battle/modes/duel/PvpGameCommonSystem.h"
#include "battle/stepping/QuestGameExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/stepping/StreamPlaybackSystem.h"
#include "battle_host/GamePreload.h"
#include "battle_host/injections/AdEnergyInjection.h"
#include "battle_host/saving/ReplaySaver.h"
#include "battle_ui/GameBridge.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "foundation/battle/GlobalEvents.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/battles/GameData.h"
#include "net/duels/DuelsManager.h"
#include "net/link/TCPConnection.h"
#include "presentation/QuestGameCreator.h"
#include "presentation/Vectors.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "presentation/effects/FXSystem.h"
#include "ui/dialogs/ScreenLoad.h"

using battle::EnableCameraEvent;
using battle::PlayGameEvent;
using engine::NextFrame;
using engine::Routine;
using ui::ScreenLoad;

namespace battle_host {

ENGINE_TYPE(GamePlayer);

namespace {

// The progress of the loading screen once the map is loaded, and once all assets are loaded.
constexpr float mapShare = 0.2f;
constexpr float preloadShare = 0.9f;

battle::PvpPlayer Describe(const std::string& id, const net::Profile& profile) {
    battle::PvpPlayer banner;
    banner.serverID = id;
    banner.name = profile.name;
    banner.avatar = profile.avatar;
    banner.colorIndex = profile.nameColorIndex;
    banner.power = profile.power;
    return banner;
}

// Returns whether the record contains its level. If not, logs an error and closes the loading screen.
bool HasLevel(const battle::ReplayInfo& record) {
    if (record.questInfo) return true;
    engine::LogError("The battle has no level");
    ScreenLoad::HideNow();
    return false;
}

// Whether to pause the battle, because the squad hasn't been placed for an hour. The server also simulates
// this time, and accepts at most two hours of it.
bool WaitsForSquad(const battle::QuestGame& game) {
    constexpr int32_t most = 112'500;
    return game.FrameCount() >= most && !game.GamePlaying && game.CurrentFrame->heroes.Count() == 0;
}

void LogFailure(const std::exception& error) { engine::LogError(fmt::format("Error: {}", error.what())); }

}  // namespace

GamePlayer::GamePlayer() = default;
GamePlayer::~GamePlayer() = default;

const std::shared_ptr<foundation::GlobalEvents>& GamePlayer::GetGlobalEvents() {
    static const auto hub = std::make_shared<foundation::GlobalEvents>();
    return hub;
}

void GamePlayer::OnCreated() {
    Instance = this;
    net::TCPConnection::eventDisconnected.Add<&GamePlayer::OnDisconnected>(this);
}

void GamePlayer::OnDestroyed() {
    ReplaySaver::AddReplay();
    net::TCPConnection::eventDisconnected.Remove<&GamePlayer::OnDisconnected>(this);
    DestroyGame();
}

void GamePlayer::OnAppPaused(bool paused) {
    if (paused)
        ReplaySaver::AddReplay();
    else if (currentGame)
        ReplaySaver::RemoveReplay();
}

void GamePlayer::OnDisconnected() {
    ReplaySaver::AddReplay();
    DestroyGame();
}

std::string GamePlayer::GetQuestID() const {
    return replayInfo ? replayInfo->questID.value_or("") : std::string();
}

battle::GameType GamePlayer::GetGameType() const {
    return currentGame ? currentGame->QuestInfo->questType : battle::GameType::unknown;
}

void GamePlayer::CreateNewGame(std::shared_ptr<battle::ReplayInfo> replay) {
    if (isPreparing || !HasLevel(*replay)) return;
    isPreparing = true;
    GameID.reset();
    replayInfo = std::move(replay);
    Run(PrepareGame());
}

void GamePlayer::RestoreGame(std::shared_ptr<battle::ReplayInfo> replay, std::function<void()> whenBuilt) {
    if (isPreparing) return;
    isPreparing = true;
    replayInfo = std::move(replay);
    Run(PrepareRestored(std::move(whenBuilt)));
}

void GamePlayer::StartReplay(std::shared_ptr<battle::ReplayInfo> replay) {
    if (!HasLevel(*replay)) return;
    replayInfo = std::move(replay);
    Run(PrepareReplay());
}

void GamePlayer::CreateNewFakeGame(const std::string& mapName) { Run(PrepareFakeGame(mapName)); }

void GamePlayer::Restart() {
    poolSystem->Restarted = true;
    GameID.reset();
    Run(RestartGame());
}

void GamePlayer::ExitGame() {
    if (!currentGame || currentGame->Destroying) return;
    currentGame->Destroying = true;
    Run(Exit());
}

void GamePlayer::ExitFakeGame() { Run(ExitFake()); }

void GamePlayer::Run(Routine routine) {
    running.Stop();
    isHeld = false;
    running = engine::StartRoutine(*this, Guard(std::move(routine)));
}

Routine GamePlayer::Guard(Routine routine) {
    bool hasFailed = false;
    try {
        co_await std::move(routine);
    } catch (const std::exception& error) {
        LogFailure(error);
        hasFailed = true;
    }
    isPreparing = isHeld = false;
    if (hasFailed) co_await Exit();
}

Routine GamePlayer::PrepareGame() {
    const auto& hub = GetGlobalEvents();
    co_await ChangeLevel(replayInfo->questInfo->mapName.value_or(""));
    Build();
    hub->gameCreated();
    co_await GamePreload::Load(*currentGame, *replayInfo, *poolSystem, textures, mapShare, preloadShare);
    UpdateDuelData(nullptr);
    isPreparing = false;
    ScreenLoad::SetProgress(1);
    hub->gameEnter();
    co_await NextFrame();
    hub->gamePrepare();
}

Routine GamePlayer::PrepareReplay() {
    const auto& hub = GetGlobalEvents();
    isHeld = true;
    co_await ChangeLevel(replayInfo->questInfo->mapName.value_or(""));
    Build();
    currentGame->Restored = replayInfo->frame.has_value();
    currentGame->Restored ? ReadFrame() : RunUpToPlay();
    hub->gameCreated();
    co_await GamePreload::Load(*currentGame, *replayInfo, *poolSystem, textures, mapShare, preloadShare);
    UpdateDuelData(replayInfo.get());
    ScreenLoad::SetProgress(1);
    hub->gameEnter();
    co_await NextFrame();
    BeginToStep();
    currentGame->RestoreVisual();
    ScreenLoad::HideNow();
}

Routine GamePlayer::PrepareRestored(std::function<void()> whenBuilt) {
    const auto& hub = GetGlobalEvents();
    isHeld = true;
    co_await ChangeLevel(replayInfo->questInfo->mapName.value_or(""));
    // Restore a saved battle only once, but keep it if the connection is lost while the map loads.
    ReplaySaver::RemoveReplay();
    Build();
    currentGame->Restored = true;
    ReadFrame();
    isResultOpen = currentGame->IsComplete();
    if (whenBuilt) whenBuilt();
    hub->gameCreated();
    co_await GamePreload::Load(*currentGame, *replayInfo, *poolSystem, textures, mapShare, preloadShare);
    UpdateDuelData(nullptr);
    ScreenLoad::SetProgress(1);
    co_await NextFrame();
    hub->gameEnter();
    co_await NextFrame();
    BeginToStep();
    isPreparing = false;
    ScreenLoad::HideNow();
    co_await NextFrame();
    currentGame->RestoreVisual();
    if (isResultOpen) hub->GameComplete();
}

// Restarts in place: the map and the pools are kept.
Routine GamePlayer::RestartGame() {
    const auto& hub = GetGlobalEvents();
    const bool isReplay = currentGame && currentGame->IsReplay;
    isHeld = isReplay;
    ScreenLoad::ShowNow(true);
    isPreparing = false;
    // Resume the battle first: the objects in the map and in the pools are kept, and would stay paused.
    if (currentGame && currentGame->IsPaused()) currentGame->SetPaused(false);
    Clear();
    // Update the talents: some last only for a day, and the server checks the battle with the current ones.
    const auto& account = net::Account::Instance;
    if (account && !isReplay) replayInfo->playerTalentsData = account->gameData->GetTalentData();
    Build();
    if (isReplay) RunUpToPlay();
    currentGame->Send(EnableCameraEvent{false});
    UpdateDuelData(isReplay ? replayInfo.get() : nullptr);
    co_await NextFrame();
    hub->gameCreated();
    co_await NextFrame();
    hub->gameEnter();
    co_await NextFrame();
    if (isReplay)
        BeginToStep();
    else
        hub->gamePrepare();
}

Routine GamePlayer::PrepareFakeGame(std::string mapName) {
    const auto& hub = GetGlobalEvents();
    co_await ChangeLevel(std::move(mapName));
    hub->gameCreated();
    ScreenLoad::SetProgress(1);
    hub->gameEnter();
    co_await NextFrame();
    hub->gamePrepare();
}

Routine GamePlayer::Exit() {
    ScreenLoad::ShowNow(true);
    // Wait for the next frame, because this may be called in the middle of a step of the battle.
    co_await NextFrame();
    UnloadMap();
    DestroyGame();
    textures.Clear();
    GetGlobalEvents()->gameExit();
    engine::Engine::Get().time.scale = 1;
    ScreenLoad::HideNow();
}

Routine GamePlayer::ExitFake() {
    ScreenLoad::ShowNow(true);
    co_await NextFrame();
    UnloadMap();
    const auto& hub = GetGlobalEvents();
    hub->gameWillBeDestroyed();
    poolSystem->Deactivate();
    hub->gameExit();
    engine::Engine::Get().time.scale = 1;
    ScreenLoad::HideNow();
}

Routine GamePlayer::ChangeLevel(std::string mapName) {
    engine::Engine& engine = engine::Engine::Get();
    ScreenLoad::SetProgress(0);
    Clear();
    UnloadMap();
    const auto load = engine.scenes.LoadOverFrames(mapName, engine::SceneMode::Beside);
    if (!load) engine::LogInfo(fmt::format("Wrong scene. Unknown scene with name <{}>", mapName));
    while (load && !load->GetScene()) {
        ScreenLoad::SetProgress(load->GetProgress() * mapShare);
        co_await NextFrame();
    }
    ScreenLoad::SetProgress(mapShare);
    previousMapName = std::move(mapName);
}

void GamePlayer::UnloadMap() {
    engine::Scenes& scenes = engine::Engine::Get().scenes;
    const std::string name = std::exchange(previousMapName, {});
    if (engine::Scene* const map = name.empty() ? nullptr : scenes.Find(name)) scenes.Unload(*map);
}

void GamePlayer::Build() {
    const auto changeTimeScale = [](battle::FP scale) { engine::Engine::Get().time.scale = scale.AsFloat(); };
    const auto& account = net::Account::Instance;
    SetGame(presentation::QuestGameCreator::CreateGame(*replayInfo, changeTimeScale, poolSystem, fxSystem,
                                                       account && account->Multithreading));
    gameBridge = std::make_unique<battle_ui::GameBridge>(*GetGlobalEvents(), *currentGame);
    currentGame->Initialize();
}

void GamePlayer::RunUpToPlay() {
    currentGame->PostInitialize(replayInfo->heroesConfigs, replayInfo->pvpPart.GoldHeroLevel0());
    while (!currentGame->GamePlaying) {
        const int32_t frame = currentGame->FrameCount();
        currentGame->Simulate();
        if (currentGame->FrameCount() == frame)
            throw std::runtime_error("The replay ends before Play is pressed");
    }
}

void GamePlayer::BeginToStep() {
    isHeld = false;
    currentGame->Send(PlayGameEvent{});
}

void GamePlayer::ReadFrame() {
    currentGame->Read(*base::Compressor::DecompressToStream(replayInfo->frame.value_or("")));
    // Load all commands again for a replay, because the saved state only contains those up to its own step.
    if (currentGame->IsReplay) currentGame->GetSystem<battle::StreamPlaybackSystem>()->Initialize();
}

void GamePlayer::SetGame(std::shared_ptr<battle::QuestGame> game) {
    currentGame = std::move(game);
    if (const auto& services = foundation::ObjectExtensions::GetIoC()) {
        currentGame ? services->RegisterSingleton(currentGame) : services->Delete<battle::QuestGame>();
    }
}

void GamePlayer::Clear() {
    isBeginning = isResultOpen = false;
    waitingForID.clear();
    if (!currentGame) return;
    GetGlobalEvents()->gameWillBeDestroyed();
    if (gameBridge) gameBridge->Clear();
    currentGame->Destroy();
    gameBridge.reset();
    SetGame(nullptr);
}

bool GamePlayer::DestroyGame() {
    try {
        Clear();
        return true;
    } catch (const std::exception& error) {
        LogFailure(error);
        gameBridge.reset();
        SetGame(nullptr);
        return false;
    }
}

// Sets the banners of a duel: from its record, or else from the accounts of the player and the opponent.
void GamePlayer::UpdateDuelData(const battle::ReplayInfo* replay) {
    if (!replayInfo->questInfo->IsPvpQuest()) return;
    const auto duel = currentGame->GetSystem<battle::PvpGameCommonSystem>();
    if (replay) {
        duel->Player0.UpdateData(replay->pvpPart.player);
        duel->Player1.UpdateData(replay->pvpPart.enemy);
    } else if (const auto& account = net::Account::Instance) {
        duel->Player0.UpdateData(Describe(account->id, *account->profile));
        if (const auto opponent = account->duelsManager->GetDuelById(GetQuestID()))
            duel->Player1.UpdateData(Describe(opponent->profile->id, *opponent->profile));
    }
}

void GamePlayer::Play(const battle::Configs& heroes,
                      std::span<const engine::Ref<presentation::EntitySceneObject>> bodies) {
    if (!currentGame) return;
    Attempt([&](battle::QuestGame& game) {
        const auto factory = game.GetSystem<presentation::VisualFactorySystem>();
        for (const auto& body : bodies)
            if (body) factory->AddCreatedHeroBody(*body);
        game.PostInitialize(heroes);
        battle::QuestGameExtension::UI_PlayCommand(game);
    });
}

engine::Event<const std::string&> GamePlayer::TakeGameID(std::function<void()> then) {
    isBeginning = true;
    return {this, [this, then = std::move(then), begun = std::weak_ptr(currentGame)](const std::string& id) {
                if (!currentGame || begun.lock() != currentGame) return;
                GameID = id;
                isBeginning = false;
                then();
                for (const auto& action : std::exchange(waitingForID, {})) action(id);
            }};
}

void GamePlayer::WithGameID(std::function<void(const std::string& id)> action) {
    if (isBeginning)
        waitingForID.push_back(std::move(action));
    else
        action(GameID.value_or(""));
}

std::function<bool()> GamePlayer::TakeResultAnswer() {
    isResultOpen = true;
    return [host = engine::Ref(this), over = std::weak_ptr(currentGame)] {
        return host && over.lock() == host->currentGame && std::exchange(host->isResultOpen, false);
    };
}

void GamePlayer::ActivateEnergyX3() {
    // Check again: if the previous battle has used up the triple energy, the server would refuse this one.
    if (currentGame && HasEnergyX3(GetGameType()))
        battle::QuestGameExtension::UI_ActivateBoosterCommand(*currentGame,
                                                              battle::GlobalAbilityEnum::EnergyX3);
}

template <class Function>
void GamePlayer::Attempt(Function function) {
    // Keeps the battle alive, because the function may end it.
    const auto game = currentGame;
    if (!game) return;
    try {
        function(*game);
    } catch (const std::exception& error) {
        LogFailure(error);
        ExitGame();
    }
}

void GamePlayer::OnStart() { foundation::ObjectExtensions::Inject(*this); }

void GamePlayer::OnFixedUpdate() {
    if (isHeld) return;
    Attempt([](battle::QuestGame& game) {
        if (!WaitsForSquad(game)) game.Simulate();
        if (!game.IsPaused()) GetGlobalEvents()->gameFrame(&game);
    });
}

void GamePlayer::OnUpdate() {
    Attempt([this](battle::QuestGame& game) {
        FollowCamera();
        game.Visualize();
    });
}

void GamePlayer::FollowCamera() {
    engine::Transform* const target =
        presentation::GetCameraFollowTransform(currentGame.get(), currentGame->CurrentFrame->CurrentPlayer);
    GetTransform().SetPosition(target ? target->GetPosition()
                                      : presentation::ToVector(currentGame->CurrentFrame->SquadPosition()));
}

void GamePlayer::SetCachedPositions(const battle::Configs& heroes) {
    Positions places;
    for (const auto& hero : heroes)
        if (!battle::HeroUtils::IsGoldStaff(*hero) && hero->IsValidPosition())
            places[hero->GetGuid()] = hero->position;
    cachedPositions = std::move(places);
}

void GamePlayer::LoadPositions(const battle::Configs& heroes) const {
    if (!cachedPositions) return;
    for (const auto& hero : heroes) {
        if (battle::HeroUtils::IsGoldStaff(*hero)) continue;
        const auto found = cachedPositions->find(hero->GetGuid());
        found == cachedPositions->end() ? hero->SetInvalidPosition() : void(hero->position = found->second);
    }
}

}  // namespace battle_host

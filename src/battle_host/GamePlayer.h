#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "battle/Math.h"
#include "battle/characters/Configs.h"
#include "engine/core/Event.h"
#include "engine/core/Ref.h"
#include "engine/graphics/Texture.h"
#include "engine/routines/Routine.h"
#include "engine/scene/Component.h"
#include "engine/types/Describe.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/injection/IoCContainer.h"

namespace battle_ui {
class GameBridge;
}
namespace foundation {
class GlobalEvents;
}
namespace presentation {
class EntitySceneObject;
class FXSystem;
class PoolSystem;
class VirtualCameraManager;
}  // namespace presentation

namespace battle_host {

// The host of battles: builds one from its record, loads its assets, steps and draws it, and cleans up after
// it. Notifies screens through GlobalEvents.
class GamePlayer : public engine::Component, public foundation::IGamePlayer {
public:
    using Positions = std::map<std::string, battle::FPVector2>;

    GamePlayer();
    ~GamePlayer() override;

    static inline engine::Ref<GamePlayer> Instance;
    // Returns the same object during the whole run of the program.
    static const std::shared_ptr<foundation::GlobalEvents>& GetGlobalEvents();

    bool GetShouldStartAutomatically() const override { return ShouldStartAutomatically; }
    void SetShouldStartAutomatically(bool value) override { ShouldStartAutomatically = value; }
    std::string GetGameTitle() const override { return GameTitle; }
    // The quest id of the current or previous battle, or empty.
    std::string GetQuestID() const override;
    void Restart() override;
    void ExitGame() override;
    void ExitFakeGame() override;
    void StartReplay(std::shared_ptr<battle::ReplayInfo> replay) override;
    bool DestroyGame() override;
    battle::QuestGame* GetGame() const override { return currentGame.get(); }
    battle::GameType GetGameType() const override;

    // Prepares a new battle and lets the player arrange the squad. Does nothing while one is being prepared.
    void CreateNewGame(std::shared_ptr<battle::ReplayInfo> replay);
    // Restores a battle that was interrupted. whenBuilt is called as soon as the battle exists.
    void RestoreGame(std::shared_ptr<battle::ReplayInfo> replay, std::function<void()> whenBuilt = {});
    // Opens a map without a battle.
    void CreateNewFakeGame(const std::string& mapName);
    // Begins the prepared battle with the arranged squad, and takes over "bodies", the heroes' scene objects.
    void Play(const battle::Configs& heroes,
              std::span<const engine::Ref<presentation::EntitySceneObject>> bodies);

    // The previous positions of the squad, by hero id.
    void SetCachedPositions(std::optional<Positions> positions) { cachedPositions = std::move(positions); }
    void SetCachedPositions(const battle::Configs& heroes);
    const std::optional<Positions>& GetCachedPositions() const { return cachedPositions; }
    // Sets the heroes' positions to the cached ones. A hero without one gets an invalid position.
    void LoadPositions(const battle::Configs& heroes) const;

    const std::shared_ptr<battle::ReplayInfo>& GameInfo() const { return replayInfo; }
    // Whether a battle is being prepared or left.
    bool IsBusy() const { return running.IsRunning(); }
    // While this is true, CreateNewGame() and RestoreGame() do nothing.
    bool IsPreparing() const { return isPreparing; }

    // The server's id of the battle. Empty until the server has confirmed the start of the battle.
    std::optional<std::string> GameID;
    // Returns the handler for the server's confirmation, which sets GameID and calls "then". The handler does
    // nothing if another battle is open by then.
    engine::Event<const std::string&> TakeGameID(std::function<void()> then);
    // Runs the action with GameID: immediately, or as soon as the server has sent the id.
    void WithGameID(std::function<void(const std::string& id)> action);
    void ActivateEnergyX3();

    // Call this when sending the result of the battle, and call the returned function when the server
    // replies: it returns false if the player has left the battle. If the game is interrupted in between, the
    // result is saved, because the server may not have received it.
    std::function<bool()> TakeResultAnswer();
    bool IsResultOpen() const { return isResultOpen; }

    // These three are set before a battle is created, and saved with an interrupted battle.
    std::string GameName;
    std::string GameTitle;
    bool ShouldStartAutomatically = false;

    void OnCreated() override;
    void OnStart() override;
    void OnFixedUpdate() override;
    void OnUpdate() override;
    void OnDestroyed() override;
    void OnAppPaused(bool paused) override;

private:
    // Starts this routine in place of the running one. An exception in the routine ends the battle.
    void Run(engine::Routine routine);
    engine::Routine Guard(engine::Routine routine);
    engine::Routine PrepareGame();
    engine::Routine PrepareFakeGame(std::string mapName);
    engine::Routine PrepareReplay();
    engine::Routine PrepareRestored(std::function<void()> whenBuilt);
    engine::Routine RestartGame();
    engine::Routine Exit();
    engine::Routine ExitFake();

    // Clears the previous battle and its map, and loads the new map. Not needed for a restart.
    engine::Routine ChangeLevel(std::string mapName);
    void UnloadMap();
    void Build();
    // Skips the part of a replay before Play was pressed, by simulating it without drawing.
    void RunUpToPlay();
    void BeginToStep();
    void ReadFrame();
    void SetGame(std::shared_ptr<battle::QuestGame> game);
    void Clear();
    void UpdateDuelData(const battle::ReplayInfo* replay);
    void FollowCamera();
    // Runs a function on the battle. An exception in it ends the battle.
    template <class Function>
    void Attempt(Function function);
    void OnDisconnected();

    std::shared_ptr<battle::QuestGame> currentGame;
    std::unique_ptr<battle_ui::GameBridge> gameBridge;
    // The textures of the current battle, kept until the next battle has loaded or the player leaves.
    engine::KeptTextures textures;
    std::shared_ptr<battle::ReplayInfo> replayInfo;
    std::optional<Positions> cachedPositions;
    bool isBeginning = false;
    std::vector<std::function<void(const std::string&)>> waitingForID;
    bool isResultOpen = false;
    // The map that is loaded now. It is unloaded before the next one.
    std::string previousMapName;
    engine::Routine running;
    bool isPreparing = false;
    // True while a replay or a restored battle is loading: it has begun already, but must not be stepped yet.
    bool isHeld = false;

    std::shared_ptr<presentation::PoolSystem> poolSystem;
    std::shared_ptr<presentation::FXSystem> fxSystem;
    std::shared_ptr<presentation::VirtualCameraManager> cameraManager;
    INJECTED(poolSystem, fxSystem, cameraManager)

    ENGINE_CLASS(GamePlayer, (engine::Component))
};

// The GamePlayer of the main scene, which has to be open.
inline GamePlayer& Host() { return *GamePlayer::Instance; }

}  // namespace battle_host

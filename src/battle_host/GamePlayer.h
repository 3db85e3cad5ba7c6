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

// The host of battles: it builds one from its record, loads what it needs, steps and draws it, and clears up
// behind it. Screens hear of all that through the hub.
class GamePlayer : public engine::Component, public foundation::IGamePlayer {
public:
    using Positions = std::map<std::string, battle::FPVector2>;

    GamePlayer();
    ~GamePlayer() override;

    static inline engine::Ref<GamePlayer> Instance;
    // One hub for the whole run.
    static const std::shared_ptr<foundation::GlobalEvents>& GetGlobalEvents();

    bool GetShouldStartAutomatically() const override { return ShouldStartAutomatically; }
    void SetShouldStartAutomatically(bool value) override { ShouldStartAutomatically = value; }
    std::string GetGameTitle() const override { return GameTitle; }
    // Empty without a battle.
    std::string GetQuestID() const override;
    void Restart() override;
    void ExitGame() override;
    void ExitFakeGame() override;
    void StartReplay(std::shared_ptr<battle::ReplayInfo> replay) override;
    bool DestroyGame() override;
    battle::QuestGame* GetGame() const override { return currentGame.get(); }
    battle::GameType GetGameType() const override;

    // A new battle up to its arrangement. Nothing happens while another one is prepared.
    void CreateNewGame(std::shared_ptr<battle::ReplayInfo> replay);
    // One that was interrupted. The action is called when it is there.
    void RestoreGame(std::shared_ptr<battle::ReplayInfo> replay, std::function<void()> whenBuilt = {});
    // Only a map.
    void CreateNewFakeGame(const std::string& mapName);
    // Begins the prepared battle with the arranged squad, whose bodies become the battle's.
    void Play(const battle::Configs& heroes,
              std::span<const engine::Ref<presentation::EntitySceneObject>> bodies);

    // Where the squad stood last, by the heroes' ids.
    void SetCachedPositions(std::optional<Positions> positions) { cachedPositions = std::move(positions); }
    void SetCachedPositions(const battle::Configs& heroes);
    const std::optional<Positions>& GetCachedPositions() const { return cachedPositions; }
    // Heroes that it doesn't name have no place afterwards.
    void LoadPositions(const battle::Configs& heroes) const;

    const std::shared_ptr<battle::ReplayInfo>& GameInfo() const { return replayInfo; }
    // A battle is being made ready, or left.
    bool IsBusy() const { return running.IsRunning(); }
    // Meanwhile none can be created.
    bool IsPreparing() const { return isPreparing; }

    // The server's name of the battle. None until its begin was answered.
    std::optional<std::string> GameID;
    // Takes the answer to the begin of the present battle, then runs the action. Another battle's answer is
    // nobody's any more.
    engine::Event<const std::string&> TakeGameID(std::function<void()> then);
    // Runs the action with the battle's name: at once, or when an answer that is on its way has come.
    void WithGameID(std::function<void(const std::string& id)> action);
    void ActivateEnergyX3();

    // The present battle is over, and its result goes out. Until the answer is told to what this returns, the
    // server may not have heard it. That says whether the player still waits for it: he may be in another
    // battle by then.
    std::function<bool()> TakeResultAnswer();
    bool IsResultOpen() const { return isResultOpen; }

    // Set before a battle is made, and kept with it when it is interrupted.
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
    // Runs a routine in place of the one before it. What it throws ends the battle.
    void Run(engine::Routine routine);
    engine::Routine Guard(engine::Routine routine);
    engine::Routine PrepareGame();
    engine::Routine PrepareFakeGame(std::string mapName);
    engine::Routine PrepareReplay();
    engine::Routine PrepareRestored(std::function<void()> whenBuilt);
    engine::Routine RestartGame();
    engine::Routine Exit();
    engine::Routine ExitFake();

    // The first steps of all but a restart: away with the last battle and its map, and the new map.
    engine::Routine ChangeLevel(std::string mapName);
    void UnloadMap();
    void Build();
    // Plays a record up to the moment from which it is seen.
    void RunUpToPlay();
    void BeginToStep();
    void ReadFrame();
    void SetGame(std::shared_ptr<battle::QuestGame> game);
    void Clear();
    void UpdateDuelData(const battle::ReplayInfo* replay);
    void FollowCamera();
    // Calls something of the battle's; what it throws ends the battle.
    template <class Function>
    void Attempt(Function function);
    void OnDisconnected();

    std::shared_ptr<battle::QuestGame> currentGame;
    std::unique_ptr<battle_ui::GameBridge> gameBridge;
    // Of the present battle. They stay until the next one has its own, or the player leaves.
    engine::KeptTextures textures;
    std::shared_ptr<battle::ReplayInfo> replayInfo;
    std::optional<Positions> cachedPositions;
    bool isBeginning = false;
    std::vector<std::function<void(const std::string&)>> waitingForID;
    bool isResultOpen = false;
    // The map that is open beside the main scene.
    std::string previousMapName;
    engine::Routine running;
    bool isPreparing = false;
    // The battle is in the middle of the fight already, and waits until it can be seen.
    bool isHeld = false;

    std::shared_ptr<presentation::PoolSystem> poolSystem;
    std::shared_ptr<presentation::FXSystem> fxSystem;
    std::shared_ptr<presentation::VirtualCameraManager> cameraManager;
    INJECTED(poolSystem, fxSystem, cameraManager)

    ENGINE_CLASS(GamePlayer, (engine::Component))
};

// The one that stands.
inline GamePlayer& Host() { return *GamePlayer::Instance; }

}  // namespace battle_host

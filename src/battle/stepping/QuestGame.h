#pragma once

#include <memory>

#include "battle/levels/QuestInfo.h"
#include "battle/stepping/FrameManager.h"
#include "battle/world/GameFrame.h"

namespace battle {

// A battle: its state, its command log and flags such as GamePlaying. All rules run inside Simulate().
// Exceptions aren't caught here: the host has to leave the battle then.
class QuestGame : public ISerializable {
public:
    static constexpr int FrameRate = battle::FrameRate;
    static constexpr FP FrameRateFP = FrameRate;

    explicit QuestGame(std::shared_ptr<battle::QuestInfo> questInfo);
    QuestGame(const QuestGame&) = delete;
    QuestGame& operator=(const QuestGame&) = delete;
    ~QuestGame() override;

    // Puts the systems in order and makes the battle ready to be stepped.
    void Initialize();
    // Sets the squad. The level may replace these heroes, leave some out, and add a gold carrier.
    void PostInitialize(const Configs& heroes, int32_t goldHeroLevel);
    // Uses exactly these heroes as the squad.
    void PostInitialize(const Configs& heroes);

    // Runs a fixed step of 32 ms. Does nothing while the game is invalid, complete or paused.
    void Simulate();
    // Called once for each drawn frame.
    void Visualize();
    // Lets the presentation rebuild itself from a restored state.
    void RestoreVisual();

    // Queues a command, which the next step logs and executes.
    void SendCommand(Command command);
    // Logs the commands of a step, unless it is logged already.
    void ProcessFrame(int32_t frameIndex, Frame frame);

    // Called by the rules, inside a step.
    void LS_StartGame();
    void LS_CompleteGame();
    void LS_CompleteGameNoContinue();
    void LS_DebugCompleteGame();

    bool IsPaused() const { return GamePlaying && PauseCount != 0; }
    void SetPaused(bool paused);

    // Frees the battle's state. Safe to call again.
    void Destroy();

    int32_t FrameCount() const { return CurrentFrame->FrameCount; }
    // Whether the game is running: playing and not about to end.
    bool SimulateAvailable() const { return GamePlaying && !IsComplete() && !ProcessComplete(); }
    bool IsComplete() const { return isComplete; }
    bool ProcessComplete() const { return processComplete; }

    template <class T>
    Ptr<T> GetSystem() const {
        return CurrentFrame->GetSystem<T>();
    }
    template <class... Event>
    void Send(const Event&... events) {
        CurrentFrame->Send(events...);
    }
    GameMediator& Mediator() { return CurrentFrame->Mediator; }
    // These two use the bus of the whole battle.
    template <auto Handler>
    void Subscribe(typename HandlerTraits<Handler>::Owner* owner) {
        CurrentFrame->Mediator.Subscribe<Handler>(owner);
    }
    template <auto Handler>
    void UnSubscribe(typename HandlerTraits<Handler>::Owner* owner) {
        CurrentFrame->Mediator.UnSubscribe<Handler>(owner);
    }
    // These two use the bus of one unit.
    template <auto Handler>
    void Subscribe(const EntityRef& entityRef, typename HandlerTraits<Handler>::Owner* owner) {
        CurrentFrame->Subscribe<Handler>(entityRef, owner);
    }
    template <auto Handler>
    void UnSubscribe(const EntityRef& entityRef, typename HandlerTraits<Handler>::Owner* owner) {
        CurrentFrame->UnSubscribe<Handler>(entityRef, owner);
    }

    // These two write and read the whole battle. Read() needs one that was created and initialised like the
    // written one. It throws for invalid data, and then the battle must not be used any more.
    void Write(IWriter& writer) const override;
    void Read(IReader& reader) override;

    int32_t StartedFrame = 0;
    bool GamePlaying = false;
    bool IsValid = false;
    bool Destroying = false;
    bool PauseServices = false;
    int32_t PauseCount = 0;
    bool Restored = false;
    bool IsDebug = false;
    bool IsReplay = false;
    bool IsSurvivalExit = false;

    std::unique_ptr<GameFrame> CurrentFrame;
    std::shared_ptr<battle::QuestInfo> QuestInfo;
    FrameManager frameManager;

private:
    // Carries out the commands logged for this step, and simulates it when the game is running.
    void Advance(GameFrame& frame);
    void Execute(const Command& command);
    void GameExitProcess();
    template <class Ar>
    void FlagFields(Ar& ar);

    bool isComplete = false;
    bool processComplete = false;
    Frame commandFrame;
};

}  // namespace battle

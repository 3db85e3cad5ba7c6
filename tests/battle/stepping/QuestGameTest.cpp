#include "battle/stepping/QuestGame.h"

#include <functional>
#include <string>

#include "battle/TestBattle.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

// Writes down every phase that a battle goes through.
struct Witness : IEcsSystem,
                 IEcsInitializeSystem,
                 IEcsLateInitializeSystem,
                 IEcsGameStartSystem,
                 IEcsPlayGameSystem,
                 IEcsFrameStart,
                 IEcsExecuteCommandSystem,
                 IEcsSimulateSystem,
                 IEcsLateSimulateSystem,
                 IEcsMergeSystem,
                 IEcsVisualizeSystem,
                 IEcsRestoreVisualSystem,
                 IEcsProcessCompleteSystem,
                 IEcsCompleteGameSystem,
                 IEcsDeactivateSystem {
    std::string seen;
    std::function<void()> atFrameStart = [] {};

    std::string Take() { return std::exchange(seen, ""); }

    void Initialize() override { seen += "init "; }
    void LateInitialize() override { seen += "late-init "; }
    void GameStart(GameFrame&) override { seen += "game-start "; }
    void PlayGame(GameFrame&) override { seen += "play "; }
    void FrameStart(GameFrame&) override {
        seen += "frame-start ";
        atFrameStart();
    }
    void Execute(const Command& command) override { seen += std::to_string(command.inputCode) + " "; }
    void Simulate(GameFrame&) override { seen += "simulate "; }
    void LateSimulate(GameFrame&) override { seen += "late-simulate "; }
    void Merge(int32_t frameCount, GameFrame&) override {
        seen += "merge" + std::to_string(frameCount) + " ";
    }
    void Visualize() override { seen += "visualize "; }
    void RestoreVisual() override { seen += "restore-visual "; }
    void ProcessComplete() override { seen += "process-complete "; }
    void CompleteGame() override { seen += "complete "; }
    void Deactivate() override { seen += "deactivate "; }

    void OnPause(const GamePauseEvent& event) { seen += event.paused ? "paused " : "resumed "; }
    void OnComplete(const GameCompleteEvent&) { seen += "complete-event "; }
    void OnRestored(const GameRestoredEvent&) { seen += "restored-event "; }
};

class QuestGameTest : public testing::Test {
protected:
    QuestGameTest() {
        game.CurrentFrame->EcsSystems.Add(witness)
            .Add(std::make_shared<MergeFramesSystem>())
            .Add(std::make_shared<CommandSystem>());
        game.Initialize();
        game.Subscribe<&Witness::OnPause>(witness.get());
        game.Subscribe<&Witness::OnComplete>(witness.get());
        game.Subscribe<&Witness::OnRestored>(witness.get());
    }

    std::string Step() {
        witness->seen.clear();
        game.Simulate();
        return witness->Take();
    }
    void Send(InputCode code) { game.SendCommand(Command(code, Command::localPlayer)); }
    void Play() {
        Send(InputCode::Play);
        Step();
    }

    std::shared_ptr<battle::QuestInfo> level = std::make_shared<battle::QuestInfo>();
    std::shared_ptr<Witness> witness = std::make_shared<Witness>();
    QuestGame game{level};
};

TEST_F(QuestGameTest, WaitsForThePlayCommand) {
    EXPECT_EQ(witness->Take(), "init late-init ");
    EXPECT_EQ(Step(), "game-start ");
    EXPECT_EQ(Step(), "");
    EXPECT_EQ(game.FrameCount(), 2);
    Send(InputCode::Play);
    EXPECT_EQ(Step(), "10 play simulate late-simulate merge3 ");
    EXPECT_EQ(Step(), "frame-start simulate late-simulate merge4 ");
    game.Visualize();
    EXPECT_EQ(witness->Take(), "visualize ");
}

TEST_F(QuestGameTest, StandsStillWhilePaused) {
    game.SetPaused(true);
    EXPECT_FALSE(game.IsPaused()) << "nothing to pause before play";
    Play();
    game.SetPaused(true);
    game.SetPaused(true);
    EXPECT_EQ(witness->Take(), "paused paused ");
    EXPECT_EQ(game.PauseCount, 1);
    Send(InputCode::TournamentContinue);
    EXPECT_EQ(Step(), "");
    game.Visualize();
    EXPECT_EQ(witness->Take(), "");
    game.SetPaused(false);
    game.SetPaused(false);
    EXPECT_EQ(witness->Take(), "resumed resumed ");
    EXPECT_EQ(Step(), "frame-start 1006 simulate late-simulate merge2 ");
}

TEST_F(QuestGameTest, EndsWithTheStepInWhichItIsAskedTo) {
    Play();
    witness->atFrameStart = [&] { game.LS_CompleteGame(); };
    EXPECT_EQ(Step(), "frame-start process-complete complete complete-event ");
    EXPECT_TRUE(game.IsComplete());
    EXPECT_FALSE(game.ProcessComplete());
    EXPECT_EQ(game.FrameCount(), 2);
    EXPECT_EQ(Step(), "");
    EXPECT_EQ(game.FrameCount(), 2);
}

TEST_F(QuestGameTest, ASurvivalRunGoesOnUntilThePlayerLeaves) {
    level->questType = GameType::survival;
    Play();
    game.LS_CompleteGame();
    EXPECT_EQ(witness->Take(), "process-complete ");
    EXPECT_EQ(Step(), "frame-start simulate late-simulate merge2 ");
    game.LS_CompleteGameNoContinue();
    EXPECT_EQ(Step(), "complete complete-event ");
}

TEST_F(QuestGameTest, IsDestroyedOnce) {
    Play();
    game.Destroy();
    game.Destroy();
    EXPECT_EQ(witness->Take(), "deactivate ");
    EXPECT_EQ(Step(), "");
    game.Visualize();
    EXPECT_EQ(witness->Take(), "");
}

TEST_F(QuestGameTest, ShowsARestoredBattleAgain) {
    witness->Take();
    game.RestoreVisual();
    EXPECT_EQ(witness->Take(), "");
    game.Restored = true;
    game.RestoreVisual();
    EXPECT_EQ(witness->Take(), "restore-visual restored-event visualize ");
}

}  // namespace
}  // namespace battle

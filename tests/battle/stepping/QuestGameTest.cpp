/*
 * Checks in which order a battle runs the phases of its systems, and how pausing, completing,
 * restoring and destroying change that. One witness is both a system and a subscriber to the
 * game's events, so phases and events end up in a single text in the order in which they happen.
 * Step returns the words of one simulation step, and Take those since the text was last emptied.
 * Further tests look at the squad that PostInitialize builds and at what remains of a level after
 * Restore.
 */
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
    // Runs inside a step, so that a test can act on the game before the rest of that step.
    std::function<void()> atFrameStart = [] {};

    // Empties the text as well, so that no word is counted in two expectations.
    std::string Take() { return std::exchange(seen, ""); }

    void Initialize() override { seen += "init "; }
    void LateInitialize() override { seen += "late-init "; }
    void GameStart(GameFrame&) override { seen += "game-start "; }
    void PlayGame(GameFrame&) override { seen += "play "; }
    void FrameStart(GameFrame&) override {
        seen += "frame-start ";
        atFrameStart();
    }
    // Commands show up as plain numbers in the expected texts: 10 is Play and 1006 is
    // TournamentContinue.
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
        // The systems are added before Initialize, because the witness has to see the two
        // initializing phases too.
        game.CurrentFrame->EcsSystems.Add(witness)
            .Add(std::make_shared<MergeFramesSystem>())
            .Add(std::make_shared<CommandSystem>());
        game.Initialize();
        game.Subscribe<&Witness::OnPause>(witness.get());
        game.Subscribe<&Witness::OnComplete>(witness.get());
        game.Subscribe<&Witness::OnRestored>(witness.get());
    }

    std::string Step() {
        // Drops what was seen between the steps, such as the words of the initialization.
        witness->seen.clear();
        game.Simulate();
        return witness->Take();
    }
    void Send(InputCode code) { game.SendCommand(Command(code, Command::localPlayer)); }
    // Uses up the first step, so the next one that runs merges as number 2.
    void Play() {
        Send(InputCode::Play);
        Step();
    }

    // Declared before the game, whose initializer needs the level. Tests still change the level
    // afterwards through this pointer.
    std::shared_ptr<battle::QuestInfo> level = std::make_shared<battle::QuestInfo>();
    std::shared_ptr<Witness> witness = std::make_shared<Witness>();
    QuestGame game{level};
};

TEST_F(QuestGameTest, WaitsForThePlayCommand) {
    EXPECT_EQ(witness->Take(), "init late-init ");
    EXPECT_EQ(Step(), "game-start ");
    EXPECT_EQ(Step(), "");
    // Steps count even while the battle waits for its start. Two have passed, so the first one
    // that is played ends with "merge3".
    EXPECT_EQ(game.FrameCount(), 2);
    Send(InputCode::Play);
    // The command is executed in the step after it was sent. This step has no frame start yet; the
    // next one does.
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
    // Pausing again repeats the event, but the count of pauses stays at 1.
    game.SetPaused(true);
    EXPECT_EQ(witness->Take(), "paused paused ");
    EXPECT_EQ(game.PauseCount, 1);
    // A command sent during a pause isn't lost: it is executed in the first step after it. That
    // step is number 2, so the paused one wasn't counted.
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
    // The end comes within the step that asked for it: the phases of simulating and merging are
    // left out, although the frame itself is counted.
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
    // In this type of game the request is processed at once, but the battle goes on. Only the call
    // without continuation ends it, and not before the next step.
    game.LS_CompleteGame();
    EXPECT_EQ(witness->Take(), "process-complete ");
    EXPECT_EQ(Step(), "frame-start simulate late-simulate merge2 ");
    game.LS_CompleteGameNoContinue();
    EXPECT_EQ(Step(), "complete complete-event ");
}

TEST_F(QuestGameTest, TheLevelsOwnHeroesStandWhereTheRecordHasThem) {
    const auto hero = [](std::string_view name, std::string_view id, const FPVector2& place) {
        auto config = std::make_shared<EntityConfig>(name, 3, id);
        config->position = place;
        return config;
    };
    level->usePreCreatedHeroes = true;
    for (const auto& [name, x] : {std::pair("Knight", 1), {"Archer", 2}, {"Knight", 3}, {"Healer", 4}})
        level->debugHeroes.Add(hero(name, "a long id of the level", {x, 0}));
    Configs recorded;
    // Heroes are matched by name and in order, as the ids differ. The level's first Knight gets
    // the first recorded one's place at x = -1, its second Knight the place at -3.
    for (const auto& [name, x] : {std::pair("Archer", -2), {"Rogue", 0}, {"Knight", -1}, {"Knight", -3}})
        recorded.Add(hero(name, "short", {x, 3}));

    game.PostInitialize(recorded, 0);
    std::vector<std::pair<std::string, FPVector2>> squad;
    for (const auto& config : game.CurrentFrame->heroes)
        squad.emplace_back(config->GetName(), config->position);
    // The level decides who fights and in which order. The Healer has no record and keeps her
    // place, the recorded Rogue is left out, and a GoldRunner is added at the end.
    EXPECT_EQ(squad, (std::vector<std::pair<std::string, FPVector2>>{{"Knight", {-1, 3}},
                                                                     {"Archer", {-2, 3}},
                                                                     {"Knight", {-3, 3}},
                                                                     {"Healer", {4, 0}},
                                                                     {"GoldRunner", {0, -1}}}));
    // The first Knight moved to (-1, 3) in the battle, so the squad must consist of copies.
    EXPECT_EQ(level->debugHeroes[0]->position, FPVector2(1, 0)) << "the level stays as it was";
}

TEST_F(QuestGameTest, ARecordedSquadFightsInItsOwnOrder) {
    level->useHeroesFromInventory = true;
    Configs squad;
    for (const char* name : {"Archer", "GoldRunner", "Knight"})
        squad.Add(std::make_shared<EntityConfig>(name, 3, name));
    // The level lists Knight before Archer and has no GoldRunner, so the expected order can only
    // come from the record.
    level->debugHeroes.Add(squad[2]);
    level->debugHeroes.Add(squad[0]);

    game.PostInitialize(squad, 0);
    const Configs& heroes = game.CurrentFrame->heroes;
    // Stops here on a wrong count, because the loop indexes three heroes. It also shows that no
    // second GoldRunner was added.
    ASSERT_EQ(heroes.Count(), 3);
    for (int32_t i = 0; i < 3; i++) {
        EXPECT_EQ(heroes[i]->GetName(), squad[i]->GetName());
        EXPECT_NE(heroes[i], squad[i]) << "the record stays as it was";
    }
}

// The heroes are needed to start the challenge again after an interruption.
TEST_F(QuestGameTest, ARestoredChallengeKeepsTheHeroesOfItsLevel) {
    level->usePreCreatedHeroes = true;
    level->debugHeroes.Add(std::make_shared<EntityConfig>("Knight", 3, "knight"));
    Restore(game, Stored(game));
    EXPECT_EQ(game.QuestInfo->debugHeroes.Count(), 1);
}

TEST_F(QuestGameTest, ARestoredAdventureKeepsTheUnitsOfItsLevel) {
    level->questType = GameType::adventure;
    level->levelDistance = 80;
    level->groups = {{"wave", {"a"}}};
    level->entitiesInGroups.Add(std::make_shared<EntityConfig>("Goblin1", 0, "a"));
    Restore(game, Stored(game));
    // Restoring puts a new level in place of the old one, so the values below must have gone
    // through the stored data.
    EXPECT_NE(game.QuestInfo, level);
    EXPECT_EQ(game.QuestInfo->levelDistance, 80);
    EXPECT_EQ(game.QuestInfo->GetEntitiesInGroup("wave").Count(), 1);
}

TEST_F(QuestGameTest, IsDestroyedOnce) {
    Play();
    game.Destroy();
    // The second call must not deactivate the systems again.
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
    // Without this flag the call above had no effect. With it the systems restore first, then the
    // event is sent, then the battle is drawn.
    game.Restored = true;
    game.RestoreVisual();
    EXPECT_EQ(witness->Take(), "restore-visual restored-event visualize ");
}

}  // namespace
}  // namespace battle

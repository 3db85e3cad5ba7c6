/*
 * Drives the systems of a battle from a log of commands. Commands wait in commandFrame until
 * Simulate() logs them under the current frame count; Advance() then executes them, simulates and
 * merges. In a replay Simulate() logs nothing, so the log must already hold the commands. The
 * rules only request the end through processComplete, and Simulate() acts on it last, so a step
 * whose systems end the battle still runs through its merge.
 */
#include "battle/stepping/QuestGame.h"

#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

// The initial size of the command log: about 16 minutes of play. The log grows if necessary.
constexpr int32_t startCapacity = 30000;

// Gives each hero the position of another with the same name, in the order of the lists.
void TakePlaces(const Configs& heroes, Configs others) {
    for (const auto& hero : heroes) {
        for (const auto& other : others) {
            if (other->GetName() != hero->GetName()) continue;
            hero->position = other->position;
            // Each match is used up, so two heroes with the same name get the positions of two
            // different entries. The loop must end right after this, because the removal changes
            // the list that it walks through. A hero without a match keeps its position.
            others.Remove(other);
            break;
        }
    }
}

}  // namespace

QuestGame::QuestGame(std::shared_ptr<battle::QuestInfo> questInfo)
    : CurrentFrame(std::make_unique<GameFrame>()),
      QuestInfo(std::move(questInfo)),
      frameManager(startCapacity) {
    CurrentFrame->EcsSystems.Register(*this);
    CurrentFrame->EcsSystems.Register(*CurrentFrame);
}

QuestGame::~QuestGame() = default;

void QuestGame::Initialize() {
    GamePlaying = false;
    isComplete = false;
    IsValid = true;
    CurrentFrame->EcsSystems.Init();
    CurrentFrame->EcsSystems.ForEach<IEcsLateInitializeSystem>([](auto& system) { system.LateInitialize(); });
}

void QuestGame::PostInitialize(const Configs& heroes, int32_t goldHeroLevel) {
    CurrentFrame->heroes = QuestInfo->CreateHeroesEntities(heroes, goldHeroLevel);
    // The player may have moved the level's own heroes. Find them by name: ids can differ in a record.
    if (QuestInfo->usePreCreatedHeroes) TakePlaces(CurrentFrame->heroes, heroes);
}

void QuestGame::PostInitialize(const Configs& heroes) { CurrentFrame->heroes = heroes; }

void QuestGame::Simulate() {
    if (!IsValid || isComplete || IsPaused()) return;
    GameFrame& frame = *CurrentFrame;
    EcsSystems& systems = frame.EcsSystems;

    // The count is 0 only until the first advance, so the start comes before the first command is
    // executed.
    if (frame.FrameCount == 0)
        systems.ForEach<IEcsGameStartSystem>([&](auto& system) { system.GameStart(frame); });
    // Runs before the log is filled: a command that a system sends from here still belongs to this
    // step. One sent during Advance() waits for the next.
    if (SimulateAvailable()) systems.ForEach<IEcsFrameStart>([&](auto& system) { system.FrameStart(frame); });
    if (!IsReplay) ProcessFrame(frame.FrameCount, std::exchange(commandFrame, {}));
    if (frameManager.CanAdvanceFrame()) Advance(frame);
    if (processComplete) GameExitProcess();
}

void QuestGame::Advance(GameFrame& frame) {
    EcsSystems& systems = frame.EcsSystems;
    frameManager.Simulate(frame.FrameCount, [&](const Command& command) { Execute(command); });
    // Asked again: a command may just have started the game, or ended it.
    if (!SimulateAvailable()) {
        // Steps count even while the game isn't running. If the command that starts play is logged
        // for step 120, earlier steps only raise the count, and step 120 executes it and simulates
        // at once.
        frame.FrameCount++;
        return;
    }
    systems.ForEach<IEcsSimulateSystem>([&](auto& system) { system.Simulate(frame); });
    systems.ForEach<IEcsLateSimulateSystem>([&](auto& system) { system.LateSimulate(frame); });
    // Raised between simulating and merging: a step that simulates with count 9 merges with 10.
    frame.FrameCount++;
    systems.ForEach<IEcsMergeSystem>([&](auto& system) { system.Merge(frame.FrameCount, frame); });
}

void QuestGame::Execute(const Command& command) {
    CurrentFrame->EcsSystems.ForEach<IEcsExecuteCommandSystem>(
        [&](auto& system) { system.Execute(command); });
}

void QuestGame::Visualize() {
    // Completion isn't checked here, unlike in Simulate(), so the systems go on drawing after the
    // battle has ended.
    if (!IsValid || IsPaused()) return;
    CurrentFrame->EcsSystems.ForEach<IEcsVisualizeSystem>([](auto& system) { system.Visualize(); });
}

void QuestGame::RestoreVisual() {
    if (!Restored) return;
    EcsSystems& systems = CurrentFrame->EcsSystems;
    systems.ForEach<IEcsRestoreVisualSystem>([](auto& system) { system.RestoreVisual(); });
    Send(GameRestoredEvent{});
    // Called directly, because Visualize() would do nothing in a battle that was restored while
    // paused.
    systems.ForEach<IEcsVisualizeSystem>([](auto& system) { system.Visualize(); });
}

void QuestGame::SendCommand(Command command) { commandFrame.AddCommand(std::move(command)); }

void QuestGame::ProcessFrame(int32_t frameIndex, Frame frame) {
    // The first entry for a step wins. Commands passed for a step that is already logged are
    // dropped.
    if (!frameManager.HasFrame(frameIndex)) frameManager.AddFrame(frameIndex, std::move(frame));
}

void QuestGame::LS_StartGame() {
    GamePlaying = true;
    PauseServices = false;
    CurrentFrame->EcsSystems.ForEach<IEcsPlayGameSystem>(
        [&](auto& system) { system.PlayGame(*CurrentFrame); });
}

void QuestGame::LS_CompleteGame() {
    CurrentFrame->EcsSystems.ForEach<IEcsProcessCompleteSystem>(
        [](auto& system) { system.ProcessComplete(); });
    // A survival run offers to continue instead.
    if (QuestInfo->questType != GameType::survival) processComplete = true;
}

void QuestGame::LS_CompleteGameNoContinue() { processComplete = true; }

void QuestGame::LS_DebugCompleteGame() {
    processComplete = true;
    IsDebug = true;
}

void QuestGame::GameExitProcess() {
    // Runs once for a battle: with isComplete set, later calls of Simulate() return at their first
    // check.
    isComplete = true;
    processComplete = false;
    CurrentFrame->CompleteGame();
}

void QuestGame::SetPaused(bool paused) {
    if (!GamePlaying) return;
    // Pauses don't nest, despite the name of the field: after two calls with true, a single false
    // resumes the game.
    PauseCount = paused ? 1 : 0;
    CurrentFrame->Broadcast(GamePauseEvent{paused});
}

void QuestGame::Destroy() {
    if (!IsValid) return;
    CurrentFrame->Deactivate();
    IsValid = false;
    Destroying = false;
    CurrentFrame->Dispose();
}

// Writing and reading share this list, so its order is part of the snapshot format. Fields left
// out, such as PauseCount and IsReplay, keep the values of the battle that reads.
template <class Ar>
void QuestGame::FlagFields(Ar& ar) {
    ar(StartedFrame, GamePlaying, IsValid, isComplete, processComplete, PauseServices, IsDebug);
}

void QuestGame::Write(IWriter& writer) const {
    writer.Write(*QuestInfo);
    base::FieldWriter ar(writer);
    const_cast<QuestGame*>(this)->FlagFields(ar);
    writer.Write(*CurrentFrame);
    // Snapshots have no field for commands sent since the last step. Store them as commands of the next step.
    FrameManager log = frameManager;
    // Added to the copy only. In frameManager the step would count as logged, and ProcessFrame()
    // would then drop the commands when the step runs.
    if (!IsReplay && !commandFrame.commands.empty()) log.AddFrame(FrameCount(), commandFrame);
    FrameManager::Serialize(log, writer);
}

void QuestGame::Read(IReader& reader) {
    // The old level must outlive the read, because the new one takes from it what snapshots don't
    // contain.
    const auto level = std::exchange(QuestInfo, reader.Read<std::shared_ptr<battle::QuestInfo>>());
    QuestInfo->TakeUnstoredPart(*level);
    base::FieldReader ar(reader);
    FlagFields(ar);
    CurrentFrame->Read(reader);
    FrameManager::Deserialize(frameManager, reader);
    // Takes back the commands that Write() stored for the coming step, so that further ones can
    // join them. This needs the frame count read above. A replay leaves them in the log, since
    // Simulate() doesn't log commandFrame there.
    commandFrame = IsReplay ? Frame() : frameManager.ReopenLast(FrameCount());
}

}  // namespace battle

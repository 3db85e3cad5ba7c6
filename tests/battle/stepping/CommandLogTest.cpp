/*
 * Checks how commands are stored, logged and replayed. The helpers lead from a command to a step's
 * Frame and on to a CommandLog, which ReplayManager turns into bytes and back; Replay holds those
 * bytes and converts them to and from Base64. FrameManager keeps the frames of a running battle,
 * and StreamPlaybackSystem either records them or feeds a stored log into a new battle. Malformed
 * logs have to be refused while reading, but odd commands in a live battle must do no harm.
 */
#include <gtest/gtest.h>

#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"
#include "base/serialization/StreamError.h"
#include "battle/TestBattle.h"
#include "battle/stepping/FrameManager.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace battle {
namespace {

// Without a value the command carries no integer at all, which differs from carrying a zero.
Command MakeCommand(InputCode code, std::optional<int32_t> value = {}) {
    Command command(code, Command::localPlayer);
    if (value) command.AddInt(*value);
    return command;
}

Frame MakeFrame(Command command) { return {{std::move(command)}}; }

std::vector<uint8_t> BytesOf(const CommandLog& log) {
    base::BitStreamWriter writer;
    ReplayManager::Serialize(log, writer);
    return writer.GetSerializedData();
}

CommandLog ReadLog(std::span<const uint8_t> bytes) {
    base::BitStreamReader reader(bytes);
    return ReplayManager::Deserialize(reader);
}

TEST(CommandTest, KeepsItsPayloadInTheStoredForm) {
    Command command = MakeCommand(InputCode::Play, 7);
    base::BitStreamWriter writer;
    command.Write(writer);
    // The bytes are compared one by one, because writing and reading back would also succeed after
    // a change of the layout that makes stored logs unreadable.
    EXPECT_EQ(writer.GetSerializedData(),
              (std::vector<uint8_t>{255, 10, 0, 1, 0, 3, 0, 1, 0, 0, 7, 0, 0, 0}));

    command.Add(FPVector3(1, 2, 3));
    command.Add(FPVector2(4, 5));
    command.Add(FPVector2(6, 7));
    for (DefaultData data : {DefaultData{uint32_t{1}},
                             {uint16_t{2}},
                             {int64_t{-3}},
                             {uint8_t{4}},
                             {true},
                             {DefaultData::Text("text")},
                             {DefaultData::Text()},
                             {DefaultData::Blob({5, 6})}})
        command.Add(data);
    writer.Reset();
    command.Write(writer);
    base::BitStreamReader reader(writer.GetSerializedData());
    const auto read = reader.Read<Command>();
    EXPECT_EQ(read, command);
    EXPECT_EQ(read.GetInt(), 7);
    // Values are counted separately for each type. Index 1 is the second FPVector2, although an
    // integer and an FPVector3 were added before it, and an index past the last gives null. In the
    // same way GetInt still finds the 7 after all the later additions.
    EXPECT_EQ(*read.GetData<FPVector2>(1), FPVector2(6, 7));
    EXPECT_EQ(read.GetData<FPVector2>(2), nullptr);
    EXPECT_EQ(MakeCommand(InputCode::TournamentExit).GetInt(), std::nullopt);
}

TEST(CommandLogTest, StoresOnlyStepsWithCommands) {
    EXPECT_EQ(Replay{BytesOf({101, {}})}.Serialize(), "ZQAAAAAAAAA=");
    EXPECT_EQ(ReadLog(Replay::Deserialize("ZQAAAAAAAAA=")->Content), (CommandLog{101, {}}));
    EXPECT_EQ(Replay().Serialize(), "");
    EXPECT_FALSE(Replay::Deserialize(""));
    // Text that isn't Base64 throws, rather than being read as a replay without commands.
    EXPECT_ANY_THROW(Replay::Deserialize("no Base64!"));

    // Step 19 is the last that a log of 20 steps can hold, so this covers the upper bound.
    const CommandLog log{20,
                         {{5, MakeFrame(MakeCommand(InputCode::UseAbility, 3))},
                          {19, MakeFrame(MakeCommand(InputCode::TournamentExit))}}};
    EXPECT_EQ(ReadLog(BytesOf(log)), log);
}

// Frames may arrive out of order. With frame 3 alone the battle can't go on, as 0 is missing; once
// 0, 1 and 2 are there, ForeSight jumps to 4. Frame 30000 needs just one more slot, yet the
// capacity doubles to 60000. The 200001 asked for below is more than twice that and is taken as it
// is.
TEST(FrameManagerTest, IsReadyUpToTheFirstGap) {
    FrameManager manager(30000);
    manager.AddFrame(3, {});
    EXPECT_FALSE(manager.CanAdvanceFrame());
    for (int32_t i : {0, 1, 2}) manager.AddFrame(i, {});
    EXPECT_EQ(manager.ForeSight, 4);
    manager.AddFrame(30000, {});
    EXPECT_EQ(manager.capacity(), 60000);
    EXPECT_TRUE(manager.HasFrame(30000));
    EXPECT_FALSE(manager.HasFrame(29999));
    // An index equal to the capacity has to be answered with false and not read past the end.
    EXPECT_FALSE(manager.HasFrame(60000));
    manager.EnsureCapacity(200001);
    EXPECT_EQ(manager.capacity(), 200001);
}

TEST(StreamPlaybackSystemTest, RecordsAndReplaysABattle) {
    const auto recorder = std::make_shared<StreamPlaybackSystem>();
    TestBattle live({recorder});
    live.Step(4);
    // Four steps, 0 to 3, have run, so the command belongs to step 4. After six more steps the log
    // has a length of 11, one more than the number of steps run.
    live.game.SendCommand(MakeCommand(InputCode::UseAbility, 12));
    live.Step(6);
    const Replay replay = recorder->GetReplay();
    const CommandLog log = ReadLog(replay.Content);
    EXPECT_EQ(log.frameCount, 11);
    EXPECT_EQ(log.frames, (std::map<int32_t, Frame>{{4, MakeFrame(MakeCommand(InputCode::UseAbility, 12))}}));

    const auto player = std::make_shared<StreamPlaybackSystem>(replay);
    TestBattle played({player});
    EXPECT_TRUE(played.game.IsReplay);
    // The abilities used are known from the log before the replay has run a step.
    ASSERT_EQ(player->GetSpellFrameInfo().Count(), 1);
    EXPECT_EQ(player->GetSpellFrameInfo()[0], (SpellFrame{4, 12}));
    // A replay takes its commands from the log alone. This one must not get into the battle, and
    // the last check shows that it isn't recorded either.
    played.game.SendCommand(MakeCommand(InputCode::Play));
    played.Step(20);
    EXPECT_EQ(played.game.FrameCount(), 11) << "a replay stops at the end of its log";
    EXPECT_EQ(ReadLog(player->GetReplay().Content).frames, log.frames);
}

// Returns "ints" as 32-bit little-endian numbers, followed by the bytes of "rest".
std::vector<uint8_t> LogBytes(std::initializer_list<int32_t> ints, std::initializer_list<uint8_t> rest = {}) {
    base::BitStreamWriter writer;
    for (int32_t value : ints) writer.Write(value);
    for (uint8_t value : rest) writer.Write(value);
    return writer.GetSerializedData();
}

TEST(CommandLogTest, RefusesWhatCannotBeRight) {
    // The numbers are the length of the battle, the count of steps with commands, and the index of
    // the first such step. In {100, 1, 100} that index is one past the last step, 99. In the two
    // cases with {100, 2, 5} the second step is 4 or again 5, and both are refused because the
    // indices have to rise.
    const struct {
        const char* what;
        std::vector<uint8_t> bytes;
    } cases[] = {
        {"nothing", {}},
        {"a negative length", LogBytes({-1, 0})},
        {"more steps than any battle has", LogBytes({(1 << 20) + 1, 0})},
        {"more steps with commands than bytes", LogBytes({100, 50})},
        {"a step behind the end", LogBytes({100, 1, 100}, {0, 0})},
        {"steps out of order", LogBytes({100, 2, 5}, {0, 0, 4, 0, 0, 0, 0, 0})},
        {"a step twice", LogBytes({100, 2, 5}, {0, 0, 5, 0, 0, 0, 0, 0})},
        {"a command that is cut short", LogBytes({100, 1, 5}, {1, 0, 255, 10, 0, 1, 0})},
        {"an unknown type", LogBytes({100, 1, 5}, {1, 0, 255, 10, 0, 1, 0, 4, 0, 0, 0})},
        {"an unknown kind of value", LogBytes({100, 1, 5}, {1, 0, 255, 10, 0, 1, 0, 3, 0, 1, 0, 8})},
        {"a type twice", LogBytes({100, 1, 5}, {1, 0, 255, 10, 0, 2, 0, 1, 0, 0, 0, 1, 0, 0, 0})},
    };
    // Each of these must end in a StreamError, so that a caller needs to catch just one type for a
    // damaged log.
    for (const auto& [what, bytes] : cases) EXPECT_THROW(ReadLog(bytes), base::StreamError) << what;
}

// The first command has a code that no system knows, the second lacks the integer an ability
// needs. Both pass through a step without an exception.
TEST(CommandLogTest, IgnoresUnknownCodesAndMissingValues) {
    TestBattle battle;
    battle.game.SendCommand(Command(4321, 200));
    battle.game.SendCommand(MakeCommand(InputCode::UseAbility));
    EXPECT_NO_THROW(battle.Step(2));
}

}  // namespace
}  // namespace battle

/*
 * Runs a battle and collects what the options ask for: a hash per step, a snapshot, a command log
 * and a record. There are two ways to drive it. Play() makes the steps itself and calls Finish()
 * at the end; with a game from outside, the caller makes the steps, calls Follow() after each one,
 * and then calls Finish() itself. Both ways note the hash after a step before they save a
 * snapshot.
 */
#include "Fight.h"

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/text/EnumNames.h"
#include "battle/playing/Refuse.h"
#include "battle/stepping/StateHash.h"
#include "battle/stepping/StreamPlaybackSystem.h"

using namespace battle;

// The options are kept as a reference, so they have to outlive this object.
Fight::Fight(const Options& options) : options(options), play(options.ReadRecord(), options.settings) {
    if (options.restore) {
        const std::string bytes = base::ReadFile(*options.restore);
        play.Restore(std::span(reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()),
                     *options.restore);
    } else {
        play.Begin();
    }
}

Fight::Fight(const Options& options, std::shared_ptr<QuestGame> game)
    : options(options), play(options.ReadRecord(), options.settings, std::move(game)) {
    const QuestGame& made = play.Game();
    // A replayed or restored game is already running.
    if (made.GamePlaying) {
        play.GoOn();
        // The state from which a restored game starts gets no hash, just as Play() notes hashes
        // only after a step.
        if (!made.Restored) NoteHash();
    } else {
        play.Begin();
    }
    SaveInTime();
    play.SendInputs();
    followed = made.FrameCount();
}

void Fight::Play() {
    // Without this call, a snapshot of the step at which the battle starts would be missed,
    // because the loop saves only after a step.
    SaveInTime();
    while (play.Step()) {
        NoteHash();
        SaveInTime();
    }
    Finish();
}

// The last step still gets its hash and its snapshot, because IsOver() is asked only afterwards.
// Inputs are sent last, so that a snapshot is taken before them.
bool Fight::Follow() {
    // A game that no longer advances has reached the end of its command log.
    if (std::exchange(followed, play.Game().FrameCount()) == play.Game().FrameCount()) return false;
    NoteHash();
    SaveInTime();
    if (play.IsOver()) return false;
    play.SendInputs();
    return true;
}

// Each hash is a line of 16 hexadecimal digits, padded with zeros: 255 gives 00000000000000ff.
void Fight::NoteHash() {
    if (options.hashes) hashes += fmt::format("{:016x}\n", StateHash(play.Game()));
}

void Fight::Finish() {
    if (options.hashes) base::WriteFile(*options.hashes, hashes);
    if (options.log)
        base::WriteFile(*options.log, play.Game().GetSystem<StreamPlaybackSystem>()->GetSerializedReplay());
    if (options.record) WriteRecord();
    // Refuses only after the other files have been written, so that they are kept even if the
    // battle was too short for the snapshot.
    if (options.save && !saved) Refuse("The battle had no step {} to save", options.save->step);
}

// The step has to match exactly, so this must be called at every step: one that was passed over is
// not saved later.
void Fight::SaveInTime() {
    if (!options.save || options.save->step != play.Steps() || saved) return;
    base::WriteFile(options.save->file, play.Save());
    saved = true;
}

void Fight::WriteRecord() {
    ReplayInfo record(play.Game(), false);
    record.questInfo = options.ReadRecord()->questInfo;
    base::JsonWriter writer;
    writer.StartObject();
    record.Serialize(writer);
    // Serialize() doesn't write the table of checkpoints, which a survival run needs: copy it.
    const std::string text = base::ReadFile(options.file);
    // The table has to be copied before EndObject(), as it is a member of the same object as the
    // serialized fields.
    const base::JsonDocument played(text);
    if (const auto table = played.Root().Find(ReplayInfo::SurvivalKey)) {
        writer.Name(ReplayInfo::SurvivalKey);
        base::CopyValue(writer, *table);
    }
    writer.EndObject();
    base::WriteFile(*options.record, writer.ToString());
}

// The names of the outcomes are indexed by the value of GetOutcome(), so their order has to follow
// that enumeration. Stars count only for a completed game, otherwise 0 is printed.
void Fight::Report() const {
    constexpr const char* outcomes[] = {"unfinished", "won", "lost", "over"};
    const QuestGame& game = play.Game();
    const StatisticsData& statistics = game.CurrentFrame->statistics;
    const auto stars =
        static_cast<int32_t>(game.GetSystem<IEcsCompletionStatusSystem>()->GetCompletionStatus());
    base::JsonWriter result;
    result.StartObject();
    play.MakeResult()->Serialize(result);
    result.EndObject();
    fmt::print(
        R"({{"mode":"{}","outcome":"{}","stars":{},"steps":{},"gold":{},"heroesLost":{},"kills":{},"result":{},"hash":"{:016x}"}})"
        "\n",
        base::EnumName(game.QuestInfo->questType), outcomes[static_cast<size_t>(play.GetOutcome())],
        game.IsComplete() ? stars : 0, play.Steps(), statistics.goldAmount, statistics.heroesDeathCount,
        statistics.killedMobsCount, result.ToString(), StateHash(game));
}

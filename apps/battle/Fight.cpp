/*
 * Plays the battle that the options describe and reports how it went. The constructor reads and
 * checks the level and any replay, sets up the game, and brings it to its first frame, by Begin
 * from a squad or by Restore from a snapshot. Play then repeats Cast, Simulate and SaveInTime
 * until the battle ends, and Report reads the result from the frame that is left. The game, the
 * index of the next cast and the saved flag carry the state from step to step. Input that can't be
 * played ends in Fail, whose exception leaves the class.
 */
#include "Fight.h"

#include <algorithm>

#include "Fail.h"
#include "base/files/Files.h"
#include "base/serialization/BitStreamReader.h"
#include "battle/ai/AiFactory.h"
#include "battle/levels/HeroesLocation.h"
#include "battle/modes/StartupGame.h"
#include "battle/modes/campaign/StartupCampaignQuestGame.h"
#include "battle/stepping/StateHash.h"
#include "battle/stepping/StreamPlaybackSystem.h"

using namespace battle;

namespace {

// A quarter of an hour: no level takes as long.
constexpr int32_t maxSteps = 30000;

void CheckUnits(const Configs& units) {
    for (const auto& unit : units) {
        if (!CharactersSettings::GetLocalCharacterSettings(unit->GetName()))
            Fail("The level has an unknown unit: {}", unit->GetName());
        const auto missing = AiFactory::FindMissingTree(AiFactory::tables, *unit);
        if (!missing.empty())
            Fail("The level has a {}, whose behaviour {} isn't built yet", unit->GetName(), missing);
    }
}

// The file is read outside the try block, so that an error in reading it isn't reported as a fault
// in the level's contents.
std::shared_ptr<QuestInfo> ReadLevel(const std::string& path) {
    const std::string text = base::ReadFile(path);
    std::shared_ptr<QuestInfo> level;
    try {
        level = QuestInfo::Deserialize(text);
    } catch (const std::exception& error) {
        Fail("{} is no level: {}", path, error.what());
    }
    if (!level->IsCampaignQuest() && !level->IsAdventureQuest()) Fail("{} is no campaign level", path);
    CheckUnits(level->entities);
    CheckUnits(level->entitiesInGroups);
    return level;
}

// Refuses a squad, with its gold runner, that the field has no room for.
void CheckSquad(const Configs& heroes) {
    // This holds for an empty list too, so a missing squad and one of gold runners alone get the
    // same message.
    if (std::ranges::all_of(heroes, [](const auto& hero) { return HeroUtils::IsGoldStaff(*hero); }))
        Fail("No hero is given: see --squad");
    const auto& area = HeroesLocation::startArea1;
    for (const auto& hero : heroes) {
        if (hero->HeroType() == HeroEnum::Unknown) Fail("{} is no hero", hero->GetName());
        // Adding the gold runner took the place away from whoever stood there.
        if (!hero->IsValidPosition()) Fail("{} stands on GoldRunner", hero->GetName());
        if (!HeroesLocation::IsInStartRect(area, hero->position, hero->GetVisualRadiusFP()))
            Fail("{} stands outside the field", hero->GetName());
        const auto others = HeroesLocation::CanLocateCharacterWithOthers(area, *hero, hero->position, heroes);
        if (others.Count() > 0) Fail("{} stands on {}", hero->GetName(), others[0]->GetName());
    }
}

// Whether a snapshot's level is the given one. That of an adventure holds neither units nor length.
bool IsSameLevel(const QuestInfo& stored, const QuestInfo& level) {
    // Both levels are written with the fields that the given level's type calls for, so that equal
    // bytes mean equal fields.
    const auto form = [&](const QuestInfo& info) {
        base::BitStreamWriter writer;
        base::FieldWriter ar(writer);
        ar(info.mapName);
        if (level.IsCampaignQuest()) ar(info.levelDistance, info.entities);
        return writer.GetSerializedData();
    };
    return stored.questType == level.questType && form(stored) == form(level);
}

Replay ReadReplay(const std::string& path) {
    std::string text = base::ReadFile(path);
    while (!text.empty() && (text.back() == '\n' || text.back() == '\r')) text.pop_back();
    try {
        if (auto replay = Replay::Deserialize(text)) {
            // The commands are decoded once and dropped, so that a broken log is refused here and
            // not in the middle of the battle.
            base::BitStreamReader reader(replay->Content);
            ReplayManager::Deserialize(reader);
            return *std::move(replay);
        }
    } catch (const std::exception& error) {
        Fail("{} is no command log: {}", path, error.what());
    }
    // Reached when the log holds no replay. Inside the try block, this message would be caught and
    // wrapped in the other one.
    Fail("{} is an empty log", path);
}

}  // namespace

// Keeps a reference to the options, which must therefore outlive the fight. With a snapshot, Begin
// is skipped, and so a squad given along with it is neither used nor checked.
Fight::Fight(const Options& options) : options(options) {
    record.questInfo = ReadLevel(options.level);
    record.seed = options.seed;
    record.gameSeed = options.gameSeed;
    if (options.replay) record.replay = ReadReplay(*options.replay);
    game = StartupGame::Create(record.questInfo);
    game->IsReplay = options.replay.has_value();
    StartupCampaignQuestGame::InitializeCampaignGame(*game, record, false);
    game->Initialize();
    if (options.restore) {
        Restore(*options.restore);
    } else {
        Begin();
    }
}

void Fight::Play() {
    // Before the first step, because a snapshot may be wanted of the very state from which play
    // goes on, such as step 0.
    SaveInTime();
    while (!game->IsComplete() && Steps() < maxSteps) {
        const int32_t before = game->FrameCount();
        Cast();
        Simulate();
        // A log that ends before the battle.
        if (game->FrameCount() == before) break;
        if (options.hashes) hashes += fmt::format("{:016x}\n", StateHash(*game));
        SaveInTime();
    }
    // The files are written after the loop, so a battle that breaks off in Simulate leaves neither
    // hashes nor log. A snapshot that was never due is reported last, when both are already
    // written.
    if (options.hashes) base::WriteFile(*options.hashes, hashes);
    if (options.log)
        base::WriteFile(*options.log, game->GetSystem<StreamPlaybackSystem>()->GetSerializedReplay());
    if (options.save && !saved) Fail("The battle had no step {} to save", options.save->step);
}

// A battle that stopped at maxSteps or at the end of its log counts as "unfinished" with 0 stars,
// whatever the completion status says. The doubled braces are fmt's way to print single ones.
void Fight::Report() const {
    const StatisticsData& statistics = game->CurrentFrame->statistics;
    const auto stars =
        static_cast<int32_t>(game->GetSystem<IEcsCompletionStatusSystem>()->GetCompletionStatus());
    const bool over = game->IsComplete();
    fmt::print(
        R"({{"outcome":"{}","stars":{},"steps":{},"gold":{},"heroesLost":{},"kills":{},"hash":"{:016x}"}})"
        "\n",
        !over       ? "unfinished"
        : stars > 0 ? "won"
                    : "lost",
        over ? stars : 0, Steps(), statistics.goldAmount, statistics.heroesDeathCount,
        statistics.killedMobsCount, StateHash(*game));
}

void Fight::Begin() {
    Configs squad;
    for (const auto& hero : options.squad) squad.Add(hero);
    // The level may choose others.
    game->PostInitialize(squad, 0);
    // Checks the heroes in the frame and not those of the options, because the frame also has the
    // gold runner and any heroes that the level chose.
    CheckSquad(game->CurrentFrame->heroes);
    // A replay takes its commands from the log, so no Play command is sent for it.
    if (options.replay) return;
    game->SendCommand({InputCode::Play, Command::localPlayer, options.seed});
}

// The level can be compared only after reading, when the game holds the one from the snapshot.
// Casts before the snapshot's step are skipped, but those of the step itself are kept, because
// Play saves before it casts: from a snapshot at step 100, a cast at 50 is dropped and one at 100
// is still sent.
void Fight::Restore(const std::string& path) {
    const std::string bytes = base::ReadFile(path);
    base::BitStreamReader reader(std::span(reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()));
    try {
        game->Read(reader);
    } catch (const std::exception& error) {
        Fail("{} is no snapshot of a battle: {}", path, error.what());
    }
    if (!IsSameLevel(*game->QuestInfo, *record.questInfo)) Fail("{} is of another level", path);
    // The snapshot of an adventure leaves the units to the level.
    if (record.questInfo->IsAdventureQuest()) game->QuestInfo = record.questInfo;
    // That of a battle on its way knows no commands behind it.
    if (options.replay) game->GetSystem<StreamPlaybackSystem>()->Initialize();
    while (nextCast < options.casts.size() && options.casts[nextCast].step < Steps()) nextCast++;
}

// A level may give a unit values that its behaviour can't work with.
void Fight::Simulate() {
    try {
        game->Simulate();
    } catch (const std::exception& error) {
        Fail("The battle broke off at step {}: {}", Steps(), error.what());
    }
}

void Fight::SaveInTime() {
    // Steps() stays 0 until play starts, so several frames can match step 0; the flag keeps the
    // file from being written again.
    if (!options.save || options.save->step != Steps() || saved) return;
    base::BitStreamWriter writer;
    game->Write(writer);
    base::WriteFile(options.save->file, writer.GetSerializedData());
    saved = true;
}

// Relies on the casts being sorted by step, since the index only moves forward. With casts at
// steps 5, 5 and 9, step 5 sends the first two and stops at the third.
void Fight::Cast() {
    for (; nextCast < options.casts.size() && options.casts[nextCast].step <= Steps(); nextCast++) {
        const auto hero = static_cast<int32_t>(options.casts[nextCast].hero);
        game->SendCommand({InputCode::UseAbility, 0, hero});
    }
}

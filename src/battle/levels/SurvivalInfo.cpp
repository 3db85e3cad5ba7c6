/*
 * Turns the "checkpoints" array of the level data into a table in which a checkpoint's number is
 * also its position. Loading first creates the rows, then fills in the rewards, and last links
 * each row to the rollbacks and chests around it. The queries thus need only a lookup through Find
 * and no search, except NeedAnimateStars, which scans rows. State saves the links along with the
 * rewards, so they aren't computed again after a snapshot is read.
 */
#include "battle/levels/SurvivalInfo.h"

#include <algorithm>

#include "base/json/JsonError.h"
#include "base/json/JsonExtensions.h"

namespace battle {
namespace {

// More checkpoints than any run reaches. Without a limit, damaged data could fill the memory.
constexpr int32_t maxCheckpoints = 1 << 16;

// Lies outside the table, so Find turns a missing chest link into null.
constexpr int32_t none = -1;
// The size of a CheckpointInfo in a snapshot: nine numbers and a flag.
constexpr int64_t checkpointBits = 9 * 32 + 1;

CheckpointInfo ReadCheckpoint(base::JsonValue entry) {
    CheckpointInfo info;
    info.index = entry["cp"].AsInt();
    GetInt(entry, "gold", info.gold);
    GetInt(entry, "gems", info.gems);
    GetInt(entry, "stars", info.stars);
    GetBool(entry, "rollback", info.rollback);
    if (const auto chest = entry.Find("chest")) info.chest = chest->AsInt();
    return info;
}

}  // namespace

SurvivalInfo::SurvivalInfo(const base::JsonValue& data) {
    const auto checkpoints = data.Find("checkpoints");
    if (checkpoints && checkpoints->Type() == base::JsonType::Array && checkpoints->Count() > 0) {
        LoadCheckpoints(*checkpoints);
    } else {
        // One row without rewards needs no linking, since the defaults already fit checkpoint 0.
        checkpointsInfo.resize(1);
    }
}

void SurvivalInfo::LoadCheckpoints(const base::JsonValue& checkpoints) {
    // The last entry sets the size of the table: if its "cp" is 9, there are ten rows, however few
    // entries the array has.
    const int32_t last = checkpoints[checkpoints.Count() - 1]["cp"].AsInt();
    if (last < 0 || last >= maxCheckpoints) throw base::JsonError("There can't be that many checkpoints");
    // Numbers left out of the data keep a row with their index and no rewards.
    for (int32_t i = 0; i <= last; i++) checkpointsInfo.emplace_back().index = i;
    GetArray(checkpoints, [&](base::JsonValue entry) {
        const CheckpointInfo info = ReadCheckpoint(entry);
        if (info.index < 0 || info.index > last) throw base::JsonError("The checkpoints are out of order");
        // Entries may come in any order before the last one. If a number is repeated, the later
        // entry wins.
        checkpointsInfo[static_cast<size_t>(info.index)] = info;
    });
    LinkRollbacks();
    LinkChests();
}

// With rollbacks at 3 and 6 in a table that ends at 9, checkpoint 4 gets 3 and 6, while checkpoint
// 6 gets 6 and 9. The backward pass writes the link before it updates nearest, so a rollback isn't
// its own next one.
void SurvivalInfo::LinkRollbacks() {
    int32_t nearest = 0;
    for (CheckpointInfo& info : checkpointsInfo) {
        if (info.rollback) nearest = info.index;
        info.prevRollback = nearest;
    }
    nearest = checkpointsInfo.back().index;
    for (auto info = checkpointsInfo.rbegin(); info != checkpointsInfo.rend(); ++info) {
        info->nextRollback = nearest;
        if (info->rollback) nearest = info->index;
    }
}

void SurvivalInfo::LinkChests() {
    int32_t nearest = none;
    for (CheckpointInfo& info : checkpointsInfo) {
        if (info.chest != none) nearest = info.index;
        info.currChestCheckpoint = nearest;
    }
    nearest = none;
    for (auto info = checkpointsInfo.rbegin(); info != checkpointsInfo.rend(); ++info) {
        info->nextChestCheckpoint = nearest;
        if (info->chest != none) nearest = info->index;
    }
    // The list holds copies, so it has to be filled after both kinds of links are set.
    for (const CheckpointInfo& info : checkpointsInfo) {
        if (info.chest != none) checkpointsInfoChests.Add(info);
    }
}

const CheckpointInfo* SurvivalInfo::Find(int32_t checkpoint) const {
    // A negative number becomes a huge index here, so one comparison covers both ends.
    const auto index = static_cast<size_t>(checkpoint);
    return index < checkpointsInfo.size() ? &checkpointsInfo[index] : nullptr;
}

int32_t SurvivalInfo::GetCurrentRollback(int32_t checkpoint) const {
    if (checkpointsInfo.empty()) return 0;
    const CheckpointInfo* const info = Find(checkpoint);
    // Past the end, the last row still knows the final rollback.
    return (info ? *info : checkpointsInfo.back()).prevRollback;
}

bool SurvivalInfo::IsRollback(int32_t checkpoint) const {
    const CheckpointInfo* const info = Find(checkpoint);
    return info && info->rollback;
}

bool SurvivalInfo::IsStar(int32_t checkpoint) const {
    const CheckpointInfo* const info = Find(checkpoint);
    return info && info->stars > 0;
}

const CheckpointInfo* SurvivalInfo::GetCurrentChestCheckpoint(int32_t checkpoint) const {
    const CheckpointInfo* const info = Find(checkpoint);
    return info ? Find(info->currChestCheckpoint) : nullptr;
}

const CheckpointInfo* SurvivalInfo::GetNextChestCheckpoint(int32_t checkpoint) const {
    const CheckpointInfo* const info = Find(checkpoint);
    return info ? Find(info->nextChestCheckpoint) : nullptr;
}

bool SurvivalInfo::NeedAnimateStars(int32_t lastRewardCheckpoint, int32_t checkpoint) const {
    const auto count = static_cast<int32_t>(checkpointsInfo.size());
    int64_t stars = 0;
    // Both ends of the range count, and the part beyond the table adds nothing.
    for (int32_t i = std::max(0, lastRewardCheckpoint); i <= checkpoint && i < count; i++)
        stars += Find(i)->stars;
    if (stars == 0) return false;
    // Show the stars past the last checkpoint, or if the next reward is a chest.
    if (checkpoint >= count) return true;
    for (int32_t i = checkpoint + 1; i < count; i++) {
        const CheckpointInfo& info = *Find(i);
        // The chest is tested first, so a checkpoint with both a chest and stars counts as a
        // chest.
        if (info.chest != none) return true;
        if (info.stars > 0) return false;
    }
    return false;
}

void SurvivalInfo::State(base::Archive& ar) {
    ar(checkpointsInfoChests);
    ar.Length(checkpointsInfo, checkpointBits);
    for (CheckpointInfo& info : checkpointsInfo) ar(info);
}

}  // namespace battle

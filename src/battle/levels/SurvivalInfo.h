#pragma once

#include <cstdint>
#include <vector>

#include "base/serialization/Archive.h"
#include "battle/Math.h"
#include "battle/modes/Constants.h"

namespace base {
class JsonValue;
}

namespace battle {

// The rewards of a survival run at one checkpoint.
struct CheckpointInfo {
    int32_t gold = 0;
    int32_t stars = 0;
    int32_t gems = 0;
    // Whether a later run may start here.
    bool rollback = false;
    int32_t index = 0;
    // The last rollback checkpoint up to this one (else 0), and the next one (else the last checkpoint).
    int32_t prevRollback = 0;
    int32_t nextRollback = 0;
    // The type of the chest, or -1 if there is none.
    int32_t chest = -1;
    // The next checkpoint with a chest, and the last one up to this one. -1 if there is none.
    int32_t nextChestCheckpoint = -1;
    int32_t currChestCheckpoint = -1;

    int32_t Distance() const { return Constants::GetCheckpointDistanceInt(index); }

    void Write(IWriter& writer) const { base::WriteFields(writer, *this); }
    void Read(IReader& reader) { base::ReadFields(reader, *this); }

    friend bool operator==(const CheckpointInfo&, const CheckpointInfo&) = default;
};

template <class Ar>
void Fields(Ar& ar, CheckpointInfo& info) {
    ar(info.gold, info.stars, info.gems, info.rollback, info.index, info.prevRollback, info.nextRollback,
       info.chest, info.nextChestCheckpoint, info.currChestCheckpoint);
}

// The checkpoints of the survival mode. A run may go past the last one.
class SurvivalInfo : public base::SerializableState {
public:
    SurvivalInfo() = default;
    // Throws if an entry lacks the number of its checkpoint.
    explicit SurvivalInfo(const base::JsonValue& data);

    // All checkpoints, from 0 and without gaps.
    std::vector<CheckpointInfo> checkpointsInfo;
    // The checkpoints that have a chest.
    FastList<CheckpointInfo> checkpointsInfoChests;

    // The checkpoint at which the next run starts if this one ends at "checkpoint".
    int32_t GetCurrentRollback(int32_t checkpoint) const;
    bool IsRollback(int32_t checkpoint) const;
    bool IsStar(int32_t checkpoint) const;
    // The last chest up to and including "checkpoint", and the first one after it. Null if there is none.
    const CheckpointInfo* GetCurrentChestCheckpoint(int32_t checkpoint) const;
    const CheckpointInfo* GetNextChestCheckpoint(int32_t checkpoint) const;
    // Whether to show the stars earned since lastRewardCheckpoint when a run reaches "checkpoint".
    bool NeedAnimateStars(int32_t lastRewardCheckpoint, int32_t checkpoint) const;

protected:
    void State(base::Archive& ar) override;

private:
    // Null past the end of the table.
    const CheckpointInfo* Find(int32_t checkpoint) const;
    void LoadCheckpoints(const base::JsonValue& checkpoints);
    void LinkRollbacks();
    void LinkChests();
};

}  // namespace battle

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
    // The nearest rollback checkpoints: up to this one, and after it. By default the first and the last.
    int32_t prevRollback = 0;
    int32_t nextRollback = 0;
    // -1 for none.
    int32_t chest = -1;
    // The nearest checkpoints with a chest: after this one, and up to this one. -1 for none.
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
    // Throws when an entry doesn't say which checkpoint it is.
    explicit SurvivalInfo(const base::JsonValue& data);

    // By index.
    std::vector<CheckpointInfo> checkpointsInfo;
    // The checkpoints that have a chest.
    FastList<CheckpointInfo> checkpointsInfoChests;

    // Where the next run starts after one that has reached this checkpoint.
    int32_t GetCurrentRollback(int32_t checkpoint) const;
    bool IsRollback(int32_t checkpoint) const;
    bool IsStar(int32_t checkpoint) const;
    // The last checkpoint with a chest up to this one, and the next one after it. Null if there is none.
    const CheckpointInfo* GetCurrentChestCheckpoint(int32_t checkpoint) const;
    const CheckpointInfo* GetNextChestCheckpoint(int32_t checkpoint) const;
    // Whether a run that came this far shows the stars that it earned since its last reward.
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

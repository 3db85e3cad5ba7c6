#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "battle/Math.h"
#include "battle/levels/ArenaType.h"
#include "battle/levels/ChunkInfo.h"
#include "battle/levels/GameType.h"
#include "battle/stepping/Replay.h"

namespace battle {

// The description of one level, from which a battle is built.
class QuestInfo : public base::SerializableState {
public:
    // A recorded battle in the level's file. The game doesn't play it, but writes it back.
    struct ReferenceReplay {
        std::optional<Replay> replay;
        Configs heroes;
    };
    struct PoolMapItem {
        std::string name;
        int32_t count = 0;
    };
    // How much stronger enemies are at a survival checkpoint.
    struct Gain {
        FP health;
        FP damage;
    };
    // A spawn group: its name and the ids of its members.
    using Group = std::pair<std::string, std::vector<std::string>>;

    FP levelDistance;
    Configs entities;
    // These only spawn when their group is triggered.
    Configs entitiesInGroups;
    // Whether this is a teaser: a battle that shows what a hero's spell does.
    bool fakeGame = false;
    int32_t checkpoint = 0;
    int32_t lastCheckpoint = 0;
    int32_t bonusChunksCount = 0;
    FP bonusEnableDistance;
    bool goldRunnerEnabled = false;
    bool randomizeChunks = false;
    bool newBoosterSystem = false;
    int32_t bonusChunkPeriod = 1;
    // In percent, by checkpoint.
    std::vector<Gain> gainCheckpoints;
    FastList<std::shared_ptr<ChunkInfo>> chunks;
    // The name of a scene, not a path.
    std::optional<std::string> mapName;
    GameType questType = GameType::campaign;
    int32_t energyMultiplier = 0;
    int32_t heroesLimit = 0;
    bool usePreCreatedHeroes = false;
    bool useHeroesFromInventory = false;
    // Added strength of the mobs, in percent.
    int32_t difficulty = 0;
    int32_t difficultyByDistance = 0;
    int32_t condition3Stars = 95;
    int32_t heroAbilityCooldown = 5;
    int32_t gameDurationSeconds = 30;
    std::vector<Group> groups;
    Configs debugHeroes;
    std::shared_ptr<ReferenceReplay> referenceReplay;
    std::optional<std::vector<PoolMapItem>> poolMap;

    // Throws if a required member is missing.
    static std::shared_ptr<QuestInfo> Deserialize(std::string_view json);
    static std::shared_ptr<QuestInfo> Deserialize(const base::JsonValue& document);
    // Writes only the members. The caller opens and closes the JSON object. Also replaces long unit ids in
    // this level by short ones.
    void Serialize(base::JsonWriter& writer);

    // These functions read and write the JSON form of each game type, and the parts that they share.
    void DeserializeCampaignQuest(const base::JsonValue& document);
    void DeserializeCustomQuest(const base::JsonValue& document);
    void SerializeCampaignQuest(base::JsonWriter& writer);
    void SerializeCustomQuest(base::JsonWriter& writer);
    void DeserializeGeneralPart(const base::JsonValue& document);
    void DeserializeCampaignQuestPart(const base::JsonValue& document);
    void DeserializeCustomQuestPart(const base::JsonValue& document);
    static std::shared_ptr<QuestInfo> DeserializePvpQuest(const base::JsonValue& document);
    void SerializeGeneralPart(base::JsonWriter& writer);
    void SerializeCampaignQuestPart(base::JsonWriter& writer);
    void SerializeCustomQuestPart(base::JsonWriter& writer);
    void SerializePvpQuest(base::JsonWriter& writer) const;

    // A shallow copy: its lists contain the same unit and chunk objects.
    std::shared_ptr<QuestInfo> Clone() const { return std::make_shared<QuestInfo>(*this); }

    // Called on a level that was read from a snapshot. Copies the missing fields from the original level.
    void TakeUnstoredPart(const QuestInfo& level);

    // Creates a duel in this arena, or in a random one.
    static std::shared_ptr<QuestInfo> CreatePvpQuestInfo(ArenaType arenaType);

    // The gold that the squad has at the start of a campaign battle.
    int32_t Gold() const { return 100; }
    bool FakeGame() const { return fakeGame; }
    int32_t Checkpoint() const { return checkpoint; }
    GameType GetGameType() const { return questType; }
    bool IsCampaignQuest() const { return questType == GameType::campaign; }
    bool IsAdventureQuest() const { return questType == GameType::adventure; }
    bool IsPvpQuest() const { return questType == GameType::arena; }
    bool IsBonusQuest() const { return questType == GameType::bonus; }
    bool IsSurvivalQuest() const { return questType == GameType::survival; }
    bool IsClanBossQuest() const { return questType == GameType::clanBoss; }
    // Whether the squad escorts a gold runner: in campaign battles, except demonstrations of a hero's spell.
    bool HasGoldRunner() const { return IsCampaignQuest() && !fakeGame; }
    bool IsCustomQuest() const { return IsBonusQuest() || IsSurvivalQuest(); }

    // The squad that a battle starts with: clones of the chosen heroes, or of the level's own, and a gold
    // carrier.
    Configs CreateHeroesEntities(const Configs& configs, int32_t goldHeroLevel) const;
    // The entities and entitiesInGroups of all chunks, followed by the level's own entities.
    Configs GetAllEnemies() const;
    // Empty for a group that the level doesn't have.
    Configs GetEntitiesInGroup(std::string_view group) const;
    // Gains as fractions: 0.1 is 10 %. After the end of gainCheckpoints, each checkpoint adds a fixed gain.
    Gain GainValues(int32_t gainCheckpoint) const;
    // The length of a bonus level, in chunks.
    int32_t GetLevelDistance() const { return bonusChunksCount * (bonusChunkPeriod + 1); }

protected:
    void State(base::Archive& ar) override;

private:
    void SerializePublicPart(base::JsonWriter& writer) const;
    Configs ChooseHeroes(const Configs& chosen) const;
};

}  // namespace battle

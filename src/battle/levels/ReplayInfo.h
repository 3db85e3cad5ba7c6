#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "battle/characters/TalentsData.h"
#include "battle/combat/abilities/BoosterConfig.h"
#include "battle/levels/PvpPlayer.h"
#include "battle/levels/QuestInfo.h"
#include "battle/levels/SurvivalInfo.h"
#include "battle/modes/Constants.h"
#include "battle/stepping/StatisticsData.h"

namespace battle {

class QuestGame;

// The part of a record that only duels have.
struct PvpReplayInfoPart {
    LeagueType league0{};
    LeagueType league1{};
    Configs enemiesConfigs;
    PvpPlayer enemy{1};
    PvpPlayer player{0};
    int32_t winTeam = 0;
    bool hasSanta = false;

    int32_t GoldHeroLevel0() const { return Constants::GetGoldHeroLevel(league0); }
    int32_t GoldHeroLevel1() const { return Constants::GetGoldHeroLevel(league1); }
};

struct SurvivalReplayInfoPart {
    SurvivalInfo survivalInfo;
    BoosterConfigs boosters;
    // 1 for a tournament, else 0.
    int32_t isTournament = 0;
    int32_t stage = 0;
    // The checkpoint at which the run starts.
    int32_t checkpoint = 0;
    int32_t battleSeed = 0;
    bool isGemResurrect = false;
};

// The part of a record for campaign battles and bonus levels.
struct CampaignReplayInfoPart {
    StatisticsData statistics;
};

// The limits of a battle against a clan boss, in seconds.
struct ClanBossReplayInfoPart {
    int32_t heroAbilityCooldown = 0;
    int32_t gameDurationSeconds = 0;
};

// The record of a battle in the server's form. Battles are started, reported and replayed with it.
class ReplayInfo {
public:
    // The keys of the record in JSON.
    static constexpr std::string_view QuestTypeKey = "questType";
    static constexpr std::string_view TypeKey = "type";
    static constexpr std::string_view QuestIdKey = "questID";
    static constexpr std::string_view GameTitleKey = "GameTitle";
    static constexpr std::string_view GameNameKey = "GameName";
    static constexpr std::string_view ReplayIdKey = "replayID";
    static constexpr std::string_view ProfileIdKey = "profileID";
    static constexpr std::string_view GameIdKey = "gameId";
    static constexpr std::string_view CompletionStatusKey = "completionStatus";
    static constexpr std::string_view StarsKey = "stars";
    static constexpr std::string_view HeroesKey = "heroes";
    static constexpr std::string_view Team0Key = "team0";
    static constexpr std::string_view Team1Key = "team1";
    static constexpr std::string_view QuestInfoKey = "questInfo";
    static constexpr std::string_view ReplayKey = "replay";
    static constexpr std::string_view FrameKey = "frame";
    static constexpr std::string_view SeedKey = "seed";
    static constexpr std::string_view BattleSeedKey = "battleSeed";
    static constexpr std::string_view StageKey = "stage";
    static constexpr std::string_view CheckpointKey = "checkpoint";
    static constexpr std::string_view BoostersKey = "boosters";
    static constexpr std::string_view SurvivalKey = "survival";
    static constexpr std::string_view GameSeedKey = "gameSeed";
    static constexpr std::string_view SurvivalTypeKey = "survivalType";
    static constexpr std::string_view PlayerBannerInfoKey = "player_banner_info";
    static constexpr std::string_view EnemyBannerInfoKey = "enemy_banner_info";
    static constexpr std::string_view GameDataKey = "gameData";
    static constexpr std::string_view GameData1Key = "gameData1";
    static constexpr std::string_view GameData2Key = "gameData2";
    static constexpr std::string_view Team0LeagueKey = "team0League";
    static constexpr std::string_view Team1LeagueKey = "team1League";
    static constexpr std::string_view WinTeamKey = "winTeam";
    static constexpr std::string_view HasSantaKey = "hasSanta";
    static constexpr std::string_view HeroAbilityCooldownSecondsKey = "heroAbilityCooldownSeconds";
    static constexpr std::string_view PlayerFightDurationSecondsKey = "playerFightDurationSeconds";
    static constexpr std::string_view StatisticsDataKey = "statisticsData";
    static constexpr std::string_view SurvivalGemResurrect = "gemResurrect";

    ReplayInfo() = default;
    // Records a battle, with its whole state if saveFrame is set.
    explicit ReplayInfo(QuestGame& game, bool saveFrame);

    // The id under which the server has stored the battle.
    std::optional<std::string> replayID;
    GameType questType{};
    std::optional<std::string> questID;
    // The player's account.
    std::optional<std::string> profileID;
    std::optional<std::string> gameId;
    // The battle's state: Base64 of gzip.
    std::optional<std::string> frame;
    std::shared_ptr<QuestInfo> questInfo;
    std::optional<Replay> replay;
    // The player's squad.
    Configs heroesConfigs;
    int32_t stars = 0;
    int32_t completionStatus = 0;
    int32_t seed = 0;
    int32_t gameSeed = 0;
    TalentsData playerTalentsData;
    TalentsData enemyTalentsData;
    PvpReplayInfoPart pvpPart;
    SurvivalReplayInfoPart survivalPart;
    CampaignReplayInfoPart campaignPart;
    ClanBossReplayInfoPart clanBossPart;

    // Throws when a part of the record can't be read.
    static std::shared_ptr<ReplayInfo> CreateFromJson(const base::JsonValue& document);
    // Reads the parts of all game types, whatever the record's questType is.
    void Deserialize(const base::JsonValue& document);
    void DeserializeMainData(const base::JsonValue& document);
    void DeserializeAdditionalData(const base::JsonValue& document);
    void DeserializeCampaignPart(const base::JsonValue& document);
    void DeserializePvpPart(const base::JsonValue& document);
    void DeserializeSurvivalPart(const base::JsonValue& document);
    void DeserializeClanBossPart(const base::JsonValue& document);
    static Configs DeserializeSquad(const base::JsonValue& squad);
    static TalentsData DeserializeTalents(const base::JsonValue& talents);
    // Changes only the talents that occur in "data".
    static void UpdateTalents(const base::JsonValue& data, GameDataSnapshot& talents);

    // Writes only the members that this game type needs. The caller opens and closes the JSON object.
    void Serialize(base::JsonWriter& writer) const;
    void SerializeMainData(base::JsonWriter& writer) const;
    void SerializePvpData(base::JsonWriter& writer) const;
    void SerializeSurvivalData(base::JsonWriter& writer) const;
    void SerializeClanBossData(base::JsonWriter& writer) const;
    void SerializeCampaignData(base::JsonWriter& writer) const;
    // These three write a value whose key the caller has written. "nameKey" is the key for a hero's name.
    static void SerializeHeroes(base::JsonWriter& writer, std::string_view nameKey, const Configs& squad);
    static void SerializeTalents(base::JsonWriter& writer, const GameDataSnapshot& talents);
    static void SerializeBoosters(base::JsonWriter& writer, const BoosterConfigs& boosters);

private:
    void FillPvpPart(const QuestGame& game);
    void FillSurvivalPart(const QuestGame& game);
};

}  // namespace battle

/*
 * Checks the record of a battle: reading the server's JSON, writing it for each game type, and
 * filling it from a battle that has been played. The last test covers the smaller result that a
 * campaign battle reports. Read() parses text into a record, Json() writes one, and FinishedBattle
 * supplies a game with the systems from which record and result collect their data.
 */
#include "battle/levels/ReplayInfo.h"

#include <stdexcept>

#include "base/json/JsonDocument.h"
#include "base/serialization/Compressor.h"
#include "base/text/EnumNames.h"
#include "battle/TestBattle.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/StartBuffSystem.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/modes/GoldAmountSystems.h"
#include "battle/modes/campaign/CampaignCompletionStatusSystem.h"
#include "battle/modes/campaign/CampaignGameResult.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace battle {
namespace {

// The parsed document ends with this function, so the record has to own everything it took from
// it.
std::shared_ptr<ReplayInfo> Read(std::string_view json) {
    const base::JsonDocument document(json);
    return ReplayInfo::CreateFromJson(document.Root());
}

// Talents are written in full even when they are all zero, unlike statistics, whose zeros are left
// out.
const std::string noTalents =
    R"({"HeroesDPS":0.0,"HeroesHealth":0.0,"HeroesArmor":0.0,"PassiveCritChance":0.0,)"
    R"("PassiveResurrectionChance":0.0,"PassiveFreeAbilityChance":0.0,"BoosterHealPower":0.0,)"
    R"("BoosterDamagePower":0.0,"BoosterStrikePower":0.0,"BoosterShieldPower":0.0,)"
    R"("BoosterResurrectionPower":0.0,"ResettableAbilitiesPower":0.0,"ResettableCritPower":0.0})";

TEST(ReplayInfoTest, ReadsTheServersRecords) {
    const auto record = Read(R"({"type":"survivalGame","replayID":"r","seed":5,"gameSeed":6,
        "heroes":[{"agent":"Knight","type":"Archer","x":65536,"y":-32768,"level":3,"abilityPower":110}],
        "team0":[],"gameData":{"HeroesArmor":1},"gameData1":{"HeroesArmor":10,"HeroesDPS":2.5},
        "gameData2":[],"survival":{"checkpoints":[{"cp":3}]},"boosters":{"heal":{"power":20}},
        "statisticsData":{"goldAmount":4},"gemResurrect":1})");
    // In a record "survivalGame" means survival, while the same word in a level's "type" reads as
    // campaign.
    EXPECT_EQ(record->questType, GameType::survival);
    EXPECT_EQ(record->replayID, "r");
    EXPECT_EQ(record->questID, std::nullopt);
    EXPECT_EQ(record->gameSeed, 6);
    ASSERT_EQ(record->heroesConfigs.Count(), 1);
    const EntityConfig& hero = *record->heroesConfigs[0];
    // "agent" wins over "type" when a hero has both.
    EXPECT_EQ(hero.GetName(), "Knight");
    // Positions are raw fixed-point numbers: 65536 is 1 and -32768 is -0.5.
    EXPECT_EQ(hero.position, FPVector2(1, FP(-1) / FP(2)));
    EXPECT_EQ(hero.AbilityPower, 110);
    // The hero came without an id and was given a generated one.
    EXPECT_EQ(hero.guid.size(), 8u);
    // "gameData1" overrides "gameData", so armor is 10 and not 1. It is kept as a fraction: 10% of
    // 65536, cut off, is 6553. DPS isn't divided and stays 2.5. The empty array in "gameData2" is
    // tolerated.
    EXPECT_EQ(record->playerTalentsData.heroesArmor.RawValue, 6553);
    EXPECT_EQ(record->playerTalentsData.heroesDps, FP(5) / FP(2));
    // Only checkpoint 3 is listed; 0 to 2 are filled in, which makes four.
    EXPECT_EQ(record->survivalPart.survivalInfo.checkpointsInfo.size(), 4u);
    EXPECT_EQ(record->survivalPart.boosters.Find(GlobalAbilityEnum::Heal)->PowerValue, 20);
    EXPECT_EQ(record->survivalPart.stage, -1);
    // The flag arrives as the number 1, not as true.
    EXPECT_TRUE(record->survivalPart.isGemResurrect);
    EXPECT_EQ(record->campaignPart.statistics.goldAmount, 4);

    // A duel without "questInfo" still gets an arena level. The league name alone leads to the
    // gold hero's level, and the banner's id ends up as the server id of the enemy.
    const auto duel =
        Read(R"({"type":"pvpGame","team1League":"MASTER_I","enemy_banner_info":{"id":"x","color":2}})");
    EXPECT_TRUE(duel->questInfo->IsPvpQuest());
    EXPECT_EQ(duel->pvpPart.GoldHeroLevel1(), 26);
    EXPECT_EQ(duel->pvpPart.enemy.ToString(),
              "id: 1, name: , serverID: x, Avatar: , colorIndex: 2, power: 0");
}

TEST(ReplayInfoTest, NamesEachTalent) {
    const std::string talents =
        R"({"HeroesDPS":1.0,"HeroesHealth":2.0,"HeroesArmor":3.0,"PassiveCritChance":4.0,)"
        R"("PassiveResurrectionChance":5.0,"PassiveFreeAbilityChance":6.0,"BoosterHealPower":9.0,)"
        R"("BoosterDamagePower":10.0,"BoosterStrikePower":11.0,"BoosterShieldPower":12.0,)"
        R"("BoosterResurrectionPower":13.0,"ResettableAbilitiesPower":7.0,"ResettableCritPower":8.0})";
    // The snapshot's order differs from that of the JSON text, where the booster powers, 9 to 13,
    // come before the resettable ones, 7 and 8. Each talent has a number of its own, so two
    // swapped names can't go unnoticed.
    const GameDataSnapshot account{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13};
    EXPECT_EQ(Read(R"({"gameData":)" + talents + "}")->playerTalentsData.snapshot, account);
    base::JsonWriter writer;
    ReplayInfo::SerializeTalents(writer, account);
    EXPECT_EQ(writer.ToString(), talents);
}

TEST(ReplayInfoTest, RefusesBrokenRecords) {
    // In turn: a hero without a name, one without a level, a fractional raw position, a replay
    // that isn't text, a talent too large for fixed point, and a level without its essentials.
    for (const char* json : {
             R"({"heroes":[{"level":1,"x":0,"y":0,"abilityPower":1}]})",
             R"({"heroes":[{"type":"Knight","x":0,"y":0,"abilityPower":1}]})",
             R"({"team1":[{"type":"Knight","level":1,"x":0.5,"y":0,"abilityPower":1}]})",
             R"({"replay":5})",
             R"({"gameData":{"HeroesDPS":1e300}})",
             R"({"questInfo":{}})",
         }) {
        EXPECT_THROW(Read(json), std::runtime_error) << json;
    }
}

TEST(ReplayInfoTest, WritesACampaignRecord) {
    ReplayInfo record;
    record.questID = "q";
    record.seed = 5;
    // An empty frame is left out of the text altogether, whereas the ids that were never set are
    // written as null.
    record.frame = "";
    // The bytes 1, 2, 3 become "AQID" in Base64.
    record.replay = Replay{{1, 2, 3}};
    record.heroesConfigs.Add(std::make_shared<EntityConfig>("Knight", 2, "id"));
    EXPECT_EQ(Json(record),
              R"({"questType":"campaign","questID":"q","profileID":null,"gameId":null,"seed":5,"gameSeed":0,)"
              R"("completionStatus":0,"stars":0,"replay":"AQID","heroes":[{"agent":"Knight","x":0,"y":0,)"
              R"("level":2,"abilityPower":100,"id":"id"}],"gameData":)" +
                  noTalents + R"(,"statisticsData":{}})");
}

TEST(ReplayInfoTest, ReadsWhatItWrites) {
    ReplayInfo record;
    record.questID = record.profileID = record.gameId = "a";
    record.frame = "state";
    record.stars = record.completionStatus = 2;
    record.heroesConfigs.Add(std::make_shared<EntityConfig>("Knight", 2, "1"));
    GameDataSnapshot talents;
    // 10.1 has no exact fixed-point form: as a fraction it would be 6619 / 65536, which leads back
    // to about 10.0998. It survives the round trip only if the talents are written from the
    // snapshot's original numbers.
    talents.heroesArmor = 10.1;
    talents.resettableCritPower = 3;
    record.playerTalentsData = TalentsData(talents);
    record.campaignPart.statistics.killedMobsCount = 4;
    // The parts of all game types are filled at once, so each pass of the loop finds data for
    // whichever part its type writes.
    record.clanBossPart = {5, 60};
    record.pvpPart.league1 = LeagueType::EPIC_II;
    record.pvpPart.winTeam = 1;
    record.pvpPart.hasSanta = true;
    record.pvpPart.enemiesConfigs.Add(std::make_shared<EntityConfig>("Archer", 2, "2"));
    record.pvpPart.enemy.name = "Foe";
    record.pvpPart.player.avatar = "Face";
    record.survivalPart.boosters[GlobalAbilityEnum::Strike] = BoosterConfig(1000, 1, 2000, 30, true, true);
    record.survivalPart.isTournament = 1;
    record.survivalPart.checkpoint = 4;
    record.survivalPart.battleSeed = 9;
    record.survivalPart.isGemResurrect = true;
    for (const auto& [type, name] : base::EnumEntries<GameType>) {
        record.questType = type;
        // A level of unknown type writes nothing that could be read back.
        record.questInfo = type == GameType::unknown ? nullptr : std::make_shared<QuestInfo>();
        if (record.questInfo) record.questInfo->questType = type;
        const std::string written = Json(record);
        // Comparing texts limits the check to what a type writes; parts that belong to other types
        // are dropped without a complaint.
        EXPECT_EQ(Json(*Read(written)), written) << name;
        // The talents are written for every type except unknown.
        EXPECT_EQ(written.find("10.1") == std::string::npos, type == GameType::unknown) << name;
    }
}

// A campaign battle with all data that its record and its result contain.
class FinishedBattle : public TestBattle {
public:
    // The seeds 5 and 6 and the 60 gold return in the expectations of both tests below. The gold
    // determines the completion status: with 60 it is 2, with 0 it is 0.
    FinishedBattle()
        : TestBattle({std::make_shared<RandomSystem>(5, 6, 0), std::make_shared<StreamPlaybackSystem>(),
                      std::make_shared<CampaignCompletionStatusSystem>(),
                      std::make_shared<CampaignGoldAmountSystem>(), std::make_shared<DamageEffectsSystem>(),
                      std::make_shared<StartBuffSystem>(Talents()),
                      std::make_shared<BoostersSystem>(BoosterConfigs(), BoosterConfigs(), 0)}) {
        frame.statistics.goldAmount = 60;
    }

    // Static, so that a test can compare a record's talents with the ones the battle began with.
    static TalentsData Talents() {
        GameDataSnapshot talents;
        talents.heroesDps = 3;
        return TalentsData(talents);
    }
};

TEST(ReplayInfoTest, RecordsAFinishedBattle) {
    FinishedBattle battle;
    const EntityRef knight = battle.AddUnit("Knight", AgentType::Player, {});
    // The squad of the record comes from this list, not from the units on the field, hence the
    // separate entry with its own id.
    battle.frame.heroes.Add(std::make_shared<EntityConfig>("Knight", 2, "id"));
    battle.Step(3);

    // The second argument asks for the state of the game to be included; without it the frame
    // stays unset, as checked below.
    const ReplayInfo record(battle.game, true);
    EXPECT_EQ(record.questType, GameType::campaign);
    EXPECT_EQ(record.seed, 5);
    EXPECT_EQ(record.gameSeed, 6);
    EXPECT_EQ(record.stars, 2);
    EXPECT_EQ(record.completionStatus, 2);
    EXPECT_EQ(record.heroesConfigs[0]->guid, "id");
    EXPECT_EQ(record.playerTalentsData, FinishedBattle::Talents());
    EXPECT_EQ(record.campaignPart.statistics.goldAmount, 60);
    EXPECT_EQ(record.replay->Serialize(),
              battle.game.GetSystem<StreamPlaybackSystem>()->GetSerializedReplay());

    // The stored state is compressed and is read into a second battle that has the same systems.
    // The knight is then found through the reference from the first battle, so references must
    // stay valid across a restore.
    FinishedBattle restored;
    restored.game.Read(*base::Compressor::DecompressToStream(*record.frame));
    EXPECT_EQ(restored.game.FrameCount(), 3);
    EXPECT_EQ(restored.frame.GetConfig(knight)->GetName(), "Knight");
    EXPECT_EQ(ReplayInfo(battle.game, false).frame, std::nullopt);

    // Records of adventures contain no squad.
    battle.game.QuestInfo->questType = GameType::adventure;
    EXPECT_EQ(ReplayInfo(battle.game, false).heroesConfigs.Count(), 0);
}

TEST(CampaignGameResultTest, TellsTheServerHowItWent) {
    FinishedBattle battle;
    battle.AddUnit("Knight", AgentType::Player, {});
    // Must appear under the name of the enum value, as "Heal":2.
    battle.game.GetSystem<BoostersSystem>()->Boosters[GlobalAbilityEnum::Heal] = 2;
    EXPECT_EQ(
        Json(CampaignGameResult(battle.game)),
        R"({"gold":60,"statisticsData":{"goldAmount":60},"boostersData":{"Heal":2},"completionStatus":2})");
    // Without gold the statistics become empty, but "gold" itself is still written as 0.
    battle.frame.statistics.goldAmount = 0;
    EXPECT_EQ(Json(CampaignGameResult(battle.game)),
              R"({"gold":0,"statisticsData":{},"boostersData":{"Heal":2},"completionStatus":0})");
}

}  // namespace
}  // namespace battle

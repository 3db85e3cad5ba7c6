/*
 * Checks how levels are read from JSON, written back and stored in snapshots, and how a level
 * picks the heroes for its battle. Four sample documents feed most of the reading tests; the
 * others build a QuestInfo by hand. Json() gives the text form, while Stored() and Restore()
 * handle the binary one, and the round trips compare whole texts or byte sequences, so a field
 * that is written but not read back shows up as a difference.
 */
#include "battle/levels/QuestInfo.h"

#include <set>
#include <span>
#include <stdexcept>

#include "base/serialization/StreamError.h"
#include "base/text/EnumNames.h"
#include "battle/Forms.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// One level of each kind, as the server sends them.
constexpr std::string_view campaign = R"(
{"type":"campaignGame","mapName":"ForestTower","condition3Stars":60,"level_distance":5242880,
 "entities":[{"n":"Goblin1","px":-65536,"py":1310720,"rx":-65536,"ry":0,"l":0,"p":100,"s":0,"g":"aaaaaaa1"},
  {"n":"GoldRunner","g":"runner"},
  {"n":"OgreBoss1","px":0,"py":4587520,"rx":-65536,"ry":0,"l":0,"p":100,"s":0,"g":"aaaaaaa3",
   "tr":[{"id":"t1","trigger_type":0,"trigger_handle_event":1,"trigger_action_type":0,
          "groups":[{"name":"wave"}],"delay":64,"period":319,"cycled":true}]}],
 "entitiesInGroups":[{"n":"Crud1","px":131072,"py":4915200,"g":"aaaaaaa4"},{"n":"Crud2","g":"aaaaaaa5"},
  {"n":"Crud3","g":"aaaaaaa6"}],
 "groups":[{"group":"wave","entities":[{"id":"aaaaaaa6"},{"id":"aaaaaaa4"}]},{"group":"none"}],
 "public":{"groups":[{"group":"old","entities":[{"id":"aaaaaaa4"}]}],"poolMap":[{"name":"Ogre","count":2}]}})";

// The second chunk leaves out "minCheck" and "period", so that the test sees their defaults. Its
// enemies are split over both lists, which GetAllEnemies() has to join.
constexpr std::string_view bonus = R"(
{"type":"customGame","mapName":"BonusTrack","bonusChunksCount":2,"bonusChunkPeriod":1,"powerFactor":10,
 "powerFactorByDistance":5,
 "chunks":[{"id":"c1","chunkName":"a","chunkVisual":"ForestRoad1","entities":[{"n":"Goblin2","g":"bbbbbbb1"}]},
  {"id":"c3","chunkName":"gold","chunkVisual":"ForestRoad1","isBonusChunk":true,
   "entities":[{"n":"Chest1","g":"bbbbbbb3"}],"entitiesInGroups":[{"n":"Crud2","g":"bbbbbbb4"}]}]})";

// Numbers such as 655360 are raw fixed-point values with 16 fractional bits: 655360 / 65536 = 10.
// The first checkpoint has one gain for health and damage alike, the second has one for each. The
// chunk has no id.
constexpr std::string_view survival = R"(
{"type":"customGame","isInfinityLevel":true,"mapName":"SurvivalTrack","randomizeChunks":true,
 "newBoosterSystem":true,"bonusEnableDistance":-65536,"powerFactorByDistance":5,
 "gcheckpoints":[{"gcheck0":655360},{"gcheck_health1":1310720,"gcheck_damage1":6553600}],
 "chunks":[{"chunkName":"f","chunkVisual":"ForestRoad1","isFirstChunk":true,"minCheck":2,"period":-1,
            "entities":[]}]})";

constexpr std::string_view clanBoss = R"(
{"type":"clanBossGame","mapName":"BossArena","level_distance":0,"gameDurationseconds":0,
 "entities":[{"n":"Kelgon","px":0,"py":1638400,"g":"ddddddd1"}]})";

// The name serves as the id too, so a unit can be recognized in JSON text without a generated id
// getting in the way.
std::shared_ptr<EntityConfig> Unit(std::string_view name, const FPVector2& position = {}) {
    auto config = std::make_shared<EntityConfig>(name, 3, name);
    config->position = position;
    return config;
}

// Joins the names in list order, each followed by a space, so that one string comparison checks
// members, order and duplicates together.
std::string Names(const Configs& configs) {
    std::string names;
    for (const auto& config : configs) names += config->GetName() + " ";
    return names;
}

TEST(QuestInfoTest, ReadsACampaignLevel) {
    const auto quest = QuestInfo::Deserialize(campaign);
    EXPECT_TRUE(quest->IsCampaignQuest());
    EXPECT_EQ(quest->mapName, "ForestTower");
    // The document holds the raw value: 5242880 / 65536 = 80.
    EXPECT_EQ(quest->levelDistance, 80);
    EXPECT_EQ(quest->condition3Stars, 60);
    // The campaign text has no keys for the next three values; these are the defaults that reading
    // fills in.
    EXPECT_EQ(quest->energyMultiplier, 100);
    EXPECT_EQ(quest->heroesLimit, -1);
    EXPECT_EQ(quest->gameDurationSeconds, 30);
    // The gold runner is left out, because it joins when a battle begins.
    EXPECT_EQ(Names(quest->entities), "Goblin1 OgreBoss1 ");
    EXPECT_EQ(quest->poolMap->at(0).count, 2);

    // The units come in the order of the level, not of the group.
    EXPECT_EQ(Names(quest->GetEntitiesInGroup("wave")), "Crud1 Crud3 ");
    // "none" has no entity list and simply yields nothing. "old" stands only among the groups
    // under "public", and those aren't searched.
    EXPECT_EQ(quest->GetEntitiesInGroup("none").Count(), 0);
    EXPECT_EQ(quest->GetEntitiesInGroup("old").Count(), 0);

    // The end point decides the length here, not the distance of 0: its y is 98304 / 65536 = 1.5.
    const auto end = QuestInfo::Deserialize(
        R"({"questType":"adventure","endPointPosition":{"y":98304},"level_distance":0,"entities":[]})");
    EXPECT_TRUE(end->IsAdventureQuest());
    EXPECT_EQ(end->levelDistance, FP(3) / FP(2));
}

TEST(QuestInfoTest, ReadsGeneratedLevels) {
    const auto quest = QuestInfo::Deserialize(bonus);
    EXPECT_TRUE(quest->IsBonusQuest());
    EXPECT_EQ(quest->GetLevelDistance(), 4);
    EXPECT_EQ(quest->difficulty, 10);
    // Enemies come chunk by chunk, and within a chunk the plain entities precede those in groups.
    EXPECT_EQ(Names(quest->GetAllEnemies()), "Goblin2 Chest1 Crud2 ");
    EXPECT_TRUE(quest->chunks[1]->isBonusChunk);
    EXPECT_EQ(quest->chunks[1]->minCheckpoint, -1);
    EXPECT_EQ(quest->chunks[1]->period, 1);

    const auto endless = QuestInfo::Deserialize(survival);
    EXPECT_TRUE(endless->IsSurvivalQuest());
    EXPECT_TRUE(endless->randomizeChunks && endless->newBoosterSystem);
    EXPECT_EQ(endless->bonusEnableDistance, -1);
    EXPECT_EQ(endless->chunks[0]->minCheckpoint, 2);
    // An explicit -1 has to survive; it must not be mistaken for a missing period, which reads as
    // 1.
    EXPECT_EQ(endless->chunks[0]->period, -1);
    // A chunk that comes without an id receives a generated one of eight characters.
    EXPECT_EQ(endless->chunks[0]->id.size(), 8u);
}

TEST(QuestInfoTest, TellsTheGameTypes) {
    // Closes the object that each head below opens, which is why the heads end with a comma. It
    // has the distance and the entities, without which most types are refused.
    const std::string rest = R"("level_distance":0,"entities":[],"mapName":"ArenaSand"})";
    // A string in "type" wins over "questType", as the first case shows with campaign against
    // bonus. If "type" is missing or isn't a string, "questType" decides, and a name that no game
    // type has falls back to campaign. "unknown" is a valid name and is kept. An endless custom
    // game is survival, any other custom game is bonus.
    for (const auto& [head, type] : std::initializer_list<std::pair<std::string, GameType>>{
             {R"({"type":"campaignGame","questType":"bonus",)", GameType::campaign},
             {R"({"type":"survivalGame",)", GameType::campaign},
             {R"({"type":"customGame",)", GameType::bonus},
             {R"({"type":"customGame","isInfinityLevel":1,)", GameType::survival},
             {R"({"type":"clanBossGame",)", GameType::clanBoss},
             {R"({"type":"pvpGame",)", GameType::arena},
             {R"({"type":5,"questType":"arena",)", GameType::arena},
             {R"({"questType":"nonsense",)", GameType::campaign},
             {R"({"questType":"survival",)", GameType::survival},
             {R"({"questType":"unknown",)", GameType::unknown},
         }) {
        EXPECT_EQ(QuestInfo::Deserialize(head + rest)->GetGameType(), type) << head;
    }
    // An arena level may come without distance and entities. Its energy stays 0 even though the
    // text says 50.
    const auto duel = QuestInfo::Deserialize(R"({"type":"pvpGame","mapName":"ArenaSand","energy_m":50})");
    EXPECT_EQ(duel->mapName, "ArenaSand");
    EXPECT_EQ(duel->energyMultiplier, 0);
    EXPECT_EQ(duel->heroesLimit, 0);
}

TEST(QuestInfoTest, RefusesLevelsWithoutTheirEssentials) {
    // In turn: broken syntax, a wrong root, missing or mistyped essentials, a distance that isn't
    // a whole raw number, an end point without y, a repeated group name, a numeric id, an
    // unreadable replay and an incomplete chunk. JSON errors and errors in the content must both
    // derive from std::runtime_error for this to pass.
    for (const char* document : {
             "[",
             "[]",
             R"({"level_distance":0})",
             R"({"entities":[]})",
             R"({"level_distance":0,"entities":{}})",
             R"({"level_distance":0.5,"entities":[]})",
             R"({"level_distance":0,"endPointPosition":{},"entities":[]})",
             R"({"level_distance":0,"entities":[],"groups":[{"group":"a"},{"group":"a"}]})",
             R"({"level_distance":0,"entities":[],"groups":[{"group":"a","entities":[{"id":5}]}]})",
             R"({"level_distance":0,"entities":[],"private":{"referenceReplay":{"replay":"?"}}})",
             R"({"type":"customGame","chunks":[{"id":"a"}]})",
         }) {
        EXPECT_THROW(QuestInfo::Deserialize(document), std::runtime_error) << document;
    }
}

TEST(QuestInfoTest, GrowsStrongerByCheckpoint) {
    const auto quest = QuestInfo::Deserialize(survival);
    struct Case {
        int32_t checkpoint;
        int64_t health, damage;
    };
    // Gains are percentages turned into fixed-point factors and cut off: 10% is 65536 / 10 = 6553.
    // Past the last listed checkpoint, 1, each further one adds powerFactorByDistance, 5% or 3276.
    // The step is cut off before it is multiplied: checkpoint 4 adds 3 * 3276 = 9828, whereas 15%
    // at once would give 9830. Before the first checkpoint there is no gain.
    for (const auto& [checkpoint, health, damage] : {Case{-1, 0, 0},
                                                     {0, 6553, 6553},
                                                     {1, 13107, 65536},
                                                     {2, 13107 + 3276, 65536 + 3276},
                                                     {4, 13107 + 3 * 3276, 65536 + 3 * 3276}}) {
        const auto gain = quest->GainValues(checkpoint);
        EXPECT_EQ(gain.health.RawValue, health) << checkpoint;
        EXPECT_EQ(gain.damage.RawValue, damage) << checkpoint;
    }
    // Without a list the steps count from the start, so checkpoint 1 already has two of them.
    quest->gainCheckpoints.clear();
    EXPECT_EQ(quest->GainValues(1).health.RawValue, 2 * 3276);
}

TEST(QuestInfoTest, ReadsWhatItWrites) {
    for (const auto document : {campaign, bonus, survival, clanBoss}) {
        const auto quest = QuestInfo::Deserialize(document);
        // The first text is compared with the second one, not with the sample, because writing
        // adds defaults and generated ids and orders the keys its own way.
        const std::string written = Json(*quest);
        const auto again = QuestInfo::Deserialize(written);
        EXPECT_EQ(again->GetGameType(), quest->GetGameType());
        // A duration of 0 isn't written, and is read back as the default.
        if (quest->gameDurationSeconds == 0) again->gameDurationSeconds = 0;
        EXPECT_EQ(Json(*again), written);
        // The stored form also contains the values that JSON leaves out.
        again->gameDurationSeconds = quest->gameDurationSeconds;
        EXPECT_EQ(Stored(*again), Stored(*quest));
    }
}

TEST(QuestInfoTest, WritesWhatTheServerShows) {
    QuestInfo quest;
    quest.mapName = "Map";
    quest.heroesLimit = 2;
    quest.usePreCreatedHeroes = quest.useHeroesFromInventory = true;
    quest.debugHeroes.Add(Unit("Knight"));
    // Longer than the eight characters of a short id, so Json() replaces it. The goblin's short id
    // is kept, as the expected text shows.
    quest.debugHeroes[0]->guid = "01234567-89ab-cdef-0123-456789abcdef";
    quest.entities.Add(Unit("Goblin1"));
    quest.gameDurationSeconds = 0;
    quest.referenceReplay = std::make_shared<QuestInfo::ReferenceReplay>();
    // The gold runner must not show up in the written replay, whose hero list stays empty. The
    // empty pool map set below isn't written at all.
    quest.referenceReplay->heroes.Add(Unit("GoldRunner"));
    quest.poolMap.emplace();
    const std::string text = Json(quest);

    // Json() has replaced the long id by a short one, to which other units refer from now on.
    const std::string id = quest.debugHeroes[0]->guid;
    EXPECT_EQ(id.size(), 8u);
    const std::string knight =
        R"([{"n":"Knight","px":0,"py":0,"rx":65536,"ry":0,"l":3,"p":100,"sk":"base","s":0,"g":")" + id +
        R"("}])";
    // The order of the keys is part of the expectation. The squad appears twice, at the top and
    // under "public", and both places must carry the same new id.
    EXPECT_EQ(
        text,
        R"({"questType":"campaign","energy_m":0,"mapName":"Map","heroesLimit":2,"usePrecreatedHeroes":true,)"
        R"("useHeroesFromInventory":true,"condition3Stars":95,"debugHeroes":)" +
            knight + R"(,"public":{"heroesLimit":2,"precreatedHeroes":)" + knight +
            R"(,"requiredHeroes":["Knight"]},"private":{"referenceReplay":{"replay":"","heroes":[]}},)"
            R"("level_distance":0,"entities":[{"n":"Goblin1","px":0,"py":0,"rx":65536,"ry":0,"l":3,"p":100,)"
            R"("sk":"base","s":0,"g":"Goblin1"}],"entitiesInGroups":[]})");
}

TEST(QuestInfoTest, TravelsInASnapshot) {
    for (const auto document : {campaign, bonus, survival, clanBoss}) {
        const auto stored = Stored(*QuestInfo::Deserialize(document));
        QuestInfo restored;
        Restore(restored, stored);
        EXPECT_EQ(Stored(restored), stored);

        // Cuts the snapshot at every seventh length, beginning with no bytes at all. Each cut has
        // to end in a StreamError instead of a half-read level that passes for a whole one.
        for (size_t length = 0; length < stored.size(); length += 7)
            EXPECT_THROW(Restore(restored, std::span(stored).first(length)), base::StreamError) << length;
    }
    // The enemies of an adventure are stored with the battle, not with the level.
    QuestInfo adventure;
    adventure.questType = GameType::adventure;
    const auto empty = Stored(adventure);
    adventure.levelDistance = 5;
    adventure.entities.Add(Unit("Goblin1"));
    EXPECT_EQ(Stored(adventure), empty);

    QuestInfo twice;
    // Storing doesn't check for repeated group names, but restoring does, just as reading JSON
    // does.
    twice.groups = {{"a", {}}, {"a", {}}};
    QuestInfo restored;
    EXPECT_THROW(Restore(restored, Stored(twice)), base::StreamError);
}

TEST(QuestInfoTest, ALevelWithoutAMapStaysWithoutOne) {
    const auto quest = QuestInfo::Deserialize(R"({"level_distance":0,"entities":[]})");
    EXPECT_EQ(quest->mapName, std::nullopt);
    EXPECT_EQ(QuestInfo::Deserialize(Json(*quest))->mapName, std::nullopt);
    QuestInfo restored;
    // Set beforehand, so that the test fails if Restore() skips a missing name instead of clearing
    // the old one.
    restored.mapName = "ForestTower";
    Restore(restored, Stored(*quest));
    EXPECT_EQ(restored.mapName, std::nullopt);
}

TEST(QuestInfoTest, MakesRoomForTheGoldRunner) {
    QuestInfo quest;
    // The gold runner starts at (0, -1), exactly where the knight stands. The archer is out of its
    // way and must keep its place.
    const FPVector2 inTheWay(0, -1), aside(3, 3);
    Configs squad;
    squad.Add(Unit("Knight", inTheWay));
    squad.Add(Unit("Archer", aside));

    const auto heroes = quest.CreateHeroesEntities(squad, 7);
    EXPECT_EQ(Names(heroes), "Knight Archer GoldRunner ");
    EXPECT_FALSE(heroes[0]->IsValidPosition());
    EXPECT_EQ(heroes[1]->position, aside);
    EXPECT_EQ(heroes[2]->position, inTheWay);
    // The squad that the player arranged stays as it was.
    EXPECT_EQ(squad[0]->position, inTheWay);
    // A squad that already contains the gold runner doesn't get a second one.
    EXPECT_EQ(Names(quest.CreateHeroesEntities(heroes, 7)), "Knight Archer GoldRunner ");

    quest.fakeGame = true;
    EXPECT_EQ(Names(quest.CreateHeroesEntities(squad, 7)), "Knight Archer ");
    quest.fakeGame = false;
    quest.questType = GameType::adventure;
    // An adventure leaves the knight where it is, even on the gold runner's spot.
    EXPECT_EQ(quest.CreateHeroesEntities(squad, 7)[0]->position, inTheWay);
    quest.questType = GameType::arena;
    const auto duel = quest.CreateHeroesEntities(squad, 7);
    // An arena adds a gold hero instead of the runner. It takes its level from the second argument
    // and stands at (0, -4), so nobody has to move.
    EXPECT_EQ(Names(duel), "Knight Archer GoldHero ");
    EXPECT_EQ(duel[2]->level, 7);
    EXPECT_EQ(duel[2]->position, FPVector2(0, -4));
}

TEST(QuestInfoTest, ChoosesTheSquad) {
    QuestInfo quest;
    // A fake game adds no gold runner, so the lists below show the choice of heroes alone.
    quest.fakeGame = true;
    for (const char* name : {"Knight", "Rogue", "Archer"}) quest.debugHeroes.Add(Unit(name));
    Configs squad;
    for (const char* name : {"Archer", "Healer", "Knight"}) squad.Add(Unit(name));

    quest.useHeroesFromInventory = true;
    // Of the level's own heroes only those that the player also has take part, in the order of the
    // level: Rogue is missing from the squad, and Healer from the level.
    EXPECT_EQ(Names(quest.CreateHeroesEntities(squad, 0)), "Knight Archer ");
    // With nobody to match, the level's heroes all come, so the battle never starts empty.
    // Pre-created heroes, switched on next, take precedence over the inventory flag, which is
    // still set.
    EXPECT_EQ(Names(quest.CreateHeroesEntities({}, 0)), "Knight Rogue Archer ");
    quest.usePreCreatedHeroes = true;
    EXPECT_EQ(Names(quest.CreateHeroesEntities(squad, 0)), "Knight Rogue Archer ");
}

TEST(QuestInfoTest, DrawsAnArena) {
    EXPECT_EQ(QuestInfo::CreatePvpQuestInfo(ArenaType::ArenaLava)->mapName, "ArenaLava");
    std::set<std::string> maps;
    // Every arena except Random has to turn up within 400 draws. The count comes from the enum, so
    // a new arena that is never drawn makes the test fail.
    for (int i = 0; i < 400; i++) maps.insert(*QuestInfo::CreatePvpQuestInfo(ArenaType::Random)->mapName);
    EXPECT_EQ(maps.size(), base::EnumEntries<ArenaType>.size() - 1);
    EXPECT_FALSE(maps.contains("Random"));
}

TEST(ChunkInfoTest, IsKnownByItsNames) {
    ChunkInfo a;
    a.id = "1", a.chunkName = "a", a.chunkVisual = "Forest";
    const auto copy = a.Clone();
    // Added after cloning, the goblin must not reach the copy. The two chunks still count as equal
    // with equal hash codes, because neither looks at the entities.
    a.entities.Add(Unit("Goblin1"));
    EXPECT_EQ(copy->entities.Count(), 0);
    EXPECT_EQ(a, *copy);
    EXPECT_EQ(a.GetHashCode(), copy->GetHashCode());

    // Chunks are compared by name, then by id, then by look.
    copy->id = "2", copy->chunkVisual = "Elf";
    // The id decides before the look is considered: "1" is less than "2", although "Forest" is
    // greater than "Elf".
    EXPECT_EQ(a.CompareTo(*copy), -1);
    copy->chunkName = "A";
    // The name now outweighs the id. The comparison respects case, and "a" comes after "A".
    EXPECT_EQ(a.CompareTo(*copy), 1);

    // The JSON text gets a new id, while the chunk itself stays without one.
    a.id.clear();
    EXPECT_EQ(Json(a).find(R"("id":"")"), std::string::npos);
    EXPECT_EQ(a.id, "");
}

}  // namespace
}  // namespace battle

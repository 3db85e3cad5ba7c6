/*
 * Checks levels that are strung together from chunks: bonus levels, which GenerateLevel makes
 * whole from a seed, and survival levels, which grow as the squad advances. SurvivalRun builds a
 * survival game from a record and notes placed chunks and warnings, subscribing before Fill and
 * Initialize so that events sent there are noted too. Its March doesn't simulate the whole game:
 * it moves the squad by hand and runs the generator alone. The tests then compare the noted places
 * with chunks of 25 units and checkpoints of 50.
 */
#include <gtest/gtest.h>

#include <set>

#include "battle/Characters.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/StartupGame.h"
#include "battle/modes/bonus/LevelGenerator.h"
#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "battle/modes/survival/SurvivalLevelGeneratorSystem.h"
#include "battle/world/Entities.h"

namespace battle {
namespace {

// Makes a chunk with one enemy at (1, 2) and one grouped enemy. The grouped enemy is alike in
// every chunk, and the tests expect a level to list it once.
std::shared_ptr<ChunkInfo> Chunk(std::string name, std::string visual = "ForestRoad") {
    auto chunk = std::make_shared<ChunkInfo>();
    chunk->id = chunk->chunkName = std::move(name);
    chunk->chunkVisual = std::move(visual);
    auto enemy = std::make_shared<EntityConfig>("Goblin1", 0, "enemy");
    enemy->position = {1, 2};
    chunk->entities.Add(enemy);
    chunk->entitiesInGroups.Add(std::make_shared<EntityConfig>("Goblin1", 0, "grouped"));
    return chunk;
}

TEST(BonusLevelTest, IsStrungTogetherFromItsChunks) {
    const Characters characters;
    QuestInfo level;
    // Two ordinary chunks come before each of the three bonus chunks, so the level has 3 * (2 + 1)
    // = 9, and the chest stands at 2, 5 and 8.
    level.bonusChunksCount = 3;
    level.bonusChunkPeriod = 2;
    level.difficulty = 50;
    level.difficultyByDistance = 10;
    for (const char* name : {"a", "b", "chest"}) level.chunks.Add(Chunk(name));
    level.chunks[2]->isBonusChunk = true;

    const Customlevel made = Constants::GenerateLevel(level, 5);
    ASSERT_EQ(made.generatedChunksNums.Count(), 9);
    for (int32_t i = 0; i < 9; i++) {
        EXPECT_EQ(made.generatedChunksNums[i] == 2, i % 3 == 2) << i;
        // The first chunk lies at 37 and its enemy 2 further on, which gives 39.
        EXPECT_EQ(made.enemiesConfigs[i]->position, FPVector2(1, 39 + 25 * i));
    }
    EXPECT_NE(made.generatedChunksNums[0], made.generatedChunksNums[1]);
    EXPECT_EQ(made.entitiesInGroups.Count(), 1);
    // The same seed has to give the same chunks again.
    EXPECT_EQ(Constants::GenerateLevel(level, 5).generatedChunksNums.ToArray(),
              made.generatedChunksNums.ToArray());
    // Enemies in the first chunk are 1.5 times as strong, and each further chunk adds a tenth of that.
    const EntityConfig plain("Goblin1", 0, "");
    EXPECT_NEAR((made.enemiesConfigs[0]->GetDamageFP(32) / plain.GetDamageFP(32)).AsFloat(), 1.5, 0.01);
    EXPECT_NEAR((made.enemiesConfigs[2]->GetDamageFP(32) / plain.GetDamageFP(32)).AsFloat(), 1.8, 0.01);

    level.chunks.Clear();
    EXPECT_THROW(Constants::GenerateLevel(level, 5), std::invalid_argument);
    level.bonusChunksCount = 2'000'000'000;
    EXPECT_THROW(Constants::GenerateLevel(level, 5), std::invalid_argument);
}

struct SurvivalRun : Characters {
    explicit SurvivalRun(int32_t checkpoint = 0, int32_t moreChunks = 0, int32_t seed = 0) {
        auto level = std::make_shared<QuestInfo>();
        level->questType = GameType::survival;
        level->energyMultiplier = 100;
        level->randomizeChunks = true;
        for (const char* biome : {"Forest", "Snow"}) {
            // Each landscape has a first chunk, two possible last ones and a plain one. LastDanger
            // counts as a last chunk too, so a checkpoint may end in either.
            for (const char* kind : {"First", "Last", "LastDanger", "Base"}) {
                const auto chunk = Chunk(biome + std::string(kind), biome + std::string("Road"));
                chunk->isFirstChunk = kind == std::string("First");
                chunk->isLastChunk = std::string_view(kind).starts_with("Last");
                chunk->isDangerChunk = kind == std::string("LastDanger");
                level->chunks.Add(chunk);
            }
        }
        for (int32_t i = 0; i < moreChunks; i++) level->chunks.Add(Chunk(std::to_string(i)));
        record.questInfo = level;
        record.survivalPart.checkpoint = checkpoint;
        record.survivalPart.battleSeed = 3;
        record.seed = seed;
        game = StartupGame::Create(level);
        game->Subscribe<&SurvivalRun::OnChunk>(this);
        game->Subscribe<&SurvivalRun::OnTrigger>(this);
        StartupGame::Fill(*game, record, false);
        game->Initialize();
    }
    void OnChunk(const PlaceChunkEvent& event) { placed.push_back(event); }
    void OnTrigger(const GameTriggerEvent&) {
        // A warning comes about 55 ahead of the chunk, so this is where the danger should lie.
        warnings.push_back(game->GetSystem<SurvivalDistanceSystem>()->Position.Y + 55);
    }
    // Moves the squad up to this distance, so that the level is generated.
    void March(FP distance) {
        game->GamePlaying = true;
        // The squad advances by 1 at a time, so that it doesn't jump over a place where a chunk or
        // a warning is due.
        for (FP place; place <= distance; place += 1) {
            // The frame and the distance system each hold a position, so both are moved together.
            game->CurrentFrame->SetSquadPosition({0, 0, place});
            game->GetSystem<SurvivalDistanceSystem>()->Position = {0, place};
            game->GetSystem<SurvivalLevelGeneratorSystem>()->Simulate(*game->CurrentFrame);
        }
    }

    ReplayInfo record;
    std::shared_ptr<QuestGame> game;
    std::vector<PlaceChunkEvent> placed;
    // The distances of the dangerous chunks that the warnings announced.
    std::vector<FP> warnings;
};

TEST(SurvivalWayTest, EachCheckpointHasItsLandscape) {
    SurvivalRun run;
    run.March(200);
    ASSERT_EQ(run.placed.size(), 9u);
    for (size_t i = 0; i < run.placed.size(); i++) {
        const PlaceChunkEvent& placed = run.placed[i];
        EXPECT_EQ(placed.position, FPVector2(0, 37 + 25 * static_cast<int>(i)));
        // A checkpoint is two chunks long, a first and a last: chunks 0 and 1 carry the number 1,
        // chunks 2 and 3 the number 2.
        EXPECT_EQ(placed.checkpoint, static_cast<int32_t>(i / 2) + 1);
        EXPECT_EQ(placed.isLastChunk, i % 2 == 1);
        EXPECT_EQ(i % 2 == 0, placed.chunkInfo->isFirstChunk) << i;
        if (i == 0) continue;
        const bool changes = run.placed[i - 1].chunkInfo->chunkVisual != placed.chunkInfo->chunkVisual;
        // The landscape changes with each new checkpoint and not within one.
        EXPECT_EQ(changes, i % 2 == 0) << i;
    }
    // A restored battle shows the last three again.
    run.game->GetSystem<SurvivalLevelGeneratorSystem>()->RestoreVisual();
    EXPECT_EQ(run.placed.size(), 12u);
}

TEST(SurvivalWayTest, ALaterStartStandsWhereTheFirstRunWouldHave) {
    SurvivalRun whole;
    whole.March(200);
    SurvivalRun late(2);
    EXPECT_TRUE(late.placed.empty());
    EXPECT_EQ(late.game->GetSystem<SurvivalLevelGeneratorSystem>()->CurrentCheckpoint(), 2);
    late.March(90);
    ASSERT_GE(late.placed.size(), 4u);
    // Starting at checkpoint 2 skips 2 * 2 = 4 chunks, so chunk 0 here is chunk 4 of the whole
    // run, while the places count from 37 again.
    for (size_t i = 0; i < 4; i++) {
        EXPECT_EQ(late.placed[i].position, FPVector2(0, 37 + 25 * static_cast<int>(i)));
        EXPECT_EQ(late.placed[i].chunkInfo->chunkName, whole.placed[i + 4].chunkInfo->chunkName) << i;
    }
    // Both values lie just outside the range: 0 and 900 are accepted as starts in other tests.
    EXPECT_THROW(SurvivalRun(-1), std::invalid_argument);
    EXPECT_THROW(SurvivalRun(901), std::invalid_argument);
}

TEST(SurvivalWayTest, OnlyDangerAheadIsWarnedOf) {
    for (int32_t seed = 0; seed < 20; seed++) {
        SurvivalRun run(2, 0, seed);
        run.March(100);
        // A run that starts at a checkpoint also has the enemies of the chunk before it, at 112.
        std::vector<FP> places{112};
        for (const PlaceChunkEvent& chunk : run.placed)
            if (chunk.chunkInfo->isDangerChunk) places.push_back(chunk.position.Y);
        // Each warning must have a dangerous chunk within 10 of the announced distance.
        for (const FP warned : run.warnings) {
            EXPECT_TRUE(
                std::ranges::any_of(places, [&](FP place) { return FPMath::Abs(place - warned) < 10; }))
                << seed << ", at " << warned.AsInt();
        }
    }
}

TEST(SurvivalWayTest, GoesOnHoweverFar) {
    SurvivalRun run(900);
    GameFrame& frame = *run.game->CurrentFrame;
    const auto way = run.game->GetSystem<SurvivalDistanceSystem>();
    const auto hero = std::make_shared<EntityConfig>("Knight", 0, "knight");
    hero->position = {0, 46400};
    const auto unit = frame.CreateEntity(hero, frame.AllegianceData.PlayerController, {});
    // The hero is created by hand, without a Play command, so it has to be added to the list of
    // heroes here as well.
    frame.Heroes.Add(unit->entity.entityRef);
    way->Simulate(frame);
    // The 900 skipped checkpoints count for 50 each, which makes 45000, and the hero's 46400 less
    // 25 is added: 91375.
    EXPECT_EQ(way->CurrentDistanceInt(), 900 * 50 + 46400 - 25);

    // The number of chunks is refused even for a start at checkpoint 0, where nothing has to be
    // skipped.
    EXPECT_THROW(SurvivalRun(0, 1000), std::invalid_argument) << "a late start would take seconds";
}

TEST(SurvivalWayTest, TheGroupsNearTheSquadAreKnown) {
    SurvivalRun run;
    run.March(100);
    // The march has placed several chunks by now, and the list in the quest info still holds their
    // common grouped enemy once.
    EXPECT_EQ(run.game->QuestInfo->entitiesInGroups.Count(), 1);
}

}  // namespace
}  // namespace battle

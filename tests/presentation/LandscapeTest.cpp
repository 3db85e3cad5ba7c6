/*
 * Lays landscape for small battles made by hand and reads it back from the scene as sorted places
 * along z. The systems are driven by GameStart or by events sent to the battle, and the tests then
 * compare whole lists of places, so a piece too many shows up just like a gap. Objects in pools
 * are counted while they are active, because a released piece stays in the scene. The gates are
 * judged by the state of their animators instead.
 */
#include "battle/modes/survival/SurvivalDistanceSystem.h"
#include "engine/animation/Animator.h"
#include "engine/scene/Scene.h"
#include "presentation/Stage.h"
#include "presentation/landscape/CommonEnvironmentSystem.h"
#include "presentation/landscape/CustomGameEnvironmentSystem.h"
#include "presentation/landscape/LevelBlock.h"
#include "presentation/landscape/SurvivalEnvironmentSystem.h"

namespace presentation {
namespace {

using battle::BiomeType;

std::shared_ptr<battle::ChunkInfo> Chunk(std::string visual) {
    auto chunk = std::make_shared<battle::ChunkInfo>();
    chunk->chunkVisual = std::move(visual);
    return chunk;
}

// Returns where the objects below a parent stand along the way, the nearest first.
std::vector<float> PlacesBelow(std::string_view parent) {
    // Inactive children count here too, unlike in PlacesOf. If no root has this name, the list is
    // empty.
    std::vector<float> places;
    for (const auto& root : engine::Engine::Get().scenes.GetLast().GetRoots()) {
        if (root->name != parent) continue;
        for (const auto& child : root->GetChildren()) places.push_back(child->GetTransform().GetPosition().z);
    }
    // Sorting keeps the comparison independent of the order in which the children were added. Two
    // pieces in one place remain two entries.
    std::ranges::sort(places);
    return places;
}

TEST(LevelBlockTest, TheLookOfChunksTellsTheirBiome) {
    using LevelBlock::GetBiomeByChunkName;
    EXPECT_EQ(GetBiomeByChunkName("SandRoad2"), BiomeType::Sand);
    EXPECT_EQ(GetBiomeByChunkName("OldSandRoad"), BiomeType::Forest)
        << "only the beginning of the name counts";

    // The first chunk whose name begins with a known biome decides: OldLavaRoad is passed over,
    // LavaRoad gives Lava, and SnowRoad comes too late. An empty list or one without such a name
    // gives Forest. A name beginning with None ends the search as well, so the ElfRoad behind it
    // has no effect, whereas behind SwampRoad it has.
    const std::pair<std::vector<const char*>, BiomeType> cases[] = {
        {{}, BiomeType::Forest},
        {{"Road", "Bridge"}, BiomeType::Forest},
        {{"OldLavaRoad", "LavaRoad", "SnowRoad"}, BiomeType::Lava},
        {{"SwampRoad", "ElfRoad", "Road"}, BiomeType::Elf},
        {{"NoneRoad", "None", "ElfRoad"}, BiomeType::Forest},
    };
    for (const auto& [visuals, biome] : cases) {
        battle::FastList<std::shared_ptr<battle::ChunkInfo>> chunks;
        for (const char* visual : visuals) chunks.Add(Chunk(visual));
        EXPECT_EQ(GetBiomeByChunkName(chunks), biome) << testing::PrintToString(visuals);
    }
    EXPECT_EQ(LevelBlock::GetLast0Name(BiomeType::Cave), "CB_Module_6");
    // None has no gates of its own and falls back to those of the forest.
    EXPECT_EQ(LevelBlock::GetStart1Name(BiomeType::None), "ForestGate3");
}

// Registers the pieces of road as bare pool entities, since the tests look at nothing but their
// place and whether they are active.
struct LandscapeTest : Stage {
    LandscapeTest() {
        for (const char* name : {"ForestGate2Closed", "ForestGate3", "ForestGate1Closed", "ForestRoad1",
                                 "ForestRoad2", "ElfGate2Closed", "ElfGate3", "Mine"})
            Add(std::string("Environment/") + name, R"({ "PoolEntity": {} })");
    }
    // Returns where the active objects of these pools stand now.
    std::vector<float> PlacesOf(std::initializer_list<std::string_view> names) const {
        // The pools are direct children of a root and carry the name of the piece without its
        // folder. A name without a pool adds nothing, so an empty list means that no such piece is
        // in use.
        std::vector<float> places;
        for (const auto& root : engine::Engine::Get().scenes.GetLast().GetRoots())
            for (const std::string_view name : names)
                if (const auto* pool = root->FindChild(name))
                    for (const auto& object : pool->GetChildren())
                        if (object->IsActive()) places.push_back(object->GetTransform().GetPosition().z);
        std::ranges::sort(places);
        return places;
    }
};

TEST_F(LandscapeTest, ABonusTrackIsLaidWhole) {
    const auto track = std::make_shared<CustomGameEnvironmentSystem>();
    battle::Customlevel level;
    // These numbers are indices into the chunks of the quest, which are added further down: 1 is
    // ForestRoad2 and 0 is ForestRoad1.
    for (const int32_t number : {1, 0, 7, 1}) level.generatedChunksNums.Add(number);
    const auto storage = std::make_shared<battle::CustomLevelStorageSystem>(level);
    battle::TestBattle bonus({track, storage});
    EXPECT_TRUE(PlacesBelow("Container").empty());
    track->GameStart(bonus.frame);
    EXPECT_TRUE(PlacesBelow("Container").empty()) << "the level has no chunks";

    for (const char* visual : {"ForestRoad1", "ForestRoad2"}) bonus.game.QuestInfo->chunks.Add(Chunk(visual));
    // The second start must not lay the track again, or each place would be listed twice. The
    // earlier start without chunks must not count as the one that laid it.
    for (int i = 0; i < 2; i++) track->GameStart(bonus.frame);
    // There is no chunk 7, which leaves a gap.
    EXPECT_EQ(PlacesBelow("Container"), (std::vector<float>{-13, 12, 37, 62, 112, 137}));

    bonus.game.Destroy();
    engine.Step(0.1f);
    EXPECT_TRUE(PlacesBelow("Container").empty());
}

TEST_F(LandscapeTest, ASurvivalTrackFollowsTheSquad) {
    for (const char* name : {"LevelSeparator", "RollbackLevelSeparator", "FinishFlag"})
        Add(std::string("Pool/") + name, R"({ "PoolEntity": {} })");
    battle::SurvivalInfo info;
    info.checkpointsInfo.resize(3);
    for (int32_t i = 0; i < 3; i++) info.checkpointsInfo[static_cast<size_t>(i)].index = i;
    // The rollback flag selects the other separator, which the last checkpoint below must show.
    info.checkpointsInfo[2].rollback = true;
    const auto track = std::make_shared<SurvivalEnvironmentSystem>();
    battle::TestBattle run({pools, track, std::make_shared<battle::SurvivalDistanceSystem>(0, info)});

    // Covers the gates of both biomes, so a forest gate laid by mistake on an elf track would
    // appear as an extra place.
    const auto stretches = [&] {
        return PlacesOf(
            {"ForestGate2Closed", "ForestGate3", "ElfGate2Closed", "ElfGate3", "ForestRoad1", "Mine"});
    };
    run.game.Send(battle::PlaceStartChunkEvent{"ElfRoad1", "", "Mine"});
    EXPECT_EQ(PlacesOf({"ElfGate2Closed"}), std::vector<float>{-13});
    EXPECT_EQ(PlacesOf({"Mine"}), std::vector<float>{12}) << "the given name replaces the biome's";
    // A separator stands half a piece beyond the middle of its stretch: 12 + 12.5 = 24.5. The same
    // sum gives 49.5 and 99.5 below.
    EXPECT_EQ(PlacesOf({"LevelSeparator"}), std::vector<float>{24.5f});

    const auto place = [&](int z, bool isLast, int32_t checkpoint) {
        run.game.Send(battle::PlaceChunkEvent{Chunk("ForestRoad1"), {0, z}, isLast, checkpoint});
    };
    // An event without a chunk must be ignored. A piece laid for it would appear in the next list.
    run.game.Send(battle::PlaceChunkEvent{});
    place(37, true, 1);
    EXPECT_EQ(stretches(), (std::vector<float>{-13, 12, 37}));
    // Three stretches stay on the track, so laying 62 releases the one at -13. This stretch isn't
    // the last before its checkpoint and therefore brings no separator.
    place(62, false, 1);
    EXPECT_EQ(stretches(), (std::vector<float>{12, 37, 62}));
    EXPECT_EQ(PlacesOf({"LevelSeparator"}), (std::vector<float>{24.5f, 49.5f}));
    place(87, true, 2);
    // With the stretch at 12, its separator at 24.5 has gone back to the pool too.
    EXPECT_EQ(PlacesOf({"LevelSeparator"}), std::vector<float>{49.5f});
    EXPECT_EQ(PlacesOf({"RollbackLevelSeparator"}), std::vector<float>{99.5f});

    run.game.Destroy();
    engine.Step(0.1f);
    EXPECT_TRUE(stretches().empty());
}

TEST_F(LandscapeTest, GatesOpenForTheSquad) {
    // None of the states has a transition, so a gate leaves Default only if code plays another
    // state.
    Add("Gate",
        R"({ "StateMachine": { "layers": { "Base": { "Default": {}, "Open": {}, "Opened": {} } } } })");
    Add("Environment/Gates", R"({ "children": {
        "Start": { "GateEntity": {}, "Animator": { "machine": "Gate" } },
        "End": { "position": [0, 0, 10], "GateEntity": { "currentGate": "EndGate" }, "Animator": { "machine": "Gate" } } } })");
    auto& gates = engine::Instantiate(engine.resources.Load<engine::SceneObject>("Environment/Gates"));
    const auto stateOf = [&](const char* gate) {
        return gates.FindChild(gate)->FindComponent<engine::Animator>()->GetState().name;
    };
    const auto environment = std::make_shared<CommonEnvironmentSystem>();
    battle::TestBattle level({environment});
    level.frame.SetSquadPosition({0, 0, -1});
    // More than a second passes without PlayGameEvent, to show that time alone opens no gate.
    Show(60, 0.02f);
    EXPECT_EQ(stateOf("Start"), "Default");
    EXPECT_EQ(stateOf("End"), "Default");
    level.game.Send(battle::PlayGameEvent{});
    // The gate at the end is now 10 ahead of the squad. The one at the start must react without a
    // frame being shown, while the other is checked after some frames.
    level.frame.SetSquadPosition({0, 0, 0});
    EXPECT_EQ(stateOf("Start"), "Open");
    Show(60, 0.02f);
    EXPECT_EQ(stateOf("End"), "Open") << "the gate opens at this distance";
    level.game.Destroy();

    // In a restored battle, some parts of the track are created after play has begun.
    battle::TestBattle restored({std::make_shared<CommonEnvironmentSystem>()});
    // This has to be set before the event is sent, because the gate is checked straight after it,
    // with no frame between. It must skip Open and be in its final state.
    restored.game.Restored = true;
    auto& late = engine::Instantiate(engine.resources.Load<engine::SceneObject>("Environment/Gates"));
    restored.game.Send(ChunkCreatedEvent{&late});
    // The helper above is bound to the first pair of gates, so the second pair is asked directly.
    EXPECT_EQ(late.FindChild("Start")->FindComponent<engine::Animator>()->GetState().name, "Opened");
    // The gate at the end was already open when the battle was interrupted in front of it.
    Show(1);
    EXPECT_EQ(late.FindChild("End")->FindComponent<engine::Animator>()->GetState().name, "Opened");
    restored.game.Destroy();
}

}  // namespace
}  // namespace presentation

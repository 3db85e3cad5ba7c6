#include "battle/ai/AiFactory.h"

#include <algorithm>

#include "battle/ai/AI.h"
#include "battle/ai/leaves/BasicLeaves.h"
#include "battle/world/GameFrame.h"

namespace battle::AiFactory {
namespace {

constexpr Choice heroes[] = {
    {int32_t(HeroEnum::Knight), AI::KnightBTree},
    {int32_t(HeroEnum::Axeman), AI::AxemanBTree},
    {int32_t(HeroEnum::Rogue), AI::RogueBTree},
    {int32_t(HeroEnum::Fire_Mage), AI::FireMageBTree},
    {int32_t(HeroEnum::Arbalester), AI::ArbalesterBTree},
    {int32_t(HeroEnum::Archer), AI::ArcherBTree},
    {int32_t(HeroEnum::Frost_Mage), AI::FrostMageBTree},
    {int32_t(HeroEnum::Healer), AI::HealerBTree},
    {int32_t(HeroEnum::GoldHero), AI::GoldHeroBTree},
    {int32_t(HeroEnum::GoldRunner), AI::GoldRunnerBTree},
    {int32_t(HeroEnum::Santa), AI::SantaBTree},
    {int32_t(HeroEnum::Snowman), AI::SantaBTree},
    {int32_t(HeroEnum::SuccubChan), AI::SuccubChanBTree},
};

constexpr Choice mobs[] = {
    {0, AI::GetMeleeAttackOnMoveTree},
    {1, AI::GetRangeAttackTree},
    {2, AI::GetMeleeGoldRunnerAttackTree},
    {3, AI::GetRetreatedRangeAttackTree},
    {4, AI::GetMeleeAttackOnPlaceTree},
    {5, "GetSimpleDragonBehaviourTree"},
    {6, AI::GetRangeAttackOnPlaceTree},
    {7, "GetGoblinRiderRangeAttackTree"},
    {8, AI::GetSmallGolemBt},
    {9, "GetBigGolemBt"},
    {10, "GetGenieBt"},
    {11, "GetGoblinPlaneBt"},
    {13, AI::GetBarrelBt},
    {14, "GetGoblinShamanBt"},
    {15, "GetGoblinSuicideBt"},
    {16, "GetRedDragonTree"},
    {17, "GetGreenDragonTree"},
    {18, "GetBlueDragonTree"},
    {19, "GetBossGolemBt"},
    {20, "GetGenieBossBt"},
    {21, "GetOgreBoss1Bt"},
    {22, "GetOgreBoss3Bt"},
    {23, AI::GetFrogWarriorTreeNode},
    {24, "GetSwampSwordManTreeNode"},
    {25, "GetSwampSpearMan0TreeNode"},
    {26, "GetFrogMaskAttackTree"},
    {27, "GetFrogShamanAttackTree"},
    {28, "GetSwampSpiderTree"},
    {29, "GetSwampBeetleTree"},
    {30, "GetSwampMonsterTree"},
    {31, "GetSwampSpearMan1TreeNode"},
    {32, "GetDarkKnightTree"},
    {33, AI::BurningPuddleTree},
    {34, "ScofferTree"},
    {35, "LavaWyvernTree"},
    {36, "GetSuccubusAttackTree"},
    {37, "GetSnowGoblin1Tree"},
    {38, "GetSnowWyvernRangeAttackTree"},
    {39, "GetSnowGoblin2Tree"},
    {40, "GetCorpseTree"},
    {41, "GetSnowShamanTree"},
    {42, "GetSnowTrollTree"},
    {43, "GetSnowballTree"},
    {44, "GetYetiTree"},
    {45, "GetRavagerTree"},
    {46, "GetPortalTree"},
    {47, AI::FireVortexTree},
    {48, AI::FrostWallTree},
    {49, AI::DamageWaveTree},
    {50, "GetKelgonBossTree"},
    {51, AI::TriggerTree},
    {52, "FireSphereTree"},
    {53, "BossFireSphereTree"},
    {54, "GetLavaGolemBossTree"},
    {291, "GetSwampBeetleTreeV1"},
    {1000, AI::Dummy0Tree},
    {1001, AI::Dummy01Tree},
};

bool HasHeroTree(const EntityConfig& config) {
    return HeroUtils::IsHero(config) || HeroUtils::IsPet(config) || HeroUtils::IsGoldStaff(config);
}

// Null for a number without a tree.
const Choice* Find(std::span<const Choice> choices, int32_t number) {
    const auto found = std::ranges::find(choices, number, &Choice::number);
    return found == choices.end() ? nullptr : &*found;
}

const Choice* FindHero(const Tables& from, const EntityConfig& config) {
    // The classes have the numbers of the first race; each pet has a tree of its own.
    const bool pet = HeroUtils::IsPet(config);
    return Find(from.heroes, pet ? int32_t(config.HeroType()) : int32_t(config.HeroClass()));
}

const Choice* FindMob(const Tables& from, const EntityConfig& config) {
    return Find(from.mobs, config.GetAiType());
}

std::unique_ptr<BehaviourTree> Build(GameFrame& frame, const EntityRef& entityRef, const Choice* choice) {
    const Builder* build = choice ? std::get_if<Builder>(&choice->tree) : nullptr;
    return std::make_unique<BehaviourTree>(build ? (*build)(frame, entityRef)
                                                 : std::make_unique<AI_DoNothing>(frame, entityRef));
}

}  // namespace

constinit const Tables tables{heroes, mobs};

std::unique_ptr<BehaviourTree> CreateAi(GameFrame& frame, const EntityRef& entityRef,
                                        const EntityConfig& config) {
    return HasHeroTree(config) ? CreateHeroBehaviourTree(frame, entityRef, config)
                               : CreateMobBehaviourTree(frame, entityRef, config);
}

std::unique_ptr<BehaviourTree> CreateHeroBehaviourTree(GameFrame& frame, const EntityRef& entityRef,
                                                       const EntityConfig& config) {
    return Build(frame, entityRef, FindHero(frame.AiTables, config));
}

std::unique_ptr<BehaviourTree> CreateMobBehaviourTree(GameFrame& frame, const EntityRef& entityRef,
                                                      const EntityConfig& config) {
    return Build(frame, entityRef, FindMob(frame.AiTables, config));
}

std::string_view FindMissingTree(const Tables& from, const EntityConfig& config) {
    const Choice* choice = HasHeroTree(config) ? FindHero(from, config) : FindMob(from, config);
    const std::string_view* name = choice ? std::get_if<std::string_view>(&choice->tree) : nullptr;
    return name ? *name : std::string_view();
}

}  // namespace battle::AiFactory

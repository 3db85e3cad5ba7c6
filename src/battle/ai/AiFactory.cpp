#include "battle/ai/AiFactory.h"

#include <algorithm>

#include "battle/ai/AI.h"
#include "battle/ai/leaves/BasicLeaves.h"
#include "battle/world/GameFrame.h"

namespace battle::AiFactory {
namespace {

constexpr HeroChoice heroes[] = {
    {HeroEnum::Knight, AI::KnightBTree},         {HeroEnum::Axeman, AI::AxemanBTree},
    {HeroEnum::Rogue, AI::RogueBTree},           {HeroEnum::Fire_Mage, AI::FireMageBTree},
    {HeroEnum::Arbalester, AI::ArbalesterBTree}, {HeroEnum::Archer, AI::ArcherBTree},
    {HeroEnum::Frost_Mage, AI::FrostMageBTree},  {HeroEnum::Healer, AI::HealerBTree},
    {HeroEnum::GoldHero, AI::GoldHeroBTree},     {HeroEnum::GoldRunner, AI::GoldRunnerBTree},
    {HeroEnum::Santa, AI::SantaBTree},           {HeroEnum::Snowman, AI::SantaBTree},
    {HeroEnum::SuccubChan, AI::SuccubChanBTree},
};

constexpr MobChoice mobs[] = {
    {AiType::MeleeOnMove, AI::GetMeleeAttackOnMoveTree},
    {AiType::Range, AI::GetRangeAttackTree},
    {AiType::GoldThief, AI::GetMeleeGoldRunnerAttackTree},
    {AiType::RetreatingRange, AI::GetRetreatedRangeAttackTree},
    {AiType::MeleeOnPlace, AI::GetMeleeAttackOnPlaceTree},
    {AiType::SimpleDragon, "GetSimpleDragonBehaviourTree"},
    {AiType::RangeOnPlace, AI::GetRangeAttackOnPlaceTree},
    {AiType::GoblinRider, "GetGoblinRiderRangeAttackTree"},
    {AiType::SmallGolem, AI::GetSmallGolemBt},
    {AiType::BigGolem, AI::GetBigGolemBt},
    {AiType::Genie, "GetGenieBt"},
    {AiType::GoblinPlane, "GetGoblinPlaneBt"},
    {AiType::Barrel, AI::GetBarrelBt},
    {AiType::GoblinShaman, AI::GetGoblinShamanBt},
    {AiType::GoblinSuicide, "GetGoblinSuicideBt"},
    {AiType::RedDragon, "GetRedDragonTree"},
    {AiType::GreenDragon, "GetGreenDragonTree"},
    {AiType::BlueDragon, "GetBlueDragonTree"},
    {AiType::BossGolem, AI::GetBossGolemBt},
    {AiType::GenieBoss, "GetGenieBossBt"},
    {AiType::OgreBoss1, AI::GetOgreBoss1Bt},
    {AiType::OgreBoss3, AI::GetOgreBoss3Bt},
    {AiType::FrogWarrior, AI::GetFrogWarriorTreeNode},
    {AiType::SwampSwordMan, "GetSwampSwordManTreeNode"},
    {AiType::SwampSpearMan0, "GetSwampSpearMan0TreeNode"},
    {AiType::FrogMask, "GetFrogMaskAttackTree"},
    {AiType::FrogShaman, "GetFrogShamanAttackTree"},
    {AiType::SwampSpider, "GetSwampSpiderTree"},
    {AiType::SwampBeetle, "GetSwampBeetleTree"},
    {AiType::SwampMonster, AI::GetSwampMonsterTree},
    {AiType::SwampSpearMan1, "GetSwampSpearMan1TreeNode"},
    {AiType::DarkKnight, "GetDarkKnightTree"},
    {AiType::BurningPuddle, AI::BurningPuddleTree},
    {AiType::Scoffer, "ScofferTree"},
    {AiType::LavaWyvern, AI::LavaWyvernTree},
    {AiType::Succubus, "GetSuccubusAttackTree"},
    {AiType::SnowGoblin1, "GetSnowGoblin1Tree"},
    {AiType::SnowWyvern, "GetSnowWyvernRangeAttackTree"},
    {AiType::SnowGoblin2, "GetSnowGoblin2Tree"},
    {AiType::Corpse, "GetCorpseTree"},
    {AiType::SnowShaman, "GetSnowShamanTree"},
    {AiType::SnowTroll, "GetSnowTrollTree"},
    {AiType::Snowball, "GetSnowballTree"},
    {AiType::Yeti, AI::GetYetiTree},
    {AiType::Ravager, AI::GetRavagerTree},
    {AiType::Portal, "GetPortalTree"},
    {AiType::FireVortex, AI::FireVortexTree},
    {AiType::FrostWall, AI::FrostWallTree},
    {AiType::DamageWave, AI::DamageWaveTree},
    {AiType::Kelgon, "GetKelgonBossTree"},
    {AiType::Trigger, AI::TriggerTree},
    {AiType::FireSphere, "FireSphereTree"},
    {AiType::BossFireSphere, "BossFireSphereTree"},
    {AiType::LavaGolemBoss, AI::GetLavaGolemBossTree},
    {AiType::CirclingBeetle, "GetSwampBeetleTreeV1"},
    {AiType::Idle, AI::Dummy0Tree},
    {AiType::Dummy, AI::Dummy01Tree},
};

bool HasHeroTree(const EntityConfig& config) {
    return HeroUtils::IsHero(config) || HeroUtils::IsPet(config) || HeroUtils::IsGoldStaff(config);
}

// Null for a kind without a tree.
template <class Kind>
const TreeOrName* Find(std::span<const Choice<Kind>> choices, Kind kind) {
    const auto found = std::ranges::find(choices, kind, &Choice<Kind>::kind);
    return found == choices.end() ? nullptr : &found->tree;
}

const TreeOrName* FindHero(const Tables& from, const EntityConfig& config) {
    // The classes have the numbers of the first race; each pet has a tree of its own.
    const bool pet = HeroUtils::IsPet(config);
    return Find(from.heroes, pet ? config.HeroType() : static_cast<HeroEnum>(config.HeroClass()));
}

const TreeOrName* FindMob(const Tables& from, const EntityConfig& config) {
    return Find(from.mobs, config.GetAiType());
}

std::unique_ptr<BehaviourTree> Build(GameFrame& frame, const EntityRef& entityRef, const TreeOrName* tree) {
    const Builder* build = tree ? std::get_if<Builder>(tree) : nullptr;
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
    const TreeOrName* tree = HasHeroTree(config) ? FindHero(from, config) : FindMob(from, config);
    const std::string_view* name = tree ? std::get_if<std::string_view>(tree) : nullptr;
    return name ? *name : std::string_view();
}

}  // namespace battle::AiFactory

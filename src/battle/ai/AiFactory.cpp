/*
 * Turns a unit's configuration into a BehaviourTree. CreateAi first decides between the hero and
 * the mob path, each path derives a key from the configuration, and Build searches a table for
 * that key and calls the builder found there. The default tables are the two arrays below, but the
 * lookups read frame.AiTables, so the frame decides which rows count. Nothing is cached: each call
 * builds a new tree, owned by the caller.
 */
#include "battle/ai/AiFactory.h"

#include <algorithm>

#include "battle/ai/AI.h"
#include "battle/ai/AiType.h"
#include "battle/ai/leaves/BasicLeaves.h"
#include "battle/world/GameFrame.h"

namespace battle::AiFactory {
namespace {

// Build takes the first row that matches, so the order of the rows doesn't matter while each kind
// appears once. Santa and Snowman share a builder.
constexpr HeroChoice heroes[] = {
    {HeroEnum::Knight, AI::KnightBTree},         {HeroEnum::Axeman, AI::AxemanBTree},
    {HeroEnum::Rogue, AI::RogueBTree},           {HeroEnum::Fire_Mage, AI::FireMageBTree},
    {HeroEnum::Arbalester, AI::ArbalesterBTree}, {HeroEnum::Archer, AI::ArcherBTree},
    {HeroEnum::Frost_Mage, AI::FrostMageBTree},  {HeroEnum::Healer, AI::HealerBTree},
    {HeroEnum::GoldHero, AI::GoldHeroBTree},     {HeroEnum::GoldRunner, AI::GoldRunnerBTree},
    {HeroEnum::Santa, AI::SantaBTree},           {HeroEnum::Snowman, AI::SantaBTree},
    {HeroEnum::SuccubChan, AI::SuccubChanBTree},
};

// Every AiType except Nothing has a row here. A value added to AiType without a row still
// compiles, and its units get AI_DoNothing.
constexpr MobChoice mobs[] = {
    {AiType::MeleeOnMove, AI::GetMeleeAttackOnMoveTree},
    {AiType::Range, AI::GetRangeAttackTree},
    {AiType::GoldThief, AI::GetMeleeGoldRunnerAttackTree},
    {AiType::RetreatingRange, AI::GetRetreatedRangeAttackTree},
    {AiType::MeleeOnPlace, AI::GetMeleeAttackOnPlaceTree},
    {AiType::SimpleDragon, AI::GetSimpleDragonBehaviourTree},
    {AiType::RangeOnPlace, AI::GetRangeAttackOnPlaceTree},
    {AiType::GoblinRider, AI::GetGoblinRiderRangeAttackTree},
    {AiType::SmallGolem, AI::GetSmallGolemBt},
    {AiType::BigGolem, AI::GetBigGolemBt},
    {AiType::Genie, AI::GetGenieBt},
    {AiType::GoblinPlane, AI::GetGoblinPlaneBt},
    {AiType::Barrel, AI::GetBarrelBt},
    {AiType::GoblinShaman, AI::GetGoblinShamanBt},
    {AiType::GoblinSuicide, AI::GetGoblinSuicideBt},
    {AiType::RedDragon, AI::GetRedDragonTree},
    {AiType::GreenDragon, AI::GetGreenDragonTree},
    {AiType::BlueDragon, AI::GetBlueDragonTree},
    {AiType::BossGolem, AI::GetBossGolemBt},
    {AiType::GenieBoss, AI::GetGenieBossBt},
    {AiType::OgreBoss1, AI::GetOgreBoss1Bt},
    {AiType::OgreBoss3, AI::GetOgreBoss3Bt},
    {AiType::FrogWarrior, AI::GetFrogWarriorTreeNode},
    {AiType::SwampSwordMan, AI::GetSwampSwordManTreeNode},
    {AiType::SwampSpearMan0, AI::GetSwampSpearMan0TreeNode},
    {AiType::FrogMask, AI::GetFrogMaskAttackTree},
    {AiType::FrogShaman, AI::GetFrogShamanAttackTree},
    {AiType::SwampSpider, AI::GetSwampSpiderTree},
    {AiType::SwampBeetle, AI::GetSwampBeetleTree},
    {AiType::SwampMonster, AI::GetSwampMonsterTree},
    {AiType::SwampSpearMan1, AI::GetSwampSpearMan1TreeNode},
    {AiType::DarkKnight, AI::GetDarkKnightTree},
    {AiType::BurningPuddle, AI::BurningPuddleTree},
    {AiType::Scoffer, AI::ScofferTree},
    {AiType::LavaWyvern, AI::LavaWyvernTree},
    {AiType::Succubus, AI::GetSuccubusAttackTree},
    {AiType::SnowGoblin1, AI::GetSnowGoblin1Tree},
    {AiType::SnowWyvern, AI::GetSnowWyvernRangeAttackTree},
    {AiType::SnowGoblin2, AI::GetSnowGoblin2Tree},
    {AiType::Corpse, AI::GetCorpseTree},
    {AiType::SnowShaman, AI::GetSnowShamanTree},
    {AiType::SnowTroll, AI::GetSnowTrollTree},
    {AiType::Snowball, AI::GetSnowballTree},
    {AiType::Yeti, AI::GetYetiTree},
    {AiType::Ravager, AI::GetRavagerTree},
    {AiType::Portal, AI::GetPortalTree},
    {AiType::FireVortex, AI::FireVortexTree},
    {AiType::FrostWall, AI::FrostWallTree},
    {AiType::DamageWave, AI::DamageWaveTree},
    {AiType::Kelgon, AI::GetKelgonBossTree},
    {AiType::Trigger, AI::TriggerTree},
    {AiType::FireSphere, AI::FireSphereTree},
    {AiType::BossFireSphere, AI::BossFireSphereTree},
    {AiType::LavaGolemBoss, AI::GetLavaGolemBossTree},
    {AiType::CirclingBeetle, AI::GetSwampBeetleTreeV1},
    {AiType::Idle, AI::Dummy0Tree},
    {AiType::Dummy, AI::Dummy01Tree},
};

// Pets and gold staff go with the heroes because their trees are listed by HeroEnum; the mob path,
// which looks at GetAiType(), isn't used for them.
bool HasHeroTree(const EntityConfig& config) {
    return HeroUtils::IsHero(config) || HeroUtils::IsPet(config) || HeroUtils::IsGoldStaff(config);
}

template <class Kind>
std::unique_ptr<BehaviourTree> Build(std::span<const Choice<Kind>> choices, Kind kind, GameFrame& frame,
                                     const EntityRef& entityRef) {
    // Compares only the kind member of each row, through the projection.
    const auto choice = std::ranges::find(choices, kind, &Choice<Kind>::kind);
    // A missing row isn't an error: the unit gets a tree whose only node, AI_DoNothing, sends
    // StopTurnEvent and stays running.
    if (choice == choices.end())
        return std::make_unique<BehaviourTree>(std::make_unique<AI_DoNothing>(frame, entityRef));
    return std::make_unique<BehaviourTree>(choice->tree(frame, entityRef));
}

}  // namespace

// Constant initialization lets static initializers in other files use the tables already. The
// spans don't own their rows, so the arrays behind them must have static lifetime, as they do
// here.
constinit const Tables tables{heroes, mobs};

std::unique_ptr<BehaviourTree> CreateAi(GameFrame& frame, const EntityRef& entityRef,
                                        const EntityConfig& config) {
    return HasHeroTree(config) ? CreateHeroBehaviourTree(frame, entityRef, config)
                               : CreateMobBehaviourTree(frame, entityRef, config);
}

std::unique_ptr<BehaviourTree> CreateHeroBehaviourTree(GameFrame& frame, const EntityRef& entityRef,
                                                       const EntityConfig& config) {
    // Pets have trees of their own, heroes one per class. A class has the number of its first-race hero.
    const bool pet = HeroUtils::IsPet(config);
    // Only pets are looked up by HeroType(). A hero of any race uses the number of its class, so
    // one whose HeroClass() equals HeroEnum::Knight gets KnightBTree; gold staff that aren't pets
    // go the same way.
    const HeroEnum kind = pet ? config.HeroType() : static_cast<HeroEnum>(config.HeroClass());
    return Build(frame.AiTables.heroes, kind, frame, entityRef);
}

std::unique_ptr<BehaviourTree> CreateMobBehaviourTree(GameFrame& frame, const EntityRef& entityRef,
                                                      const EntityConfig& config) {
    // GetAiType() is the key as it stands; AiType::Nothing finds no row in the default table and
    // so ends in the fallback of Build.
    return Build(frame.AiTables.mobs, config.GetAiType(), frame, entityRef);
}

}  // namespace battle::AiFactory

#include "Trial.h"

#include <algorithm>

#include "battle/combat/EffectsExtension.h"

using namespace battle;

namespace {

constexpr std::string_view subjectId = "subject";
constexpr int32_t maxSteps = 1500;
// Steps to go on after the unit's death, because it may still burst or leave something behind.
constexpr int32_t aftermath = 100;

std::shared_ptr<EntityConfig> Unit(std::string_view kind, const FPVector2& place, std::string_view id) {
    auto unit = std::make_shared<EntityConfig>(kind, 0, id);
    unit->position = place;
    return unit;
}

std::shared_ptr<EntityConfig> Mob(std::string_view kind, const FPVector2& place,
                                  std::string_view id = "mob") {
    auto mob = Unit(kind, place, id);
    mob->rotation = {-1, 0};
    // Mobs can't find gold here, so that only the subject steals any.
    mob->SetCustomValue(Parameter::scan_distance, FP(0));
    return mob;
}

bool WalksWithSquad(std::string_view kind) { return HeroUtils::ParseType(kind) != HeroEnum::Unknown; }

std::shared_ptr<TriggerData> SummonAt(TriggerHandleEvent event, std::string_view id) {
    auto trigger = std::make_shared<TimeTriggerData>();
    trigger->id = id;
    trigger->triggerHandleEvent = event;
    trigger->triggerActionType = TriggerActionType::SpawnByEntity;
    trigger->groups.Add("g1");
    trigger->delay = 32;
    return trigger;
}

// Adds the subject, two goblins beside it, and groups that can be summoned.
void AddSubject(QuestInfo& level, std::string_view kind) {
    auto subject = Unit(kind, {0, 20}, subjectId);
    // Units that aren't made to face a whole squad need a higher level to live long enough to act.
    if (!subject->IsBoss()) subject->level = 10;
    subject->rotation = {-1, 0};
    if (subject->IsBoss()) {
        subject->AddTrigger("seen", SummonAt(TriggerHandleEvent::OnSeeEnemyEvent, "seen"));
        subject->AddTrigger("landed", SummonAt(TriggerHandleEvent::OnLandingEvent, "landed"));
    }
    level.entities.Add(subject);
    // The goblins stand a little ahead, so that they draw the first shots.
    for (const int32_t x : {-2, 2}) {
        level.entities.Add(Mob("Goblin1", {x, 18}));
        level.entities[level.entities.Count() - 1]->level = 10;
    }
    for (const char* group : {"g1", "g2"}) {
        level.entitiesInGroups.Add(Mob("GoblinArcher", {2, 26}, group));
        level.groups.push_back({group, {group}});
    }
}

void AddMobs(QuestInfo& level) {
    for (const int32_t x : {-2, 0, 2}) {
        level.entities.Add(Mob("Goblin3", {x, 18}));
        level.entities.Add(Mob("Ogre1", {x, 24}));
        level.entities.Add(Mob("GoblinArcher", {x, 30}));
    }
}

std::shared_ptr<ReplayInfo> MakeRecord(std::string_view kind) {
    auto level = std::make_shared<QuestInfo>();
    level->levelDistance = 80;
    level->energyMultiplier = 1000;
    auto record = std::make_shared<ReplayInfo>();
    if (WalksWithSquad(kind)) {
        AddMobs(*level);
        if (kind != "GoldRunner") record->heroesConfigs.Add(Unit(kind, {0, 2}, subjectId));
        // Some spells depend on the hero's skin.
        if (kind.starts_with("Dark")) record->heroesConfigs[0]->SetSkinName("Dark");
        record->heroesConfigs.Add(Unit("Archer", {-2, 0}, "left"));
        record->heroesConfigs.Add(Unit("ElfArcher", {2, 0}, "right"));
        for (const auto& hero : record->heroesConfigs) hero->level = 5;
    } else {
        AddSubject(*level, kind);
        // No frost mage: some units attack only once in their life, and not at all if they are frozen then.
        constexpr std::pair<std::string_view, FPVector2> squad[] = {
            {"Knight", {0, 4}},      {"Archer", {-2, 0}}, {"Healer", {2, 0}},     {"Axeman", {2, 3}},
            {"Fire_Mage", {-2, -3}}, {"Rogue", {-2, 3}},  {"ElfAxeman", {2, -3}}, {"Arbalester", {0, -4}}};
        for (const auto& [hero, place] : squad) record->heroesConfigs.Add(Unit(hero, place, hero));
    }
    record->questType = level->questType;
    record->questInfo = std::move(level);
    record->seed = record->gameSeed = 1;
    return record;
}

// The heroes cast in turn. If the subject is a hero, only that one casts.
BattlePlay::Settings MakeSettings(std::string_view kind) {
    // Steps between the casts of a hero.
    constexpr int32_t pause = 192;
    std::vector<HeroEnum> casters;
    if (WalksWithSquad(kind)) {
        casters = {HeroUtils::ParseType(kind)};
    } else {
        using enum HeroEnum;
        casters = {Knight, Archer, Healer, Axeman, Fire_Mage, Rogue, ElfAxeman, Arbalester};
    }
    BattlePlay::Settings settings;
    settings.maxSteps = maxSteps;
    auto& casts = settings.inputs;
    for (int32_t step = 160; step < maxSteps; step += pause / static_cast<int32_t>(casters.size())) {
        const HeroEnum caster = casters[casts.size() % casters.size()];
        casts.push_back({step, {InputCode::UseAbility, 0, static_cast<int32_t>(caster)}});
    }
    return settings;
}

// Whether the impulse shows something that was done to the unit.
bool IsSuffered(AnimImpulse impulse) {
    using enum AnimImpulse;
    return impulse == Hit || impulse == Knockback || impulse == Stun || impulse == Stop;
}

}  // namespace

Trial::Trial(std::string_view kind, DeedsByKind& all)
    : kind(kind),
      all(all),
      deeds(all[std::string(kind)]),
      isMob(!WalksWithSquad(kind)),
      play(MakeRecord(kind), MakeSettings(kind)),
      frame(*play.Game().CurrentFrame) {
    subscriptions.Add<&Trial::OnHit>(frame.Mediator, this);
    subscriptions.Add<&Trial::OnTheft>(frame.Mediator, this);
}

void Trial::Play() {
    play.Begin();
    while (play.Step()) {
        Watch();
        if (deeds.death > 0 && play.Steps() > appearance + deeds.death + aftermath) return;
    }
}

void Trial::Watch() {
    for (const EntityRef& ref : frame.CurrentEntities) {
        if (std::ranges::count(seen, ref) == 0) OnNewUnit(ref);
        const GameEntity& unit = *frame.GetGameEntity(ref);
        if (ref != subject) CountEffects(unit);
        if (ref == subject && unit.HealthComponent.IsDead() && deeds.death == 0)
            deeds.death = play.Steps() - appearance;
    }
}

void Trial::OnNewUnit(const EntityRef& unit) {
    seen.push_back(unit);
    const EntityConfig& config = *frame.GetConfig(unit);
    if (config.GetGuid() == subjectId || (kind == config.GetName() && kind == "GoldRunner")) {
        subject = unit;
        appearance = play.Steps();
        subscriptions.Add<&Trial::OnImpulse>(frame.GetManagedData(unit)->Mediator, this);
    } else if (subject.IsValid() && play.Steps() > appearance) {
        const bool isEnemy = frame.GetGameEntity(unit)->AgentController.controllerID == AgentType::Enemy;
        deeds.units += isEnemy == isMob;
    }
}

// Counts new effects for the subject. Other units only cause the invulnerability of leaping rogues.
void Trial::CountEffects(const GameEntity& unit) {
    if (isMob && unit.AgentController.controllerID == AgentType::Enemy) return;
    for (const EntityRef& effect : unit.DamageEffectComponent.activeEffects) {
        if (effect.entityType == EntityTypes::InvulnerabilityEffect || std::ranges::count(seen, effect) > 0)
            continue;
        seen.push_back(effect);
        deeds.effects++;
    }
}

void Trial::OnHit(const DamageSentEvent& event) {
    const DamageBlock& hit = event.damageBlock;
    FP amount;
    for (const Damage& damage : hit.damages) {
        if (damage.damageType != DamageType::Healing) amount += damage.damage;
    }
    if (amount <= 0) return;
    if (hit.targetRef == subject) deeds.taken += amount;
    // Some waves and puddles name their victim as the source of the damage: count it for the subject.
    const EntityRef& source = hit.sourceRef == hit.targetRef ? subject : hit.sourceRef;
    const auto dealer = frame.GetConfig(source);
    if (source == subject) {
        deeds.dealt += amount;
    } else if (dealer && dealer->IsSpell()) {
        all[dealer->GetName()].dealt += amount;
    }
}

void Trial::OnTheft(const StealGoldEvent& event) { deeds.gold += event.gold; }

void Trial::OnImpulse(const ApplyImpulseEvent& event) {
    deeds.impulses += event.impulse != AnimImpulse::Attack && !IsSuffered(event.impulse);
}

/*
 * Checks how one hit or heal becomes a list of amounts, a new health value and a set of events.
 * Each test builds a Fight, adds units, sends damage through Hit() and compares the returned
 * DamageBlock or the unit's health with numbers worked out by hand. Small functions such as Cold()
 * and Shield() put one effect on a unit and serve as table entries, so a row can combine effects
 * on both sides. A unit has a committed health and a next one, and a hit moves just the next one.
 */
#include "battle/combat/DamageSystem.h"

#include "battle/combat/Fight.h"

namespace battle {
namespace {

using namespace EffectsExtension;
using enum DamageType;

// The mob can hold 100 health and hits itself. Damage comes off the next health and stops at 0,
// while realDamage counts from the committed one: with 10 committed and 4 next, a hit of 7 leaves
// 0 and counts 10 - 0 = 10.
TEST(DamageSystemTest, TakesFromTheNextHealthAndCountsByTheCommittedOne) {
    const struct {
        DamageType type;
        // A negative amount turns the type around: Normal -20 heals and Healing -30 hurts.
        FP amount, committed, next;
        // For a heal, real is the full amount and not the health gained: 50 at 90 leaves 100 but
        // counts 50. At 120, already above the limit, a heal changes nothing and counts 0.
        FP left, real;
        bool shown;
    } cases[] = {
        {Normal, 30, 100, 100, 70, 30, true},
        {Special, 130, 100, 100, 0, 100, true},
        {Normal, 6, 10, 10, 4, 6, true},
        {Normal, 7, 10, 4, 0, 10, true},
        {Normal, 0, 100, 100, 100, 0, false},
        {Normal, -20, 90, 90, 100, 20, true},
        {Normal, -20, 120, 120, 120, 0, false},
        {Healing, 50, 90, 90, 100, 50, true},
        {Healing, 50, 120, 120, 120, 0, true},
        {Healing, 50, 30, 0, 50, 50, true},
        {Healing, -30, 100, 100, 70, 30, true},
        {Healing, -130, 100, 100, 0, 100, true},
        {Normal, FP::MaxValue, 50, 50, 0, 50, true},
    };
    struct Screen {
        int32_t shown = 0;
        void OnDamaged(const CharacterDamagedEvent&) { shown++; }
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(testing::Message() << static_cast<int32_t>(row.type) << " " << row.amount.ToString()
                                        << " at " << row.next.ToString());
        Fight fight;
        Screen screen;
        fight.game.Subscribe<&Screen::OnDamaged>(&screen);
        const EntityRef mob = fight.Add("Mob", AgentType::Enemy, 100);
        // Overwrites the full health from Add(), so that a row can start above the limit or with
        // earlier damage not yet committed.
        fight.SetHealth(mob, row.committed, row.next);
        const DamageBlock block = fight.Hit(mob, mob, row.amount, row.type);
        EXPECT_EQ(fight.NextHealth(mob), row.left);
        EXPECT_EQ(fight.Health(mob), row.committed);
        EXPECT_EQ(block.GetDamage(0).realDamage, row.real);
        // The event does not come during the hit, but within the next two steps. Since shown is
        // compared as 0 or 1, a second event for the same hit would fail too.
        EXPECT_EQ(screen.shown, 0);
        fight.Step(2);
        EXPECT_EQ(screen.shown, row.shown);
    }
}

TEST(DamageSystemTest, TellsBothUnitsOfAHitThatHurts) {
    struct Views {
        std::vector<HitEvent> hits;
        int32_t sounds = 0;
        void OnHit(const HitEvent& event) { hits.push_back(event); }
        void OnSound(const DamageSoundEvent&) { sounds++; }
    } views;
    Fight fight;
    const EntityRef hero = fight.Add("Knight", AgentType::Player);
    const EntityRef mob = fight.Add("Mob", AgentType::Enemy, 100);
    // Each subscription is bound to one unit: the target hears of the hit and the attacker of the
    // sound. The HitEvent itself names the other side, the hero.
    fight.game.Subscribe<&Views::OnHit>(mob, &views);
    fight.game.Subscribe<&Views::OnSound>(hero, &views);

    // The mob's health goes 100, 75, 80, 0. The heal in the middle sends neither event, which
    // leaves two of each, and normalizedValue is the part of the health that is left, 75 / 100 =
    // 0.75.
    fight.Hit(hero, mob, 25);
    fight.Hit(hero, mob, 5, Healing);
    fight.Hit(hero, mob, 80, Special);
    // Stops the test on a wrong count, because the lines below index both entries.
    ASSERT_EQ(views.hits.size(), 2u);
    EXPECT_EQ(views.sounds, 2);
    EXPECT_EQ(views.hits[0].entityRef, hero);
    EXPECT_EQ(views.hits[0].normalizedValue, 0.75f);
    EXPECT_FALSE(views.hits[0].lastHit || views.hits[0].spell);
    EXPECT_EQ(views.hits[1].normalizedValue, 0);
    EXPECT_TRUE(views.hits[1].lastHit && views.hits[1].spell);
}

using Attach = void (*)(Fight&, const EntityRef&);

// Adds a second amount of half the first, so a hit of 100 also deals 50.
void Cold(Fight& fight, const EntityRef& unit) { fight.Attach(unit, CreateColdEffect(fight.frame, unit, 9)); }
// Adds 8 on the first hit, then 16 and 32. A heal gets the addition as well, and there it heals:
// 100 + 8.
void Frozen(Fight& fight, const EntityRef& unit) {
    fight.Attach(unit, CreateHeroFreezingEffect(fight.frame, unit, 4, 2, true));
}
void Shaman(Fight& fight, const EntityRef& unit) {
    fight.Attach(unit, CreateShamanFreezingEffect(fight.frame, unit, unit, 9));
}
void Armour(Fight& fight, const EntityRef& unit) {
    fight.Attach(unit, CreateArmorTalentEffect(fight.frame, FP::_0_50));
}
void Shield(Fight& fight, const EntityRef& unit) {
    fight.Attach(unit, CreateShieldEffect(fight.frame, unit, 25, 9));
}
void Invulnerable(Fight& fight, const EntityRef& unit) {
    fight.Attach(unit, CreateInvulnerabilityEffect(fight.frame));
}
// The rounds are run by hand because the table test never steps the battle. After them a Normal
// hit that Boost raised to 150 deals 162.
void Rage(Fight& fight, const EntityRef& unit) {
    fight.Attach(unit, CreatePvpRageDamageEffect(fight.frame));
    for (int32_t i = 0; i < 64; i++)
        fight.effects->GetDamageEffect<PvpRageDamageEffect>(unit)->Simulate(fight.frame);
}
void Boost(Fight& fight, const EntityRef& unit) {
    fight.Attach(unit, CreateIncreaseDamageEffect(fight.frame, unit, 50, 9));
}
// With Surely() a Normal hit is critical without luck: Boost makes 150 of 100, and this makes 375
// of that. A Special hit stays at 100 and is not critical.
void Critical(Fight& fight, const EntityRef& unit) {
    fight.Attach(unit, CreateCriticalDamageTalentEffect(fight.frame, unit, Surely(), FP::_0_50));
}
void AgainstGold(Fight& fight, const EntityRef& unit) {
    fight.Attach(unit, CreateGoldHeroAttackEffect(fight.frame, FP::_0_50));
}

// Amounts do not follow the order of attaching. With Shaman, Frozen and Cold on the target, 100
// becomes 150, Cold adds half of it, 75, and Frozen adds 8 * 1.5 = 12, which leaves 500 - 237 =
// 263.
TEST(DamageSystemTest, EffectsOfBothUnitsChangeAHit) {
    const struct {
        // Reductions multiply: Shield and Armour leave 100 * 0.75 * 0.5 = 37.5. An invulnerable
        // target keeps its 500 health, yet the block still lists the 75 that its shield let
        // through.
        std::vector<Attach> source, target;
        // Healing ignores Cold, Shaman, Shield, Armour, Rage and Invulnerable, but Boost still
        // raises it to 150.
        DamageType type;
        std::vector<FP> amounts;  // dealt by a hit of 100
        FP left;                  // health left of the target's 500
        bool critical = false;
    } cases[] = {
        {{}, {Cold}, Normal, {100, 50}, 350},
        {{}, {Cold, Shaman}, Special, {150, 75}, 275},
        {{}, {Shaman, Frozen, Cold}, Normal, {150, 75, 12}, 263},
        {{}, {Cold, Shaman, Shield, Armour}, Healing, {100}, 600},
        {{}, {Frozen}, Healing, {100, 8}, 608},
        {{}, {Shield, Armour}, Normal, {FP(37.5f)}, FP(462.5f)},
        {{}, {Invulnerable, Shield}, Normal, {75}, 500},
        {{}, {Invulnerable}, Healing, {100}, 600},
        {{Boost, Rage}, {}, Normal, {162}, 338},
        {{Boost, Rage}, {}, Healing, {150}, 650},
        {{Critical, Boost}, {Cold}, Normal, {375, FP(187.5f)}, 0, true},
        {{Critical}, {}, Special, {100}, 400},
        {{AgainstGold}, {}, Normal, {100}, 400},
        {{Cold, Shield, Armour}, {Boost, Rage}, Normal, {100}, 400},
    };
    for (size_t row = 0; row < std::size(cases); row++) {
        SCOPED_TRACE(row);
        Fight fight;
        const EntityRef hero = fight.Add("Knight", AgentType::Player);
        const EntityRef mob = fight.Add("Mob", AgentType::Enemy);
        // Half of the 1000 from Add() leaves room for the heals, the largest of which ends at 650.
        fight.SetHealth(mob, 500, 500);
        // The side matters: the last row gives the source Cold, Shield and Armour and the target
        // Boost and Rage, and the hit stays at 100.
        for (Attach attach : cases[row].source) attach(fight, hero);
        for (Attach attach : cases[row].target) attach(fight, mob);

        const DamageBlock block = fight.Hit(hero, mob, 100, cases[row].type);
        std::vector<FP> amounts;
        for (const Damage& hit : block.damages) {
            amounts.push_back(hit.damage);
            EXPECT_EQ(hit.damageType, cases[row].type);
        }
        EXPECT_EQ(amounts, cases[row].amounts);
        EXPECT_EQ(fight.NextHealth(mob), cases[row].left);
        EXPECT_EQ(block.IsCritical(), cases[row].critical);
    }
}

// Records the damage taken so far, as each call of OnDamageReceive() reports it.
struct Note : BaseAction {
    explicit Note(const EntityRef& unit) : BaseAction(RegisteredType{}, "Note", unit, 0, false, false) {}
    void OnDamageReceive(const DamageBlock& block) override { taken.push_back(block.GrabDamage()); }
    std::vector<FP> taken;
};

// Cold adds 5 to the hit of 10, so the action is called twice, and the second call sees the sum 15
// rather than 5.
TEST(DamageSystemTest, TellsTheTargetsActionOfEveryAmount) {
    Fight fight;
    const EntityRef mob = fight.Add("Mob", AgentType::Enemy);
    Cold(fight, mob);
    const auto note = fight.frame.MakeAction<Note>(mob);
    // Has to come before the hit, as the calls go to the action that the target's machine holds.
    fight.frame.GetActionMachine(mob)->SetDefaultAction(fight.frame, note);
    fight.Hit(mob, mob, 10);
    EXPECT_EQ(note->taken, (std::vector<FP>{10, 15}));
}

// The coefficient is set on the attacker alone: 100 * 0.5 = 50.
TEST(DamageSystemTest, AGoldHeroHitsTheOtherOneDifferently) {
    Fight fight;
    const EntityRef mine =
        fight.Add("GoldHero", AgentType::Player, 1000, {{Parameter::damage_coefficient, Value(FP::_0_50)}});
    const EntityRef other = fight.Add("GoldHero", AgentType::Enemy);
    EXPECT_EQ(fight.Hit(mine, other, 100).GetDamage(0).damage, 50);
}

TEST(DamageSystemTest, EveryHitOnAFrozenHeroAddsMore) {
    Fight fight;
    const EntityRef mob = fight.Add("Mob", AgentType::Enemy);
    Frozen(fight, mob);
    // Index 0 holds the hit of 1 itself and index 1 the added amount. All three hits must land on
    // the same unit, since the growth is kept from one to the next.
    for (int32_t added : {8, 16, 32}) EXPECT_EQ(fight.Hit(mob, mob, 1).GetDamage(1).damage, added);
}

// An effect that is sent with a hit either stays on the target or is freed.
TEST(DamageSystemTest, AnEffectComesWithAHit) {
    const struct {
        const char* name;
        // Takes the target by reference, so that a case can swap it for an empty or outdated one.
        void (*prepare)(Fight&, EntityRef& target);
        bool stays;
    } cases[] = {
        {"lands", [](Fight&, EntityRef&) {}, true},
        {"invulnerable", [](Fight& fight, EntityRef& target) { Invulnerable(fight, target); }, false},
        {"shaman", [](Fight& fight, EntityRef& target) { Shaman(fight, target); }, false},
        {"repeated", [](Fight& fight, EntityRef& target) { Cold(fight, target); }, false},
        {"dead", [](Fight& fight, EntityRef& target) { fight.SetHealth(target, 0, 0); }, false},
        {"nobody", [](Fight&, EntityRef& target) { target = {}; }, false},
        {"gone", [](Fight&, EntityRef& target) { target.version++; }, false},
    };
    for (const auto& [name, prepare, stays] : cases) {
        SCOPED_TRACE(name);
        Fight fight;
        // The hero gets index 0, like an empty EntityRef, but must not be hit in its place.
        const EntityRef hero = fight.Add("Knight", AgentType::Player);
        fight.Attach(hero, CreateHealthRecoveryTalentEffect(fight.frame, hero, Surely(), 1000));
        Critical(fight, hero);
        const EntityRef mob = fight.Add("Mob", AgentType::Enemy);
        // A copy, so the checks below can still look at the real mob after prepare has changed the
        // target.
        EntityRef target = mob;
        prepare(fight, target);
        // Only created here, not attached: the hit has to bring it to the mob.
        const auto cold = CreateColdEffect(fight.frame, mob, 50);
        fight.Hit(hero, target, 10, Normal, RefOf(cold));
        EXPECT_EQ(cold->entity.Active, stays);
        // Compares pointers because in the "repeated" case the mob does have a ColdEffect, just
        // the earlier one.
        EXPECT_EQ(fight.effects->GetDamageEffect<ColdEffect>(mob) == cold, stays);
        EXPECT_EQ(fight.NextHealth(hero), 1000);
        // The attacker's talent draws a random number even if nobody is hit.
        EXPECT_EQ(fight.Draws(), 1);
    }
}

// The chance is certain, so only the size of the hit decides. At 30 health a hit of 20 draws a
// number but leaves 10 without healing. A hit of 40 would kill, so health refills to 200 before
// the hit is taken, leaving 160.
TEST(DamageSystemTest, AHitThatWouldKillMayHealInstead) {
    const struct {
        std::vector<int32_t> hits;
        bool invulnerable;
        // In {20, 20} both hits draw and the second one heals, 200 - 20 = 180. In {40, 10} the
        // later hit draws nothing more, and an invulnerable hero draws nothing at all.
        int32_t left, draws;
    } cases[] = {{{20}, false, 10, 1},
                 {{40}, false, 160, 1},
                 {{20, 20}, false, 180, 2},
                 {{40, 10}, false, 150, 1},
                 {{40}, true, 30, 0}};
    struct Screen {
        std::vector<TalentUsedEvent> used;
        void OnUse(const TalentUsedEvent& event) { used.push_back(event); }
    };
    for (const auto& [hits, invulnerable, left, draws] : cases) {
        SCOPED_TRACE(left);
        Fight fight;
        Screen screen;
        fight.game.Subscribe<&Screen::OnUse>(&screen);
        const EntityRef mob = fight.Add("Mob", AgentType::Enemy);
        const EntityRef hero = fight.Add("Knight", AgentType::Player, 200);
        fight.SetHealth(hero, 30, 30);
        fight.Attach(hero, CreateHealthRecoveryTalentEffect(fight.frame, hero, Surely(), 30));
        if (invulnerable) Invulnerable(fight, hero);
        for (int32_t hit : hits) fight.Hit(mob, hero, hit);
        EXPECT_EQ(fight.NextHealth(hero), left);
        EXPECT_EQ(fight.Draws(), draws);
        // Only the healed rows end above 100, so left also tells whether the talent must have
        // reported its use, exactly once.
        ASSERT_EQ(screen.used.size(), left > 100 ? 1u : 0u);
        for (const TalentUsedEvent& used : screen.used)
            EXPECT_EQ(used.talent, TalentsEnum::HealthRecoveryTalent);
    }
}

}  // namespace
}  // namespace battle

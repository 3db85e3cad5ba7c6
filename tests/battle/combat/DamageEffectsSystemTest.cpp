/*
 * Checks the life of the effects on a unit: their order, immunity, duration, removal, and
 * behaviour after saving and restoring. A factory creates an effect in the frame, and AddEffect
 * then puts it on the unit or refuses and deactivates it. Steps of the battle run it down, and
 * RemoveEffect only marks it for the next run. Views turns the events for visual effects into a
 * text such as "+ColdEffect -ColdEffect ", so that a test can compare what was shown and in which
 * order. Effects are held by reference, so a test asks the frame whether one is still active.
 */
#include "battle/combat/DamageEffectsSystem.h"

#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"
#include "base/text/EnumNames.h"
#include "battle/combat/Fight.h"

namespace battle {
namespace {

using namespace EffectsExtension;

// The order is that of the unit's own list, which the test of the passes relies on.
std::vector<EntityTypes> KindsOn(Fight& fight, const EntityRef& unit) {
    std::vector<EntityTypes> kinds;
    for (const EntityRef& effect : fight.Unit(unit).DamageEffectComponent.activeEffects)
        kinds.push_back(effect.entityType);
    return kinds;
}

using Create = EntityRef (*)(GameFrame&, const EntityRef& unit);

// The factories below share one signature so that they fit into the tables of the tests. They only
// create the effect; nothing happens to the unit before AddEffect.
EntityRef Armour(GameFrame& frame, const EntityRef&) { return RefOf(CreateArmorTalentEffect(frame, 0)); }
EntityRef Shield(GameFrame& frame, const EntityRef& unit) {
    return RefOf(CreateShieldEffect(frame, unit, 25, 3));
}
EntityRef Invulnerable(GameFrame& frame, const EntityRef&) {
    return RefOf(CreateInvulnerabilityEffect(frame));
}
EntityRef Bubble(GameFrame& frame, const EntityRef& unit) {
    return RefOf(CreateBubbleEffect(frame, unit, 3));
}
EntityRef Boost(GameFrame& frame, const EntityRef& unit) {
    return RefOf(CreateIncreaseDamageEffect(frame, unit, 50, 3));
}
EntityRef Rage(GameFrame& frame, const EntityRef&) { return RefOf(CreatePvpRageDamageEffect(frame)); }
EntityRef Cold(GameFrame& frame, const EntityRef& unit) { return RefOf(CreateColdEffect(frame, unit, 3)); }
EntityRef Freeze(GameFrame& frame, const EntityRef& unit) {
    return RefOf(CreateFreezingEffect(frame, unit, 3));
}
EntityRef HeroFreeze(GameFrame& frame, const EntityRef& unit) {
    return RefOf(CreateHeroFreezingEffect(frame, unit, 1, 1, false));
}
// The unit is both the caster and the target here, which spares the tests a second unit.
EntityRef Shaman(GameFrame& frame, const EntityRef& unit) {
    return RefOf(CreateShamanFreezingEffect(frame, unit, unit, 10));
}
EntityRef Stun(GameFrame& frame, const EntityRef& unit) { return RefOf(CreateStunEffect(frame, unit, 3)); }
EntityRef KnockBack(GameFrame& frame, const EntityRef& unit) {
    return RefOf(CreateKnockBackEffect(frame, unit, unit, FPVector3::Forward, 4, 2));
}
EntityRef Slow(GameFrame& frame, const EntityRef& unit) { return RefOf(CreateSlowSpeedEffect(frame, unit)); }
// Five damage at every 32nd of 96 steps, so 15 in all.
EntityRef Burn(GameFrame& frame, const EntityRef& unit) {
    return RefOf(CreateBurningDamageEffect(frame, unit, 5, 32, 96));
}

TEST(DamageEffectsSystemTest, ListsEffectsInTheOrderOfThePasses) {
    const Create creates[] = {Stun, Burn, Boost, Rage, Shaman, Cold, Armour, Shield, Invulnerable, Bubble};
    using enum EntityTypes;
    // These six have a fixed place, however they were added. The two blocking effects follow, and
    // those without a place come last.
    const std::vector<EntityTypes> ordered = {PvpRageDamageEffect,  IncreaseDamageEffect, ColdEffect,
                                              ShamanFreezingEffect, ArmorTalentEffect,    ShieldEffect};
    // Adds the effects in the same order, but beginning with each of them once.
    for (size_t first = 0; first < std::size(creates); first++) {
        // Each round needs a new battle, because effects left over from the last one would disturb
        // the order.
        Fight fight;
        const EntityRef unit = fight.Add("Mob", AgentType::Enemy);
        std::vector<EntityTypes> harmless, unordered;
        for (size_t i = 0; i < std::size(creates); i++) {
            const EntityRef effect = creates[(first + i) % std::size(creates)](fight.frame, unit);
            fight.effects->AddEffect(unit, effect);
            // Among effects of equal priority the newest comes first.
            if (effect.entityType == InvulnerabilityEffect || effect.entityType == BubbleEffect)
                harmless.insert(harmless.begin(), effect.entityType);
            // Effects without a priority stay in the order in which they were added. When Burn
            // begins, it comes before Stun.
            if (effect.entityType == StunEffect || effect.entityType == BurningDamageEffect)
                unordered.push_back(effect.entityType);
        }
        // If Bubble begins, Invulnerable is added last and stands before it; if Stun begins,
        // Bubble is the newer one and stands first. The six others do not move.
        std::vector<EntityTypes> expected = ordered;
        expected.insert(expected.end(), harmless.begin(), harmless.end());
        expected.insert(expected.end(), unordered.begin(), unordered.end());
        EXPECT_EQ(KindsOn(fight, unit), expected) << first;
    }
}

TEST(DamageEffectsSystemTest, AUnitRefusesWhatItIsImmuneTo) {
    const struct {
        const char* immunity;
        std::vector<Create> refused, taken;
    } cases[] = {
        {"Freezing", {Cold, Freeze, HeroFreeze, Shaman}, {Stun, KnockBack, Slow}},
        {"Stun", {Stun}, {Cold, KnockBack, Slow}},
        {"Knockback", {KnockBack}, {Stun, Freeze, Slow}},
    };
    for (const auto& [immunity, refused, taken] : cases) {
        SCOPED_TRACE(immunity);
        Fight fight;
        // The immunity is an own value of the unit, and its text names the kind of effect that is
        // refused.
        const EntityRef unit =
            fight.Add("Mob", AgentType::Enemy, 100, {{Parameter::immunity, Value(immunity)}});
        for (Create create : refused) {
            const EntityRef effect = create(fight.frame, unit);
            fight.effects->AddEffect(unit, effect);
            // A refused effect is deactivated at once, so it does not stay behind in the frame
            // without a bearer.
            EXPECT_FALSE(fight.frame.GetEntity(effect)->Active);
        }
        EXPECT_TRUE(KindsOn(fight, unit).empty());
        // An effect like stun takes over the unit's action, so looking at the list alone would not
        // show that it was refused completely.
        EXPECT_EQ(fight.frame.GetActionMachine(unit)->GetCurrentAction()->Name(), "Main");
        // The immunity must not reach further than its kind: the remaining effects all find their
        // place.
        for (Create create : taken) fight.effects->AddEffect(unit, create(fight.frame, unit));
        EXPECT_EQ(KindsOn(fight, unit).size(), taken.size());
    }
}

TEST(DamageEffectsSystemTest, AThirteenthEffectIsNotStarted) {
    Fight fight;
    const EntityRef unit = fight.Add("Mob", AgentType::Enemy);
    // These twelve fill the list. They are of different kinds, since a repeated kind might not
    // take a place of its own.
    for (Create create :
         {Stun, Burn, Boost, Rage, Shaman, Cold, Armour, Shield, Invulnerable, Bubble, Slow, HeroFreeze})
        fight.effects->AddEffect(unit, create(fight.frame, unit));
    const EntityRef freeze = Freeze(fight.frame, unit);
    fight.effects->AddEffect(unit, freeze);
    EXPECT_EQ(KindsOn(fight, unit).size(), 12u);
    // The effect that finds no place is deactivated, and it must not have started an action
    // either, as nothing would end that later.
    EXPECT_FALSE(fight.frame.GetEntity(freeze)->Active);
    EXPECT_FALSE(fight.frame.GetSystem<BehaviourSystem>()->GetAction(unit, freeze));
}

TEST(DamageEffectsSystemTest, ARemovedEffectWorksUntilTheNextRun) {
    Fight fight;
    const EntityRef unit = fight.Add("Mob", AgentType::Enemy);
    const EntityRef effect = Invulnerable(fight.frame, unit);
    fight.effects->AddEffect(unit, effect);
    // Removal is only noted here and carried out by the next step. Asking twice for the same
    // effect must do no harm.
    for (int32_t i = 0; i < 2; i++) fight.effects->RemoveEffect(unit, effect.entityType);
    fight.Hit(unit, unit, 10);
    // The effect still blocks the 10 damage, so the health stays at 1000. After the step the same
    // hit leaves 990.
    EXPECT_EQ(fight.NextHealth(unit), 1000);
    fight.Step();
    EXPECT_FALSE(fight.frame.GetEntity(effect)->Active);
    fight.Hit(unit, unit, 10);
    EXPECT_EQ(fight.NextHealth(unit), 990);
}

// Records the visual effects that are switched on and off for a unit.
struct Views {
    // The first four events are heard for this unit only, the last two for the whole battle. The
    // object has to exist before the effect is added, because the first events are sent during
    // AddEffect.
    explicit Views(Fight& fight, const EntityRef& unit) {
        fight.game.Subscribe<&Views::OnFreezing>(unit, this);
        fight.game.Subscribe<&Views::OnLoopedFx>(unit, this);
        fight.game.Subscribe<&Views::OnFlame>(unit, this);
        fight.game.Subscribe<&Views::OnSpeed>(unit, this);
        fight.game.Subscribe<&Views::OnPuddle>(this);
        fight.game.Subscribe<&Views::OnStun>(this);
    }
    // The subscriptions hold the address of this object, so a copy would not receive anything.
    Views(const Views&) = delete;

    // Adds a sign, the name and a blank, so the text keeps the order of the events.
    void Note(bool on, std::string_view what) { (shown += on ? '+' : '-').append(what) += ' '; }
    void OnFreezing(const FreezingVisualEffectEvent& event) {
        Note(event.enable, base::EnumName(event.type));
    }
    void OnLoopedFx(const PlayLoopedFxByIdEvent& event) {
        Note(event.show, EffectIdUtils::GetEffectIdName(event.id));
    }
    void OnFlame(const PlayFXLoopedEvent& event) { Note(event.enable, event.name); }
    // A factor of 1 is the normal speed and is noted as "+speed"; a slowdown gives "-speed".
    void OnSpeed(const ChangeSpeedEvent& event) { Note(event.modificator == 1, "speed"); }
    void OnPuddle(const SwampPuddleEvent& event) { Note(event.show, "puddle"); }
    // The sign checks the time, not an end: three steps have to arrive as 3 / 32, which is
    // 0.09375. Any other time would be noted as "-stun".
    void OnStun(const HeroStunnedSecondsEvent& event) { Note(event.time == 3 / 32.0f, "stun"); }

    std::string shown;
};

TEST(DamageEffectsSystemTest, EachKindLivesItsOwnTime) {
    // A row holds the effect, the steps until it is inactive, the events in their order and the
    // health that is left of 100. Bubble and Stun take one step more than the 3 they are given.
    // Slow has no caster following it and ends with the first step.
    const struct {
        Create create;
        int32_t steps;
        const char* shown;
        FP left = 100;
    } cases[] = {
        {Cold, 3, "+ColdEffect -ColdEffect "},
        {Freeze, 3, "+FreezingEffect -FreezingEffect "},
        {[](GameFrame& frame, const EntityRef& unit) { return RefOf(CreateFreezingEffect(frame, unit, 0)); },
         1, "+FreezingEffect -FreezingEffect "},
        {HeroFreeze, 64, "+HeroFreezingEffect -HeroFreezingEffect "},
        {Shaman, 10, "+ShamanFreezingEffect -ShamanFreezingEffect "},
        {[](GameFrame& frame, const EntityRef& unit) {
             // With 7 steps instead of 10 the effect lasts as long as it should, but nothing is
             // shown for it.
             return RefOf(CreateShamanFreezingEffect(frame, unit, unit, 7));
         },
         7, ""},
        {Burn, 96, "+FX_LB_hit_flame_loop -FX_LB_hit_flame_loop ", 85},
        {Shield, 3, "+ShieldEffect -ShieldEffect "},
        {[](GameFrame& frame, const EntityRef& unit) {
             // A duration of 0 still lasts one step, as it does for freezing above.
             return RefOf(CreateLoveShieldEffect(frame, unit, 25, 0));
         },
         1, "+LoveShieldEffect -LoveShieldEffect "},
        {Boost, 3, "+IncreaseDamageEffect -IncreaseDamageEffect "},
        {Bubble, 4, "+BubbleEffect -BubbleEffect "},
        {KnockBack, 1, ""},
        {Stun, 4, "+stun "},
        {Slow, 1, "-speed +puddle +speed -puddle "},
        {Invulnerable, 200, ""},
        {Rage, 200, ""},
    };
    for (size_t row = 0; row < std::size(cases); row++) {
        SCOPED_TRACE(row);
        Fight fight;
        // The speed has to be set so that the slowdown has something to change.
        const EntityRef unit =
            fight.Add("Knight", AgentType::Player, 100, {{Parameter::move_speed, Value(FP(3))}});
        // This has to come before AddEffect, or the first "+" would be missing from the text.
        Views views(fight, unit);
        const EntityRef effect = cases[row].create(fight.frame, unit);
        fight.effects->AddEffect(unit, effect);
        int32_t steps = 0;
        // Invulnerable and Rage have no end of their own, so the loop stops at 200 steps.
        for (; steps < 200 && fight.frame.GetEntity(effect)->Active; steps++) fight.Step();
        EXPECT_EQ(steps, cases[row].steps);
        EXPECT_EQ(views.shown, cases[row].shown);
        // Only the effects that reached the limit may still be in the list; the others must have
        // left it when they ended.
        EXPECT_EQ(KindsOn(fight, unit).size(), steps == 200 ? 1u : 0u);
        // Burning is the one effect here that costs health: three times 5 leaves 85.
        EXPECT_EQ(fight.Health(unit), cases[row].left);
        // After the effect, the unit returns to its own behaviour.
        fight.Step(4);
        EXPECT_EQ(fight.frame.GetActionMachine(unit)->GetCurrentAction()->Name(), "Main");
    }
}

TEST(DamageEffectsSystemTest, ARepeatedEffectNeverProlongsTheFirst) {
    for (Create create : {Cold, Freeze, Shield, Boost, Stun}) {
        Fight fight;
        const EntityRef unit = fight.Add("Mob", AgentType::Enemy);
        Views views(fight, unit);
        const EntityRef effect = create(fight.frame, unit);
        fight.effects->AddEffect(unit, effect);
        // The start has already been noted here. If the second effect were to start as well, the
        // text would grow.
        const std::string shown = views.shown;
        fight.Step(2);
        fight.effects->AddEffect(unit, create(fight.frame, unit));
        EXPECT_EQ(views.shown, shown);
        // The second effect comes after 2 of 3 steps. With 4 steps in all the first has ended,
        // even Stun with its extra step; begun anew, it would still be running.
        fight.Step(2);
        EXPECT_FALSE(fight.frame.GetEntity(effect)->Active) << shown;
    }
}

TEST(DamageEffectsSystemTest, ABubbleEndsWithItsBearer) {
    Fight fight;
    const EntityRef hero = fight.Add("Knight", AgentType::Player);
    // A second player stays alive, so the battle is not left without one when the knight falls.
    fight.Add("Archer", AgentType::Player);
    const EntityRef bubble = Bubble(fight.frame, hero);
    fight.effects->AddEffect(hero, bubble);
    fight.SetHealth(hero, 0, 0);
    fight.Step();
    // The bubble would otherwise last 4 steps, so ending after one shows that the death of its
    // bearer ended it.
    EXPECT_FALSE(fight.frame.GetEntity(bubble)->Active);
}

TEST(DamageEffectsSystemTest, ABarrelOpensWhenTheSquadIsNear) {
    Fight fight;
    const EntityRef barrel =
        fight.Add("Barrel", AgentType::Enemy, 10, {{Parameter::buff_entity, Value(true)}});
    // The limit itself does not count: at -19 the barrel is still closed, and 0.01 further it is
    // open.
    for (const auto& [z, open] : {std::pair(FP(-30), false), {FP(-19), false}, {FP(-19) + FP::_0_01, true}}) {
        fight.frame.SetSquadPosition({0, 5, z});
        fight.Step();
        EXPECT_EQ(fight.Unit(barrel).ParametersComponent.IsTargetable, open);
        // The hit falls on the closed barrel as well, which must lose nothing: 10 stays 10, and
        // only after opening is 9 left.
        fight.Hit(barrel, barrel, 1);
        EXPECT_EQ(fight.NextHealth(barrel), open ? 9 : 10);
    }
}

TEST(DamageEffectsSystemTest, TheSwampMonsterBlocksAndHeals) {
    // Keeps the values that the bar was given and whether it is shown at the moment.
    struct Bar {
        std::vector<float> values;
        bool shown = false;
        void OnShow(const ShowSwampMonsterBarEvent&) { shown = true; }
        void OnHide(const HideSwampMonsterBarEvent&) { shown = false; }
        void OnChange(const ChangeSwampMonsterBarEvent& event) { values.push_back(event.value); }
    };
    const struct {
        int32_t punches, hits, steps;
        FP left;
    } cases[] = {{4, 4, 1, 505}, {4, 5, 1, 505}, {4, 3, 20, 600}, {0, 0, 1, 505}};
    for (const auto& [punches, hits, steps, left] : cases) {
        SCOPED_TRACE(hits);
        Fight fight;
        Bar bar;
        // The shield lasts spell_duration less spell_delay at either end: 20 steps.
        const EntityRef boss = fight.Add("Boss", AgentType::Enemy, 1000,
                                         {{Parameter::health_restore_percent, Value(FP::_0_10)},
                                          {Parameter::spell_duration, Value(28)},
                                          {Parameter::spell_delay, Value(4)},
                                          {Parameter::punch_count, Value(punches)}});
        // Half of the health is missing, so there is room for the whole 100 that the shield
        // restores.
        fight.SetHealth(boss, 500, 500);
        fight.game.Subscribe<&Bar::OnShow>(boss, &bar);
        fight.game.Subscribe<&Bar::OnHide>(boss, &bar);
        fight.game.Subscribe<&Bar::OnChange>(boss, &bar);
        const auto shield = fight.Attach(boss, CreateSwampMonsterShieldEffect(fight.frame, boss));
        EXPECT_TRUE(bar.shown);
        EXPECT_EQ(shield->time, 20);
        // Each hit would take 100, but the shield blocks it and only the bar goes down, by a
        // quarter when 4 punches are needed. A fifth hit leaves it at 0 and not below.
        for (int32_t i = 0; i < hits; i++) fight.Hit(boss, boss, 100);
        const float values[] = {0.75f, 0.5f, 0.25f, 0, 0};
        EXPECT_EQ(bar.values, std::vector<float>(values, values + hits));
        // One step less than the full time must leave the shield active. With a single step
        // nothing is run here, so even a bar at 0 does not end the shield before the next step,
        // which still heals.
        fight.Step(steps - 1);
        EXPECT_TRUE(shield->entity.Active);
        fight.Step();
        EXPECT_FALSE(shield->entity.Active || bar.shown);
        // A tenth has no exact fixed-point value, so the small error is rounded away before
        // comparing.
        EXPECT_EQ(FPMath::RoundToInt(fight.Health(boss)), FPMath::RoundToInt(left));
    }
}

TEST(DamageEffectsSystemTest, CastersShareASlowDown) {
    Fight fight;
    const EntityRef hero =
        fight.Add("Knight", AgentType::Player, 100, {{Parameter::move_speed, Value(FP(3))}});
    const EntityRef frogs[] = {fight.Add("Frog", AgentType::Enemy), fight.Add("Frog", AgentType::Enemy)};
    const auto slow = CreateSlowSpeedEffect(fight.frame, hero);
    // Each frog follows twice but will leave only once, so a repeated caster must be counted once.
    // They follow before the effect is added, since without a caster it would end in its first
    // step.
    for (int32_t i = 0; i < 2; i++) {
        for (const EntityRef& frog : frogs) slow->Follow(frog);
    }
    fight.effects->AddEffect(hero, slow);
    for (const EntityRef& frog : frogs) {
        fight.Step(3);
        // The speed is halved once, from 3 to 1.5, and not again for the second frog. It stays
        // halved after the first frog has left.
        EXPECT_EQ(fight.Unit(hero).MoveComponent.moveSpeed, FP(1.5f));
        slow->UnFollow(frog);
    }
    // With the last caster gone, the next step ends the effect and gives back the full speed.
    fight.Step();
    EXPECT_FALSE(slow->entity.Active);
    EXPECT_EQ(fight.Unit(hero).MoveComponent.moveSpeed, 3);
}

TEST(DamageEffectsSystemTest, AStrongUnitKnocksBackFurther) {
    const struct {
        FP strength, distance;
        int32_t steps;
        FP way;
    } cases[] = {{FP(1.5f), 2, 14, 3}, {FP(1.05f), 0, 9, FP(1.05f) * 8}, {1, 0, 9, 8}};
    for (const auto& [strength, distance, steps, way] : cases) {
        Fight fight;
        const EntityRef mob =
            fight.Add("Mob", AgentType::Enemy, 100, {{Parameter::knockback_multiplier, Value(strength)}});
        const auto effect = CreateKnockBackEffect(fight.frame, mob, mob, FPVector3::Back, 9, distance);
        EXPECT_EQ(effect->duration, steps);
        EXPECT_EQ(effect->distance, way);
    }
    Fight fight;
    const EntityRef mob = fight.Add("Mob", AgentType::Enemy);
    // Without an attacker there is no strength to apply, and the default distance stays as it is.
    EXPECT_EQ(CreateKnockBackEffect(fight.frame, {}, mob, FPVector3::Back, 9, 0)->distance, 8);
}

TEST(DamageEffectsSystemTest, EverythingEndsWithTheUnitAndWithTheBattle) {
    for (bool whole : {false, true}) {
        Fight fight;
        const EntityRef unit = fight.Add("Mob", AgentType::Enemy);
        Views views(fight, unit);
        const EntityRef effects[] = {Cold(fight.frame, unit), Boost(fight.frame, unit)};
        for (const EntityRef& effect : effects) fight.effects->AddEffect(unit, effect);
        // One effect is already waiting for its removal when the end comes, and it must be ended
        // just like the other.
        fight.effects->RemoveEffect(unit, effects[0]);
        if (whole) {
            // The end of the battle takes hold in the next step, while destroying the unit ends
            // its effects at once.
            fight.game.LS_CompleteGameNoContinue();
            fight.Step();
        } else {
            fight.frame.DestroyEntity(unit);
        }
        for (const EntityRef& effect : effects) EXPECT_FALSE(fight.frame.GetEntity(effect)->Active);
        // Both effects must also switch their visuals off, or these would stay on the screen after
        // the effect is gone.
        EXPECT_NE(views.shown.find("-ColdEffect "), std::string::npos);
        EXPECT_NE(views.shown.find("-IncreaseDamageEffect "), std::string::npos);
        EXPECT_TRUE(KindsOn(fight, unit).empty());
    }
}

// A shot may arrive after its target was removed from the battle.
TEST(DamageEffectsSystemTest, AnEffectThatComesTooLateGoesWithItsUnit) {
    Fight fight;
    const EntityRef unit = fight.Add("Mob", AgentType::Enemy);
    fight.frame.DestroyEntity(unit);
    const EntityRef late = Freeze(fight.frame, unit);
    // The hit has no attacker and carries an effect whose target is already destroyed, so nothing
    // may bring the unit back.
    fight.Hit({}, unit, 1, DamageType::Normal, late);
    // A destroyed unit keeps its data for the clean-up time. The extra steps let that pass, after
    // which both the unit and the late effect have to be gone.
    fight.Step(GameFrame::cleanUpTime + 2);
    EXPECT_FALSE(fight.frame.GetConfig(unit));
    EXPECT_FALSE(fight.frame.GetEntity(late)->Active);
}

TEST(DamageEffectsSystemTest, ARestoredBattleGoesOnTheSame) {
    TalentsData talents;
    // Chances of a quarter bring random numbers into play, so the two battles only stay alike if
    // the random state is restored too.
    talents.passiveCritChance = talents.passiveResurrectionChance = talents.heroesArmor = FP::_0_25;
    Fight fight(talents);
    const EntityRef hero = fight.Add("Knight", AgentType::Player, 200);
    const EntityRef mob = fight.Add("Mob", AgentType::Enemy);
    for (Create create : {Stun, Burn, Boost, Rage, Shield, Slow, KnockBack})
        fight.effects->AddEffect(hero, create(fight.frame, hero));
    for (Create create : {Shaman, HeroFreeze, Cold, Bubble})
        fight.effects->AddEffect(mob, create(fight.frame, mob));
    fight.Step(2);
    // The state is saved while this removal is still waiting, so the queue has to be part of it.
    fight.effects->RemoveEffect(hero, EntityTypes::BurningDamageEffect);

    // This battle is built without the talents, so what it needs of them has to come with the
    // saved state.
    Fight restored;
    restored.Restore(fight.Save());
    // Listening begins after the restore, so the text holds only what RestoreVisual shows again.
    // The order follows the unit's list and not the order of adding: Cold was added after
    // HeroFreeze.
    Views views(restored, mob);
    restored.game.Restored = true;
    restored.game.RestoreVisual();
    EXPECT_EQ(views.shown, "+ColdEffect +HeroFreezingEffect ");
    // 70 steps outlast the hero freezing with its 64, so its end is compared as well. Comparing
    // after each step names the first one that differs.
    for (int32_t step = 0; step < 70; step++) {
        for (Fight* each : {&fight, &restored}) {
            each->Hit(hero, mob, 7);
            each->Hit(mob, hero, 9);
            each->Step();
        }
        ASSERT_EQ(fight.Save(), restored.Save()) << step;
    }
}

TEST(DamageEffectsSystemTest, RefusesSnapshotsWithEffectsThatCantBe) {
    struct Scene : Fight {
        // The unit has to be declared before the shield, whose initializer uses it.
        EntityRef mob = Add("Mob", AgentType::Enemy);
        Ptr<ShieldEffect> shield = Attach(mob, CreateShieldEffect(frame, mob, 25, 3));
    };
    // Each case breaks one link of a sound scene: an id of another look, a target that is empty or
    // of an outdated version, an effect that names another slot or is inactive, and a unit listed
    // as an effect.
    const struct {
        const char* name;
        void (*spoil)(Scene&);
    } cases[] = {
        {"look", [](Scene& scene) { scene.shield->effectId = EffectId{6}; }},
        {"nobody", [](Scene& scene) { scene.shield->targetRef = {}; }},
        {"gone", [](Scene& scene) { scene.shield->targetRef.version++; }},
        {"slot", [](Scene& scene) { scene.shield->entity.entityRef.index++; }},
        {"free", [](Scene& scene) { scene.shield->entity.Active = false; }},
        {"no effect",
         [](Scene& scene) { scene.Unit(scene.mob).DamageEffectComponent.activeEffects.Set(0, scene.mob); }},
    };
    // The unspoilt scene must be accepted; otherwise the refusals below would prove nothing.
    EXPECT_NO_THROW(Fight().Restore(Scene().Save()));
    for (const auto& [name, spoil] : cases) {
        Scene scene;
        spoil(scene);
        EXPECT_THROW(Fight().Restore(scene.Save()), base::StreamError) << name;
    }

    // A damaged queue of removals may name a unit instead of an effect.
    const Scene scene;
    base::BitStreamWriter queue;
    // The queue holds one entry of two references, the unit and its effect. The loop writes the
    // unit for both.
    queue.Write(int32_t{1});
    for (int32_t i = 0; i < 2; i++) queue.Write(scene.mob);
    const auto data = queue.GetSerializedData();
    base::BitStreamReader reader(data);
    EXPECT_THROW(scene.effects->Read(reader), base::StreamError);
}

}  // namespace
}  // namespace battle

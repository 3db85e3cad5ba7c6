/*
 * Checks health bars, damage numbers and spell buttons by raising hub events or tapping, letting
 * time pass with Wait, and then counting what is visible. Each fixture opens its display over the
 * test battle of the base class. The exact moments matter: pairs of short waits enclose the time
 * at which something has to appear or go. Spell taps end in a fake spell system that records casts
 * and gives the refusal that a test has chosen.
 */
#include "battle/combat/abilities/ISpellCastEcsSystem.h"
#include "battle_ui/DisplayTest.h"
#include "battle_ui/displays/UIHPBarControl.h"
#include "battle_ui/displays/UITextDamageManager.h"
#include "battle_ui/screens/UIGameControllerBase.h"
#include "battle_ui/spells/UISpellButtonControl.h"

namespace battle_ui {
namespace {

using battle::AgentType;
using battle::CastProblemType;
using battle::EntityRef;
using battle::FP;
using battle::Parameter;

struct HealthBarsTest : DisplayTest {
    // Every unit starts with 100 health, so the amounts in these tests can be read as percentages.
    EntityRef Add(const char* name, AgentType side, bool isBoss = false) {
        return battle.AddUnit(name, side, {0, 5},
                              {{Parameter::health_amount, battle::Value(FP(100))},
                               {Parameter::is_boss, battle::Value(isBoss)}});
    }
    // Lowers the health before raising the event, because a listener that reads the unit has to
    // see what is left after the hit. Death isn't reported here even if no health remains; a test
    // raises that event itself.
    void Hit(const EntityRef& unit, FP amount) {
        auto& health = battle.Unit(unit).HealthComponent;
        health.healthAmount -= amount;
        battle::DamageBlock block;
        block.AddDamage(battle::Damage(amount));
        block.targetRef = unit;
        hub->CharacterDamaged(block);
    }
    // Counts only the bars that belong to a valid unit, so a bar item that exists without a unit
    // adds 0.
    int CountBars() const {
        int count = 0;
        for (const auto* bar : bars.GetSceneObject().FindComponentsBelow<UIHPBarItem>())
            count += bar->GetUnit().IsValid();
        return count;
    }

    UIHPBarControl& bars = Open<UIHPBarControl>("Battle/HealthBars");
};

// The order of the hits keeps the count clear: the boss comes first and must still have no bar
// after a second, then the goblin with 90 of 100 left gets one at once.
TEST_F(HealthBarsTest, AppearWhenSomethingHappensAndStayForWeakHeroes) {
    const EntityRef goblin = Add("Goblin1", AgentType::Enemy);
    const EntityRef knight = Add("Knight", AgentType::Player);
    Hit(Add("BossOgre", AgentType::Enemy, true), 10);
    Wait(1);
    EXPECT_EQ(CountBars(), 0);
    Hit(goblin, 10);
    EXPECT_EQ(CountBars(), 1);
    // If half of the health or less is left, the bar appears after a delay, because the unit may die soon.
    Hit(knight, 50);
    // The knight has 100 - 50 = 50 left, which is exactly half. His bar has to be missing after
    // 0.4 seconds and present after 0.6.
    Wait(0.4f);
    EXPECT_EQ(CountBars(), 1);
    Wait(0.2f);
    EXPECT_EQ(CountBars(), 2);

    // The goblin's bar goes within 0.3 seconds and the knight's remains. A missed click changes
    // nothing, while the end of the game removes the last bar without any wait.
    hub->CharacterDead(goblin);
    Wait(0.3f);
    EXPECT_EQ(CountBars(), 1);
    hub->missClick();
    EXPECT_EQ(CountBars(), 1);
    hub->gameWillBeDestroyed();
    EXPECT_EQ(CountBars(), 0);
}

// Health is written directly and no damage is reported, so a bar can only come from the restored
// game. The knight with 40 gets one; the healer with 60 is above half, and the goblin with 40 is
// an enemy.
TEST_F(HealthBarsTest, AreThereForWeakHeroesInARestoredBattle) {
    for (const char* name : {"Knight", "Healer", "Goblin1"}) {
        const EntityRef unit = Add(name, name[0] == 'G' ? AgentType::Enemy : AgentType::Player);
        // The first letter decides: G makes an enemy, and H leaves 60 health instead of 40.
        battle.Unit(unit).HealthComponent.healthAmount = name[0] == 'H' ? 60 : 40;
    }
    hub->GameRestored();
    Wait(2);
    EXPECT_EQ(CountBars(), 1);
}

// With 100 - 70 = 30 health left the bar must be still; with 30 - 15 = 15 it has to beat, and a
// pause has to stop it. The limit therefore lies somewhere from 15 up to 30.
TEST_F(HealthBarsTest, BeatForAHeroWhoIsAboutToDie) {
    // Returns how much the bar's scale changes within a second.
    const auto watch = [this] {
        const auto* bar = bars.GetSceneObject().FindComponentBelow<UIHPBarItem>();
        const float before = bar->GetTransform().GetLocalScale().x;
        float most = 0;
        // Fifty steps of 0.02 seconds make one second. Looking after each step catches a peak that
        // a single look at the end could miss, and a result of exactly 0 means that the scale
        // never moved.
        for (int i = 0; i < 50; i++) {
            Wait(0.02f);
            most = std::max(most, std::abs(bar->GetTransform().GetLocalScale().x - before));
        }
        return most;
    };
    const EntityRef knight = Add("Knight", AgentType::Player);
    Hit(knight, 70);
    Wait(0.6f);
    EXPECT_EQ(watch(), 0);
    Hit(knight, 15);
    Wait(0.6f);
    EXPECT_GT(watch(), 0.2f);
    Pause(true);
    EXPECT_EQ(watch(), 0);
}

struct NumbersTest : DisplayTest {
    NumbersTest() { engine.Step(0); }
    void Add(const char* text, const char* key) {
        numbers.Add(text, place.GetTransform(), key, engine::white);
    }
    // The texts of the visible damage numbers.
    std::string GetTexts() const {
        std::string texts;
        for (const auto* number : numbers.GetSceneObject().FindComponentsBelow<UITextDamage>())
            texts += number->GetSceneObject().FindComponentBelow<engine::Text>()->GetText() + " ";
        return texts;
    }

    UITextDamageManager& numbers =
        engine::Instantiate(engine.resources.Load<UITextDamageManager>("Battle/DamageNumbers"));
    engine::SceneObject& place = engine::SceneObject::Create("Place");
};

TEST_F(NumbersTest, RiseAndGoAndWaitWithTheBattle) {
    Add("7", "default");
    Add("+3", "heal");
    Add("5", "nothing of the kind");
    EXPECT_EQ(GetTexts(), "7 +3 ");
    // A critical hit puts its text on two number objects, so it is listed twice.
    Add("250", "critical");
    EXPECT_EQ(GetTexts(), "7 +3 250 250 ");
    Wait(0.4f);
    Pause(true);
    Wait(3);
    EXPECT_EQ(GetTexts(), "7 +3 250 250 ");
    Pause(false);
    Wait(0.3f);
    EXPECT_EQ(GetTexts(), "250 250 ");
    // A new game clears the numbers at once, without any time passing.
    hub->GameStarted();
    EXPECT_EQ(GetTexts(), "");
    // This needs more numbers than were created in advance.
    for (int i = 0; i < 25; i++) Add("1", "special");
    // Each number adds "1" and a space, so 25 numbers make 50 characters.
    EXPECT_EQ(GetTexts().size(), 50);
}

// A whole squad hits the same unit.
TEST_F(NumbersTest, CanEachBeReadWhenManyComeAtOnce) {
    // Hits 0, 3 and 6 use the special style and the other five the default one, so both styles are
    // mixed in the crowd.
    for (int i = 0; i < 8; i++) {
        Add("105", i % 3 ? "default" : "special");
        Wait(0.02f);
    }
    const auto shown = numbers.GetSceneObject().FindComponentsBelow<UITextDamage>();
    ASSERT_EQ(shown.size(), 8);
    // Compares each pair once: 8 numbers make 28 pairs.
    for (size_t i = 0; i < shown.size(); i++)
        for (size_t j = 0; j < i; j++) EXPECT_FALSE(shown[i]->Covers(*shown[j])) << i << " and " << j;
}

// A spell system that refuses every cast for the reason in "problem".
struct Refusing : battle::IEcsSystem, battle::ISpellCastEcsSystem {
    int32_t GetPriority() const override { return 0; }
    void Inject(battle::Injector&) override {}
    void UseAbility(int32_t index) override { casts.push_back(index); }
    // Drops its first argument and forwards to the overload above, so both kinds of call end up in
    // the same list. LS_UseAbility records nothing.
    void UseAbility(uint8_t, int32_t index) override { UseAbility(index); }
    void LS_UseAbility(uint8_t, int32_t) override {}
    bool CanCast(int32_t, CastProblemType& type) const override {
        // The reason is written even if the cast is allowed; the result is true only for
        // NoProblem.
        type = problem;
        return problem == CastProblemType::NoProblem;
    }
    bool CanCast(uint8_t, int32_t index, CastProblemType& type) const override {
        return CanCast(index, type);
    }

    CastProblemType problem = CastProblemType::NoProblem;
    std::vector<int32_t> casts;
};

struct SpellTapsTest : DisplayTest {
    SpellTapsTest() {
        // The spell system and the two heroes are added before the display is opened, which is why
        // "taps" is filled here and not by a member initializer. The order of the heroes counts
        // too: the test expects index 1 for the archer.
        battle.frame.EcsSystems.Add(spells);
        battle.AddUnit("Knight", AgentType::Player, {0, 0});
        battle.AddUnit("Archer", AgentType::Player, {3, 0});
        taps = &Open<UISpellButtonControl>("Battle/Field");
    }

    std::shared_ptr<Refusing> spells = std::make_shared<Refusing>();
    engine::Ref<UISpellButtonControl> taps;
};

TEST_F(SpellTapsTest, CastOrTellWhyNot) {
    taps->SpellCastArcher();
    taps->SpellCastHealer();
    // Only the archer's tap arrives, with index 1. There is no healer in this battle, so that tap
    // must not cast anything.
    EXPECT_EQ(spells->casts, std::vector<int32_t>{1});
    const auto refuse = [this](CastProblemType problem) {
        spells->problem = problem;
        EXPECT_FALSE(taps->SpellCast(0, {10, 10}));
    };
    int refusals = 0;
    taps->eventAbilityNoUsed.Add(nullptr, [&refusals] { refusals++; });
    refuse(CastProblemType::NoMana);
    refuse(CastProblemType::Cooldown);
    refuse(CastProblemType::Stun);
    refuse(CastProblemType::Freezing);
    refuse(CastProblemType::Knockback);
    // Five refusals raise the event only three times, and the three counters of refusals below
    // also add up to three. The one success is the archer's cast from the start of the test.
    EXPECT_EQ(refusals, 3);
    const DataClick& clicks = taps->ClickInfo;
    EXPECT_EQ(clicks.counterSuccess, 1);
    EXPECT_EQ(clicks.counterNoMana, 1);
    EXPECT_EQ(clicks.counterCooldown, 1);
    EXPECT_EQ(clicks.counterStunned, 1);
    // The last refusal is still in force when the key is pressed, and it must not be counted as a
    // miss.
    Key('1');
    EXPECT_EQ(clicks.counterMiss, 0);
}

}  // namespace
}  // namespace battle_ui

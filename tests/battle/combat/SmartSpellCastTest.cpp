/*
 * Runs SmartSpellCastSystem in a small battle and checks when it casts and which hero it picks.
 * The system makes the decisions, while a recording spell system accepts each request and notes
 * the frame and the hero, so the tests compare lists of casts instead of effects on units. Nothing
 * is cast until a Play command has brought a seed, and the expected frames come from drawing from
 * the same kind of generator in the same order.
 */
#include "battle/combat/abilities/SmartSpellCastSystem.h"

#include "base/text/EnumNames.h"
#include "battle/TestBattle.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/abilities/ISpellCastEcsSystem.h"

namespace battle {
namespace {

struct Cast {
    int32_t frame;
    std::string hero;
    friend bool operator==(const Cast&, const Cast&) = default;
};

// Lets every hero cast at any time, and records the casts.
class SpellBook : public IEcsSystem, public ISpellCastEcsSystem {
public:
    void Inject(Injector& inject) override { inject(frame); }
    void UseAbility(int32_t) override {}
    void UseAbility(uint8_t, int32_t index) override {
        // The index counts within frame->Heroes, so the name is read from that hero's config.
        // LS_UseAbility gets a hero type instead. Both store a name, so a test needn't care which
        // of them was called.
        casts.push_back({frame->FrameCount, frame->GetConfig(frame->Heroes[index])->GetName()});
    }
    void LS_UseAbility(uint8_t, int32_t heroType) override {
        casts.push_back({frame->FrameCount, std::string(base::EnumName(static_cast<HeroEnum>(heroType)))});
    }
    bool CanCast(int32_t, CastProblemType&) const override { return true; }
    bool CanCast(uint8_t, int32_t, CastProblemType&) const override { return true; }

    std::vector<Cast> casts;

private:
    Ptr<GameFrame> frame;
};

// A squad with one enemy ahead of its middle.
struct CasterBattle {
    std::shared_ptr<SpellBook> book = std::make_shared<SpellBook>();
    std::shared_ptr<SmartSpellCastSystem> caster;
    TestBattle battle;

    explicit CasterBattle(bool useCommands = true)
        : caster(std::make_shared<SmartSpellCastSystem>(AgentType::Player, true, useCommands)),
          battle({book, caster, std::make_shared<DamageEffectsSystem>()}) {
        battle.AddUnit("Goblin1", AgentType::Enemy, {0, 1});
    }

    EntityRef AddHero(const char* name, FP spellDamage, FP x = 0) {
        return battle.AddUnit(
            name, AgentType::Player, {x, 0},
            {{Parameter::spell_range, Value(FP(5))}, {Parameter::spell_damage, Value(spellDamage)}});
    }
    void Play(int32_t seed) { battle.game.SendCommand({InputCode::Play, Command::localPlayer, seed}); }
};

TEST(SmartSpellCastTest, CastsAtTimesDrawnFromTheSeed) {
    CasterBattle squad;
    squad.AddHero("Archer", 10);
    squad.battle.Step(200);
    EXPECT_TRUE(squad.book->casts.empty());

    SubtractiveRandom random(42);
    // The order of the draws matters: the first interval, then the delay at the start, then the
    // interval to the second cast. Swapping two of them would change the expected frames.
    const int32_t interval = random.Next(16, 64);
    const int32_t first = 200 + random.Next(64, 128) + interval - 2;
    const int32_t second = first + random.Next(16, 64);
    squad.Play(42);
    // The first cast comes at frame 200 + 64 + 16 - 2 = 278 at the earliest, so after 250 steps
    // the battle has begun but nothing has been cast.
    squad.battle.Step(50);
    // A new seed has no effect after the battle has begun.
    squad.Play(7);
    // With the 200 and 50 steps above, this makes second + 1 steps in all.
    squad.battle.Step(second + 1 - 250);
    EXPECT_EQ(squad.book->casts, (std::vector<Cast>{{first, "Archer"}, {second, "Archer"}}));
}

TEST(SmartSpellCastTest, ChoosesTheMostUsefulSpell) {
    for (bool useCommands : {true, false}) {
        CasterBattle squad(useCommands);
        squad.AddHero("Archer", 5);
        const EntityRef axeman = squad.AddHero("Axeman", 10);
        squad.AddHero("ElfArcher", 10);
        // Has by far the highest damage, but stands 9 to the side of the enemy's line and must not
        // be chosen.
        squad.AddHero("DarkArcher", 90, 9);
        squad.Play(1);
        // The first cast comes at most 128 + 64 - 2 = 190 steps after the start, so 200 steps are
        // enough.
        squad.battle.Step(200);
        ASSERT_FALSE(squad.book->casts.empty());
        EXPECT_EQ(squad.book->casts.back().hero, "Axeman");
        squad.battle.frame.DestroyEntity(axeman);
        squad.battle.Step(64);
        EXPECT_EQ(squad.book->casts.back().hero, "ElfArcher");
    }
}

TEST(SmartSpellCastTest, ARestoredCasterGoesOnAsBefore) {
    CasterBattle squad, restored;
    for (CasterBattle* battle : {&squad, &restored}) {
        for (const char* hero :
             {"Archer", "Fire_Mage", "Frost_Mage", "Knight", "Rogue", "Healer", "Arbalester"}) {
            battle->AddHero(hero, 10);
        }
    }
    squad.Play(5);
    squad.battle.Step(300);
    // The restored battle never gets a Play command, so its book is still empty here. It takes the
    // same number of steps because the recorded frames are compared too.
    restored.battle.Step(300);
    Restore(*restored.caster, Stored(*squad.caster));

    squad.book->casts.clear();
    squad.battle.Step(300);
    restored.battle.Step(300);
    EXPECT_FALSE(squad.book->casts.empty());
    EXPECT_EQ(restored.book->casts, squad.book->casts);
}

}  // namespace
}  // namespace battle

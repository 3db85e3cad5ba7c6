/*
 * Runs through the heroes that InventoryHeroes returns and asks of each the least it must do: deal
 * normal damage, hurt or heal somebody with its special, and release the gift of a barrel exactly
 * once.
 */
#include "base/text/EnumNames.h"
#include "battle/ai/heroes/HeroScene.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

// The types of damage that were dealt.
struct Hits {
    void Note(const DamageSentEvent& event) {
        const Damage damage = event.damageBlock.GetDamage(0);
        if (damage.damage > 0) dealt[static_cast<size_t>(damage.damageType)] = true;
    }
    bool Has(DamageType type) const { return dealt[static_cast<size_t>(type)]; }

    // The value of DamageType is the index, so the array needs a place for every type that can be
    // dealt.
    std::array<bool, 3> dealt{};
};

TEST(EveryHeroTest, AttacksAndCasts) {
    for (const HeroEnum kind : HeroUtils::InventoryHeroes()) {
        const std::string name(base::EnumName(kind));
        HeroScene scene(name.c_str());
        Hits hits;
        scene.game.Subscribe<&Hits::Note>(&hits);
        scene.Place(AgentType::Enemy, {0, 2});
        scene.Step(60);
        EXPECT_TRUE(hits.Has(DamageType::Normal)) << name;

        // A hero whose special heals needs somebody who is hurt, so a friend with 50 health stands
        // beside it.
        const EntityRef hurt = scene.Place(AgentType::Player, {1, 0});
        scene.Unit(hurt).HealthComponent.SetHealthAmount(50);
        scene.Unit(scene.hero).SpellCasted = true;
        scene.Step(100);
        EXPECT_TRUE(hits.Has(DamageType::Special) || hits.Has(DamageType::Healing)) << name;
        // The listener is declared after the scene and so destroyed before it, which is why its
        // subscription is ended here.
        scene.game.UnSubscribe<&Hits::Note>(&hits);
    }
}

struct Gifts {
    void Note(const LS_FullManaEvent&) { count++; }
    int32_t count = 0;
};

TEST(EveryHeroTest, GetsWhatABarrelHolds) {
    for (const HeroEnum kind : HeroUtils::InventoryHeroes()) {
        const std::string name(base::EnumName(kind));
        HeroScene scene(name.c_str());
        Gifts gifts;
        scene.game.Subscribe<&Gifts::Note>(&gifts);
        scene.AddUnit("BarrelEnergy", AgentType::Enemy, {0, 2});
        scene.Step(300);
        EXPECT_EQ(gifts.count, 1) << name;
        scene.game.UnSubscribe<&Gifts::Note>(&gifts);
    }
}

}  // namespace
}  // namespace battle

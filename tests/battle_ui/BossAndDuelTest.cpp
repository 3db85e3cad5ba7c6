/*
 * Checks the displays of boss fights and duels by raising battle events and reading the texts that
 * result. FightTest adds units, hurts them and reads a display, and the other fixtures build on it
 * or are aliases of it. Events go through the shared hub, so several tests also raise events for
 * other units, to see that a display ignores them. Wait lets time pass for countdowns, fades and
 * the camera, while most texts are read right after the event.
 */
#include "battle_ui/DisplayTest.h"
#include "battle_ui/abilities/AbilityDrawer.h"
#include "battle_ui/abilities/PVPAbilityList.h"
#include "battle_ui/displays/DamagePanel.h"
#include "battle_ui/displays/UIBossHPController.h"
#include "battle_ui/displays/UIPvpPlayerBanner.h"
#include "engine/animation/Animator.h"

namespace battle_ui {
namespace {

using battle::AgentType;
using battle::Damage;
using battle::DamageType;
using battle::EntityRef;
using battle::FP;
using battle::Parameter;

struct FightTest : DisplayTest {
    FightTest() { services->RegisterSingleton<ui::IUIBroker>(menus); }

    // Every unit is placed at (0, 5), as these tests depend on health, side and power but not on
    // distance. The power is written to the unit's config after it has been added.
    EntityRef Add(const char* name, AgentType side, int health = 100, int power = 100) {
        const EntityRef unit =
            battle.AddUnit(name, side, {0, 5}, {{Parameter::health_amount, battle::Value(FP(health))}});
        battle.frame.GetConfig(unit)->AbilityPower = power;
        return unit;
    }
    // Changes the health first and reports the damage afterwards, so a display that reads the unit
    // during the event sees the new value. The amount is applied as given, without armour or
    // limits, and a negative one heals.
    void Hit(const EntityRef& target, FP amount, const EntityRef& source = {},
             DamageType type = DamageType::Normal) {
        battle.Unit(target).HealthComponent.healthAmount -= amount;
        Damage damage(amount, type);
        damage.realDamage = amount;
        battle::DamageBlock block;
        block.AddDamage(damage);
        block.sourceRef = source;
        block.targetRef = target;
        hub->CharacterDamaged(block);
    }
    // Gives an empty text for an object that is missing or switched off. It looks only at the
    // object's own switch, not at those of its parents.
    static std::string Read(const engine::Component& display, const char* path) {
        const auto* object = display.GetSceneObject().FindChild(path);
        return object && object->IsActive() ? object->FindComponent<engine::Text>()->GetText() : "";
    }

    NoMenus menus;
};

struct BossBarTest : FightTest {
    void Face(const EntityRef& boss) {
        bar.GetSceneObject().SetActive(true);
        bar.Init(boss, "OgreBoss1");
    }
    std::string Percent() const { return Read(bar, "Bar/Room/Percent"); }
    // The visible text of the countdown.
    std::string Countdown() const {
        // The texts below have switches of their own, so a hidden parent must be checked
        // separately.
        if (!bar.GetSceneObject().FindChild("Raid")->IsActive()) return "";
        // Only one of the two colours should be visible at a time. If both were, the number would
        // appear twice and the comparison would fail.
        return Read(bar, "Raid/White") + Read(bar, "Raid/Red");
    }

    UIBossHPController& bar = Open<UIBossHPController>("Battle/BossBar");
};

TEST_F(BossBarTest, ShowsTheHealthOfItsBossAlone) {
    const EntityRef boss = Add("OgreBoss1", AgentType::Enemy, 1000), other = Add("Yeti", AgentType::Enemy);
    // This hit comes before the bar is opened, so the bar has to read the current health, 750 of
    // 1000, and not wait for the next event.
    Hit(boss, 250);
    Face(boss);
    EXPECT_EQ(Percent(), "75%");
    Hit(other, 50);
    EXPECT_EQ(Percent(), "75%");
    // Leaves 5 of 1000, half a percent, which is shown as 0%.
    Hit(boss, 745);
    EXPECT_EQ(Percent(), "0%");
    Hit(boss, 5);
    Face(other);
    EXPECT_EQ(Percent(), "50%");
    // The largest FP value leaves no room to multiply by 100 before dividing, so the percentage
    // has to be calculated without overflow.
    battle.Unit(other).HealthComponent = battle::HealthComponent(FP::MaxValue);
    Hit(other, 50);
    EXPECT_EQ(Percent(), "100%");
}

TEST_F(BossBarTest, CountsDownToTheRaid) {
    const EntityRef boss = Add("OgreBoss1", AgentType::Enemy);
    Face(boss);
    hub->GoldRunnerAttackTime(boss, 12);
    hub->DangerNotification(boss, true);
    EXPECT_EQ(Countdown() + Read(bar, "Danger"), "") << "There is no gold";
    battle.frame.GoldHero = Add("GoldHero", AgentType::GoldHero);
    // Fractions are cut off, not rounded: 10.9 seconds are shown as 10.
    for (const auto& [seconds, shown] : {std::pair(11.2f, "11"), {10.9f, "10"}, {1.5f, "1"}}) {
        hub->GoldRunnerAttackTime(boss, seconds);
        EXPECT_EQ(Countdown(), shown) << seconds;
    }
    // The countdown still reads 1 at this point, so with the white text empty, the red one must be
    // showing it.
    EXPECT_EQ(Read(bar, "Raid/White"), "");
    // Another boss reports its own countdown in each step.
    const EntityRef other = Add("OgreBoss3", AgentType::Enemy);
    hub->GoldRunnerAttackTime(other, 7);
    hub->DangerNotification(other, true);
    EXPECT_EQ(Countdown() + Read(bar, "Danger"), "1");
    // The final 0 stays for about a second of unpaused time. Half a second passes before the
    // pause, the 2 seconds inside it don't count, and 0.6 more make 1.1, after which it's gone.
    hub->GoldRunnerAttackTime(boss, 0);
    Wait(0.5f);
    hub->GamePaused(true);
    Wait(2);
    EXPECT_EQ(Countdown(), "0");
    hub->GamePaused(false);
    Wait(0.6f);
    EXPECT_EQ(Countdown(), "");

    // At 20 seconds the danger is announced but no number appears yet. The report of 19 brings the
    // countdown back.
    hub->GoldRunnerAttackTime(boss, 20);
    hub->DangerNotification(boss, true);
    EXPECT_EQ(Countdown(), "");
    EXPECT_EQ(Read(bar, "Danger"), "Danger!");
    hub->GoldRunnerAttackTime(boss, 19);
    EXPECT_EQ(Countdown(), "19");
    // The display for the next boss begins without a countdown.
    Face(boss);
    EXPECT_EQ(Countdown() + Read(bar, "Danger"), "");
    hub->GoldRunnerAttackTime(boss, 19);
    EXPECT_EQ(Countdown(), "19");
}

using DamagePanelTest = FightTest;

TEST_F(DamagePanelTest, JumpsWithEachTenthOfWhatTheSquadDealsInASecond) {
    const EntityRef hero = Add("Knight", AgentType::Player), boss = Add("Kelgon", AgentType::Enemy, 9000);
    auto& panel = Open<DamagePanel>("Battle/DamagePanel");
    // The number moves on in tenths of this amount, here 100.
    panel.dmgAmountForCounterPulse = 1000;
    panel.GetSceneObject().SetActive(true);
    const auto shown = [&panel] { return Read(panel, "Damage/Amount"); };
    Hit(boss, 60, hero);
    Hit(boss, 60, hero);
    // Neither damage to the squad nor damage without a source counts, so the sum stays at 120. It
    // isn't shown yet, because only a further hit by the squad updates the number.
    Hit(hero, 50, boss);
    Hit(boss, 500);
    EXPECT_EQ(shown(), "0");
    // This hit updates the number, but is only included in it at the next update.
    Hit(boss, 70, hero);
    EXPECT_EQ(shown(), "120");
    Hit(hero, 900, hero, DamageType::Healing);
    Hit(hero, 0, hero);
    EXPECT_EQ(shown(), "120");
    // With the 70 from before, this makes 110 since the last update. The hit of 1 then raises the
    // number to 120 + 110 = 230, and is itself left for the next update.
    Hit(boss, 40, hero);
    Hit(boss, 1, hero);
    EXPECT_EQ(shown(), "230");
    hub->GameEndTimeChanged(59);
    EXPECT_EQ(Read(panel, "Time/Amount"), "59");
}

using BannerTest = FightTest;

TEST_F(BannerTest, AHurtHeroNeverHasEverythingAndALivingOneNeverNothing) {
    // A maximum of 0 gives 0 instead of a division by zero. 999 of 1000 stays at 99, and 1 of
    // 1000, a tenth of a percent, is raised to 1.
    for (const auto& [amount, maximum, percent] :
         {std::tuple(0, 0, 0), {0, 10, 0}, {10, 10, 100}, {999, 1000, 99}, {500, 1000, 50}, {1, 1000, 1}})
        EXPECT_EQ(UIPvpPlayerBanner::ProgressPercent(amount, maximum), percent) << amount;
}

TEST_F(BannerTest, TellsThePowerAndThenTheHealthOfTheGoldHero) {
    auto& banner = Open<UIPvpPlayerBanner>("Battle/RivalBanner");
    battle::PvpPlayer side(1);
    side.serverID = "rival7";
    side.name = "Brenna";
    side.power = 1234;
    // Before the battle plays, the banner shows the power, and a click on it asks for the player's
    // profile.
    battle.game.GamePlaying = false;
    banner.SetData(side);
    EXPECT_EQ(Read(banner, "Name"), "Brenna");
    EXPECT_TRUE(banner.GetSceneObject().FindChild("Power")->IsActive());
    EXPECT_EQ(Read(banner, "Power/Amount"), "1234");
    EXPECT_EQ(Read(banner, "Health/Label"), "100%");
    Brokers::asked.Add(nullptr, [this](const std::string& what) { log += what; });
    banner.OnUIClick();
    EXPECT_EQ(TakeLog(), "ShowProfileDialog rival7");

    battle.game.GamePlaying = true;
    battle.frame.EnemyGoldHero = Add("GoldHero", AgentType::Enemy, 1000);
    banner.SetData(side);
    EXPECT_FALSE(banner.GetSceneObject().FindChild("Power")->IsActive());
    Hit(battle.frame.EnemyGoldHero, 1);
    EXPECT_EQ(Read(banner, "Health/Label"), "99%");
    Hit(Add("Knight", AgentType::Enemy), 50);
    // The negative amount raises the health from 999 back to 1000, so the label may say 100%
    // again.
    Hit(battle.frame.EnemyGoldHero, -1, {}, DamageType::Healing);
    EXPECT_EQ(Read(banner, "Health/Label"), "100%");
    banner.OnUIClick();
    EXPECT_EQ(TakeLog(), "");
    engine.Step(0);
    // During the battle the banner must let touches through to what lies behind it.
    EXPECT_FALSE(engine::GetGroupState(banner.GetSceneObject()).blocksRaycasts);
    // The event is static and outlives this test, while its listener captures this.
    Brokers::asked.Clear();
}

TEST_F(BannerTest, AFireBurnsBetweenThemFromTheRageOn) {
    auto& rage = Open<engine::Animator>("Battle/Rage");
    const auto& group = *rage.GetSceneObject().FindComponent<engine::CanvasGroup>();
    Wait(0.3f);
    // The fire stays invisible until its trigger is fired, and is fully visible 3 seconds later.
    EXPECT_EQ(group.GetAlpha(), 0);
    rage.FireNamed("trigger");
    Wait(3);
    EXPECT_EQ(group.GetAlpha(), 1);
}

TEST_F(BannerTest, WhoStartsOverSeesTheFieldAtOnce) {
    const auto camera = foundation::ObjectExtensions::Find<presentation::VirtualCameraManager>();
    camera->AttachGame(battle.game);
    camera->GameStarted();
    Wait(1);
    engine::VirtualCamera& view = camera->GetActiveCamera();
    // The place where the view has settled a second after the first start, which the second start
    // must find again.
    const glm::vec3 place = view.GetPose().position;
    // The camera still follows the body of the gold hero, which has returned to its pool far from the field.
    engine::SceneObject& body = engine::SceneObject::Create("Body");
    body.GetTransform().SetPosition({10000, 0, 10000});
    view.follow = &body.GetTransform();
    Wait(0.5f);
    camera->AttachGame(battle.game);
    camera->GameStarted();
    // A tenth of a second is too short to glide back from so far away, so the camera has to jump.
    Wait(0.1f);
    EXPECT_LT(glm::distance(view.GetPose().position, place), 2);
}

using CastsTest = FightTest;

TEST_F(CastsTest, AreToldForTheirSideAndGo) {
    // The two powers lie on either side of the limit for a badge: with 0 as the first argument,
    // 109 earns none and 110 does.
    const EntityRef weak = Add("Knight", AgentType::Player, 100, 109);
    const EntityRef strong = Add("Archer", AgentType::Player, 100, 110);
    auto& cards = Open<PVPAbilityList>("Battle/SpellRow");
    // FightTest::Add hides the function of the same name in UiTest, so the base has to be named.
    // The badge is added before the drawer that refers to it as its template.
    UiTest::Add("Badge", R"({ "rect": "center 90 40", "CanvasGroup": {},
        "UINewAbilityView": { "value": "Value", "backObjects": [".", ".", ".", ".", ".", "."], "canvasGroup": "." },
        "children": { "Value": { "Text": "" } } })");
    auto& badges = Make<AbilityDrawer>(R"({ "AbilityDrawer": { "badgeTemplate": "Badge" } })");
    engine.Step(0);
    const auto count = [](const engine::Component& panel) {
        return panel.GetSceneObject().GetChildren().size();
    };
    hub->AbilityUsed(0, weak);
    hub->AbilityUsed(1, strong);
    EXPECT_EQ(count(cards), 1u);
    EXPECT_EQ(count(badges), 0u);
    hub->AbilityUsed(0, strong);
    EXPECT_EQ(count(badges), 1u);
    hub->GamePaused(true);
    // A pause stops the clock of the cards, so both are still there after 5 seconds.
    Wait(5);
    EXPECT_EQ(count(cards), 2u);
    hub->GamePaused(false);
    // 2 seconds after the pause the badge has gone but the cards remain. They are gone after 4.2.
    Wait(2);
    EXPECT_EQ(count(cards), 2u);
    EXPECT_EQ(count(badges), 0u);
    Wait(2.2f);
    EXPECT_EQ(count(cards), 0u);
    hub->AbilityUsed(0, strong);
    // The end of the game removes the new card and badge without waiting for their time to run
    // out. One step is enough for that.
    hub->gameWillBeDestroyed();
    engine.Step(0);
    EXPECT_EQ(count(cards) + count(badges), 0u);
}

}  // namespace
}  // namespace battle_ui

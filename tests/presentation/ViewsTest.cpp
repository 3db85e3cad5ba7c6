/*
 * Sends battle events to units and checks what becomes visible or audible. Most tests write a skin
 * in JSON, add a unit of the same name, send events through the battle and let frames pass with
 * Show before they look at the body or the pools. What views send in return is caught by small
 * listeners on the mediator of the battle or of a single unit. Many numbers of frames are chosen
 * to fall just before or after the end of an effect, so they belong together with the times in the
 * templates.
 */
#include <glm/geometric.hpp>

#include "battle/movement/Projectiles.h"
#include "engine/animation/Animator.h"
#include "engine/core/Names.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SpriteRenderer.h"
#include "presentation/PresentationEvents.h"
#include "presentation/Stage.h"
#include "presentation/bodies/RandomAnimations.h"
#include "presentation/effects/ResourcesStorageSystem.h"
#include "presentation/effects/SwampMonsterBarEntity.h"
#include "presentation/views/HeroSpellAvailableSystem.h"
#include "presentation/views/bosses/BossViews.h"

namespace presentation {
namespace {

using battle::AgentType;
using battle::EntityDeathEvent;
using battle::EntityRef;

// Holds the members of a JSON object without its braces, so that AddBody can join them with the
// views of a test.
constexpr const char* bodyParts =
    R"("PoolEntity": {}, "EntitySceneObject": {}, "Animator": { "machine": "Machine" },
    "AnimatorComponent": {}, "children": { "Picture": { "SpriteRenderer": {} } })";

// Makes the effects reachable through the active container, besides registering the templates that
// several skins share. The container is taken away again at the end, because it is global.
struct ViewsTest : Stage {
    ViewsTest() {
        Add("Machine", R"({ "StateMachine": { "layers": { "Base": { "Idle": {} } } } })");
        Add("Dust", R"({ "Material": { "shader": "Sprite" } })");
        Add("Body", std::string("{") + bodyParts + "}");
        services->RegisterSingleton(effects);
        foundation::ObjectExtensions::SetActive(services);
    }
    ~ViewsTest() override { foundation::ObjectExtensions::SetActive(nullptr); }
    // The name links the two halves: a unit called Genie gets its body from Skins/Genie_0. The
    // template has to be registered before the unit is added.
    EntityRef AddBody(const std::string& name, const std::string& views) {
        Add("Skins/" + name + "_0", "{" + views + ", " + bodyParts + "}");
        return battle.AddUnit(name, AgentType::Enemy, {0, 10});
    }
    std::shared_ptr<foundation::IoCContainer> services = std::make_shared<foundation::IoCContainer>();
    // Returns an active object of a pool, or null.
    engine::SceneObject* FindSeen(const std::string& name) {
        // Pools are named after the last part of the path, so Death/Puff is found as Puff.
        // Released objects stay there inactive and are skipped, hence null means that none is in
        // use, or that there is no such pool yet.
        for (const auto& root : engine.scenes.GetLast().GetRoots()) {
            const engine::SceneObject* const pool = root->FindChild(name);
            if (!pool || root->name != PoolSystem::PoolName) continue;
            for (const auto& object : pool->GetChildren())
                if (object->IsActive()) return object.get();
        }
        return nullptr;
    }
};

TEST_F(ViewsTest, AFigureDiesInPlaceOfTheBody) {
    Add("Death/Puff",
        R"({ "GenieDeathStateEntity": { "meshRenderer": "Picture", "deathTemplateMaterial": "Dust" },
        "children": { "Picture": { "SpriteRenderer": {} } } })");
    const EntityRef genie =
        AddBody("Genie", R"("StateControllerGameEntityView": { "deathState": "Death/Puff" })");
    Show(1);
    const auto* const picture = BodyOf(genie)->FindComponentBelow<engine::SpriteRenderer>();
    battle.frame.Send(genie, EntityDeathEvent{genie});
    EXPECT_FALSE(picture->IsEnabled());
    EXPECT_TRUE(FindSeen("Puff"));

    // The death takes two and a half seconds, without the pause.
    Show(50);
    battle.game.Send(battle::GamePauseEvent{true});
    // These four seconds must not count. Without them, 50 + 70 frames make 2.4 seconds, just
    // before the end, and 10 more make 2.6.
    Show(200);
    battle.game.Send(battle::GamePauseEvent{false});
    Show(70);
    EXPECT_TRUE(FindSeen("Puff"));
    Show(10);
    EXPECT_FALSE(FindSeen("Puff"));
}

TEST_F(ViewsTest, IceBurstsWhereWhoeverDiesFrozenIsHit) {
    Add("Pool/Ice", R"({ "FXEntity": {}, "ParticleSystem": { "bursts": [{}] } })");
    Add("Skins/Troll_0", R"({ "extends": "Body",
        "SocketsContainer": { "sockets": ["Picture/Bullet_Damage"] }, "DeathGameEntityView": { "deathFrostEffect": "Pool/Ice" },
        "changes": { "Picture": { "scale": 4, "children": { "Bullet_Damage": { "position": [0, 0.5, 0] } } } } })");
    const EntityRef troll = battle.AddUnit("Troll", AgentType::Enemy, {0, 10});
    Show(1);
    // The last value marks the unit as frozen. The body must vanish at once, with the ice in its
    // place.
    battle.frame.Send(troll, EntityDeathEvent{troll, false, true});
    EXPECT_FALSE(BodyOf(troll)->IsActive());
    ASSERT_TRUE(FindSeen("Ice"));
    // The socket sits 0.5 above a picture that is scaled by 4, so the ice appears at a height of 2
    // and not at the feet of the unit.
    EXPECT_EQ(FindSeen("Ice")->GetTransform().GetPosition(), glm::vec3(0, 2, 10));
}

TEST_F(ViewsTest, WhomALevelLetsBurstIsSeenToBurst) {
    Add("Pool/Blast", R"({ "FXEntity": {}, "ParticleSystem": { "bursts": [{}] } })");
    const EntityRef wasp = AddBody("Wasp", R"("DeathGameEntityView": { "burstFX": "Pool/Blast" })");
    Show(1);
    battle.frame.Send(wasp, EntityDeathEvent{wasp, true});
    // The flag in the event isn't enough. The unit's configuration must allow the burst as well,
    // which is why the same event is sent again after the change.
    EXPECT_FALSE(FindSeen("Blast"));
    battle.frame.GetConfig(wasp)->SetCustomValue(battle::Parameter::suicide, true);
    battle.frame.Send(wasp, EntityDeathEvent{wasp, true});
    EXPECT_TRUE(FindSeen("Blast"));
}

TEST_F(ViewsTest, AVortexDriftsOnForThreeSeconds) {
    Add("Pool/Wind", R"({ "FXVortexEntity": {}, "ParticleSystem": { "bursts": [{}] } })");
    Add("Skins/Vortex_0", R"({ "extends": "Body",
        "FireVortexGameView": { "death": "Drift", "spellEndFxTemplate": "Pool/Wind" },
        "children": { "Drift": { "FireVortexDeath": {}, "ParticleSystem": {} } } })");
    const EntityRef vortex = battle.AddUnit("Vortex", AgentType::Enemy, {0, 10});
    Show(1);
    const engine::Transform& drifting = BodyOf(vortex)->FindChild("Drift")->GetTransform();
    // Measures the distance from the parent, so the place of the body in the battle plays no part.
    const auto way = [&] { return glm::length(drifting.GetLocalPosition()); };
    battle.frame.Send(vortex, battle::EndVortexEvent{2});
    Show(50);
    // The event gives a speed of 2, and 50 frames are one second.
    EXPECT_NEAR(way(), 2, 0.1);
    battle.game.GamePlaying = true;
    battle.game.SetPaused(true);
    Show(50);
    EXPECT_NEAR(way(), 2, 0.1);
    battle.game.SetPaused(false);
    Show(200);
    // Four more seconds pass, but the drift ends after three in all: 3 * 2 = 6, where five would
    // give 10. The paused second isn't counted.
    EXPECT_NEAR(way(), 6, 0.1);
}

TEST_F(ViewsTest, ARestoredSpellGlowsButHasLeftNoSparksInItsPlace) {
    Add("Skins/Arrow_0", R"({ "extends": "Body", "FXGameView": { "system": "Glow", "trail": "Glow/Sparks" },
        "children": { "Glow": { "ParticleSystem": { "rate": 20, "life": 0.5 },
            "children": { "Sparks": { "ParticleSystem": { "rate": 20, "life": 0.5 } } } } } })");
    const EntityRef arrow = battle.AddUnit("Arrow", AgentType::Enemy, {0, 10});
    Show(1);
    auto* const glow = BodyOf(arrow)->FindChild("Glow")->FindComponent<engine::ParticleSystem>();
    auto* const sparks = BodyOf(arrow)->FindChild("Glow/Sparks")->FindComponent<engine::ParticleSystem>();
    // The order matters: the effect is restored first and paused afterwards, so it has to be
    // filled without waiting for time to pass.
    battle.frame.Send(arrow, battle::GameRestoredEvent{}, battle::GamePauseEvent{true});
    Show(2);
    // At 20 particles a second, the few frames shown so far account for one or two. More than 5
    // means that the glow was run ahead on restoring.
    EXPECT_GT(glow->GetParticles().size(), 5);
    EXPECT_LT(sparks->GetParticles().size(), 3);
    battle.frame.Send(arrow, battle::GamePauseEvent{false});
    Show(50);
    // After a second the trail is near its steady number, 20 a second * 0.5 seconds of life = 10.
    EXPECT_GT(sparks->GetParticles().size(), 5) << "the trail begins when the battle goes on";
}

TEST_F(ViewsTest, NoBlowIsSeenOfWhoeverDiesBeforeIt) {
    // The burst comes after half a second, while the units die after a single frame. The effect is
    // thus in use but hasn't burst yet when it must be withdrawn.
    Add("Pool/Wave", R"({ "FXEntity": {}, "ParticleSystem": { "bursts": [{ "time": 0.5 }] } })");
    const EntityRef golem = AddBody("Golem", R"("GolemGameEntityView": { "golemAttackFx": "Pool/Wave" })");
    const EntityRef spider = AddBody("Spider", R"("SwampSpiderGameEntityView": { "shotFX": "Pool/Wave" })");
    const auto dies = [&](const EntityRef& unit) {
        Show(1);
        EXPECT_TRUE(FindSeen("Wave"));
        battle.frame.Send(unit, EntityDeathEvent{unit});
        Show(2);
        // Both units draw on the same pool, so the golem's wave has to be released before the
        // spider's can be told from it.
        EXPECT_FALSE(FindSeen("Wave"));
    };
    battle.frame.Send(golem, battle::ApplyImpulseEvent{battle::AnimImpulse::SpecialAttack});
    dies(golem);
    battle.frame.Send(spider, battle::SwampSpiderShootEvent{5, {0, -1}});
    dies(spider);
}

// After the end of a battle, no step ends the shot.
TEST_F(ViewsTest, AStoneVanishesWhereItArrivesEvenIfItsShotNeverEnds) {
    Add("Pool/Stone", R"({ "PoolEntity": {}, "FXAttachToProjectile": {} })");
    battle::DamageBlock block;
    block.targetRef = battle.AddUnit("Knight", AgentType::Player, {0, 0});
    const auto shot = battle.frame.CreateHomingProjectile({0, 1, 10}, 10, block);
    // Nothing in this test fires a weapon, so the stone is fetched, placed at the start of the
    // shot and tied to it by hand.
    engine::SceneObject& stone = pools->Fetch("Stone")->GetSceneObject();
    stone.GetTransform().SetPosition({0, 1, 10});
    stone.FindComponent<FXAttachToProjectile>()->Initialize(battle.game, shot->entity.entityRef, {});
    // A way of 10 at a speed of 10 takes about a second, which lies between the checks at 0.5 and
    // 1.5 seconds. Show doesn't step the battle, so the stone must notice its arrival by itself.
    Show(25);
    EXPECT_TRUE(stone.IsActive());
    Show(50);
    EXPECT_FALSE(stone.IsActive());
}

TEST_F(ViewsTest, TheEndOfABattleEndsEveryDeath) {
    Add("Death/Hole",
        R"({ "MoveUndergroundDeathStateEntity": { "timeToWait": 1, "timeToHide": 2, "landTarget": -4 } })");
    const EntityRef monster =
        AddBody("Monster", R"("StateControllerGameEntityView": { "deathState": "Death/Hole" })");
    battle.frame.Send(monster, EntityDeathEvent{monster});
    Show(100);
    ASSERT_TRUE(FindSeen("Hole"));
    // Of the two seconds shown, one is spent waiting and one sinking. That is half of the time to
    // hide, hence half of the way to -4.
    EXPECT_NEAR(FindSeen("Hole")->GetTransform().GetPosition().y, -2, 0.2);
    // The figure has a second left to sink. It must be released within this call, since no frame
    // follows before the check.
    battle.game.Send(battle::GameCompleteEvent{});
    EXPECT_FALSE(FindSeen("Hole"));
}

TEST_F(ViewsTest, WhoHasBurntAwayCastsNoShadowUntilItRises) {
    const EntityRef knight = AddBody(
        "Knight", R"("GraphicGameEntityView": { "deathTemplateMaterial": "Dust", "delay": 0, "time": 0.2 })");
    Show(1);
    const auto* const picture = BodyOf(knight)->FindComponentBelow<engine::SpriteRenderer>();
    EXPECT_TRUE(picture->castsShadow);
    battle.frame.Send(knight, battle::DeathShaderEffectEvent{0});
    // The dead unit is removed from the battle before its body has burnt away.
    battle.frame.CurrentEntities.Remove(knight);
    battle.game.GamePlaying = true;
    battle.game.SetPaused(true);
    // The pause lasts 0.4 seconds, twice what the burning takes, and must not bring it forward.
    Show(20);
    EXPECT_TRUE(picture->castsShadow);
    battle.game.SetPaused(false);
    Show(20);
    EXPECT_FALSE(picture->castsShadow);
    // The unit is gone from CurrentEntities, but the event still reaches its view, which has to
    // undo what the burning changed.
    battle.frame.Send(knight, battle::ReviveEvent{});
    EXPECT_TRUE(picture->castsShadow);
}

TEST_F(ViewsTest, ABarThatIsHiddenAtOnceGoes) {
    // The dot stands for the object itself, as the renderer sits beside the entity here and not on
    // a child.
    Add("Pool/Bar", R"({ "SwampMonsterBarEntity": { "meshRenderer": "." }, "SpriteRenderer": {} })");
    const EntityRef monster =
        AddBody("Monster", R"("SwampMonsterGameEntityView": { "templateEntity": "Pool/Bar" })");
    battle.frame.Send(monster, battle::ShowSwampMonsterBarEvent{});
    Show(5);
    EXPECT_TRUE(FindSeen("Bar"));
    // The bar has been up for just 0.1 seconds. Being hidden so early must not keep it from going
    // back to its pool.
    battle.frame.Send(monster, battle::HideSwampMonsterBarEvent{});
    Show(20);
    EXPECT_FALSE(FindSeen("Bar"));
}

TEST_F(ViewsTest, ABossHasItsMusicAsLongAsItLives) {
    struct Listener {
        std::vector<std::string> heard;
        void OnBossMusic(const PlayBossMusicEvent& event) { heard.push_back(event.key); }
        void OnBattleMusic(const PlayBattleMusicEvent&) { heard.emplace_back("battle"); }
    } listener;
    // Declared after the listener, so the subscriptions end before the object they point to does.
    battle::Subscriptions subscriptions;
    subscriptions.Add<&Listener::OnBossMusic>(battle.game.Mediator(), &listener);
    subscriptions.Add<&Listener::OnBattleMusic>(battle.game.Mediator(), &listener);
    EntityRef yeti = AddBody("Yeti", R"("BossGameView": {}, "SoundPlayerGameView": {})");
    // Two of these events accompany the appearance, yet the boss music must be requested once. The
    // death then brings back the music of the battle.
    battle.frame.Send(yeti, battle::PlaySoundPresetEvent{"Yeti_Appear"}, battle::AppearAnimationEvent{},
                      EntityDeathEvent{yeti});
    EXPECT_EQ(listener.heard, (std::vector<std::string>{"Yeti", "battle"}));

    // The battle is restarted while the yeti lives, and the next yeti gets its pooled body.
    for (int i = 0; i < 2; i++) {
        factory->OnEntityCleanUp(yeti);
        yeti = battle.AddUnit("Yeti", AgentType::Enemy, {0, 10});
        battle.frame.Send(yeti, battle::AppearAnimationEvent{});
    }
    // Cleaning up a living yeti adds no battle music, as it hasn't died. Each new yeti is heard
    // again, so the pooled view must not remember that it has already asked for its music.
    EXPECT_EQ(listener.heard, (std::vector<std::string>{"Yeti", "battle", "Yeti", "Yeti"}));
}

TEST_F(ViewsTest, ABossIsAnnouncedOnceWhateverHeAttacksWith) {
    struct Ear {
        int horns = 0;
        void OnHorn(const PlayGlobalSoundEvent&) { horns++; }
    } ear;
    Add("Horn", R"({ "ClipPreset": {} })");
    // Links the preset id to the horn. As the entry is external, the sound is expected as an event
    // on the battle's mediator.
    Add(ResourcesStorage::StoragePath, R"({ "ResourcesStorage": { "commonSoundPresets": [
        { "preset": "Horn", "id": "Ogre_Appear", "external": true }] } })");
    battle.frame.EcsSystems.Add(std::make_shared<ResourcesStorageSystem>());
    battle::Subscriptions subscriptions;
    subscriptions.Add<&Ear::OnHorn>(battle.game.Mediator(), &ear);
    const EntityRef ogre = AddBody("Ogre", R"("SoundPlayerGameView": {})");
    // The second request must stay silent, since the announcement has been made for this unit.
    for (int i = 0; i < 2; i++) battle.frame.Send(ogre, battle::PlaySoundPresetEvent{"Ogre_Appear"});
    EXPECT_EQ(ear.horns, 1);
}

TEST_F(ViewsTest, WhoeverIsRevivedGetsHisMarkAgain) {
    struct Marks {
        int shown = 0;
        // An event that hides the mark adds 0, so the sum counts how often it was shown.
        void OnMark(const battle::HeroSpellEffectEvent& event) { shown += event.show; }
    } marks;
    const auto energy = std::make_shared<battle::ManaSystem>(1);
    // Uses a battle of its own with just the systems that decide on the mark, instead of the one
    // in Stage.
    battle::TestBattle fight({energy, std::make_shared<battle::DamageEffectsSystem>(),
                              std::make_shared<HeroSpellAvailableSystem>()});
    energy->InfinityEnergy(1000);
    battle::Subscriptions subscriptions;
    for (int life = 1; life <= 2; life++) {
        const EntityRef knight = fight.AddUnit("Knight", AgentType::Player, {0, 0});
        // Every unit has its own mediator, so the listener must be attached anew for the second
        // life.
        subscriptions.Add<&Marks::OnMark>(fight.frame.GetManagedData(knight)->Mediator, &marks);
        // Two frames in a row tell whether the mark is announced once a life or once a frame: with
        // the latter, the sum would be 2 in the first life.
        for (int i = 0; i < 2; i++) fight.game.Visualize();
        EXPECT_EQ(marks.shown, life);
        // At full speed the hero dies and returns between two frames.
        fight.frame.DestroyEntity(knight);
        // Stepping shows no frame, so the system doesn't get to see the battle without its knight.
        // It has to recognize the new unit by other means than a gap.
        fight.Step(3);
    }
}

TEST_F(ViewsTest, ADragonThatHadLandedDoesNotHangInTheAirOfARestoredBattle) {
    struct Listener {
        int landings = 0;
        void OnAppear(const battle::AppearAnimationEvent&) { landings++; }
    } listener;
    const EntityRef dragon = AddBody("RedDragon", R"("DragonGameEntityView": {})");
    battle::Subscriptions subscriptions;
    subscriptions.Add<&Listener::OnAppear>(battle.frame.GetManagedData(dragon)->Mediator, &listener);
    battle.game.Restored = true;
    // Stands for a dragon that is on the ground. Without GameRestoredEvent, this alone must not
    // trigger the landing.
    battle.Unit(dragon).ParametersComponent.IsAttackable = true;
    Show(2);
    EXPECT_EQ(listener.landings, 0) << "for a dragon that appears later, the battle sends the event";
    battle.Unit(dragon).ParametersComponent.IsAttackable = false;
    // Now the unit has been restored but is still in the air. The view has to remember the event
    // until the dragon can be attacked.
    battle.frame.Send(dragon, battle::GameRestoredEvent{});
    Show(2);
    EXPECT_EQ(listener.landings, 0) << "the dragon hasn't landed yet";
    battle.Unit(dragon).ParametersComponent.IsAttackable = true;
    Show(2);
    // The event was sent before the last frames, and still the landing comes. It comes once,
    // though two frames were shown.
    EXPECT_EQ(listener.landings, 1);
}

TEST_F(ViewsTest, AShadowIsOneWhileItsRestoredBattleWaits) {
    const EntityRef rogue = AddBody("Rogue", R"("GraphicGameEntityView": {
        "transparentTemplateMaterial": "Dust", "shadowTemplateMaterial": "Dust" })");
    // The pause arrives in the same call as the effects, so they have no time to fade. Restoring
    // must take them straight to their final values.
    battle.frame.Send(rogue, battle::TransparentVisualEffectEvent{true, 0},
                      battle::ShadowVisualEffectEvent{true}, battle::GameRestoredEvent{},
                      battle::GamePauseEvent{true});
    Show(2);
    const auto* const picture = BodyOf(rogue)->FindComponentBelow<engine::SpriteRenderer>();
    // Both templates are the same material, so the two can only be told apart by their order: the
    // transparent body comes first and the shadow after it.
    ASSERT_EQ(picture->GetMaterialCount(), 2);
    const int alpha = engine::GetNameId("_Alpha");
    // The body is wholly transparent while the shadow is wholly visible, and neither is caught
    // halfway.
    EXPECT_EQ(picture->GetMaterial(0)->GetFloat(alpha), 0);
    EXPECT_EQ(picture->GetMaterial(1)->GetFloat(alpha), 1);
}

TEST_F(ViewsTest, IdleAnimationsComeOnceAVisit) {
    // The second layer works as a counter: each ActiveIdle trigger moves it one state on, from
    // None to Once to Twice.
    Add("Restless", R"({ "StateMachine": {
        "parameters": { "ActiveIdle": "trigger", "ActiveIdleType": 0.0 },
        "clips": { "Rest": { "length": 0.1, "repeats": true } },
        "layers": {
            "Base": { "Rest": { "clip": "Rest", "behaviours": { "ActiveIdleRunner": { "minTime": 2, "maxTime": 3 } } } },
            "Count": { "None": { "to": { "Once": "ActiveIdle" } }, "Once": { "to": { "Twice": "ActiveIdle" } }, "Twice": {} }
        } } })");
    Add("Hero", R"({ "Animator": { "machine": "Restless" } })");
    const auto& animator = engine::Instantiate(engine.resources.Load<engine::Animator>("Hero"));
    // The times of the runner count turns of the clip, not seconds: 2 to 3 turns of 0.1 seconds
    // are 0.2 to 0.3 seconds. After 0.16 seconds nothing may have happened yet.
    Show(8);
    EXPECT_EQ(animator.GetState(1).name, "None");
    Show(60);
    // By now 1.36 seconds have passed, or 13 turns, enough for several triggers. Another one would
    // need the state to be left and entered again.
    EXPECT_EQ(animator.GetState(1).name, "Once");
}

}  // namespace
}  // namespace presentation

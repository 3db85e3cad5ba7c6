/*
 * Runs whole battles in the host, with scenes, effects and saving, and looks at them from outside.
 * The fixture writes down the events of the battle's life, and most tests wait for one of them,
 * place a squad and let frames pass. Replays and restored battles are judged by a hash of the
 * final state, which has to equal that of the battle as first played. The last tests watch what a
 * battle costs: textures, scene objects and memory.
 */
#include <malloc.h>

#include "base/json/JsonDocument.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/QuestGameExtension.h"
#include "battle/stepping/StateHash.h"
#include "battle_host/HostFixture.h"
#include "battle_host/saving/PositionSaver.h"
#include "battle_host/saving/ReplaySaver.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/particles/ParticleSystem.h"
#include "net/account/Account.h"
#include "net/battles/GameData.h"
#include "presentation/bodies/AnimatorComponent.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"
#include "ui/dialogs/ScreenLoad.h"

namespace battle_host {
namespace {

// The events come from a global hub and the account is global too, so the destructor has to undo
// what the constructor and the tests have set.
struct GamePlayerTest : HostFixture {
    GamePlayerTest() {
        foundation::GlobalEvents& hub = *GamePlayer::GetGlobalEvents();
        Hear(hub.gameCreated, "created");
        Hear(hub.gameEnter, "enter");
        Hear(hub.gamePrepare, "prepare");
        Hear(hub.gameWillBeDestroyed, "destroyed");
        Hear(hub.gameExit, "exit");
        Hear(hub.GameRestored, "restored");
        // Declines the offer to continue a survival run.
        hub.GameContinueDialogue.Add(nullptr, [this] {
            if (!Game().IsReplay) battle::QuestGameExtension::UI_TournamentExitCommand(Game());
        });
    }
    ~GamePlayerTest() override {
        foundation::GlobalEvents& hub = *GamePlayer::GetGlobalEvents();
        // The handlers hold a pointer to this fixture and would be called on a destroyed object if
        // they stayed in the hub. Clear() also removes handlers that others have added.
        for (auto* event : {&hub.gameCreated, &hub.gameEnter, &hub.gamePrepare, &hub.gameWillBeDestroyed,
                            &hub.gameExit, &hub.GameRestored, &hub.GameContinueDialogue})
            event->Clear();
        net::Account::Instance = nullptr;
    }
    // The handler compares the frame of this event with that of the last one, so "destroyed+exit"
    // and "destroyed exit" are different results.
    void Hear(engine::Event<>& event, const char* name) {
        event.Add(nullptr, [this, name] {
            // A "+" joins events of the same frame.
            if (!heard.empty()) heard += engine.time.frames == lastFrame ? "+" : " ";
            heard += name;
            lastFrame = engine.time.frames;
        });
    }
    // The events since the last call.
    std::string Heard() { return std::exchange(heard, {}); }

    void Prepare(const std::string& level) {
        Host().CreateNewGame(ReadLevel(level));
        // The wait looks only at the end of the text, so it doesn't matter which events come
        // before.
        RunUntil([this] { return heard.ends_with("prepare"); });
    }
    void Play() {
        const int32_t goldHeroLevel = Host().GameInfo()->pvpPart.GoldHeroLevel0();
        Host().Play(Game().QuestInfo->CreateHeroesEntities(MakeSquad(), goldHeroLevel), {});
    }
    // Plays the battle to its end. Returns the hash of its final state, and whether it was a replay.
    std::pair<uint64_t, bool> Finish() {
        // Frames of twice the usual 0.032 seconds get through a long battle in fewer frames.
        RunUntil([this] { return Game().IsComplete(); }, 0.064f);
        return {battle::StateHash(Game()), Game().IsReplay};
    }

    std::string heard;
    int64_t lastFrame = -1;
};

TEST_F(GamePlayerTest, TellsEachStepOfABattlesLife) {
    Prepare("forest1");
    EXPECT_EQ(Heard(), "created enter prepare");
    EXPECT_EQ(services->Resolve<battle::QuestGame>().get(), Host().GetGame());

    Host().Restart();
    Frames(4);
    EXPECT_EQ(Heard(), "destroyed created enter prepare");

    Prepare("snow");
    EXPECT_EQ(Heard(), "destroyed created enter prepare");
    EXPECT_FALSE(engine.scenes.Find("ForestTower"));
    EXPECT_TRUE(engine.scenes.Find("SnowTower"));

    Host().ExitGame();
    // Leaving a second time must have no effect, so "destroyed" and "exit" are heard only once.
    Host().ExitGame();
    Frames(3);
    EXPECT_EQ(Heard(), "destroyed+exit");
    EXPECT_EQ(Host().GetGameType(), battle::GameType::unknown);
    EXPECT_FALSE(services->Has<battle::QuestGame>());
    EXPECT_FALSE(engine.scenes.Find("SnowTower"));
}

TEST_F(GamePlayerTest, FightsAgainWithTheTalentsOfToday) {
    Prepare("duel");
    // The account appears only after the battle was prepared. Its talents can get into the battle
    // only if Restart() reads them again.
    net::Account::Instance = std::make_shared<net::Account>();
    const base::JsonDocument talents(R"({ "HeroesDPS": 5 })");
    net::Account::Instance->gameData->UpdateData(talents.Root());
    Host().Restart();
    EXPECT_EQ(Host().GameInfo()->playerTalentsData, net::Account::Instance->gameData->GetTalentData());
    EXPECT_EQ(Host().GameInfo()->playerTalentsData.snapshot.heroesDps, 5);
}

TEST_F(GamePlayerTest, NothingStaysHaltedWhenAPausedBattleStartsOver) {
    Prepare("snow");
    Play();
    Frames(10, 0.032f);
    // The battle is restarted while it is paused, and nothing resumes it. The new battle has to
    // run its effects all the same.
    Game().SetPaused(true);
    Host().Restart();
    Frames(10, 0.032f);
    // Counts the effects that play. Without it the test would also pass if the tower had none or
    // if all had stopped.
    int running = 0;
    for (const auto& root : engine.scenes.Find("SnowTower")->GetRoots()) {
        for (const auto* system : root->FindComponentsBelow<engine::ParticleSystem>()) {
            EXPECT_FALSE(system->IsPaused()) << system->GetSceneObject().GetPath();
            running += system->IsPlaying();
        }
    }
    EXPECT_GT(running, 0);
}

TEST_F(GamePlayerTest, WhoeverHasWonRejoices) {
    Prepare("forest1");
    Play();
    Frames(10, 0.032f);
    // A hero who is still frozen when the battle ends has to leap for joy, too.
    battle::GameFrame& frame = *Game().CurrentFrame;
    frame.GetSystem<battle::DamageEffectsSystem>()->AddEffect(
        frame.Heroes[0], battle::EffectsExtension::RefOf(
                             battle::EffectsExtension::CreateFreezingEffect(frame, frame.Heroes[0], 99)));
    Frames(10, 0.032f);
    // Ends the battle as won at once, while the freezing effect of 99 is still on the hero.
    Game().GetSystem<battle::IEcsCompletionStatusSystem>()->SetDebugCompletionStatus(
        battle::QuestCompletionStatus::Star3);
    // Looks the body up anew at each call, because after the restart the first hero has another
    // one. The leap moves the child "Picture", not the body itself.
    const auto getHeight = [this] {
        const auto body =
            Game().GetSystem<presentation::VisualFactorySystem>()->GetVisual(Game().CurrentFrame->Heroes[0]);
        return body->GetVisualBody()->FindChild("Picture")->GetTransform().GetLocalPosition().y;
    };
    RunUntil([&] { return getHeight() > 0.4f; }, 0.032f);

    // Restarting returns the leaping body to its pool. In the next battle it has to stand on the ground.
    Host().Restart();
    Frames(4);
    Play();
    Frames(10, 0.032f);
    EXPECT_EQ(getHeight(), 0);
}

TEST_F(GamePlayerTest, AShamanIsSeenToCastAsSoonAsHisLastSpellHasEnded) {
    auto& shaman =
        engine::Instantiate(engine.resources.Load<presentation::AnimatorComponent>("Skins/SnowShaman_0"));
    // Each call gets a frame of its own, so that the animator has taken in one before the next
    // arrives.
    Frames(1, 0.032f);
    shaman.InterruptAttack();
    Frames(1, 0.032f);
    shaman.Play(battle::AnimImpulse::Attack, true);
    Frames(1, 0.032f);
    EXPECT_EQ(shaman.GetBlow().tag, "Attack");
}

TEST_F(GamePlayerTest, AStoredBattleEndsAsItDid) {
    for (const char* level : {"forest1", "duel", "bonus", "survival", "kelgon"}) {
        SCOPED_TRACE(level);
        Prepare(level);
        // The battle already runs while the squad is being placed, and a replay has to repeat that, too.
        Frames(10, 0.032f);
        Play();
        const auto live = Finish();
        // Taken from the finished battle, so it covers everything from the preparation to the end.
        const auto stored = std::make_shared<battle::ReplayInfo>(Game(), false);
        // Stored battles don't contain the level, because the server knows it.
        stored->questInfo = ReadLevel(level)->questInfo;
        stored->survivalPart.survivalInfo = ReadLevel(level)->survivalPart.survivalInfo;
        Host().StartReplay(stored);
        // The finished battle may still be there for some frames, and in between there may be
        // none. Waiting for IsReplay keeps Finish() from measuring the old one.
        RunUntil([this] { return Host().GetGame() && Game().IsReplay; });
        // The second value has to be true, which proves that the equal hash comes from the replay
        // and not from the live battle.
        EXPECT_EQ(Finish(), std::pair(live.first, true));
    }
}

TEST_F(GamePlayerTest, GoesOnWhereItWasInterrupted) {
    for (const char* level : {"forest1", "duel", "bonus", "survival"}) {
        SCOPED_TRACE(level);
        net::Account::Instance = std::make_shared<net::Account>();
        Prepare(level);
        // Pausing the engine is what saves a battle, as it happens when the app goes to the
        // background.
        engine.SetPaused(true);
        EXPECT_FALSE(ReplaySaver::HasReplay()) << "before Play there is nothing to save";
        engine.SetPaused(false);
        Play();
        Frames(100, 0.064f);
        engine.SetPaused(true);
        EXPECT_TRUE(ReplaySaver::HasReplay());
        // Has to be fetched before the engine goes on, because that discards the saved battle.
        const auto kept = ReplaySaver::GetReplay();
        engine.SetPaused(false);
        EXPECT_FALSE(ReplaySaver::HasReplay()) << "the battle continues by itself";
        // The battle that was never taken down gives the result that the restored one has to
        // reach.
        const uint64_t end = Finish().first;
        engine.SetPaused(true);
        EXPECT_FALSE(ReplaySaver::HasReplay()) << "the battle is over";
        engine.SetPaused(false);

        // Drops the events so far, so that the text below begins with the restoring.
        Heard();
        ASSERT_TRUE(kept);
        Host().RestoreGame(kept->ReplayInfo);
        RunUntil([this] { return heard.ends_with("restored"); });
        EXPECT_EQ(Heard(), "destroyed created enter restored");
        // Equal hashes mean that the restored battle has caught up with the 100 frames before the
        // pause and went on exactly as the first did.
        EXPECT_EQ(Finish().first, end);
    }
}

TEST_F(GamePlayerTest, PutsTheSquadWhereItLastStood) {
    const battle::FPVector2 last(battle::FP(3), battle::FP(-1));
    // Loads into a fresh squad each time, so that positions from one source can't pass for those
    // of the other. Only the first hero has a stored place.
    const auto expectPlaces = [&](const char* whose, const auto& load) {
        SCOPED_TRACE(whose);
        const battle::Configs squad = MakeSquad();
        load(squad);
        EXPECT_EQ(squad[0]->position, last);
        EXPECT_FALSE(squad[1]->IsValidPosition()) << "this hero wasn't in the last squad";
    };
    battle::Configs former;
    former.Add(MakeSquad()[0]);
    former[0]->position = last;
    Host().SetCachedPositions(former);
    expectPlaces("a battle's", [this](const auto& squad) { Host().LoadPositions(squad); });

    net::Account::Instance = std::make_shared<net::Account>();
    // The slot is a JSON text within a JSON string, hence the escaped quotes. Coordinates are raw
    // fixed-point numbers with 65536 to the unit: 196608 / 65536 = 3 and -65536 / 65536 = -1, the
    // same place as above.
    const base::JsonDocument slots(
        R"({ "PositionsSlot_0": "{\"heroes\":[{\"guid\":\"Knight\",\"x\":196608,\"y\":-65536}]}" })");
    net::Account::Instance->UpdateCachedValues(slots.Root());
    expectPlaces("a slot's", [](const auto& squad) { PositionSaver().LoadPositions(squad); });
}

TEST_F(GamePlayerTest, StaysWhereItIsWithoutALevel) {
    Prepare("forest1");
    Heard();
    const auto empty = std::make_shared<battle::ReplayInfo>();
    Host().StartReplay(empty);
    Host().CreateNewGame(empty);
    Frames(3);
    EXPECT_EQ(Heard(), "");
    EXPECT_FALSE(ui::ScreenLoad::IsActive());
    // Each of the two calls complains once, and neither may leave the running battle or open the
    // loading screen.
    EXPECT_EQ(std::exchange(complaints, {}), "The battle has no level\nThe battle has no level\n");
}

TEST_F(GamePlayerTest, LoadsNoTexturesDuringADuel) {
    engine::GraphicsDevice device(1080, 1920);
    engine.SetScreen({.width = 1080, .height = 1920});
    // Set before the battle is prepared, so that textures loaded by then are not counted as new
    // during the fight.
    engine.renderer.SetDevice(&device);
    Prepare("duel");
    Play();
    std::vector<std::string> loaded;
    const auto isOver = [&] {
        // The condition is also the collector: each time RunUntil() asks whether the battle is
        // over, it picks up the names of new textures.
        std::ranges::copy(device.GetStatistics().newTextures, std::back_inserter(loaded));
        return Game().IsComplete();
    };
    RunUntil(isOver, 0.064f);
    EXPECT_EQ(loaded, std::vector<std::string>());
    // The device is a local variable, so the renderer has to let go of it before the test returns.
    engine.renderer.SetDevice(nullptr);
}

// Counts the given objects and everything below them. An object without children adds just itself,
// which ends the recursion.
size_t CountBelow(const engine::SceneObject::Owned& objects) {
    size_t count = objects.size();
    for (const auto& object : objects) count += CountBelow(object->GetChildren());
    return count;
}

TEST_F(GamePlayerTest, WaitsForASquadThatIsPlacedForLong) {
    Prepare("forest1");
    // An hour in steps of 32 milliseconds: 3,600,000 / 32 = 112,500.
    constexpr int32_t hour = 3'600'000 / 32;
    while (Game().FrameCount() < hour) Game().Simulate();
    Frames(3, 0.064f);
    EXPECT_EQ(Game().FrameCount(), hour) << "the server limits the length of logs";
    // The count stands still only while the squad is being placed. Play() has to start the battle
    // even then.
    Play();
    Frames(3, 0.064f);
    EXPECT_TRUE(Game().GamePlaying);
}

TEST_F(GamePlayerTest, LeavesNothingBehind) {
    const auto countObjects = [this] {
        size_t count = 0;
        for (const auto& scene : engine.scenes.GetAll()) count += CountBelow(scene->GetRoots());
        return count;
    };
    size_t objects = 0, bytes = 0;
    // A round plays a battle, restarts it, shows its replay and leaves, so each way of ending a
    // battle is repeated. Odd and even rounds use different levels.
    for (int round = 1; round <= 20; ++round) {
        Prepare(round % 2 ? "forest1" : "duel");
        Play();
        Frames(30, 0.064f);
        const auto stored = std::make_shared<battle::ReplayInfo>(Game(), false);
        stored->questInfo = ReadLevel(round % 2 ? "forest1" : "duel")->questInfo;
        Host().Restart();
        RunUntil([this] { return !Host().IsBusy(); });
        Host().StartReplay(stored);
        RunUntil([this] { return !Host().IsBusy(); });
        Host().ExitGame();
        RunUntil([this] { return !Host().IsBusy() && !ui::ScreenLoad::IsActive(); }, 0.1f);
        Frames(2);
        // The first rounds may fill pools and caches that stay, so measuring starts after the
        // fourth. Both measured rounds are even and end with the same level, which makes their
        // counts comparable.
        if (round != 4 && round != 20) continue;
        if (round == 20) {
            constexpr size_t fewMegabytes = 5 << 20;
            EXPECT_EQ(countObjects(), objects);
            // The bytes in use may grow a little, but 5 MiB over 16 rounds allow only about 320
            // KiB a round. The number of scene objects must not grow at all.
            EXPECT_LT(mallinfo2().uordblks, bytes + fewMegabytes);
        }
        objects = countObjects();
        bytes = mallinfo2().uordblks;
    }
}

}  // namespace
}  // namespace battle_host

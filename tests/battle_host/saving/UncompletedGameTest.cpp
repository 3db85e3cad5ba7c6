/*
 * Tests what becomes of a battle that is interrupted by a lost connection when the player logs in
 * again. Fight starts a level and plays it for a while, the disconnect event interrupts it, and
 * ComeBack loads the saved battle, if there is one. Depending on its state, the battle is begun
 * again at the server, goes on, has its result reported once more, or is dropped with a hint. The
 * tests play the server's part, either through the peer's replies or by calling the handlers taken
 * from the host.
 */
#include "battle_host/saving/UncompletedGame.h"

#include <thread>

#include "base/json/JsonDocument.h"
#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/combat/abilities/GameAbilitySystem.h"
#include "battle/stepping/QuestGameExtension.h"
#include "battle_host/HostFixture.h"
#include "battle_host/NewBattle.h"
#include "battle_host/saving/ReplaySaver.h"
#include "engine/scene/ComponentLists.h"
#include "engine/text/Text.h"
#include "net/Peer.h"
#include "net/account/Account.h"
#include "net/boosters/BoostersManager.h"
#include "net/duels/DuelsManager.h"
#include "net/link/TCPConnection.h"
#include "net/survival/SurvivalManager.h"
#include "ui/controls/FlowTooltip.h"

namespace battle_host {
namespace {

using battle::GameType;

// A player who can play each of the tested levels, connected to a peer that the test controls.
struct UncompletedGameTest : HostFixture {
    UncompletedGameTest() {
        // The ids of the quests, the bonus, the duel and the survival run equal the level names
        // passed to Fight, which uses them as questID. That is how a saved battle finds its place
        // in this account.
        const base::JsonDocument profile(R"({"id":"7","tooltips":11,"quests":[{"id":"forest1","name":"1"}],
            "bonuses":{"list":[{"quest":{"id":"bonus"},"difficulty":1,"id":2}]},
            "duels":{"enemies":[{"id":"duel","profile":{},"heroes":[],"energyX3":true}]},
            "survival":{"questID":"survival","EnergyX3":true},"boosters":{"FreeEnergyX3":"1"},
            "clanBossEvent":{"state":"ACTIVE"},"adventure":{"quests":[{"id":"swamp","name":"1"}]}})");
        net::Account::Instance = std::make_shared<net::Account>();
        net::Account::Instance->UpdateProfile(profile.Root(), true);
        // Disables the timeout for a silent server, because a battle may take longer on a busy machine.
        net::TCPConnection::times = {.pingTimeout = std::chrono::hours(1)};
        net::TCPConnection::Create();
        Link().Settings = {"127.0.0.1", peer.Port(), "Test"};
        Link().Connect();
        peer.Accept();
        Wait([this] { return Link().IsConnected(); });
        foundation::GlobalEvents& hub = *GamePlayer::GetGlobalEvents();
        hub.GameComplete.Add(nullptr, [this] { ends++; });
        // Declines the offer to continue a survival run.
        hub.GameContinueDialogue.Add(
            nullptr, [this] { battle::QuestGameExtension::UI_TournamentExitCommand(Game()); });
    }
    ~UncompletedGameTest() override {
        foundation::GlobalEvents& hub = *GamePlayer::GetGlobalEvents();
        // Both listeners capture this, so they are removed here, before the base destructor
        // replaces the scene.
        hub.GameComplete.Clear();
        hub.GameContinueDialogue.Clear();
        net::Account::Instance = nullptr;
    }
    net::TCPConnection& Link() { return *net::TCPConnection::Instance; }
    // For conditions that depend on the connection, which needs real time rather than frames. With
    // a pause of 100 microseconds before each check, the 30000 steps of RunUntil allow at least 3
    // seconds.
    void Wait(const std::function<bool()>& condition) {
        RunUntil([&] {
            std::this_thread::sleep_for(std::chrono::microseconds(100));
            return condition();
        });
    }

    void Fight(const std::string& level) {
        const auto record = ReadLevel(level);
        record->questID = level;
        // Only swamp has its mode set here. The other levels keep the quest type that comes with
        // their record.
        if (level == "swamp") record->questInfo->questType = GameType::adventure;
        // The account and the record must agree on the seed, so it's copied for whichever level is
        // fought.
        net::Account::Instance->survivalManager->battleSeed = record->survivalPart.battleSeed;
        // Drops the ID left by an earlier level of the same test. A test that needs a battle with
        // an ID sets it after Fight.
        Host().GameID.reset();
        Host().CreateNewGame(record);
        RunUntil([this] { return Host().GetGame() && !Host().IsBusy(); });
        Host().Play(Game().QuestInfo->CreateHeroesEntities(MakeSquad(), record->pvpPart.GoldHeroLevel0()),
                    {});
        // 30 frames of 0.064 seconds give 1.92 seconds of battle before a test interrupts it.
        Frames(30, 0.064f);
    }
    // Logs in again, and waits for the interrupted battle. Returns its mode, or nullopt if there is none.
    std::optional<GameType> ComeBack() {
        const auto mode = CheckAndLoadUncompletedGame();
        // Checked before another frame runs, because the replay is expected to be gone once
        // loading has ended.
        EXPECT_EQ(ReplaySaver::HasReplay(), mode.has_value())
            << "the battle must stay saved until it has loaded";
        if (mode) RunUntil([this] { return Host().GetGame() && !Host().IsBusy(); });
        EXPECT_FALSE(ReplaySaver::HasReplay()) << "an interrupted battle is restored only once";
        return mode;
    }

    // Joins the texts of the open tooltips without a separator, so a hint shown twice would give a
    // doubled text and fail the comparison with a single one.
    std::string ReadHints() {
        std::string texts;
        for (const auto& hint : engine.components.Find<ui::FlowTooltip>())
            texts += hint->GetSceneObject().FindComponentBelow<engine::Text>()->GetText();
        return texts;
    }

    net::Peer peer;
    int ends = 0;
};

TEST_F(UncompletedGameTest, BeginsAgainWithItsTripleEnergy) {
    struct Case {
        const char* level;
        GameType mode;
        const char* command;
        // The profile grants triple energy in three places: FreeEnergyX3 among the boosters, and a
        // flag in the entries of the duel and of the survival run. The bonus entry has none, so
        // its battle is expected to begin without it.
        bool hasEnergyX3;
    };
    for (const auto& [level, mode, command, hasEnergyX3] :
         {Case{"forest1", GameType::campaign, "BeginQuest", true},
          Case{"bonus", GameType::bonus, "BeginQuest", false},
          Case{"duel", GameType::arena, "DuelBegin", true},
          Case{"survival", GameType::survival, "SurvivalBegin", true}}) {
        SCOPED_TRACE(level);
        Fight(level);
        // The battle has no GameID at this point, so coming back has to send a request to begin
        // it, with the command that fits its mode.
        net::TCPConnection::eventDisconnected();
        EXPECT_EQ(ComeBack(), mode);
        const base::JsonDocument request(peer.ReadRequest());
        EXPECT_EQ(request.Root()["cmd"].AsString(), command);
        peer.Reply(R"({"gameID":"9"})");
        Wait([this] { return !Link().HasAnyRequests(); });
        // The battle must advance a little after the reply before its ability system shows the
        // triple energy.
        Frames(3, 0.032f);
        EXPECT_EQ(Game().GetSystem<battle::GameAbilitySystem>()->HasEnergyX3, hasEnergyX3);
    }
}

TEST_F(UncompletedGameTest, IsLeftWhenTheServerRefusesToBeginItAgain) {
    for (const char* level : {"forest1", "bonus", "duel", "survival"}) {
        SCOPED_TRACE(level);
        Fight(level);
        // Takes the refusal handler of the battle in play, to call it only after the restored
        // battle has replaced that one.
        const engine::Event<> late = TakeRefusal();
        net::TCPConnection::eventDisconnected();
        ComeBack();
        late();
        Frames(3);
        EXPECT_TRUE(Host().GetGame()) << "the late refusal was for another battle";
        peer.ReadRequest();
        // This refusal answers the request of the restored battle itself, so now the game has to
        // go.
        peer.Reply(R"({"error":{"code":3}})");
        Wait([this] { return !Host().GetGame(); });
        RunUntil([this] { return !Host().IsBusy(); });
    }
}

TEST_F(UncompletedGameTest, ReportsAResultThatWasNeverAnswered) {
    for (const char* level : {"forest1", "swamp", "bonus", "duel", "survival", "kelgon"}) {
        SCOPED_TRACE(level);
        Fight(level);
        // With an ID the battle counts as begun at the server, so only its result is left to
        // settle.
        Host().GameID = "5";
        RunUntil([this] { return Game().IsComplete(); }, 0.064f);
        // Takes the handler for the server's answer and drops it, so the result remains unanswered
        // when the connection breaks.
        Host().TakeResultAnswer();
        // The first run has already raised GameComplete. After the reset, a count of 1 means that
        // the restored battle has ended exactly once.
        ends = 0;
        net::TCPConnection::eventDisconnected();
        EXPECT_TRUE(ComeBack());
        EXPECT_EQ(ends, 1);
        EXPECT_TRUE(Host().IsResultOpen());

        // Takes the new handler and calls it at once, as if the server had replied. After that, a
        // disconnect must leave nothing to restore.
        Host().TakeResultAnswer()();
        net::TCPConnection::eventDisconnected();
        EXPECT_FALSE(ReplaySaver::HasReplay()) << "the server has replied to the result";
    }
}

TEST_F(UncompletedGameTest, GoesOnWithTheBoostersThatItHasUsed) {
    net::Account& account = *net::Account::Instance;
    for (const char* level : {"forest1", "duel"}) {
        SCOPED_TRACE(level);
        Fight(level);
        Host().GameID = "5";
        Host().ActivateEnergyX3();
        // Lets the battle carry out the activation before the break, so that the booster belongs
        // to what is restored.
        Frames(3, 0.064f);
        net::TCPConnection::eventDisconnected();
        EXPECT_TRUE(ComeBack());
        // Exactly 1: the use is neither lost nor repeated by the restoration.
        EXPECT_EQ(Game().GetSystem<battle::BoostersSystem>()->Boosters[battle::GlobalAbilityEnum::EnergyX3],
                  1);
        // Meanwhile the booster has been used up in another battle.
        net::TCPConnection::eventDisconnected();
        account.boostersManager->FreeEnergyX3.clear();
        // In the pass for forest1 this sets the duel's flag to true, so the duel can still use it
        // in the next pass, where it becomes false. The conversion to std::string compares the
        // characters instead of the pointers.
        account.duelsManager->GetDuelById("duel")->EnergyX3 = level == std::string("forest1");
        EXPECT_FALSE(ComeBack());
    }
}

TEST_F(UncompletedGameTest, ForgetsWhatTheAccountHasNoPlaceFor) {
    Fight("forest1");
    // Gives the running battle a quest that the profile doesn't list. It's still saved at the
    // disconnect, and is dropped only when ComeBack looks for its place.
    Host().GameInfo()->questID = "gone";
    net::TCPConnection::eventDisconnected();
    EXPECT_TRUE(ReplaySaver::HasReplay());
    EXPECT_EQ(ComeBack(), std::nullopt);
    EXPECT_EQ(ReadHints(), "HINTS/BATTLE_GONE");

    // These two aren't even saved while unfinished, whereas ReportsAResultThatWasNeverAnswered
    // restores them once they are complete.
    for (const char* level : {"kelgon", "swamp"}) {
        Fight(level);
        net::TCPConnection::eventDisconnected();
        EXPECT_FALSE(ReplaySaver::HasReplay()) << level << " can't be continued";
    }
}

TEST_F(UncompletedGameTest, TellsOnceThatAnUpdateHasEndedIt) {
    Fight("forest1");
    net::TCPConnection::eventDisconnected();
    // The fixture started with version "1.0", so the saved battle now comes from a different one.
    // The second ComeBack finds nothing and must not add another hint.
    engine.version = "the next one";
    EXPECT_EQ(ComeBack(), std::nullopt);
    EXPECT_EQ(ComeBack(), std::nullopt);
    EXPECT_EQ(ReadHints(), "HINTS/BATTLE_GONE");
}

}  // namespace
}  // namespace battle_host

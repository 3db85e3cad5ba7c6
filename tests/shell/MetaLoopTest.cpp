/*
 * Checks what the game shows on its own accord and what has to wait: levels, news, chests, ranks,
 * tournaments and pushes, while dialogs, flying rewards or battles are in the way. The tests hand
 * JSON to the account or raise events in place of the server, step some frames, and look at the
 * stack of dialogs. Because the fixture rejects leftover warnings, a test that breaks a screen on
 * purpose has to collect the errors with TakeFailures before it ends.
 */
#include <Paths.h>
#include <fmt/format.h>

#include <sstream>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/serialization/Compressor.h"
#include "battle/characters/EntityConfig.h"
#include "battle/playing/BattleRecord.h"
#include "battle/stepping/QuestGame.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/GameScreens.h"
#include "engine/text/Text.h"
#include "foundation/battle/GlobalEvents.h"
#include "math/Tables.h"
#include "meta/duels/DuelBattles.h"
#include "meta/map/MapBattles.h"
#include "meta/map/MapExpander.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "meta/tournaments/TournamentBegin.h"
#include "meta/tournaments/TournamentDialog.h"
#include "net/account/Events.h"
#include "net/campaign/AdventureManager.h"
#include "net/chat/ChatData.h"
#include "net/clans/ClanRankEnum.h"
#include "net/cups/CupManager.h"
#include "net/duels/DuelsManager.h"
#include "net/news/NewsChannel.h"
#include "net/shell/OpenedPush.h"
#include "net/store/CampaignHeroOffer.h"
#include "shell/GameFixture.h"
#include "shell/main/RewardScreens.h"
#include "shell/popups/UIDeletionCancelDialog.h"
#include "shell/popups/UILeagueUpScreen.h"
#include "shell/popups/UILevelUpScreen.h"
#include "shell/popups/UINewsScreen.h"
#include "ui/dialogs/UIConfirmationDialog.h"
#include "ui/rewards/UIFlyingRewardBase.h"
#include "widgets/rewards/RewardItemCreator.h"
#include "widgets/rewards/UIResourceWindow.h"

namespace shell {
namespace {

struct MetaLoopTest : GameFixture {
    static ui::UIControlStack& Stack() { return *ui::UIControlStack::GetActive(); }
    // Nothing is shown during this call. Tests step some frames afterwards before they look for
    // the screen.
    static void RiseToLevel(const char* payload) {
        const base::JsonDocument document(payload);
        net::Account::Instance->LevelUp(document.Root());
    }
    // Closes the screen of a new level, so that its gold flies to the resource panel.
    void LetGoldFly() {
        // The first three frames open the level's screen, and the next three let its gold take off
        // after the screen was told to hide. Callers rely on rewards being in the air when this
        // returns.
        RiseToLevel(R"({"level":5,"gold":10,"gems":0})");
        Frames(3);
        Stack().HideAll(false);
        Frames(3);
        ASSERT_TRUE(ui::UIFlyingRewardBase::IsAnyFlying());
    }
    static bool IsChestOpen() { return Stack().GetControl<meta::UIOpenChestControl>() != nullptr; }
    static battle_host::GamePlayer& Host() { return *battle_host::GamePlayer::Instance; }
    // Serves for the way into a battle and for the way out, since the host may be done while the
    // loading screen still covers everything.
    static bool IsIdle() { return !Host().IsBusy() && !ui::ScreenLoad::IsActive(); }
    // Opens the first tower's battle. The squad isn't placed yet.
    void EnterBattle() {
        const std::string level = paths::Assets("/levels/tower1.json");
        const auto record = battle::ReadBattleRecord(base::ReadFile(level), level);
        // The level comes straight from a file, so the battle is tied to the account's first tower
        // by hand.
        record->questID = net::Account::Instance->campaign->GetTower(0).quest->id;
        Host().CreateNewGame(record);
        RunUntil(&IsIdle);
    }
    // Needs EnterBattle first, because the squad is placed in the game that the host already has.
    // The final check makes sure that the fight is really going on, or else tests about waiting
    // for its end would prove nothing.
    void Fight() {
        battle::Configs squad;
        squad.Add(std::make_shared<battle::EntityConfig>("Knight", 0, "Knight"));
        squad[0]->position = {0, 3};
        Host().Play(Host().GetGame()->QuestInfo->CreateHeroesEntities(squad, 0), {});
        Frames(30);
        ASSERT_TRUE(Host().GetGame()->GamePlaying && !Host().GetGame()->IsComplete());
    }
    void LeaveBattle() {
        Host().ExitGame();
        RunUntil(&IsIdle);
        // Gives whatever has waited for the end of the battle a few frames to open.
        Frames(3);
    }
    // Replaces the template of a screen by one that lacks everything the screen needs.
    void Break(const std::string& screen) {
        // The name is captured by value because the function is kept and called after Break has
        // returned. For "UINewsScreen" the text ends in "UINewsScreen": {}, so the component
        // exists but has no fields.
        engine.resources.Add("UIControls/" + screen, [screen] {
            return R"({ "rect": "fill", "CanvasGroup": {}, "UIControlFader": {}, ")" + screen + R"(": {} })";
        });
    }
    // The names of the dialogs that have failed since the last call.
    std::string TakeFailures() {
        std::string names;
        // Emptying complaints keeps the expected errors from failing the test in the fixture's
        // destructor. Lines with another beginning are taken out as well, without being returned.
        std::istringstream lines(std::exchange(complaints, {}));
        for (std::string line; std::getline(lines, line);) {
            constexpr std::string_view beginning = "The dialog ";
            // In "The dialog UINewsScreen ..." the name starts at 11 and the next space is at 23,
            // so 23 - 11 + 1 = 13 characters are copied: the name and its space. That is why the
            // expected strings end with a space.
            if (line.starts_with(beginning))
                names +=
                    line.substr(beginning.size(), line.find(' ', beginning.size()) - beginning.size() + 1);
        }
        return names;
    }
    // The number of open dialogs that show the text somewhere.
    static int64_t Count(const std::string& text) {
        // A dialog counts once, however many of its texts match. The match is a substring, so "30"
        // is also found in "130" or "300".
        return std::ranges::count_if(Stack().GetStack(true), [&](const auto& item) {
            return std::ranges::any_of(
                item->GetSceneObject().template FindComponentsBelow<engine::Text>(engine::Look::InactiveToo),
                [&](const auto* shown) { return shown->GetText().find(text) != std::string::npos; });
        });
    }
};

TEST_F(MetaLoopTest, CelebratesLevelsTogetherAsSoonAsNothingIsOpen) {
    // No dialog is open here, so the lock alone has to hold the levels back.
    Stack().LockInterface();
    RiseToLevel(R"({"level":5,"gold":10,"gems":0})");
    RiseToLevel(R"({"level":6,"gold":20,"gems":0})");
    Frames(3);
    EXPECT_TRUE(Stack().IsEmpty());
    Stack().UnlockInterface();
    Frames(3);
    EXPECT_EQ(Stack().GetStack(true).size(), 1u);
    ASSERT_TRUE(Stack().GetControl<UILevelUpScreen>());
    // Both levels share one screen, which shows the sum of their gold: 10 + 20 = 30.
    EXPECT_EQ(Count("30"), 1);
    Stack().HideAll(false);
    Frames(3);
    EXPECT_TRUE(Stack().IsEmpty());
}

TEST_F(MetaLoopTest, CelebratesALevelNeverOverABattle) {
    const auto& hub = battle_host::GamePlayer::GetGlobalEvents();
    // Only the events of a battle are raised, without loading one. They are enough to hold the
    // level back and to let it go again.
    hub->gameCreated();
    RiseToLevel(R"({"level":5,"gold":10,"gems":0})");
    Frames(3);
    EXPECT_TRUE(Stack().IsEmpty());
    hub->gameExit();
    Frames(3);
    EXPECT_TRUE(Stack().GetControl<UILevelUpScreen>());
}

TEST_F(MetaLoopTest, TellsNewsAfterALevel) {
    auto& news = net::Account::Instance->newsChanel->newsList;
    // Leaves exactly one item, which is unread, so that there is a single piece of news to tell.
    news.resize(1);
    news.front().isRead = false;
    news.front().title = "Hear, hear";
    RiseToLevel(R"({"level":5,"gold":10,"gems":0})");
    Frames(3);
    ASSERT_TRUE(Stack().GetControl<UILevelUpScreen>());
    EXPECT_FALSE(Stack().GetControl<UINewsScreen>());
    Stack().HideAll(false);
    Frames(3);
    // The news would cover the gold that flies to the resource panel.
    EXPECT_TRUE(Stack().IsEmpty());
    // Waits for any dialog rather than for the news, so that a wrong one fails the check below
    // instead of being passed over.
    RunUntil([] { return !Stack().IsEmpty(); });
    ASSERT_TRUE(Stack().GetControl<UINewsScreen>());
    EXPECT_EQ(Count("Hear, hear"), 1);
}

// The rewards only take off when the chest's screen has faded out.
TEST_F(MetaLoopTest, WaitsForTheRewardsOfAChest) {
    auto& screen = Stack().Create<meta::UIOpenChestControl>(ui::DialogMode::Fullscreen, false);
    screen.Create();
    screen.Show();
    Frames(60);
    // The level is gained while the chest is still open, so it has to wait first for the chest and
    // then for its rewards.
    RiseToLevel(R"({"level":5,"gold":10,"gems":0})");
    net::Chest chest;
    chest.gold = 5;
    // Ends the chest as if it had been opened and contained 5 gold, without asking the server.
    screen.MakeAllFinishActions(&chest);
    RunUntil([] { return ui::UIFlyingRewardBase::IsAnyFlying(); });
    EXPECT_TRUE(Stack().IsEmpty());
    RunUntil([] { return !Stack().IsEmpty(); });
    // The level's screen has just opened, and by then the last reward must have landed.
    EXPECT_FALSE(ui::UIFlyingRewardBase::IsAnyFlying());
}

TEST_F(MetaLoopTest, CoversNoPageThatWasOpenedWhileRewardsFly) {
    LetGoldFly();
    RiseToLevel(R"({"level":6,"gold":10,"gems":0})");
    // The page opens while the gold is in the air. When the gold lands, the stack is no longer
    // empty, so level 6 has to wait for the page too.
    auto& page = Stack().Create<ui::UIConfirmationDialog>(ui::DialogMode::Popup);
    RunUntil([] { return !ui::UIFlyingRewardBase::IsAnyFlying(); });
    Frames(3);
    EXPECT_FALSE(Stack().GetControl<UILevelUpScreen>());
    page.Hide();
    Frames(3);
    EXPECT_FALSE(Stack().GetControl<UILevelUpScreen>()) << "The page is still fading out";
    // The level is only put off, not lost: this fails if its screen doesn't come within the frames
    // that RunUntil allows.
    RunUntil([] { return Stack().GetControl<UILevelUpScreen>() != nullptr; });
}

// The resource panel lies over some pages, so that a tap on its chest opens the shop while they fade.
TEST_F(MetaLoopTest, CoversNoPageThatWasOpenedWhileTheLastOneFades) {
    auto& last = Stack().Create<ui::UIConfirmationDialog>(ui::DialogMode::Popup);
    Frames(60);
    // The gold is started by hand because LetGoldFly would close the page that has to be open at
    // this moment.
    widgets::RewardItemCreator::CreateGold(5)->StartAnimation(false, widgets::TypeStartAnimation::Fade, true);
    last.Hide();
    // Three frames are too few for the fade to end, so the next page opens while the last one is
    // still disappearing.
    Frames(3);
    Stack().Create<ui::UIConfirmationDialog>(ui::DialogMode::Popup);
    RiseToLevel(R"({"level":6,"gold":10,"gems":0})");
    RunUntil([] { return !ui::UIFlyingRewardBase::IsAnyFlying(); });
    Frames(3);
    EXPECT_FALSE(Stack().GetControl<UILevelUpScreen>());
}

TEST_F(MetaLoopTest, OpensATappedCupWhileRewardsFly) {
    LetGoldFly();
    // A dialog requested this way is held back while rewards fly, as the empty stack shows. The
    // cup below was tapped by the player and must not be held back in the same way.
    Main().LazyCreateDialog<ui::UIConfirmationDialog>(ui::DialogMode::Popup, {});
    Frames(3);
    ASSERT_TRUE(Stack().IsEmpty());
    Main().ShowCapWindow(net::Account::Instance->cupManager->GetLastCampaignCup());
    Frames(3);
    EXPECT_TRUE(Stack().HasControl("UICupControl"));
}

TEST_F(MetaLoopTest, GoesOnToTheNextTowerAfterALevel) {
    const meta::MapExpander& map = *meta::MapExpander::Instance;
    map.GetSceneObject().SetActive(true);
    const base::JsonDocument opened(R"([{ "id": "2", "name": "2", "state": "OPEN" }])");
    RiseToLevel(R"({"level":5,"gold":10,"gems":0})");
    // Both the level and the tower are known before the next frame. The map must stay still until
    // the level's screen has been closed, or the player wouldn't see it move.
    net::Account::Instance->campaign->UpdateFromNewQuests(opened.Root());
    Frames(3);
    ASSERT_TRUE(Stack().GetControl<UILevelUpScreen>());
    EXPECT_FALSE(map.IsAnimating());
    Stack().HideAll(false);
    Frames(3);
    EXPECT_TRUE(map.IsAnimating());
}

// At the border of a landscape, the tower and the challenge that open together are far apart.
TEST_F(MetaLoopTest, GoesOnFromAChallengeToATowerOutOfSight) {
    const meta::MapExpander& map = *meta::MapExpander::Instance;
    net::Campaign& campaign = *net::Account::Instance->campaign;
    const base::JsonDocument told(R"({ "profile": { "keyValue": { "Hints": 262142 } } })");
    net::Account::Instance->UpdateData(told.Root());
    Main().GoToMapWindow();
    // Opens a tower and a challenge in a single update, as the server does at such a border, and
    // then gives the map two seconds to move.
    const auto open = [&](int tower, int challenge) {
        const std::string name = std::to_string(tower);
        const base::JsonDocument opened(R"([{ "id": ")" + name + R"(", "name": ")" + name +
                                        R"(", "type": 0, "state": "OPEN" }, { "id": "c", "name": ")" +
                                        std::to_string(challenge) + R"(", "type": 1, "state": "OPEN" }])");
        campaign.UpdateFromNewQuests(opened.Root());
        net::Events::EventAccountUpdated();
        Frames(120);
    };
    // The map has arrived when less than one unit of the way to the item is left.
    const auto isAt = [&](const meta::BaseMapItem& item) { return map.GetWayTo(item) < 1; };
    // Names count from 1 and indices from 0, so tower "21" is GetTower(20) and challenge "4" is
    // GetChallengeTower(3). The map visits the challenge first and reaches the tower two seconds
    // later.
    open(21, 4);
    EXPECT_TRUE(isAt(*map.FindQuestChallengeMapItem(campaign.GetChallengeTower(3))));
    Frames(120);
    EXPECT_TRUE(isAt(*map.FindQuestMapItem(campaign.GetTower(20))));
}

TEST_F(MetaLoopTest, CelebratesALeague) {
    net::LeagueUpEvent event;
    event.league = battle::LeagueType::GREEN_I;
    // An unusual amount, since Count would also find a short number inside another one.
    event.reward.Gold = 4711;
    net::Events::EventLeagueUp(event);
    Frames(2);
    ASSERT_TRUE(Stack().GetControl<UILeagueUpScreen>());
    EXPECT_EQ(Count("4711"), 1);
    EXPECT_TRUE(Stack().IsInterfaceLocked());
}

TEST_F(MetaLoopTest, OpensAgainTheChestThatWasLostWithTheLink) {
    // The account still lists the chest as opened but not completed, both at the first login and
    // after the new connection.
    const auto logIn = [] {
        const base::JsonDocument account(
            R"({ "profile": { "storage": { "opened_chest": { "id": "17", "type": 0, "gold": 60 } } } })");
        net::Account::Instance->UpdateData(account.Root());
    };
    logIn();
    Frames(60);
    EXPECT_TRUE(Stack().IsInterfaceLocked());
    ASSERT_TRUE(Stack().GetControl<meta::UIOpenChestControl>());
    Link().Reconnect();
    // The main screen has to disappear first. Otherwise the next wait could end at once, on the
    // screen from before the reconnect.
    RunUntil([] { return !IsOnMainScreen(); });
    RunUntil(&IsOnMainScreen);
    logIn();
    Frames(60);
    EXPECT_TRUE(Stack().GetControl<meta::UIOpenChestControl>());
}

TEST_F(MetaLoopTest, ABattleTakesAllItsDialogsAlongButNoChest) {
    const auto& hub = battle_host::GamePlayer::GetGlobalEvents();
    hub->gameCreated();
    ui::UIControlStack& battles = battle_host::GameScreens::Instance->GameStack();
    // A reference to the static Instance, so each check below looks at the panel that is current
    // then.
    const auto& bar = widgets::UIResourceWindow::Instance;
    // The dialog brings the resource panel along and locks the interface. Both have to go with the
    // battle, or the player would be left with a panel that belongs to nothing.
    battles.LockInterfaceAuto(battles.Create<ui::UIConfirmationDialog>(ui::DialogMode::PopupWithPanel));
    EXPECT_TRUE(bar->IsActive());
    hub->gameWillBeDestroyed();
    Frames(1);
    EXPECT_TRUE(battles.IsEmpty());
    EXPECT_FALSE(bar->IsActive());
    const base::JsonDocument account(
        R"({ "profile": { "storage": { "opened_chest": { "id": "17", "type": 0, "gold": 60 } } } })");
    net::Account::Instance->UpdateData(account.Root());
    Frames(2);
    // The same event that has just removed the confirmation dialog must leave the chest open.
    hub->gameWillBeDestroyed();
    Frames(2);
    EXPECT_TRUE(battles.GetControl<meta::UIOpenChestControl>());
}

// Closing a chest restarts the battle. So a paid chest only opens before the fight or after it.
TEST_F(MetaLoopTest, LetsAPaidChestAndAPushWaitForTheEndOfAFight) {
    // Tells the account about the paid chest, and returns whether it is open half a second later.
    // The same chest is told twice: before the fight it opens, during the fight it has to wait.
    const auto isOpenOncePaid = [&] {
        const base::JsonDocument account(
            R"({ "profile": { "storage": { "opened_chest": { "id": "17", "type": 0, "gold": 60 } } } })");
        net::Account::Instance->UpdateData(account.Root());
        Frames(30);
        return IsChestOpen();
    };
    EnterBattle();
    EXPECT_TRUE(isOpenOncePaid());
    Stack().HideAll(false);
    Fight();
    EXPECT_FALSE(isOpenOncePaid());
    // The barrack makes it visible whether the push is followed, since following it would lead
    // away from there.
    Main().GoToBarrack();
    net::OpenedPush::isAboutClanBoss = true;
    net::OpenedPush::eventOpened();
    Frames(3);
    EXPECT_TRUE(Main().IsInBarrack());
    LeaveBattle();
    // The chest comes before the push. The player stays in the barrack until the chest is closed,
    // and only then does the push lead to the play mode.
    EXPECT_TRUE(IsChestOpen());
    EXPECT_TRUE(Main().IsInBarrack());
    Stack().HideAll(false);
    Frames(3);
    EXPECT_TRUE(Main().IsInPlayMode());
}

TEST_F(MetaLoopTest, FollowsAPushAfterABattleThatALostLinkHasBroughtBack) {
    EnterBattle();
    Fight();
    // The push arrives during the fight, before the link is lost, so it has to outlast the
    // reconnect.
    net::OpenedPush::isAboutClanBoss = true;
    net::OpenedPush::eventOpened();
    Host().GameID = "5";
    Link().Reconnect();
    RunUntil(&IsOnMainScreen);
    // The fight is running again, so the push still has to wait, and the campaign stays in view
    // until LeaveBattle.
    ASSERT_TRUE(Host().GetGame() && Host().GetGame()->GamePlaying);
    EXPECT_TRUE(Main().IsInCampaign());
    LeaveBattle();
    EXPECT_TRUE(Main().IsInPlayMode());
}

// The screen may have been closed before the server has replied.
TEST_F(MetaLoopTest, OpensAChestWhoseScreenHasGone) {
    // The handle is kept beyond the life of its screen, because the reply is delivered through it.
    const auto chest = RewardScreens().ShowOpenChest(net::OpenNextEnum::Stars);
    Stack().HideAll(false);
    Frames(3);
    int closed = 0;
    chest->EventClose().Add(nullptr, [&] { closed++; });
    const base::JsonDocument opened(R"({ "id": "17", "type": 0, "gold": 60 })");
    chest->ProcessReward(net::Chest(opened.Root()));
    // Whoever waits for the chest to close is told exactly once and right away, before any frame
    // has passed. The contents still get a screen of their own afterwards.
    EXPECT_EQ(closed, 1);
    Frames(3);
    EXPECT_TRUE(IsChestOpen());
}

// Each of these screens fails once. Whatever waits for its end still happens, and the next screen opens.
TEST_F(MetaLoopTest, GoesOnWithoutScreensThatFail) {
    Break("UILevelUpScreen");
    Break("UINewsScreen");
    auto& news = net::Account::Instance->newsChanel->newsList;
    news.resize(1);
    news.front().isRead = false;
    const net::CurrencyController& gold = net::Account::Instance->goldController;
    const int64_t before = gold.Visual();
    RiseToLevel(R"({"level":5,"gold":10,"gems":0})");
    // The level's 10 gold is held back from the visible amount until its screen lets it fly. If
    // the failed screen kept it, the panel would stay 10 short, which the later comparison with
    // before rules out.
    EXPECT_EQ(gold.Visual(), before - 10);
    // This screen isn't broken. It has to open although the one before it in the queue has failed.
    net::Events::EventLeagueUp(net::LeagueUpEvent());
    Frames(10);
    ASSERT_TRUE(Stack().GetControl<UILeagueUpScreen>());
    Stack().HideAll(false);
    Frames(10);
    EXPECT_EQ(gold.Visual(), before);
    EXPECT_TRUE(Stack().IsEmpty());
    EXPECT_FALSE(Stack().IsInterfaceLocked());
    // Each broken screen was tried once: the level first, and the news after the league was
    // closed.
    EXPECT_EQ(TakeFailures(), "UILevelUpScreen UINewsScreen ");
}

TEST_F(MetaLoopTest, TakesChestsThatCantBeShown) {
    Break("UIOpenChestControl");
    // Unlike the templates of Break, this one doesn't even contain the component of the screen.
    engine.resources.Add("UIControls/UIBossRewardScreen", [] { return std::string("{}"); });
    std::string sent;
    // Records the requests that the game sends, each followed by a space, so that an unwanted
    // second request would show up in the comparisons.
    player->server->told.Add(nullptr, [&](std::string_view kind, std::string_view what) {
        if (kind == "Sent") sent += std::string(what) + " ";
    });
    // Updates the account, checks after a second that no dialog and no lock is left, and returns
    // the requests sent meanwhile. Taking them out of sent keeps each call's result apart from the
    // last one's.
    const auto run = [&](const char* storage) {
        const base::JsonDocument account(storage);
        net::Account::Instance->UpdateData(account.Root());
        Frames(60);
        EXPECT_TRUE(Stack().IsEmpty());
        EXPECT_FALSE(Stack().IsInterfaceLocked());
        return std::exchange(sent, {});
    };
    EXPECT_EQ(
        run(R"({ "profile": { "storage": { "opened_chest": { "id": "17", "type": 0, "gold": 60 } } } })"),
        R"({"cmd":"CompleteChest","id":"17"} )");
    EXPECT_EQ(run(R"({ "profile": { "storage": { "offer": {} } } })"), R"({"cmd":"OfferProcess"} )");
    // One failure is from the opened chest and one from the offer. Each was still reported to the
    // server, so neither comes back forever.
    EXPECT_EQ(TakeFailures(), "UIOpenChestControl UIOpenChestControl ");
    // The flag is set directly, and the empty update in the next call only gives the game a reason
    // to look at it.
    net::Account::Instance->campaign->NextBossRewardReady = true;
    EXPECT_EQ(run("{}"), R"({"cmd":"CampaignOpenChest"} )");
    // The boss's screen fails first, and then the chest that should show its contents fails too.
    EXPECT_EQ(TakeFailures(), "UIBossRewardScreen UIOpenChestControl ");
}

TEST_F(MetaLoopTest, CelebratesRanksOneAfterTheOther) {
    // All three ranks are announced before a single frame passes, so they have to queue up.
    for (const auto rank :
         {net::ClanRankEnum::SOLDIER, net::ClanRankEnum::VETERAN, net::ClanRankEnum::OFFICER})
        RewardScreens().ShowNewRank(rank);
    // The order must be kept: closing one screen lets the next one open within the following
    // second.
    for (const char* rank : {"Soldier", "Veteran", "Officer"}) {
        Frames(60);
        EXPECT_EQ(Stack().GetStack(true).size(), 1u);
        EXPECT_EQ(Count(rank), 1);
        Stack().HideAll(false);
    }
}

TEST_F(MetaLoopTest, CelebratesNoRankThatIsLost) {
    const std::string me = net::Account::Instance->id;
    // Both messages name the player and the same rank, and only isLower differs. So the rank alone
    // can't decide whether it is celebrated.
    const auto isCelebrated = [&](bool isLower) {
        const base::JsonDocument message(
            R"({ "id": "5", "type": "CRank", "profileId": ")" + me + R"(", "actor": { "id": ")" + me +
            R"(" }, "rank": "VETERAN", "isLower": )" + (isLower ? "true }" : "false }"));
        net::ChatData::Parse(message.Root(), net::BaseChatMessageModel::EnumTypeChannel::Clan, 0);
        Frames(3);
        const bool isShown = Stack().HasControl("UINewRankScreen");
        // Clears the screen of this call, so that the next one can't mistake it for its own.
        Stack().HideAll(false);
        return isShown;
    };
    EXPECT_TRUE(isCelebrated(false));
    EXPECT_FALSE(isCelebrated(true));
}

TEST_F(MetaLoopTest, OpensWhatWasPaid) {
    const base::JsonDocument account(R"({ "profile": { "storage": { "offer": {} } } })");
    net::Account::Instance->UpdateData(account.Root());
    // A single frame is enough: the screen opens and locks the interface before the server has
    // replied.
    Frames(1);
    EXPECT_TRUE(Stack().GetControl<meta::UIOpenChestControl>());
    EXPECT_TRUE(Stack().IsInterfaceLocked());
    // This server refuses to open the chest. The player isn't blocked, and the request isn't repeated.
    Frames(120);
    EXPECT_TRUE(Stack().IsEmpty());
    EXPECT_FALSE(net::Account::Instance->offerProcessingData);
}

TEST_F(MetaLoopTest, AChestWaitsForTheOneThatIsOpen) {
    // Counts the chests by type, since GetControl could only tell that there is at least one.
    const auto count = [] {
        return std::ranges::count_if(Stack().GetStack(true), [](const auto& item) {
            return engine::As<meta::UIOpenChestControl>(item->Owner.Get()) != nullptr;
        });
    };
    RewardScreens().ShowOpenChest(net::OpenNextEnum::None);
    const base::JsonDocument account(
        R"({ "profile": { "storage": { "opened_chest": { "id": "18", "type": 4, "gold": 60 } } } })");
    net::Account::Instance->UpdateData(account.Root());
    Frames(60);
    EXPECT_EQ(count(), 1);
    // Chest 18 is remembered as long as it waits. The flag is cleared once its own screen has
    // opened, so the one chest counted at the end is the second.
    EXPECT_TRUE(net::Account::Instance->processingChest);
    Stack().HideAll(false);
    Frames(60);
    EXPECT_EQ(count(), 1);
    EXPECT_FALSE(net::Account::Instance->processingChest);
}

TEST_F(MetaLoopTest, AnAdventureIsATowersLevelOfItsOwnStrength) {
    // The server's reply to GetGameInfo carries the level of the first tower in compressed form,
    // so an adventure is built from an ordinary tower's file.
    const std::string level = base::ReadFile(paths::Assets("/levels/tower1.json"));
    base::JsonWriter replies;
    WriteObject(replies, [&] {
        WriteObject(replies, "GetGameInfo",
                    [&] { WriteProperty(replies, "questInfo", base::Compressor::CompressToString(level)); });
    });
    const base::JsonDocument document(replies.ToString());
    player->server->AddReplies(document.Root());
    // The strength is taken from the manager, and the battle must end up with these 40 whatever
    // the level itself says.
    net::Account::Instance->adventureManager->difficulty = 40;
    // Two fingers tap two levels at the same time.
    for (const char* const id : {"a1", "a2"})
        meta::MapBattles::Start(battle::GameType::adventure, id, "", id);
    const battle_host::GamePlayer& host = battle_host::Host();
    RunUntil([&] { return host.GetGame() && !host.IsBusy(); });
    EXPECT_EQ(host.GetGame()->QuestInfo->questType, battle::GameType::adventure);
    EXPECT_EQ(host.GetGame()->QuestInfo->difficulty, 40);
    // The first tap wins, and the second one must change neither the quest nor the title.
    EXPECT_EQ(host.GetQuestID(), "a1");
    EXPECT_EQ(host.GetGameTitle(), "a1");
}

TEST_F(MetaLoopTest, ADuelWithoutALevelLeadsBack) {
    // The server refuses to send the level, so the player returns to the main screen.
    meta::DuelBattles::Start(net::Account::Instance->duelsManager->enemiesList.at(0), false);
    // The loading screen is up at once. Without this check, the wait below could end before the
    // duel had even begun to load.
    EXPECT_FALSE(IsOnMainScreen());
    RunUntil(&IsOnMainScreen);
    EXPECT_FALSE(net::Account::Instance->duelsManager->inDuel);
}

// The end of the tournament seems to move a little, because each message takes a different time to arrive.
TEST_F(MetaLoopTest, InvitesOnceToATournament) {
    for (const int64_t way : {0, 70}) {
        // The end is 243,200,000 away from the first server time and 243,200,070 from the second.
        // It is still the same tournament, so only the first round, where way is 0, may invite.
        const base::JsonDocument account(fmt::format(
            R"({{ "serverTime": {}, "profile": {{ "starsTournament": {{ "time": 1798243200000, "started": false }} }} }})",
            1798000000000 - way));
        net::Account::Instance->UpdateData(account.Root());
        Frames(3);
        EXPECT_EQ(Stack().GetControl<meta::StarsTournamentBegin>() != nullptr, way == 0);
        Stack().HideAll(false);
    }
}

// The reply to the claim brings the next tournament while the prize is still flying.
TEST_F(MetaLoopTest, InvitesToTheNextTournamentAfterThePrizeOfTheLast) {
    const base::JsonDocument won(
        R"({ "profile": { "starsTournament": { "time": 1798243200000, "state": 2, "started": true,
            "reward": true, "place": 1, "rewards": [{ "gold": 300 }] } } })");
    net::Account::Instance->UpdateData(won.Root());
    const base::JsonDocument replies(
        R"({ "StarsTournamentGetReward": { "reward": { "gold": 300 }, "profile": { "starsTournament":
            { "time": 1798848000000, "state": 1, "started": false, "reward": false } } } })");
    // The reply is laid ready before the claim. Its tournament ends 604,800,000 later than the one
    // just won, which makes it a new one.
    player->server->AddReplies(replies.Root());
    auto* const dialog = Stack().Show<meta::StarsTournamentDialog>(ui::DialogMode::Fullscreen,
                                                                   [](meta::StarsTournamentDialog&) {});
    // Lets earlier requests finish, so that the wait after the click is about the claim alone.
    RunUntil([] { return !Link().HasAnyRequests(); });
    dialog->ClickButtonClaim();
    RunUntil([] { return !Link().HasAnyRequests(); });
    const auto isInvited = [] { return Stack().GetControl<meta::StarsTournamentBegin>() != nullptr; };
    // The next tournament is already known by now, but half a second later the prize is still in
    // the air and the invitation has to wait.
    Frames(30);
    EXPECT_FALSE(isInvited());
    RunUntil(isInvited);
}

TEST_F(MetaLoopTest, RemindsOnceOfADeletion) {
    // Any set time asks for the reminder. It stays set after the dialog is closed, so only the
    // memory of having reminded keeps the dialog from coming back.
    net::Account::Instance->deleteTime = base::MaxDateTime;
    Frames(3);
    ASSERT_TRUE(Stack().GetControl<UIDeletionCancelDialog>());
    Stack().HideAll(false);
    Frames(3);
    EXPECT_TRUE(Stack().IsEmpty());
}

}  // namespace
}  // namespace shell

/*
 * Plays the end of a battle on the result screen: stars land in the chest, rewards count up, and a
 * button, the back key or a countdown leads on. The account's controllers have two values: Real is
 * what the player owns, and Visual is what the counters show until the flying rewards arrive. Most
 * checks follow the moment when Visual catches up with Real, including when the flight is cut
 * short. Time passes through Wait, so the seconds in a test are part of what it checks.
 */
#include "meta/rewards/GameResultScreen.h"

#include "Brokers.h"
#include "Menus.h"
#include "battle_host/GamePlayer.h"
#include "foundation/TestGamePlayer.h"
#include "foundation/battle/GlobalEvents.h"
#include "meta/rewards/ResultScreens.h"
#include "meta/tutorial/HintTipsEndController.h"
#include "meta/tutorial/TutorialMessage.h"
#include "net/duels/DuelsManager.h"
#include "net/tutorial/TutorialManager.h"
#include "shell/SceneFixture.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/dialogs/UIConfirmationDialog.h"
#include "ui/graphics/UILockScreenEx.h"

using ui::RectTransformExtension::Edge;

namespace meta {
namespace {

// Counts the requests to leave the battle and gives the tests short ways to the screen, its
// rewards and the account. The services are set up anew for every result that ShowResult opens.
struct GameResultScreenTest : SceneFixture {
    GameResultScreenTest() {
        // The comparison adds 1 for "ExitGame" and 0 for other requests.
        asked = Brokers::asked.Add(nullptr, [this](const std::string& what) { exits += what == "ExitGame"; });
    }
    // The handler refers to this fixture while the broker's event is static, so it must be taken
    // off before the fixture is gone.
    ~GameResultScreenTest() override { Brokers::asked.Remove(asked); }

    static foundation::IoCContainer& StartServices() {
        const auto services = std::make_shared<foundation::IoCContainer>();
        services->RegisterSingleton<ui::IUIBroker, Menus>();
        services->RegisterSingleton<foundation::ISettingsBroker, PlainSettings>();
        services->RegisterSingleton<foundation::IAdsManagerBroker, NoAds>();
        // The local pointer ends with this function, so the returned reference relies on the
        // active container being kept here.
        foundation::ObjectExtensions::SetActive(services);
        return *services;
    }
    // Opens the screen, which appears a second after the battle's end, and waits.
    void ShowResult(const char* scene, float seconds) {
        StartServices();
        Open(scene);
        Wait(seconds);
        // Commands sent while the scene opened are dropped, so a test sees just those it causes
        // itself.
        TakeSent();
    }

    // Checks that the tutorial allows taps on a single button, and only after the stars have landed.
    void ExpectOnlyWay(const char* scene, std::string_view message, std::string_view target) {
        ShowResult(scene, 1);
        const auto& lock = Find<ui::UILockScreenEx>();
        // A change of the tutorial's state is announced while the stars still fly. It must not set
        // the target early.
        net::TutorialManager::eventStateChanged();
        EXPECT_FALSE(lock.Target);
        Wait(9);
        EXPECT_EQ(Find<TutorialMessage>().GetSceneObject().name, message);
        // The target is dereferenced on the next line, so the test stops if there is none.
        ASSERT_TRUE(lock.Target);
        EXPECT_EQ(lock.Target->name, target);
        EXPECT_FALSE(lock.IsLocked());
        // A tap away from the target must neither leave the battle nor send a command.
        Do("touch 620 1100");
        EXPECT_EQ(exits, 0);
        EXPECT_EQ(TakeSent(), "");
    }

    static net::Account& Mine() { return *net::Account::Instance; }
    // Looks the screen up anew on each call, so it also finds one opened after an earlier screen
    // was destroyed.
    GameResultScreen& Screen() const { return Find<GameResultScreen>(); }
    // The Ref turns false once the animator is destroyed, which is how tests notice the end of the
    // rewards.
    engine::Ref<RewardAnimator> Rewards() const { return Screen().GetRewardAnimator(); }

    int exits = 0;
    engine::Subscription asked;
};

// In adventures there is no gold to save, and there are no replays of other players.
TEST_F(GameResultScreenTest, AnExpeditionHasNeitherGoldNorHelpers) {
    ShowResult("result-two", 8);
    EXPECT_NE(See("Page").find("Gold saved: "), std::string::npos);
    EXPECT_NE(See("Page").find("How to win"), std::string::npos);
    // The first screen must go at once, or the lookups below could find it instead of the one for
    // the expedition.
    engine::DestroyNow(&Screen().GetSceneObject());

    battle::QuestGame expedition(std::make_shared<battle::QuestInfo>());
    expedition.QuestInfo->questType = battle::GameType::adventure;
    foundation::TestGamePlayer host;
    host.game = &expedition;
    foundation::IoCContainer& services = *foundation::ObjectExtensions::GetIoC();
    // An earlier player is taken out first, so that the screen gets the one whose game is the
    // adventure.
    services.Delete<foundation::IGamePlayer>();
    services.RegisterSingleton<foundation::IGamePlayer>(host);
    GameResultScreen::Data result;
    result.stars = 2;
    result.heroDeathCount = 1;
    GameResultScreen::Open(result);
    Wait(8);
    // The whole text is compared, so a line about gold would fail here although the result has two
    // stars.
    EXPECT_EQ(See("Facts"), "Heroes lost: 1\n");
    EXPECT_EQ(See("Page").find("How to win"), std::string::npos);
    // The button is centered, because the one beside it is missing.
    EXPECT_EQ(Screen().GetSceneObject().FindChild("Page/Again")->GetTransform().GetLocalPosition().x, 0);
}

TEST_F(GameResultScreenTest, OffersTheWaysThatFitTheResult) {
    struct Case {
        const char *scene, *buttons;
    };
    for (const Case& test : {Case{"result", "Splendid!"},
                             {"result-two", "+30 <sprite name=Gold>\nContinue\nAgain\nHow to win"},
                             {"result-one", "Continue\nAgain\nHow to win"},
                             {"result-lost", "Leave\nAgain\nHow to win"},
                             {"result-bonus", "Splendid!"},
                             {"result-boss", "Leave\nTo battle! <sprite name=\"Life\"> 3/3"}}) {
        ShowResult(test.scene, 8);
        std::string seen;
        // The labels are joined in the order they are found, so an extra button or a changed order
        // fails as well as a wrong text.
        for (const auto* button : Screen().GetSceneObject().FindComponentsBelow<ui::UIButton>())
            seen +=
                button->GetSceneObject().FindDeepChild("Label")->FindComponent<engine::Text>()->GetText() +
                "\n";
        // Each label was followed by a line break, so the expected list needs one at its end too.
        EXPECT_EQ(seen, test.buttons + std::string("\n")) << test.scene;
    }
}

TEST_F(GameResultScreenTest, ADuelsRatingIsntToldBeforeItCounts) {
    ShowResult("result", 0);
    GameResultScreen::Data duel;
    duel.isPVP = true;
    duel.reward.Rating = 20;
    // The animator is filled by hand with 20 points of rating. As nothing has been counted yet,
    // its row must read "+0" and not "+20".
    Rewards()->Initialize(duel, false, true);
    const auto& row = *Rewards()->GetRewardItem(widgets::ItemTypeEnum::Rating);
    EXPECT_EQ(row.Reward().GetSceneObject().FindDeepChild("Amount")->FindComponent<engine::Text>()->GetText(),
              "+0");
}

// Victories over weak opponents bring little rating, but always fill the crown chest.
TEST_F(GameResultScreenTest, TheCrownChestIsFilledWhenTheDuelsRewardArrives) {
    ShowResult("result", 0);
    net::CurrencyController& crowns = Mine().duelsManager->chestCrownProgress;
    crowns.Initialize(50);
    GameResultScreen::Data duel;
    duel.isPVP = true;
    duel.reward.Rating = 1;
    duel.reward.Crown = 20;
    Rewards()->Initialize(duel, false, true);
    // The 20 crowns of the reward are held back from the 50 that the account already has, so 30
    // are shown.
    EXPECT_EQ(crowns.Visual(), 30);
    engine::DestroyNow(&Rewards()->GetSceneObject());
    // Destroying the animator gives back what it held, so the counter shows 50 without any flight.
    EXPECT_EQ(crowns.Visual(), 50);
}

// An event and a master's reward bring four rows.
TEST_F(GameResultScreenTest, ADuelsRewardsLeaveItsFactsAndTheCountdownReadable) {
    ShowResult("result", 8);
    // Removes the scene's own result, so that Screen() finds the duel opened below.
    engine::DestroyNow(&Screen().GetSceneObject());
    const auto quest = battle::QuestInfo::CreatePvpQuestInfo(battle::ArenaType::ArenaSnow);
    foundation::IoCContainer& services = *foundation::ObjectExtensions::GetIoC();
    services.RegisterSingleton(std::make_shared<battle::QuestGame>(quest));
    services.RegisterSingleton(battle_host::GamePlayer::GetGlobalEvents());
    GameResultScreen::Data duel;
    duel.isPVP = true;
    duel.stars = 2;
    duel.goldLeftPercent = 99;
    duel.heroDeathCount = 1;
    // Gold, gems, rating and NY each get a row. The checks below use the first and the last of
    // them.
    duel.reward.Gold = duel.reward.Gems = duel.reward.Rating = duel.reward.NY = 20;
    GameResultScreen::Open(duel);
    Wait(8);
    const auto edge = [](const engine::SceneObject* object, Edge side) {
        const auto& rect = static_cast<const engine::RectTransform&>(object->GetTransform());
        return ui::RectTransformExtension::GetPositionCenterEdgeOnScreen(rect, side).y;
    };
    const engine::SceneObject& screen = Screen().GetSceneObject();
    // Heights grow upwards on the screen: the top of the first row must be below the facts, and
    // the bottom of the last row above the countdown.
    EXPECT_LT(edge(&Rewards()->GetRewardItem(widgets::ItemTypeEnum::Coin)->GetSceneObject(), Edge::Top),
              edge(screen.FindDeepChild("Facts"), Edge::Bottom));
    EXPECT_GT(edge(&Rewards()->GetRewardItem(widgets::ItemTypeEnum::NY)->GetSceneObject(), Edge::Bottom),
              edge(screen.FindDeepChild("NextFight"), Edge::Top));
}

TEST_F(GameResultScreenTest, NewStarsLandInTheChestOneAfterAnother) {
    ShowResult("result", 0);
    int finished = 0;
    Screen().ForTutorialStarsAnimateFinishedEvent.Add(nullptr, [&] { finished++; });
    std::string counts;
    // Starting from -1 records the initial 0 as well. A value is added when it differs from the
    // last, so a jump from 1 to 3 would give "013" and fail. The third star must be counted at
    // least one step of 0.02 seconds before the event, because the loop stops without another
    // look.
    for (int64_t last = -1; finished == 0;) {
        if (const int64_t now = Mine().starsController.Visual(); now != last)
            counts += std::to_string(last = now);
        Wait(0.02f);
    }
    EXPECT_EQ(counts, "0123");
    EXPECT_TRUE(Rewards()->IsIntroduced());
}

// Flying stars are removed early if a chest is opened, for example.
TEST_F(GameResultScreenTest, StarsThatAreClearedCountAtOnceAndBringTheRest) {
    ShowResult("result", 0);
    int finished = 0;
    Screen().ForTutorialStarsAnimateFinishedEvent.Add(nullptr, [&] { finished++; });
    Wait(2);
    // Two seconds in, stars are still on their way. Clearing them must bring the counter to 3 in
    // the same call, without a further frame.
    ui::UIFlyingRewardBase::ClearAllFXs();
    EXPECT_EQ(Mine().starsController.Visual(), 3);
    EXPECT_TRUE(Rewards()->IsIntroduced());
    Wait(0.5f);
    EXPECT_TRUE(Screen().GetContinueButtonForTutor().IsActive());
    // The event must come exactly once, though the stars ended by another path than landing.
    EXPECT_EQ(finished, 1);
    // The counters of the rewards haven't started again.
    Wait(1);
    // The row already shows its full 90. A counter started a second time could be caught below
    // that here.
    EXPECT_EQ(Rewards()->GetRewardItem(widgets::ItemTypeEnum::Coin)->AnimatedCounter().GetCurrentValue(), 90);
}

TEST_F(GameResultScreenTest, RewardsCountInTheMenusAndOutliveTheScreen) {
    ShowResult("result", 7);
    const auto rewards = Rewards();
    EXPECT_EQ(Mine().goldController.Visual(), 1000);
    // Two taps in a row must count as one wish to leave.
    Do("touch Return");
    Do("touch Return");
    Wait(0.45f);
    EXPECT_EQ(exits, 1);
    // The animator lives on after the exit, because the gold flies in the menus. It is still 1000
    // at 0.45 seconds, 1090 at about 1.05, and the animator is gone at about 2.25.
    EXPECT_TRUE(rewards);
    EXPECT_EQ(Mine().goldController.Visual(), 1000);
    Wait(0.6f);
    EXPECT_EQ(Mine().goldController.Visual(), 1090);
    Wait(1.2f);
    EXPECT_FALSE(rewards);
}

TEST_F(GameResultScreenTest, TheBackKeyIsTheWayOnOnceThatIsSeen) {
    ShowResult("result", 0);
    // This press comes before the screen has appeared. It must be ignored and not remembered for
    // later.
    Do("key escape");
    Wait(1);
    EXPECT_EQ(exits, 0);
    Wait(7);
    // As with the button, pressing twice leaves once.
    Do("key escape");
    Do("key escape");
    Wait(0.45f);
    EXPECT_EQ(exits, 1);
    Wait(2);
    EXPECT_EQ(Mine().goldController.Visual(), 1090);

    // This lesson of the tutorial requires a tap on another button, so the back key does nothing.
    exits = 0;
    ShowResult("lesson-end", 9);
    Do("key escape");
    Wait(0.5f);
    EXPECT_EQ(exits, 0);
}

TEST_F(GameResultScreenTest, TheBackKeyFirstClosesWhatWasOpenedThere) {
    ShowResult("result-one", 8);
    // The Ref tells below whether the dialog was really destroyed, not just hidden.
    const engine::Ref question =
        &ui::UIControlStack::GetActive()->Create<ui::UIConfirmationDialog>(ui::DialogMode::Popup);
    Wait(1);
    // This press belongs to the dialog on top. The next one reaches the result screen and leaves.
    Do("key escape");
    Wait(2);
    EXPECT_FALSE(question);
    EXPECT_EQ(exits, 0);
    Do("key escape");
    Wait(0.5f);
    EXPECT_EQ(exits, 1);
}

TEST_F(GameResultScreenTest, WhatNoLongerFitsEndsAndStillCounts) {
    ShowResult("result-two", 8);
    engine::Ref<RewardAnimator> rewards = Rewards();
    Do("touch Again");
    Wait(0.1f);
    EXPECT_FALSE(rewards);
    // Fighting again ends the rewards at once, and the 30 gold still count: 1000 + 30.
    EXPECT_EQ(Mine().goldController.Visual(), 1030);

    // The next battle begins while the rewards still fly.
    ShowResult("result", 8);
    rewards = Rewards();
    Do("touch Return");
    Wait(0.5f);
    EXPECT_TRUE(rewards);
    // Raised half a second after the tap, while the gold is in flight. One short step later the
    // animator must be gone and the gold counted.
    battle_host::GamePlayer::GetGlobalEvents()->gameCreated();
    Wait(0.02f);
    EXPECT_FALSE(rewards);
    EXPECT_EQ(Mine().goldController.Visual(), Mine().goldController.Real());

    // The connection is lost before the rewards fly.
    ShowResult("result", 8);
    rewards = Rewards();
    Do("touch Return");
    Wait(0.1f);
    // Both signs of a lost connection are given, and the rewards that waited for the menus must
    // end with them.
    ui::ScreenLoad::OnDisconnect();
    net::TCPConnection::eventDisconnected();
    Wait(0.02f);
    EXPECT_FALSE(rewards);
}

TEST_F(GameResultScreenTest, GoldForAnAdvertisementJoinsTheRest) {
    ShowResult("result-two", 8);
    Do("touch Ad");
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"CompleteQuestAD\",\"questID\":\"7\"}\n");
    Wait(2);
    // The row adds the advertisement's 30 to the 30 already won. The account owns 1060 at once,
    // but the menus show 1000 until the player leaves.
    EXPECT_EQ(Rewards()->GetRewardItem(widgets::ItemTypeEnum::Coin)->AnimatedCounter().GetCurrentValue(), 60);
    EXPECT_EQ(Mine().goldController.Visual(), 1000);
    EXPECT_EQ(Mine().goldController.Real(), 1060);
    Do("touch Return");
    Wait(2);
    EXPECT_EQ(Mine().goldController.Visual(), 1060);
}

TEST_F(GameResultScreenTest, CountsDownToTheNextFightUnlessThePlayerLeaves) {
    const auto begin = [this] {
        // Polls from the start until the 4 appears, so that the times below are measured from that
        // moment.
        ShowResult("result-next", 0);
        while (See("NextFight").find("4") == std::string::npos) Wait(0.02f);
    };
    begin();
    EXPECT_EQ(See("NextFight"), "NEXT FIGHT IN\n4\n");
    Wait(2);
    EXPECT_EQ(See("NextFight"), "NEXT FIGHT IN\n2\n");
    // A dialog covers the screen for a while.
    Screen().OnFocusChanged(false);
    // Six seconds are longer than the count that was left, so the next fight would have begun if
    // the countdown had run on.
    Wait(6);
    Screen().OnFocusChanged(true);
    // The display stood at 2 before the pause, yet after 4.5 seconds nothing has been sent, and by
    // 5.1 it has. That fits a count which begins again from the start.
    Wait(4.5f);
    EXPECT_EQ(See("NextFight"), "NEXT FIGHT IN\n0\n");
    EXPECT_EQ(TakeSent(), "");
    Wait(0.6f);
    EXPECT_NE(TakeSent().find(R"("cmd":"GetGameInfo")"), std::string::npos);

    begin();
    Do("touch NextFight");
    // A tap on the countdown starts the next fight without waiting for it to end.
    EXPECT_NE(TakeSent().find(R"("cmd":"GetGameInfo")"), std::string::npos);

    begin();
    // Leaves at 4.7 seconds, shortly before the count ends. The second that follows covers the
    // end, and no request may come.
    Wait(4.7f);
    Do("touch Return");
    Wait(1);
    EXPECT_EQ(TakeSent(), "");
    EXPECT_EQ(exits, 1);
}

TEST_F(GameResultScreenTest, SaysWhyTheBossCantBeFoughtAgain) {
    ShowResult("result-boss", 8);
    // The state changes while the screen is already open, so the button has to look at it when
    // tapped.
    Update(R"({ "profile": { "clanBossEvent": { "state": "ROLL" } } })");
    Do("touch Boss");
    Wait(0.1f);
    EXPECT_EQ(TakeSent(), "");
    const auto* const hint = Find<ui::FlowTooltip>().GetSceneObject().FindComponentBelow<engine::Text>();
    EXPECT_EQ(hint->GetText(), "This boss can't be fought any more");
}

TEST_F(GameResultScreenTest, LeadsThreeLosersToTheHelpAndNoMore) {
    // The same scene is opened four times within one test, so the number of lessons given has to
    // be remembered from one result to the next.
    for (const bool isLed : {true, true, true, false}) {
        ShowResult("result-lost", 4);
        const auto& roots = engine.scenes.GetLast().GetRoots();
        EXPECT_EQ(std::ranges::any_of(
                      roots,
                      [](const auto& root) { return root->template FindComponent<HintTipsEndController>(); }),
                  isLed);
    }
}

// Here the lock leads to the button for leaving. The next test has the same course but a different
// message and target.
TEST_F(GameResultScreenTest, TheTutorialLeadsBackToTheMap) {
    ExpectOnlyWay("lesson-end", "Tower1", "Return");
}

TEST_F(GameResultScreenTest, TheTutorialLeadsToTheFullChest) {
    ExpectOnlyWay("lesson-end-chest", "Tower2", "Chest");
}

TEST_F(GameResultScreenTest, LeadsBackToTheMenusWithoutItsTemplate) {
    const std::pair<const char*, const char*> broken[] = {
        {"StarToChestAnimator", "{}"},  // needed when the screen appears, a second after the battle
        {"UIControls/GameResultScreen",
         R"({ "CanvasGroup": {}, "UIControlFader": {}, "GameResultScreen": {} })"},
        {"UIControls/GameResultScreen", R"({ "children": 5 })"}};
    // Each round replaces a template with one that is too poor or malformed. The player must still
    // get out, with nothing locked and the held gold and stars given back.
    for (const auto& [name, text] : broken) {
        SCOPED_TRACE(text);
        // The pointer is copied into the loader, which may be called later than this line. The
        // string literal it points to lasts for the whole program.
        engine.resources.Add(name, [text = text] { return std::string(text); });
        exits = 0;
        ShowResult("result", 2);
        EXPECT_EQ(exits, 1);
        EXPECT_TRUE(ui::UIControlStack::GetActive()->IsEmpty());
        EXPECT_FALSE(ui::UIControlStack::GetActive()->IsInterfaceLocked());
        EXPECT_EQ(Mine().goldController.Visual(), Mine().goldController.Real());
        EXPECT_EQ(Mine().starsController.Visual(), Mine().starsController.Real());
        // Takes the complaint out as it is checked, so that the next round has to produce its own.
        EXPECT_NE(std::exchange(complaints, {}).find("The dialog GameResultScreen has failed"),
                  std::string::npos);
    }
}

// The back key may leave the battle before the server has replied.
TEST_F(GameResultScreenTest, ABattleThatWasLeftHasNone) {
    // The player is registered without a game being set, as there is no result to tell of. Both
    // calls get empty results and must open nothing.
    StartServices().RegisterSingleton<foundation::IGamePlayer, foundation::TestGamePlayer>();
    engine.scenes.Load("Home");
    ResultScreens().ShowResult(battle_host::BattleResult());
    ResultScreens().ShowSurvivalEnd(battle_host::SurvivalResult());
    EXPECT_TRUE(ui::UIControlStack::GetActive()->IsEmpty());
}

}  // namespace
}  // namespace meta

/*
 * Drives the chest screen inside a running scene and checks it by what a player or the server
 * would notice: the animator's state, the visible parts, the requests sent and the gold displayed.
 * The fixture prepares services and a scene; a test then presents a chest with Show, advances it
 * with Tap and lets time pass with Wait. Replies have to be queued with Answer before the step
 * that sends the matching request. After the tap that leads to "Final", tests wait a moment before
 * they look for the buttons, because CompleteChest has to be answered first.
 */
#include "StandIns.h"
#include "battle_host/brokers/UIBroker.h"
#include "engine/canvas/Canvas.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "net/shell/IRewardedAds.h"
#include "shell/SceneFixture.h"
#include "shell/main/RewardScreens.h"
#include "ui/dialogs/UIConfirmationDialog.h"
#include "ui/dialogs/UIControlStack.h"
#include "ui/rewards/UIFlyingRewardBase.h"
#include "widgets/rewards/UIResourceWindow.h"

using meta::UIOpenChestControl;
using net::OpenNextEnum;

namespace shell {
namespace {

// Registration and SetActive come before Open, so that the objects of the scene can already find
// their services when they start. The CompleteChest reply queued at the end lets a test finish an
// ordinary chest without preparing anything itself.
struct OpenChestTest : SceneFixture {
    OpenChestTest() {
        services->RegisterSingleton<net::IRewardScreens, RewardScreens>();
        services->RegisterSingleton<ui::IUIBroker, battle_host::UIBroker>();
        services->RegisterSingleton<foundation::ISettingsBroker, PlainSettings>();
        foundation::ObjectExtensions::SetActive(services);
        Open("chest-tabs");
        Answer(R"({ "CompleteChest": {} })");
    }
    // A destructor's body runs before the members are destroyed, so the active container is
    // withdrawn while services still exists, and the next test doesn't start with it.
    ~OpenChestTest() override { foundation::ObjectExtensions::SetActive(nullptr); }

    // The keys are command names and the values their replies. An array holds the replies to
    // successive requests of the same command, as the OfferProcess and CompleteChest arrays below
    // do.
    void Answer(const std::string& replies) {
        const base::JsonDocument document(replies);
        player->server->AddReplies(document.Root());
    }
    // Shows a chest that the server has opened.
    UIOpenChestControl& Show(const std::string& parts, OpenNextEnum next = OpenNextEnum::None) {
        // Tests with a table of cases call Show repeatedly, so whatever the previous case left
        // open is hidden first and gets a moment to go.
        if (!ui::UIControlStack::GetActive()->IsEmpty()) ui::UIControlStack::GetActive()->HideAll(false);
        Wait(0.1f);
        // The parts are bare JSON members without braces: "gold": 60 becomes { "id": "1", "type":
        // 0, "gold": 60 }. The comma is added only when there are parts, since JSON allows none
        // before the closing brace.
        const base::JsonDocument chest(R"({ "id": "1", "type": 0)" + (parts.empty() ? "" : ", " + parts) +
                                       " }");
        RewardScreens().ShowOpenChest(next)->ProcessReward(net::Chest(chest.Root()));
        return Screen();
    }
    // Looks the screen up with each call, so a test needn't keep a reference across another Show.
    UIOpenChestControl& Screen() { return Find<UIOpenChestControl>(); }
    std::string State() {
        return std::string(Screen().GetSceneObject().FindComponent<engine::Animator>()->GetState().name);
    }
    // Taps as soon as taps are accepted, and returns the next state.
    std::string Tap() {
        // Gives up after 200 waits of 0.02 s, that is 4 s, so a screen that stays closed to taps
        // can't hang the test. The click is sent even then, and the wrong state shows up in the
        // caller's comparison. No time passes between the click and reading the state.
        for (int i = 0; i < 200 && !Screen().IsClickEnabled(); ++i) Wait(0.02f);
        Screen().OnClick();
        return State();
    }
    // A part counts as seen only if its parents are active too. The part must exist, because the
    // search result is dereferenced unchecked; a path such as "Ways/Group" works as well as a
    // name.
    bool IsSeen(const char* part) {
        return Screen().GetSceneObject().FindDeepChild(part)->IsActiveInHierarchy();
    }
    std::string Text(const char* part) {
        return Screen().GetSceneObject().FindDeepChild(part)->FindComponent<engine::Text>()->GetText();
    }

    const std::shared_ptr<foundation::IoCContainer> services = std::make_shared<foundation::IoCContainer>();
};

// Each case lists the chest's parts and the state expected after each tap, beginning with the
// first tap after "Appear". The last state is "Final" throughout, so the list also fixes how many
// taps a chest takes.
TEST_F(OpenChestTest, BringsSomethingWithEachTap) {
    // These numbers decide the states below. Axeman isn't owned yet (level -1) and the first step
    // costs 5 cards: 5 cards lead to "NewHero", 4 only to another "Push". Archer's 107 beats his
    // 104 and gives "PushAbility". Rogue's 115 is below his 120, so the ability turns into gold if
    // the chest names an amount, here 30, and stays a plain "PushAbility" if the amount is 0.
    Update(R"({ "heroLevelsExpDelta": [5, 2], "profile": { "heroes": [
        { "id": "Axeman", "level": -1 }, { "id": "Archer", "abilityPower": 104 }, { "id": "Rogue", "abilityPower": 120 }] } })");
    struct {
        std::string parts;
        std::vector<std::string> states;
    } cases[] = {
        {"", {"Final"}},
        {R"("gold": 60, "exp": 5)", {"Final"}},
        {R"("heroes": [{ "type": "Axeman", "count": 5, "unlock": true }])", {"PushNewHero", "Push", "Final"}},
        {R"("heroes": [{ "type": "Axeman", "count": 5 }, { "type": "Knight", "count": 1 }])",
         {"Push", "NewHero", "Push", "Final"}},
        {R"("heroes": [{ "type": "Axeman", "count": 4 }, { "type": "Knight", "count": 1 }])",
         {"Push", "Push", "Final"}},
        {R"("heroes": [{ "type": "Knight", "count": 3 }], "avatar": "CUP1")",
         {"Push", "PushAvatar", "Final"}},
        {R"("heroAbilityPowers": [{ "type": "Knight", "power": 101, "gold": 0 }])",
         {"PushAbilityNewQuality", "Final"}},
        {R"("heroAbilityPowers": [{ "type": "Archer", "power": 107, "gold": 9, "deltaPower": 5 }])",
         {"PushAbility", "Final"}},
        {R"("heroAbilityPowers": [{ "type": "Rogue", "power": 115, "gold": 30 }])",
         {"PushAbilityToGold", "Final"}},
        {R"("heroAbilityPowers": [{ "type": "Rogue", "power": 115, "gold": 0 }])", {"PushAbility", "Final"}},
        // This client doesn't know the hero.
        {R"("heroes": [{ "type": "Nobody", "count": 3 }])", {"Final"}},
    };
    for (const auto& [parts, states] : cases) {
        SCOPED_TRACE(parts);
        Show(parts);
        EXPECT_EQ(State(), "Appear");
        for (const std::string& state : states) EXPECT_EQ(Tap(), state);
    }
    // A hero that the client doesn't know is an expected trouble here, so what the cases have left
    // in complaints is dropped.
    complaints = "";
}

TEST_F(OpenChestTest, InvitesToATapOnceThereIsAChest) {
    // The screen opens before its chest is known, as it does while a reply is awaited. Two seconds
    // without a chest must not bring up the hint; ProcessReward then delivers the chest to the
    // same control.
    const auto control = RewardScreens().ShowOpenChest(OpenNextEnum::None);
    Wait(2);
    EXPECT_FALSE(IsSeen("Hint"));
    EXPECT_FALSE(IsSeen("Ways/Group")) << "there is no group of chests to count";
    const base::JsonDocument chest(R"({ "id": "1", "type": 0 })");
    control->ProcessReward(net::Chest(chest.Root()));
    // A battle covers the screen for a while.
    UIOpenChestControl& screen = Screen();
    // Switching the object off and on interrupts its animation. The hint must still appear
    // afterwards and the next tap must still count.
    screen.SetActive(false);
    screen.SetActive(true);
    EXPECT_TRUE(IsSeen("Hint"));
    EXPECT_EQ(Tap(), "Final");
}

TEST_F(OpenChestTest, CountsNoTapBeforeTheAnimationAllowsIt) {
    engine.time.scale = 2;
    Show(
        R"("heroes": [{ "type": "Knight", "count": 3 }, { "type": "Healer", "count": 30 }, { "type": "Rogue", "count": 1 }])");
    // Holds the state joined with the card's name, because "Push" comes three times in a row and
    // the state alone wouldn't reveal the change: "PushKNIGHT" is followed by "PushHEALER".
    // "Final" is stored without a name, which is also what ends the loop.
    std::vector<std::string> seen;
    std::vector<int64_t> frames;
    // The player taps without a pause.
    while (seen.empty() || seen.back() != "Final") {
        const std::string now = State();
        if (seen.empty() || seen.back() != now + Text("Cards/Name")) {
            seen.push_back(now == "Final" ? now : now + Text("Cards/Name"));
            frames.push_back(engine.time.frames);
        }
        Do("touch 620 1100");
        // Stops a run that doesn't reach "Final"; 1000 frames of 0.02 s are 20 s.
        ASSERT_LT(engine.time.frames, 1000);
    }
    EXPECT_EQ(seen, (std::vector<std::string>{"Appear", "PushKNIGHT", "PushHEALER", "PushROGUE", "Final"}));
    // With 0.02 s to a frame, 0.5 s give or take 0.08 s means about 21 to 29 frames between two
    // entries. A shorter gap would mean that a tap was accepted too early, a longer one that taps
    // were ignored for too long.
    for (size_t i = 1; i < frames.size(); ++i)
        EXPECT_NEAR(static_cast<double>(frames[i] - frames[i - 1]) * 0.02, 0.5, 0.08) << seen[i];
}

TEST_F(OpenChestTest, CountsTheCardsOnTheHero) {
    Show(R"("heroes": [{ "type": "Knight", "count": 6 }])");
    // The counter refers to kinds of cards and not to single ones: six Knight cards are one entry,
    // so it shows 1 and disappears once that entry has been drawn.
    EXPECT_EQ(Text("Left/Count"), "1");
    Tap();
    EXPECT_FALSE(IsSeen("Left"));
    // The bar starts from what the player had before the chest and then grows by the 6 cards, so
    // it is read once right after the tap and again when the animation has had time to end.
    EXPECT_EQ(Text("Hero/Card/Progress/Bar/Label"), "0/8");
    Wait(2.5f);
    EXPECT_EQ(Text("Hero/Card/Progress/Bar/Label"), "6/8");
}

TEST_F(OpenChestTest, SkipsToWhatIsWorthALook) {
    Update(R"({ "profile": { "heroes": [{ "id": "Axeman", "level": -1 }] } })");
    const std::string plain = R"({ "type": "Knight", "count": 3 })";
    const std::string fresh = R"({ "type": "Axeman", "count": 5, "unlock": true })";
    struct {
        // The taps made before the skip. Going by the states expected in
        // BringsSomethingWithEachTap, the longest chest takes five: the Knight, the two steps of
        // the new Axeman, the second Knight and then "Final". After five taps there is nothing
        // left to skip.
        std::string heroes;
        int taps;
        std::vector<std::string> states;
    } cases[] = {
        {plain + "," + plain, 0, {"Final"}},
        {plain + "," + fresh, 0, {"NewHero", "Final"}},
        // After three taps the new hero's card is already visible, and a skip shows it once more.
        {plain + "," + fresh + "," + plain, 3, {"NewHero", "Final"}},
        {plain + "," + fresh + "," + plain, 5, {"Final"}},
    };
    for (const auto& [heroes, taps, states] : cases) {
        SCOPED_TRACE(heroes);
        Show(R"("gold": 60, "heroes": [)" + heroes + "]");
        for (int i = 0; i < taps; ++i) Tap();
        Screen().UIClickSkip();
        EXPECT_EQ(State(), states.front());
        // A second skip changes nothing.
        Screen().UIClickSkip();
        // Starts at 1 because the first state was reached by the skip itself and is already
        // checked; only the later ones need a tap.
        for (size_t i = 1; i < states.size(); ++i) EXPECT_EQ(Tap(), states[i]);
        // If the skip leads directly to the summary, the amounts there don't count up.
        EXPECT_EQ(Text("Gold/Item/Amount"), states.size() == 1 ? "60" : "");
    }
}

// The chest's summary offers either "Next" or "Close". Stars lead on only if both the price and a
// key are there: 12 stars of 10 with one key do, 9 stars or 0 keys don't. An advertisement
// replaces the payment and shows no price, and maxKeys of -1 lifts the need for keys. With gems
// the way on stays open even at 0 gems.
TEST_F(OpenChestTest, LeadsOnAsFarAsThePlayerCanPay) {
    struct {
        const char* what;
        OpenNextEnum next;
        const char* account;
        const char* way;
        const char* price;
        bool hasKeys;
    } cases[] = {
        {"a gift", OpenNextEnum::None, R"("stars": 90)", "Close", "", false},
        {"stars", OpenNextEnum::Stars, R"("stars": 12, "chestKeys": { "keys": 1 })", "Next", "12/10", true},
        {"no key", OpenNextEnum::Stars, R"("stars": 12, "chestKeys": { "keys": 0 })", "Close", "", true},
        {"no star", OpenNextEnum::Stars, R"("stars": 9, "chestKeys": { "keys": 1 })", "Close", "", true},
        {"an ad", OpenNextEnum::Stars, R"("stars": 9, "hasChestAD": true)", "Next", "", false},
        {"no need for keys", OpenNextEnum::Stars, R"("stars": 12, "chestKeys": { "keys": 0, "maxKeys": -1 })",
         "Next", "12/10", false},
        {"gems", OpenNextEnum::Gems, R"("gems": 0)", "Next", "10", false},
    };
    for (const auto& [what, next, account, way, price, hasKeys] : cases) {
        SCOPED_TRACE(what);
        Update(std::string(R"({ "profile": { )") + account + " } }");
        int finished = 0;
        // The listener is added after Show, which is early enough because the event is expected
        // only once the tap has led to the summary.
        Show("", next).EventFinished.Add(nullptr, [&] { finished++; });
        Tap();
        Wait(0.1f);
        EXPECT_TRUE(IsSeen(way));
        // EventFinished comes exactly when nothing leads on. The conversion to std::string
        // matters, since comparing two const char* would compare addresses.
        EXPECT_EQ(finished, way == std::string("Close"));
        EXPECT_EQ(IsSeen("Keys"), hasKeys);
        // A hidden "Next" may still hold an old text, so its price is read only while it is
        // visible.
        EXPECT_EQ(IsSeen("Next") ? Text("Next/Line/Price") : "", price);
    }
}

TEST_F(OpenChestTest, CanBeClosedWhenTheCatalogueLacksItsKind) {
    Show("", OpenNextEnum::Gems);
    // Type 1 has no entry in the catalogue, so no price for another chest can be found. Although
    // gems were named as the way on, the player must get "Close" and not be stuck.
    const base::JsonDocument unknown(R"({ "type": 1 })");
    Screen().ProcessReward(net::Chest(unknown.Root()));
    Tap();
    Wait(0.1f);
    EXPECT_TRUE(IsSeen("Close"));
    EXPECT_TRUE(complaints.starts_with("There's no chestType ShopGreen in chestsMap dictionary!"))
        << complaints;
    complaints = "";
}

TEST_F(OpenChestTest, ShowsAPaidChestAtOnceWhenItHoldsNoCards) {
    struct {
        const char* parts;
        const char* state;
    } cases[] = {{R"({ "id": "1", "type": 0, "gold": 60 })", "Final"},
                 {R"({ "id": "1", "type": 0, "heroes": [{ "type": "Knight", "count": 3 }] })", "Appear"}};
    for (const auto& [parts, state] : cases) {
        const base::JsonDocument chest(parts);
        // Show first puts an ordinary chest on the screen, and the paid one then replaces it. With
        // gold alone it goes straight to "Final", while one with cards starts at "Appear" like any
        // other.
        Show("").ProcessOffer(net::Chest(chest.Root()));
        EXPECT_EQ(State(), state);
    }
}

TEST_F(OpenChestTest, OpensPaidChestsOneAfterTheOther) {
    const char* const first = R"({ "chest": { "id": "7", "type": 0, "gold": 60 } })";
    // The first request for a paid chest gets chest 7, the second an error.
    Answer(std::string(R"({ "OfferProcess": [)") + first + R"(, { "error": "no" }] })");
    Update(R"({ "profile": { "storage": { "offer": {} } } })");
    RewardScreens().ShowOpenChest(OpenNextEnum::None);
    int closed = 0;
    Screen().EventClose.Add(nullptr, [&] { closed++; });
    // Two calls in a row must not send two requests at once. The list of sent commands below has
    // the second OfferProcess only after chest 7 was completed.
    Screen().ProcessOffer();
    Screen().ProcessOffer();
    Wait(0.5f);
    EXPECT_EQ(State(), "Final");
    EXPECT_TRUE(IsSeen("Close"));
    // The second chest is refused. The player isn't blocked, and the request isn't repeated.
    Screen().UIClickClose();
    // Closing leads to the next request first, so the button disappears while EventClose is held
    // back until the refusal has arrived.
    EXPECT_FALSE(IsSeen("Close"));
    EXPECT_EQ(closed, 0);
    Wait(0.1f);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(TakeSent(),
              "{\"cmd\":\"OfferProcess\"}\n{\"cmd\":\"CompleteChest\",\"id\":\"7\"}\n"
              "{\"cmd\":\"OfferProcess\"}\n");
    // Another account update that still names the offer must not start the processing again after
    // the refusal.
    Update(R"({ "profile": { "storage": { "offer": {} } } })");
    EXPECT_FALSE(net::Account::Instance->offerProcessingData);
}

TEST_F(OpenChestTest, WaitsForTheChestThatIsPaid) {
    Answer(R"({ "OpenStarsChest": { "chest": { "id": "2", "type": 0 } } })");
    Update(R"({ "profile": { "stars": 20 } })");
    auto& screen = Show("", OpenNextEnum::Stars);
    Tap();
    Wait(0.1f);
    // Until the reply arrives the screen takes no further order: the second click sends no second
    // OpenStarsChest, so the player pays once, and the click on close doesn't hide the screen on
    // which the paid chest will appear.
    screen.UIClickOpenNext();
    screen.UIClickOpenNext();
    screen.UIClickClose();
    EXPECT_FALSE(screen.IsHidden());
    Wait(0.1f);
    EXPECT_EQ(State(), "Appear");
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"CompleteChest\",\"id\":\"1\"}\n{\"cmd\":\"OpenStarsChest\"}\n");
}

// After an advertisement without its reward, the player can watch another one or open a bought chest.
TEST_F(OpenChestTest, AnAdvertisementWithoutItsRewardLeavesAllWays) {
    // Stands for an advertisement that is broken off: it is ready at any time, reports its closing
    // at once and leaves the other event uncalled. The counter shows whether a second click
    // reaches it again.
    struct EndlessAds : net::IRewardedAds {
        bool IsReady() override { return true; }
        void Show(net::AdType, engine::Event<> closed, engine::Event<>) override {
            shown++;
            closed();
        }
        engine::Event<>& AvailableEvent() override { return available; }

        int shown = 0;
        engine::Event<> available;
    };
    services->RegisterSingleton<net::IRewardedAds, EndlessAds>();
    Answer(R"({ "OfferProcess": { "chest": { "id": "7", "type": 0, "gold": 60 } } })");
    Update(R"({ "profile": { "stars": 9, "hasChestAD": true } })");
    auto& screen = Show("", OpenNextEnum::Stars);
    Tap();
    Wait(0.1f);
    for (int i = 0; i < 2; ++i) screen.UIClickOpenNext();
    EXPECT_EQ(static_cast<EndlessAds&>(*foundation::ObjectExtensions::Find<net::IRewardedAds>()).shown, 2);
    // The bought chest arrives while "Next" is on offer, and closing opens it instead of leaving.
    // It holds only gold, so it reaches its summary without a tap, and "Next" must be there again
    // because the advertisement is still unused.
    Update(R"({ "profile": { "storage": { "offer": {} } } })");
    screen.UIClickClose();
    Wait(0.5f);
    EXPECT_TRUE(IsSeen("Next"));
}

TEST_F(OpenChestTest, ShowsAChestThatFollowsBeforeItCloses) {
    // The reply to the first chest brings a second one as its reward, and the reply to the second
    // brings nothing, which ends the chain.
    Answer(R"({ "CompleteChest": [{ "reward": { "chest": { "id": "2", "type": 0 } } }, {}] })");
    int closed = 0;
    Show("").EventClose.Add(nullptr, [&] { closed++; });
    // The first round's click on close must show chest 2 instead of closing, so the counter is
    // still 0 when the second round begins. Each chest is completed under its own id.
    for (const char* const id : {"1", "2"}) {
        EXPECT_EQ(closed, 0);
        Tap();
        Wait(0.1f);
        EXPECT_EQ(TakeSent(), std::string(R"({"cmd":"CompleteChest","id":")") + id + "\"}\n");
        Screen().UIClickClose();
    }
    EXPECT_EQ(closed, 1);
}

// An error in a page that waits for EventClose doesn't affect the chest's screen.
TEST_F(OpenChestTest, ClosesOnceEvenIfAPageBelowFails) {
    const auto& gold = net::Account::Instance->goldController;
    auto& screen = Show(R"("gold": 60)");
    int told = 0;
    // Added twice below, to show that an exception from the first listener doesn't keep the second
    // from being called.
    const auto fail = [&] {
        told++;
        throw std::runtime_error("no text");
    };
    screen.EventClose.Add(nullptr, fail);
    screen.EventClose.Add(nullptr, fail);
    Answer(R"({ "CompleteChest": { "profile": { "gold": 1060 } } })");
    Tap();
    Wait(0.1f);
    // Discards the requests made by opening the chest, so that the later check covers closing
    // alone.
    TakeSent();
    Do("touch Close");
    EXPECT_EQ(told, 2);
    EXPECT_EQ(TakeSent(), "");
    // The server's 1060 is already in the account, but the displayed amount stays at 1000 until
    // the 60 coins have flown to the panel.
    EXPECT_EQ(gold.Visual(), 1000);
    Wait(3);
    EXPECT_EQ(gold.Visual(), 1060);
    // Reads the messages and empties them in one step, since this failure is expected.
    EXPECT_EQ(std::exchange(complaints, {}), "no text\n");
}

TEST_F(OpenChestTest, LetsGoldCountWhenItHasLanded) {
    const auto& gold = net::Account::Instance->goldController;
    Show(R"("gold": 60)");
    Answer(R"({ "CompleteChest": { "profile": { "gold": 1060 } } })");
    Tap();
    Wait(0.1f);
    Do("touch Close");
    EXPECT_EQ(gold.Visual(), 1000);
    Wait(3);
    EXPECT_EQ(gold.Visual(), 1060);

    // Nothing flies while the resource panel is hidden, for example by a battle.
    Show(R"("gold": 60)");
    Answer(R"({ "CompleteChest": { "profile": { "gold": 1120 } } })");
    Tap();
    Wait(0.1f);
    const auto& coin = widgets::UIResourceWindow::Instance->GoldCoinIcon();
    // Switches off the whole canvas above the icon, as the coins' target must be hidden together
    // with its panel. The amount then has to reach 1120, which is 1060 + 60, without a flight.
    coin.GetSceneObject().FindComponentAbove<engine::Canvas>()->GetSceneObject().SetActive(false);
    Do("touch Close");
    Wait(1);
    EXPECT_FALSE(ui::UIFlyingRewardBase::IsAnyFlying());
    EXPECT_EQ(gold.Visual(), 1120);
}

TEST_F(OpenChestTest, CoversThePageBelowOnlyWhileGoldFlies) {
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    stack.HideAll(false);
    stack.Create<ui::UIConfirmationDialog>(ui::DialogMode::Popup);
    // Read before the chest's screen opens, because the last depth would afterwards no longer be
    // the dialog's. For the same reason the chest isn't presented with Show, which would hide the
    // dialog.
    const float page = stack.GetLastCanvasDepth();
    const base::JsonDocument chest(R"({ "id": "1", "type": 0, "gold": 60 })");
    RewardScreens().ShowOpenChest(OpenNextEnum::None)->ProcessReward(net::Chest(chest.Root()));
    Tap();
    Wait(0.1f);
    Screen().UIClickClose();
    Wait(1);
    const auto& bar = Find<widgets::UIResourceWindow>().GetSceneObject().FindDeepChild("Camera");
    // One second after closing, the coins are still on their way and the panel's camera must draw
    // above the dialog. Two seconds later it must be back below it.
    EXPECT_GT(bar->FindComponent<engine::Camera>()->depth, page);
    Wait(2);
    EXPECT_LT(bar->FindComponent<engine::Camera>()->depth, page);
}

TEST_F(OpenChestTest, IsLeftByTheBackKeyAsByItsButton) {
    const auto& screen = Show("");
    // Before the chest is opened there is no button to close it, so the key must do nothing
    // either.
    Do("key escape");
    EXPECT_FALSE(screen.IsHidden());
    Tap();
    Wait(0.1f);
    Do("key escape");
    EXPECT_TRUE(screen.IsHidden());
}

TEST_F(OpenChestTest, GoesWhenTheServerRefusesIt) {
    // Ten stars and one key are just enough to buy one chest. No reply to OpenStarsChest is queued
    // in this test, so the screen that was opened for the chest has to vanish by itself.
    Update(R"({ "profile": { "stars": 10, "chestKeys": { "keys": 1 } } })");
    Do("touch Stars/Chest");
    Wait(1);
    Do("touch Star/Buy");
    Wait(0.1f);
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"OpenStarsChest\"}\n");
    EXPECT_FALSE(ui::UIControlStack::GetActive()->HasControl<UIOpenChestControl>());
    Do("key escape");
    Wait(1);
    EXPECT_TRUE(ui::UIControlStack::GetActive()->IsEmpty());

    // The contents of a refused chest don't fly to the resource panel either.
    const auto& gold = net::Account::Instance->goldController;
    // Here the refusal comes only when the chest is already open. The gold was shown to the player
    // but not granted, so the amount stays at 1000 even after the time a flight would take.
    Answer(R"({ "CompleteChest": { "error": { "code": 7 } } })");
    Show(R"("gold": 60)");
    Tap();
    Wait(0.1f);
    Do("touch Close");
    EXPECT_EQ(gold.Visual(), 1000);
    Wait(3);
    EXPECT_TRUE(ui::UIControlStack::GetActive()->IsEmpty());
    EXPECT_EQ(gold.Visual(), 1000);
}

}  // namespace
}  // namespace shell

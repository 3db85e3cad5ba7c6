/*
 * Plays the tutorial battles from start to end in simulated frames. A guide looks for what the
 * tutorial's hand shows and a script acts on it, while tests add taps, pauses or a faster clock to
 * disturb it. The result is caught by an event at the moment the battle completes, and tests wait
 * for it to appear. Other tests stop halfway, mostly when the battle pauses for an explanation,
 * and compare the names of the visible messages.
 */
#include "Guide.h"
#include "battle/stepping/EcsRoles.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/GameScreens.h"
#include "battle_ui/arrangement/UILevelPlayControl.h"
#include "battle_ui/screens/UICampaignGameController.h"
#include "engine/input/Input.h"
#include "foundation/battle/GlobalEvents.h"
#include "meta/tutorial/TutorialDragCard.h"
#include "meta/tutorial/TutorialMessage.h"
#include "shell/SceneFixture.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {
namespace {

using battle_host::GamePlayer;
using battle_ui::UICampaignGameController;

struct LessonsTest : SceneFixture {
    LessonsTest() {
        // Stores the result immediately, because the server's reply ends the battle soon after.
        completed = GamePlayer::GetGlobalEvents()->GameComplete.Add(nullptr, [this] {
            // Both values are copied, since the screen and the game they come from may be gone
            // when the test looks at them.
            const auto status = Game().GetSystem<battle::IEcsCompletionStatusSystem>();
            end = End{Taps().counterSuccess, static_cast<int>(status->GetCompletionStatus())};
        });
    }
    // The event outlives the test, and its callback holds a pointer to this object.
    ~LessonsTest() override { GamePlayer::GetGlobalEvents()->GameComplete.Remove(completed); }

    static battle::QuestGame& Game() { return *GamePlayer::Instance->GetGame(); }
    template <class T = UICampaignGameController>
    static T& Screen() {
        // The type must match the battle's kind: the lessons use the default, the battle in the
        // last test a live controller.
        return *engine::As<T>(battle_host::GameScreens::Instance->GetGameWindow());
    }
    static const battle_ui::DataClick& Taps() { return Screen().SpellButtons().ClickInfo; }

    // Waits until the squad can be placed.
    void OpenBattle(const std::string& scene) {
        // A result left from the previous battle would end the next FollowUntil before its first
        // frame.
        end.reset();
        Open(scene);
        while (GamePlayer::Instance->IsBusy()) Wait(0.02f);
    }
    // Does only what the tutorial shows, and calls "disturb" in each frame.
    void FollowUntil(
        const std::function<bool()>& isEnough, const std::function<void()>& disturb = [] {}) {
        Guide guide;
        Script script("0 follow Nobody", trace, {}, &guide);
        // The condition is asked before each frame, so one that is already true runs none. The
        // script's time grows by the same 0.02 seconds that the engine steps.
        for (double seconds = 0; !isEnough(); seconds += 0.02) {
            script.Play(seconds);
            disturb();
            engine.Step(0.02f);
        }
    }
    void Touch(const glm::vec2& place) {
        // Another pointer than the guide's, so that a disturbing tap doesn't end a drag that is
        // under way.
        constexpr int otherFinger = 1;
        for (const auto kind :
             {engine::WindowEvent::Kind::PointerDown, engine::WindowEvent::Kind::PointerUp}) {
            engine.input.Add({.kind = kind, .pointer = otherFinger, .position = place});
            // Each event gets a frame of its own, so a tap takes two frames beyond those that
            // FollowUntil counts.
            engine.Step(0.02f);
        }
    }
    static bool IsAnyDialogOpen() { return !battle_host::GameScreens::Instance->GameStack().IsEmpty(); }
    // Lists the names of the messages in the order in which they are found, with a space after
    // each. An empty string means that no message is there.
    static std::string Said() {
        std::string texts;
        const auto& screen = battle_host::GameScreens::Instance->GetGameWindow()->GetSceneObject();
        for (const auto* message : screen.FindComponentsBelow<TutorialMessage>())
            texts += message->GetSceneObject().name + " ";
        return texts;
    }

    struct End {
        int casts, stars;
    };
    // Empty as long as the battle hasn't completed.
    std::optional<End> end;
    engine::Subscription completed;
};

TEST_F(LessonsTest, WhoDoesWhatTheHandShowsWinsEachBattle) {
    constexpr struct {
        const char* scene;
        int casts, stars;
    } lessons[] = {
        {"lesson1", 1, 3}, {"lesson2", 0, 2}, {"lesson3", 2, 3}, {"lesson4", 0, 2}, {"lesson5", 1, 3}};
    for (const auto& [scene, casts, stars] : lessons) {
        SCOPED_TRACE(scene);
        OpenBattle(scene);
        FollowUntil([this] { return end.has_value(); });
        EXPECT_EQ(end->casts, casts);
        EXPECT_EQ(end->stars, stars);
    }
}

TEST_F(LessonsTest, WhoTouchesAnythingElseAndPlaysFasterWinsAllTheSame) {
    for (const char* const scene : {"lesson1", "lesson3", "lesson5"}) {
        SCOPED_TRACE(scene);
        OpenBattle(scene);
        // The engine is shared by all rounds of the loop, so the scale is set back at the end of
        // each.
        engine.time.scale = 3;
        uint32_t random = 1;
        FollowUntil([this] { return end.has_value(); },
                    [&] {
                        // The seed is fixed and unsigned overflow wraps around, so each run
                        // produces the same sequence. Ten bits give x from 0 to 1023, and ten
                        // others plus the top four times 50 give y up to 1023 + 750 = 1773. The
                        // first number, 1015568748, stands for the place 89, 952.
                        random = random * 1664525 + 1013904223;
                        // Taps anywhere below the buttons that leave the battle.
                        if (engine.time.frames % 9 == 0)
                            Touch({random >> 8 & 1023, (random >> 18 & 1023) + (random >> 28) * 50});
                    });
        EXPECT_GT(end->stars, 0);
        engine.time.scale = 1;
    }
}

TEST_F(LessonsTest, NothingElseOpensWhileTheBattleWaitsForASpell) {
    OpenBattle("lesson3");
    FollowUntil([] { return Game().IsPaused(); });
    const int32_t frame = Game().FrameCount();
    // Returning from a pause of the engine, the escape key and the pause button could each open a
    // dialog. None may do so here, and the frame count must stand still.
    engine.SetPaused(true);
    engine.SetPaused(false);
    Do("key escape");
    Do("touch Pause");
    // By now the tutorial's message is complete, and its hand is visible.
    Wait(2);
    EXPECT_FALSE(IsAnyDialogOpen());
    EXPECT_EQ(Game().FrameCount(), frame);
    EXPECT_EQ(Said(), "Axeman ");
    // Taps beside the hero, but within the area around the hand that also casts the spell.
    const glm::vec2 hand = Guide().Look()->from;
    Touch(hand - glm::vec2(110, 190));
    Wait(0.1f);
    EXPECT_EQ(Taps().counterSuccess, 1);
    EXPECT_GT(Game().FrameCount(), frame);
    EXPECT_EQ(Said(), "");
}

TEST_F(LessonsTest, NoBattleBeginsWithoutWhomTheLessonWants) {
    OpenBattle("lesson3");
    // The play control serves as the sign that the battle could begin.
    const auto isReady = [] { return !Screen().Arrangement().GetPlayControl().IsHidden(); };
    FollowUntil(isReady);
    Wait(1);
    Do("drag 511 1440 to 620 150 in 0.1");
    Do("touch Play/Button");
    Wait(2);
    // After the drag the play control is hidden again, and the touch at its place has started
    // nothing.
    EXPECT_FALSE(Game().GamePlaying);
    EXPECT_FALSE(isReady());
}

TEST_F(LessonsTest, APauseTakesTheCardAwayAndBringsItBack) {
    OpenBattle("lesson1");
    Wait(1);
    // The reference is used before and after the pause, so the card must be hidden and shown
    // again, not replaced.
    const auto& card = *Screen().GetSceneObject().FindComponentBelow<TutorialDragCard>();
    EXPECT_EQ(Said(), "Drag ");
    Do("touch Pause");
    Wait(1);
    EXPECT_FALSE(card.GetSceneObject().IsActive());
    EXPECT_EQ(Said(), "");
    Do("touch Continue");
    Wait(2);
    EXPECT_TRUE(card.GetSceneObject().IsActive());
    EXPECT_EQ(Said(), "Drag ");
}

// Players may still be tapping heroes to cast their spells when the explanation begins.
TEST_F(LessonsTest, TheEnergyIsExplainedForASecondAtLeast) {
    OpenBattle("lesson1");
    FollowUntil([] { return Game().IsPaused(); });
    // This tap comes too early and must change nothing. The same tap after 0.8 + 0.3 = 1.1 seconds
    // is accepted and brings the next message.
    Do("touch 620 1100");
    Wait(0.8f);
    EXPECT_EQ(Said(), "Energy ");
    EXPECT_TRUE(Game().IsPaused());
    Wait(0.3f);
    Do("touch 620 1100");
    Wait(0.1f);
    EXPECT_EQ(Said(), "Tap Energy ");
}

TEST_F(LessonsTest, AKindOfBattleIsExplainedOnce) {
    using enum net::Account::Hint;
    constexpr std::pair<const char*, net::Account::Hint> battles[] = {{"bonus", BaloonMessage},
                                                                      {"boss", ClanBossMessage},
                                                                      {"duel", DuelMessage},
                                                                      {"survival", SurvivalMessage}};
    for (const auto& [kind, hint] : battles) {
        SCOPED_TRACE(kind);
        const std::string scene = std::string("battle-welcome-") + kind;
        OpenBattle(scene);
        EXPECT_EQ(Said(), "Welcome ");
        Do("touch 620 1100");
        EXPECT_EQ(Said(), "Welcome ") << "the text isn't typed yet";
        Wait(2);
        // The tap that closes the message also selects the hero, whom the next one places.
        Do("touch Axeman");
        EXPECT_EQ(Said(), "");
        EXPECT_TRUE(net::Account::Instance->IsHint(hint));
        Do("touch 620 1100");
        EXPECT_TRUE(Screen<battle_ui::UILiveGameController>().Arrangement().IsHeroesOnTable("Axeman"));
        // The account remembers the hint when the scene is loaded again, so the second battle
        // begins without a message.
        OpenBattle(scene);
        EXPECT_EQ(Said(), "");
    }
}

}  // namespace
}  // namespace meta

#include "Guide.h"
#include "battle/stepping/EcsRoles.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/GameScreens.h"
#include "battle_ui/screens/UICampaignGameController.h"
#include "foundation/battle/GlobalEvents.h"
#include "shell/SceneFixture.h"

namespace meta {
namespace {

using battle_host::GamePlayer;
using battle_ui::UICampaignGameController;

struct LessonsTest : SceneFixture {
    static battle::QuestGame& Game() { return *GamePlayer::Instance->GetGame(); }
    static bool IsOver() { return Game().IsComplete(); }
    static int Stars() {
        return static_cast<int>(
            Game().GetSystem<battle::IEcsCompletionStatusSystem>()->GetCompletionStatus());
    }
    static UICampaignGameController& Screen() {
        return *engine::As<UICampaignGameController>(battle_host::GameScreens::Instance->GetGameWindow());
    }
    static const battle_ui::DataClick& Taps() { return Screen().SpellButtons().ClickInfo; }

    // Does only what is shown.
    void FollowUntil(const std::function<bool()>& isEnough) {
        Guide guide;
        Script script("0 follow Nobody", trace, {}, &guide);
        for (double seconds = 0; !isEnough(); seconds += 0.02) {
            script.Play(seconds);
            engine.Step(0.02f);
        }
    }
};

TEST_F(LessonsTest, WhoDoesWhatTheHandShowsWinsEachBattle) {
    constexpr struct {
        const char* scene;
        int casts, stars;
    } lessons[] = {
        {"lesson1", 1, 3}, {"lesson2", 0, 2}, {"lesson3", 2, 3}, {"lesson4", 0, 2}, {"lesson5", 1, 3}};
    for (const auto& [scene, casts, stars] : lessons) {
        SCOPED_TRACE(scene);
        Open(scene);
        int taps = 0;
        FollowUntil([&] {
            if (IsOver()) return true;
            if (Game().GamePlaying) taps = Taps().counterSuccess;
            return false;
        });
        EXPECT_EQ(taps, casts);
        EXPECT_EQ(Stars(), stars);
    }
}

}  // namespace
}  // namespace meta

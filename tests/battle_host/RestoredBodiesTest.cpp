/*
 * Checks that a battle restored from its replay looks like the same battle played without a break.
 * A crowd of units is played for 300 steps, its replay is taken, and the battle goes on to step
 * 400, where SeeAll records how the units are drawn. Then the replay is restored, played up to the
 * same frame count and recorded again. The two maps are compared unit by unit, with tolerances for
 * what may differ.
 */
#include <fmt/format.h>

#include "battle/characters/HeroUtils.h"
#include "battle_host/HostFixture.h"
#include "battle_host/saving/ReplaySaver.h"
#include "engine/scene/Billboard.h"
#include "net/account/Account.h"
#include "presentation/bodies/VisualFactorySystem.h"
#include "presentation/views/GraphicGameEntityView.h"

namespace battle_host {
namespace {

// How a unit's body is drawn, apart from its current animation.
struct Look {
    std::string kind;
    float height = 0, size = 0, opacity = 0, shadow = 0;
    bool looksLeft = false;
    // How far a standing unit is turned to the right, from -1 to 1.
    float turn = 0;
};

// A missing sprite and one hidden by itself or by a parent both count as 0, so they compare equal
// to a fully transparent one.
float OpacityOf(const engine::SceneObject& picture) {
    const auto* const sprite = picture.FindComponentBelow<engine::SpriteRenderer>();
    return sprite && picture.IsActiveInHierarchy() ? sprite->GetColor().w : 0;
}

// A unit of each kind except heroes, close together in front of a healer, so that nearly all survive for a
// while.
std::shared_ptr<battle::ReplayInfo> MakeCrowd() {
    std::string units;
    int32_t number = 0;
    for (const auto& [kind, settings] : battle::CharactersSettings::instance().localCharacters) {
        if (kind == "GameTrigger" || battle::HeroUtils::IsHero(battle::EntityConfig(kind, 0, kind))) continue;
        // The units stand in rows of seven: number 0 has px -276000 and py 590000, number 6 has px
        // 276000, and number 7 begins the next row at py 688000. The number is also written as
        // "g", so no two units share that value.
        units += fmt::format(
            R"({}{{"n":"{}","px":{},"py":{},"rx":-65536,"ry":0,"l":1,"p":100,"s":0,"g":"{}"}})",
            units.empty() ? "" : ",", kind, (number % 7 - 3) * 92'000, 590'000 + number / 7 * 98'000, number);
        number++;
    }
    return battle::ReadBattleRecord(
        fmt::format(R"({{"type":"campaignGame","mapName":"ForestTower","energy_m":100,"condition3Stars":60,)"
                    R"("level_distance":4000000,"entities":[{}]}})",
                    units),
        "The crowd");
}

struct RestoredBodiesTest : HostFixture {
    RestoredBodiesTest() { net::Account::Instance = std::make_shared<net::Account>(); }
    ~RestoredBodiesTest() override { net::Account::Instance = nullptr; }

    // Stops after the first engine step at which the frame count has reached the given one, and
    // does nothing if it's already there. The step is an absolute frame count, not a number of
    // steps to play.
    void PlayUpTo(int32_t step) {
        RunUntil([&] { return Game().FrameCount() >= step; }, 0.032f);
    }
    // The looks by the units' indices, which are the same in a restored battle.
    std::map<int32_t, Look> SeeAll() const {
        std::map<int32_t, Look> looks;
        battle::GameFrame& frame = *Game().CurrentFrame;
        const auto factory = Game().GetSystem<presentation::VisualFactorySystem>();
        for (const battle::EntityRef& unit : frame.CurrentEntities) {
            const auto visual = factory->GetVisual(unit);
            const engine::SceneObject* const body = visual ? visual->GetVisualBody() : nullptr;
            const engine::SceneObject* const picture = body ? body->FindChild("Picture") : nullptr;
            const auto* const graphic =
                body ? body->FindComponent<presentation::GraphicGameEntityView>() : nullptr;
            // Dead units and those without a drawn body get no entry, so the size of the map tells
            // how many living units are visible.
            if (!picture || !graphic || frame.GetGameEntity(unit)->HealthComponent.IsDead()) continue;
            const presentation::ShadowEntity* const shadow = graphic->CurrentShadow();
            const bool stands = !frame.GetGameEntity(unit)->MoveComponent.IsMoving;
            const auto* const side = picture->FindComponent<engine::Billboard>();
            looks[unit.index] = {.kind = std::string(frame.GetConfig(unit)->GetName()),
                                 .height = picture->GetTransform().GetPosition().y,
                                 .size = picture->GetTransform().GetScale().y,
                                 .opacity = OpacityOf(*picture),
                                 .shadow = shadow ? OpacityOf(shadow->GetSceneObject()) : 0,
                                 .looksLeft = side && side->IsMirrored(),
                                 .turn = stands ? body->GetTransform().GetForward().x : 0};
        }
        return looks;
    }
};

TEST_F(RestoredBodiesTest, LookAsInTheUnbrokenBattle) {
    Host().CreateNewGame(MakeCrowd());
    // Loading takes frames but no battle time, since RunUntil passes 0 seconds by default.
    RunUntil([this] { return Host().GetGame() && !Host().IsBusy(); });
    battle::Configs squad;
    squad.Add(std::make_shared<battle::EntityConfig>("Healer", 200, "Healer"));
    squad[0]->position.Y = battle::FP(3);
    Host().Play(squad, {});
    // Both runs are measured from this count, so begin + 400 means the same moment in the unbroken
    // and in the restored battle.
    const int32_t begin = Game().FrameCount();
    PlayUpTo(begin + 300);
    engine.SetPaused(true);
    // The replay is read while the engine is paused at about step 300. The hundred steps after it
    // belong only to the unbroken run, and the restored battle has to arrive at the same looks by
    // itself.
    const auto kept = ReplaySaver::GetReplay();
    ASSERT_TRUE(kept);
    engine.SetPaused(false);
    PlayUpTo(begin + 400);
    const auto unbroken = SeeAll();
    // Without this lower limit, an empty map would let the loop below pass without comparing
    // anything.
    EXPECT_GT(unbroken.size(), 50u);

    Host().RestoreGame(kept->ReplayInfo);
    RunUntil([this] { return !Host().IsBusy(); });
    PlayUpTo(begin + 400);
    const auto restored = SeeAll();
    // Equal sizes, together with the search for every index below, prove that both battles show
    // exactly the same units.
    EXPECT_EQ(restored.size(), unbroken.size());
    for (const auto& [place, look] : unbroken) {
        SCOPED_TRACE(look.kind);
        ASSERT_TRUE(restored.contains(place));
        const Look& now = restored.at(place);
        // The height of hovering bodies may differ a little, because each starts to hover at a random moment.
        EXPECT_NEAR(now.height, look.height, 1.5f);
        // This tolerance is relative: a body of size 10 may come back with a size from 7 to 13.
        EXPECT_NEAR(now.size, look.size, 0.3f * look.size);
        EXPECT_NEAR(now.opacity, look.opacity, 0.3f);
        EXPECT_NEAR(now.shadow, look.shadow, 0.3f);
        // A body that faces almost straight along the view has no clear side, so its mirroring
        // isn't compared. The same goes for units that were moving, whose turn is 0.
        if (std::abs(look.turn) > 0.05f) {
            EXPECT_EQ(now.looksLeft, look.looksLeft);
        }
    }
}

}  // namespace
}  // namespace battle_host

/*
 * Follows pooled objects from the moment they are fetched until they are released and fetched
 * again. Pointers show whether an object is used again, and counts show whether one was created or
 * destroyed. The handles become empty when their object is released, which also reveals when an
 * effect has ended by itself.
 */
#include "presentation/Stage.h"

namespace presentation {
namespace {

struct PoolsTest : Stage {
    PoolsTest() {
        Add("Pool/Rock", R"({ "PoolEntity": {} })");
        // Spark emits for 0.1 seconds and its particles live 0.3 more, so it is over after about
        // 20 frames of 0.02 seconds. Fire doesn't turn looping off and goes on until it is
        // stopped.
        Add("Pool/Spark", R"({ "FXEntity": {}, "ParticleSystem": { "playsWhenEnabled": false, "loops": false,
            "duration": 0.1, "bursts": [{}], "life": 0.3 } })");
        Add("Pool/Fire", R"({ "FXEntity": {}, "ParticleSystem": { "playsWhenEnabled": false, "rate": 10,
            "life": 0.3 } })");
    }
};

TEST_F(PoolsTest, ObjectsAreUsedAgain) {
    PoolEntity* const first = pools->Fetch("Rock");
    PoolEntity* const second = pools->Fetch("Rock");
    ASSERT_TRUE(first && second && first != second);
    EXPECT_TRUE(first->GetSceneObject().IsActiveInHierarchy());
    const Fetched<PoolEntity> held(first);

    pools->Release(first);
    pools->Release(first);  // a second release must not pool it twice
    EXPECT_FALSE(first->GetSceneObject().IsActiveInHierarchy());
    EXPECT_FALSE(held);
    // The pointer is the same as before, so a handle that compared addresses alone would come to
    // life again.
    EXPECT_EQ(pools->Fetch("Rock"), first);
    EXPECT_FALSE(held) << "the object belongs to the next user now";
    // Had the second release pooled the object twice, this call would hand out the first rock to
    // two users.
    EXPECT_NE(pools->Fetch("Rock"), first);
    EXPECT_EQ(pools->GetCount(), 3u);

    EXPECT_EQ(pools->Fetch("Nothing"), nullptr);
    EXPECT_EQ(pools->Fetch<FXEntity>("Rock"), nullptr);
    // The rocks are all in use, so the request for the wrong type created a fourth one before it
    // returned null.
    EXPECT_EQ(pools->GetCount(), 4u);
}

TEST_F(PoolsTest, OnlyABattleThatStartsOverKeepsThem) {
    const Fetched<PoolEntity> thrown = pools->Fetch("Rock");
    // Moves the object out of its pool in the scene. It must be found and kept nevertheless.
    thrown->GetSceneObject().SetParent(nullptr);
    pools->Restarted = true;
    pools->Deactivate();
    EXPECT_FALSE(thrown) << "Deactivate() releases all objects";
    pools->AttachToGame(battle.game);
    EXPECT_EQ(pools->GetCount(), 1u);
    // Restarted isn't set again, so this time the objects are destroyed. The flag holds for a
    // single restart.
    pools->Deactivate();
    EXPECT_EQ(pools->GetCount(), 0u);
    pools->AttachToGame(battle.game);
}

TEST_F(PoolsTest, EffectsFollowTheirOwnerAndEndByThemselves) {
    auto& owner = engine::SceneObject::Create("Owner");
    const Fetched<FXEntity> spark = effects->Play("Spark", {0, 1, 0}, &owner, Placement::Local);
    const Fetched<FXEntity> fire = effects->Play("Fire", {}, &owner, Placement::Local);
    ASSERT_TRUE(spark && fire);
    owner.GetTransform().SetPosition({5, 0, 0});
    Show(2);
    EXPECT_EQ(spark->GetTransform().GetPosition(), glm::vec3(5, 1, 0));

    Show(30);
    EXPECT_FALSE(spark);
    ASSERT_TRUE(fire);
    // Ends the emission but lets particles live out their 0.3 seconds: after 5 frames, or 0.1
    // seconds, some are left, and after 30 more none are.
    fire->ForceStop();
    Show(5);
    EXPECT_TRUE(fire) << "the last particles are still visible";
    Show(30);
    EXPECT_FALSE(fire);
}

}  // namespace
}  // namespace presentation

/*
 * Checks the adventure map through what a player sees there: the stars of its levels, the text on
 * the way and the request that opens a chest. Each test opens a scene first, because SeeLevels
 * reads the control that belongs to the open scene.
 */
#include "meta/map/AdventureControl.h"

#include "net/campaign/AdventureManager.h"
#include "shell/SceneFixture.h"

namespace meta {
namespace {

struct AdventureControlTest : SceneFixture {
    // For each level its stars, or "-" if it is closed.
    std::string SeeLevels() const {
        std::string levels;
        for (const auto* const level :
             Find<AdventureControl>().GetSceneObject().FindComponentsBelow<AdventureListItem>()) {
            const auto* const stars =
                level->GetSceneObject().FindComponentBelow<battle_ui::UIStarsProgressControl>();
            levels += stars ? std::to_string(stars->GetStarsCount()) : "-";
        }
        return levels;
    }
};

TEST_F(AdventureControlTest, EachThirdTowerOpensALevel) {
    Open("adventure");
    EXPECT_EQ(SeeLevels(), "3310--");
    // Two stars for "a4" turn the fourth digit from 0 into 2, while the last two levels stay
    // closed.
    net::Account::Instance->adventureManager->InternalUpdateQuestsStatus("a4", 2);
    EXPECT_EQ(SeeLevels(), "3312--");
}

TEST_F(AdventureControlTest, ANewPlayerHasOneLevel) {
    Open("adventure-new");
    EXPECT_EQ(SeeLevels(), "0-----");
}

TEST_F(AdventureControlTest, AFullChestCanBeOpened) {
    Open("adventure");
    EXPECT_EQ(See("Way"), "7\n");
    TakeSent();
    EXPECT_ANY_THROW(Do("touch Second/Open"));
    Do("touch First/Open");
    Wait(0.1f);
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"AdventureChestOpen\",\"n\":0}\n");
}

}  // namespace
}  // namespace meta

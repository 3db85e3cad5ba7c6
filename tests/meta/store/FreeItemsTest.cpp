/*
 * Checks that the card for free gold claims its reward only after enough of the video was seen.
 * The card is touched, the video is closed after a chosen time, and the commands sent are
 * compared.
 */
#include "engine/scene/ComponentLists.h"
#include "meta/store/StoreFixture.h"
#include "net/services/PictureAds.h"

namespace meta {
namespace {

// Free gold for an advertisement, from the dialog that sells gold.
using FreeItemsTest = StoreFixture;

TEST_F(FreeItemsTest, FreeGoldComesForAWholeAdvertisement) {
    Update(R"({ "profile": { "adsBonuses": { "freeGold": { "gold": 100, "count": 3 } } } })");
    Do("touch LackGold");
    Wait(1);
    const auto watch = [&](float seconds) {
        Do("touch First/One");
        Wait(seconds);
        engine.components.Find<net::VideoAd>().front()->Close();
        // Waits until the next advertisement is ready.
        Wait(6);
        return TakeSent();
    };
    // Five seconds are too few, so no claim is sent. Sixteen are enough.
    EXPECT_EQ(watch(5), "");
    const std::string claim = R"({"cmd":"GetFreeGold"})"
                              "\n";
    EXPECT_EQ(watch(16), claim);
    net::PictureAds::Get().SetSupply(net::PictureAds::Supply::None);
    Do("touch First/One");
    Wait(1);
    // With nothing ready, this card shows none of our own advertisements in place of the video.
    EXPECT_FALSE(ui::UIControlStack::GetActive()->HasControl("UICustomAd")) << "the card says to wait";
    net::PictureAds::Get().SetSupply(net::PictureAds::Supply::Ready);
    EXPECT_EQ(watch(16), claim);
}

}  // namespace
}  // namespace meta

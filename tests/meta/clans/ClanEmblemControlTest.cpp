/*
 * Opens the scene with the emblem controls and checks their images. The controls below one parent
 * must show as many different sprites as the enum has entries, and a control must switch its image
 * off for a value it doesn't know and on again for one it does.
 */
#include "meta/clans/ClanEmblemControl.h"

#include <set>

#include "base/text/EnumNames.h"
#include "shell/SceneFixture.h"

namespace meta {
namespace {

using ClanEmblemControlTest = SceneFixture;

TEST_F(ClanEmblemControlTest, EachEmblemHasAPictureOfItsOwn) {
    Open("emblems");
    std::set<const engine::Sprite*> seen;
    const engine::SceneObject& all = *Find<ClanEmblemControl>().GetSceneObject().GetParent();
    for (const auto* const control : all.FindComponentsBelow<ClanEmblemControl>()) {
        const auto& image = *control->GetSceneObject().FindComponent<engine::Image>();
        EXPECT_TRUE(image.IsEnabled());
        seen.insert(image.GetSprite());
    }
    // The set drops duplicates, so two controls that share a sprite would leave it smaller than
    // the enum.
    EXPECT_EQ(seen.size(), base::EnumEntries<foundation::ClanEmblemEnum>.size());
}

TEST_F(ClanEmblemControlTest, ShowsNothingForAnUnknownEmblem) {
    Open("emblems");
    auto& control = Find<ClanEmblemControl>();
    const auto& image = *control.GetSceneObject().FindComponent<engine::Image>();
    control.SetEmblem(static_cast<foundation::ClanEmblemEnum>(99));
    EXPECT_FALSE(image.IsEnabled());
    control.SetEmblem(foundation::ClanEmblemEnum::icon_rose);
    EXPECT_TRUE(image.IsEnabled());
}

}  // namespace
}  // namespace meta
